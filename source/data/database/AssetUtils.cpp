/*
 * Copies a shipped file to a writable place. The form of the source path decides whether it is
 * read by a request or straight from disk. Either way gives the bytes or nothing.
 */
#include "data/database/AssetUtils.h"

#include <chrono>
#include <optional>
#include <thread>

#include "engine/device/Application.h"
#include "engine/device/Console.h"
#include "engine/device/Http.h"
#include "engine/resource/Files.h"

namespace game {
namespace {

constexpr double LongestRead = 8;  // seconds

std::optional<std::string> ReadUrl(const std::string& url) {
    Console::Log("trying to read file: " + url);
    const auto call = Http::Send({.url = url, .timeout = LongestRead});
    // Nothing else can go on without the file, so this waits within the frame.
    while (!call->IsDone()) {
        // The loop drives the request itself, as the frame stands still meanwhile. The short sleep
        // spares the processor.
        Http::Poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return call->IsOk() ? std::optional(call->Body()) : std::nullopt;
}

}  // namespace

bool AssetUtils::CopyStreamingAssetsFile(const std::string& streamingAssetsfileRelativePath,
                                         const std::string& destinationFilePath) {
    const std::string source =
        (Application::Facts().shippedFolder / streamingAssetsfileRelativePath).string();
    // A package path can begin with jar:file and a single slash, which the second test alone would
    // miss.
    const bool isUrl = source.find("jar:file") != source.npos || source.find("://") != source.npos;
    const auto bytes = isUrl ? ReadUrl(source) : Files::Read(source);
    // After a failed read the destination isn't touched.
    return bytes && Files::WriteCopy(destinationFilePath, *bytes);
}

}  // namespace game
