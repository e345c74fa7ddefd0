/*
 * Loads pictures from the web and keeps them as files in the data folder. LoadRemoteImage picks
 * the address and returns a RemoteImage at once; the routine doLoad fills it later, from the
 * cached file or by a download, and marks it done at the end. Init has to run before a ServerImage
 * is asked for, since it reads the bucket that goes into the address.
 */
#include "online/images/RemoteImageService.h"

#include <fmt/format.h>

#include "core/document/DataElement.h"
#include "core/utilities/Base64.h"
#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/device/Http.h"
#include "engine/ioc/Injector.h"
#include "engine/resource/Files.h"
#include "kernel/settings/ConfigurationService.h"
#include "kernel/settings/VeskConstants.h"

namespace game {
namespace {

constexpr const char* Tag = "RemoteImageService";
constexpr const char* _configBucketId = "storageBucketId";
// The name's length is in Base64 characters, of which 100 cover 75 bytes of an address; the
// picture's is in bytes, 16 MiB.
constexpr std::size_t LongestName = 100, LargestPicture = 16u << 20;

// Beside each picture lies the address that it came from: long addresses may have one name, and a
// name may be that of another file of the game's.
std::filesystem::path AddressFile(const std::filesystem::path& picture) {
    return picture.string() + ".address";
}

// With the error code a path that can't be examined counts as missing instead of throwing.
bool Exists(const std::filesystem::path& path) {
    std::error_code ignored;
    return std::filesystem::exists(path, ignored);
}

// The same on every device and in every run.
std::uint64_t Hash(std::string_view text) {
    std::uint64_t hash = 14695981039346656037u;
    // The cast keeps bytes above 127 from being sign-extended where char is signed, which would
    // give other names there.
    for (const char c : text) hash = (hash ^ static_cast<unsigned char>(c)) * 1099511628211u;
    return hash;
}

// A picture without an address file, or with one that can't be read, counts as foreign.
bool IsFrom(const std::filesystem::path& picture, const std::string& url) {
    return Exists(AddressFile(picture)) && Files::Read(AddressFile(picture)) == url;
}

std::filesystem::path CacheFile(const std::string& url) {
    // Short addresses are cut too: one of 20 bytes encodes to 28 characters, of which 20 stay, and
    // those cover only its first 15 bytes.
    const std::string name = Base64::Encode(url).substr(0, std::min(url.size(), LongestName));
    const std::string path = Application::Facts().dataFolder.string() + "/" + name;
    // The first address to use a name keeps it plain; a later one with the same beginning gets a
    // suffix of 16 hex digits made from its whole text. An address file left without its picture
    // still reserves the name for its own address.
    const bool isTaken = (Exists(path) || Exists(AddressFile(path))) && !IsFrom(path, url);
    return isTaken ? path + fmt::format("-{:016x}", Hash(url)) : path;
}

void Store(const std::filesystem::path& file, const std::string& url, const std::string& bytes) {
    // The address goes first: a picture stored without it would never be recognised as this
    // address's own. If only the address gets written, the next request simply downloads again.
    if (Files::Write(AddressFile(file), url)) Files::Write(file, bytes);
}

void Forget(const std::filesystem::path& file) {
    // The picture goes first here, so that a break between the two steps leaves no picture without
    // its address.
    Files::Delete(file);
    if (Exists(AddressFile(file))) Files::Delete(AddressFile(file));
}

}  // namespace

void RemoteImageService::Inject(Injector& injector) {
    injector(routineRunner);
}

void RemoteImageService::Init() {
    _bucketId = ConfigurationService::ReadConnection()[_configBucketId].ToString();
}

std::string RemoteImageService::StorageUrl() const {
    if (!_bucketId.empty()) return VeskConstants::StorageServer() + "/" + _bucketId;
    TaggedLogger().LogError(Tag, "Cannot fetch image from storage, bucket Id is not defined");
    return VeskConstants::StorageServer();
}

std::shared_ptr<RemoteImage> RemoteImageService::LoadRemoteImage(const AssetData& assetData) {
    if (assetData.assetType == AssetType::Image) return getCachedWWW(assetData.value);
    if (assetData.assetType == AssetType::ServerImage)
        return getCachedWWW(StorageUrl() + "/" + assetData.value);
    TaggedLogger().LogError(Tag,
                            "Attempting to loading remote image which is not of ServerImage type");
    // The caller gets an object to wait for in this case too, not null.
    return getCachedWWW("");
}

std::shared_ptr<RemoteImage> RemoteImageService::getCachedWWW(const std::string& url) {
    const auto image = std::make_shared<RemoteImage>();
    // doLoad takes both by value because it runs on after this call, when the reference url may be
    // gone.
    routineRunner->StartCoroutine(doLoad(image, url));
    return image;
}

// The addresses of faces tell who somebody is: the log names the files alone.
Routine RemoteImageService::doLoad(std::shared_ptr<RemoteImage> image, std::string url) {
    const std::filesystem::path file = CacheFile(url);
    const auto finish = [&](const std::string& bytes) {
        image->m_picture = Texture::Decode(bytes, "a remote image", Texture::LargestFromServer);
        if (!image->m_picture) image->m_error = "It is no picture.";
    };
    if (Exists(file) && IsFrom(file, url)) {
        Console::Log("RemoteImageService - TRYING FROM CACHE");
        finish(Files::Read(file).value_or(""));
        // A cached file that doesn't decode ends this request with an error and is deleted, so
        // that the next request downloads it anew.
        if (image->m_picture)
            Console::Log("RemoteImageService - SUCCESS CACHE LOAD");
        else
            Forget(file);
        // Nobody who has just asked for it expects it to be over.
        co_yield NextFrame;
    } else {
        HttpRequest request;
        request.url = url;
        request.sizeLimit = LargestPicture;
        const std::shared_ptr<HttpCall> call = Http::Send(std::move(request));
        co_yield call;
        if (call->Error().empty() && call->Status() == 200)
            finish(call->Body());
        else
            image->m_error =
                call->Error().empty() ? fmt::format("Status {}", call->Status()) : call->Error();
        // Stored only once it has decoded: a page of text sent with status 200 must not get into
        // the cache.
        if (image->m_picture) {
            Console::Log("RemoteImageService - SAVING DOWNLOAD");
            Store(file, url, call->Body());
            Console::Log("RemoteImageService - SAVING DONE");
        }
    }
    if (!image->m_error.empty()) Console::Log("RemoteImageService - WWW ERROR " + image->m_error);
    // Stays last, so that whoever sees it set finds the picture or the error in place.
    image->m_isDone = true;
}

}  // namespace game
