#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/document/DataElement.h"

namespace game {

// Reads the fields of the shelf's index. A field of a store's own wins over the plain one, also
// when it is of a wrong type, which reads as nothing.
class FenuAdHelper {
public:
    static constexpr const char* DataKey_Platform = "googleplay";
    static constexpr const char* DataKey_Language_Default = "en";
    // Of the device.
    static const char* DataKey_Language();

    static DataElement PhaseValueFromJSONObject(const DataElement& object, const std::string& key,
                                                const std::string& priorityKey = {});
    static std::string PhaseStringFromJSONObject(const DataElement& object, const std::string& key,
                                                 const std::string& priorityKey = {});
    static double PhaseNumberFromJSONObject(const DataElement& object, const std::string& key,
                                            const std::string& priorityKey = {});
    // Null for anything else.
    static DataElement PhaseObjectFromJSONObject(const DataElement& object, const std::string& key,
                                                 const std::string& priorityKey = {});
    static DataElement PhaseArrayFromJSONObject(const DataElement& object, const std::string& key,
                                                const std::string& priorityKey = {});
    // The whole part; 0 for what no id can be.
    static std::int64_t ToId(double number);
};

// One of the maker's other games.
struct FenuAdIndexAppData {
    static constexpr const char* mBundleIdKey = "bundle_id";
    static constexpr const char* mUrlSchemeKey = "url_scheme";
    static constexpr const char* mIdKey = "id";
    static constexpr const char* mIconKey = "icon";
    static constexpr const char* mPromotionUrlKey = "promotion_url";
    static constexpr const char* mPromotionUrlDeepKey = "promotion_url_deep";
    static constexpr const char* mNameKey = "name";
    static constexpr const char* mDescriptionKey = "description";  // not read
    static constexpr const char* mContentImageKey = "content_image";

    static std::optional<FenuAdIndexAppData> PhaseData(const DataElement& object,
                                                       const std::string& platformKey,
                                                       const std::string& languageKey);

    std::string BundleId, UrlScheme;
    std::int64_t Id = 0;  // 0 for none
    std::string Icon, PromotionUrl, PromotionUrlDeep;
    std::string Name, Description, ContentImage;
};

// The list of them, as the maker's server gives it.
struct FenuAdIndexData {
    static constexpr const char* mDataVersionKey = "version";
    static constexpr const char* mUpdateTimeKey = "time";
    static constexpr const char* mMainAppIdKey = "main_app_id";
    static constexpr const char* mLoopDelayKey = "loop_delay";
    static constexpr const char* mAppDatasKey = "more_apps";

    static std::optional<FenuAdIndexData> PhaseData(const DataElement& object);

    std::string UpdateTime;
    std::int64_t MainAppId = 0;  // the only one that is shown, if the list has it
    double LoopDelay = 0;        // seconds between two icons
    std::vector<FenuAdIndexAppData> AppDatas;
};

}  // namespace game
