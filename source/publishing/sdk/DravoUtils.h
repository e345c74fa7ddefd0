#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/device/Console.h"
#include "engine/java/JavaObject.h"
#include "engine/object/Enums.h"
#include "engine/object/Types.h"
#include "kernel/services/IAnalyticsService.h"
#include "publishing/privacy/IDravoConsent.h"
#include "publishing/sdk/DravoTexts.h"

namespace game {

// What the SDK's services have in common: the application as Java knows it, values in Java's forms,
// and the files that came with the game. What fails is logged and gives none.
class DravoUtils {
public:
    // The Android activity; none elsewhere.
    static JavaObject CurrentActivity();
    // Read through Java until that has worked once; empty until then.
    static std::string BundleIdentifier();
    static std::string bundleVersion();

    // With the seconds since the start: "1,234.5:line".
    static void NativeLog(std::string_view line);
    // "pa", "npa", "ua" and "ne" in any letter case.
    static ConsentType StringToConsentType(std::string_view text);

    static JavaObject CreateJavaHashMapFromDictionary(const DravoTexts& texts);
    static JavaObject CreateJavaJSONObjectFromDictionary(const AnalyticsParams& values);
    // {"a" : "b","c" : "d"}, with the texts as they are.
    static std::string BuildJsonStringFromDict(const DravoTexts& texts);
    static std::string BuildJsonStringFromDict(const AnalyticsParams& values);

    // The configuration of the SDK; "{}" when no file has it.
    static std::string ReadDravoConfigFromFile();
    static std::optional<std::string> ReadStreamingAssetsFile(const std::string& relativePath);
    static std::optional<std::string> ReadAndroidAssetsFile(const std::string& relativePath);
    static bool CopyStreamingAssetsFile(const std::string& relativePath,
                                        const std::filesystem::path& destinationFilePath);
    // Unpacks a shipped archive through the SDK. False when it may have done so only in part.
    static bool Unzip(const std::string& streamingAssetsZipFilePath,
                      const std::filesystem::path& destinationFolder);
    static void MakeDir(const std::filesystem::path& path);
    // Raises an error when the source is missing. What the destination has already is an error,
    // too.
    static void DirectoryCopy(const std::filesystem::path& sourceDirName,
                              const std::filesystem::path& destDirName, bool copySubDirs);
    static std::filesystem::path temporaryCachePath();
    // Where the developers' tools keep what belongs to the wrapper.
    static std::filesystem::path DravoRootPath();

    // The first value whose name contains the text or is contained in it, in any letter case.
    template <class E>
    static std::optional<E> GetEnumFromString(std::string_view text);

    // Forgets what was read, for a new run within one program.
    static void Reset();

private:
    static bool IsAlike(std::string_view name, std::string_view text);
};

template <class E>
std::optional<E> DravoUtils::GetEnumFromString(std::string_view text) {
    std::optional<E> found;
    EachEnumValue<E>([&](E value, std::string_view name) {
        if (!found && IsAlike(name, text)) found = value;
    });
    if (!found) Console::Error(fmt::format("Didn't match enum {} value of {}", NameOf<E>(), text));
    return found;
}

}  // namespace game
