/*
 * Gets the shelf's index and icons over HTTP and keeps copies in the cache folder. For the index
 * the network comes first and the copy is the fallback; for an icon the copy comes first, and a
 * new index version leads to a new file name and so to a new download. Both are routines that wait
 * for the call without holding up the frame. What arrives is checked before it is kept, so a bad
 * answer doesn't replace a good copy.
 */
#include "publishing/shelf/FenuAdDownloadManager.h"

#include <filesystem>
#include <fstream>

#include "core/utilities/StringExtensions.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/device/Http.h"
#include "engine/device/Prepared.h"
#include "engine/render/PictureFile.h"
#include "engine/resource/Files.h"

namespace game {
namespace {

namespace fs = std::filesystem;

// In bytes: 262144 for the index and 2097152 for an icon.
constexpr std::size_t LargestIndex = 256u << 10, LargestIcon = 2u << 20;

void Warn(std::string_view text) {
    Console::Warning(fmt::format("FenuAdDownloadManager{}", text));
}

bool IsSafe(const std::string& url) {
    if (url.starts_with("https://")) return true;
    for (const std::string_view own : {"http://127.0.0.1:", "http://localhost:", "http://[::1]:"}) {
        if (!url.starts_with(own)) continue;
        // Only the port comes next: in "http://localhost:1@elsewhere/" it would be a name.
        const std::size_t end = url.find_first_not_of("0123456789", own.size());
        return end != std::string::npos && url[end] == '/';
    }
    return false;
}

// The last part of an address's path, with nothing in it that could lead elsewhere.
fs::path FileName(std::string url) {
    url = url.substr(0, url.find_first_of("?#"));
    std::string name = url.substr(url.find_last_of("/\\") + 1);
    for (char& c : name)
        if (!std::isalnum(static_cast<unsigned char>(c)) && c != '.' && c != '-') c = '_';
    // An address that ends in a slash leaves no name and gives "_"; a leading dot would make a
    // hidden file or "..".
    if (name.empty() || name.front() == '.') name = "_" + name;
    return name.substr(0, 80);
}

// The mark goes before the extension: "icon.png" with the mark "3" becomes "icon_3.png". The index
// has an empty mark, so "a.json" becomes "a_.json".
fs::path CacheFile(const std::string& url, const std::string& mark) {
    const fs::path name = FileName(url);
    return Application::Facts().cacheFolder /
           (name.stem().string() + "_" + mark + name.extension().string());
}

// Lies beside the icon and holds the address it came from, as IsKept compares it.
fs::path AddressFile(const fs::path& file) {
    return file.string() + ".address";
}

bool Exists(const fs::path& file) {
    std::error_code ignored;
    return fs::exists(file, ignored);
}

// Whether the icon in that file came from the address.
bool IsKept(const fs::path& file, const std::string& url) {
    return Exists(file) && Exists(AddressFile(file)) && Files::Read(AddressFile(file)) == url;
}

// Two games may both have an "icon.png": the one that came later gets a mark of its own.
fs::path IconFile(const std::string& url, int version) {
    const std::string mark = std::to_string(version);
    const fs::path file = CacheFile(url, mark);
    // The plain name will do if it is free or already belongs to this address.
    if (!Exists(file) || IsKept(file, url)) return file;
    // An FNV-1a hash, which gives the same address the same name in each run, so that the copy is
    // found again.
    std::uint64_t hash = 14695981039346656037u;
    for (const char c : url) hash = (hash ^ static_cast<unsigned char>(c)) * 1099511628211u;
    return CacheFile(url, fmt::format("{}-{:016x}", mark, hash));
}

// On another core, so that no frame waits for the disk. A write that fails costs a later download.
void Keep(const fs::path& file, std::string bytes, std::string address = {}) {
    Workers::Do([file, bytes = std::move(bytes), address = std::move(address)] {
        const auto write = [](const fs::path& target, const std::string& text) {
            // Written beside the target and then renamed, so that a reader doesn't meet half a
            // file. If writing fails, the stream is bad after the close and the earlier file
            // stays.
            const fs::path draft = target.string() + ".new";
            std::ofstream stream(draft, std::ios::binary);
            stream << text;
            stream.close();
            std::error_code ignored;
            if (stream) fs::rename(draft, target, ignored);
        };
        std::error_code ignored;
        fs::create_directories(file.parent_path(), ignored);
        // The address goes first. An icon left without one would look like another game's, and its
        // name would stay taken.
        if (!address.empty()) write(AddressFile(file), address);
        write(file, bytes);
    });
}

std::optional<FenuAdIndexData> ReadIndex(const std::string& text) {
    DataElement document;
    try {
        document = DataElement::Parse(text);
    } catch (const DataError&) {
        Console::Warning(StringExtensions::SSubstring(text, 300));
        Warn("->DownloadIndexData: json parse failed.");
        return std::nullopt;
    }
    auto index = FenuAdIndexData::PhaseData(document);
    if (!index) Warn("->DownloadIndexData: index data parse failed.");
    return index;
}

std::shared_ptr<HttpCall> Fetch(const std::string& url, std::size_t sizeLimit) {
    HttpRequest request;
    request.url = url;
    request.sizeLimit = sizeLimit;
    return Http::Send(std::move(request));
}

// The status is of use only when the call itself went through, as with "404".
std::string Fault(const HttpCall& call) {
    return call.Error().empty() ? std::to_string(call.Status()) : call.Error();
}

// A file that can't be opened gives an empty text, which then counts as a damaged picture.
std::string ReadQuietly(const fs::path& file) {
    std::ifstream stream(file, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(stream), {});
}

// The bytes of a picture, or none when they are damaged: another core looks.
using CheckedPicture = Prepared<std::string>;
std::string Check(std::string bytes) {
    return IsPictureFile(bytes) ? bytes : "";
}

}  // namespace

Routine FenuAdDownloadManager::DownloadIndexData(
    std::string url, Handler<const std::optional<FenuAdIndexData>&> callback) {
    const fs::path file = CacheFile(url, "");
    std::optional<FenuAdIndexData> index;
    if (IsSafe(url)) {
        const std::shared_ptr<HttpCall> call = Fetch(url, LargestIndex);
        co_yield call;
        if (call->IsOk())
            index = ReadIndex(call->Body());
        else
            Warn("->DownloadIndexData: www error [" + Fault(*call) + "]");
        // Kept only once it has been understood, as this copy is what later starts without a
        // connection fall back on.
        if (index) Keep(file, call->Body());
    }
    // Reached with a refused address, a failed call or an index that can't be read.
    if (!index && Exists(file)) index = ReadIndex(Files::Read(file).value_or(""));
    callback(index);
}

Routine FenuAdDownloadManager::DownloadImage(std::string url, int version,
                                             Handler<const std::shared_ptr<Texture>&> callback) {
    const fs::path file = IconFile(url, version);
    std::string bytes;
    // A copy that turns out damaged leaves the bytes empty, so the icon is fetched again below and
    // written over it.
    if (IsKept(file, url)) {
        CheckedPicture kept([file] { return Check(ReadQuietly(file)); });
        for (kept.Begin(); !kept.IsReady();) co_yield NextFrame;
        bytes = kept.Take();
    }
    if (bytes.empty() && IsSafe(url)) {
        const std::shared_ptr<HttpCall> call = Fetch(url, LargestIcon);
        co_yield call;
        if (call->IsOk()) {
            // The body is copied into the function because another core runs it.
            CheckedPicture fetched([body = call->Body()] { return Check(body); });
            for (fetched.Begin(); !fetched.IsReady();) co_yield NextFrame;
            bytes = fetched.Take();
        } else {
            Warn("->DownloadImage: www error [" + Fault(*call) + "]");
        }
        if (!bytes.empty()) Keep(file, bytes, url);
    }
    // The picture goes to the callback without waiting for the disk, and whether the write
    // succeeds makes no difference to it.
    callback(bytes.empty() ? nullptr : Texture::DecodeMeanwhile(bytes, "an icon of the shelf"));
}

}  // namespace game
