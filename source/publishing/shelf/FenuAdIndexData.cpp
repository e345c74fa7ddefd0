/*
 * Turns the parsed JSON of the shelf's index into plain structs. FenuAdIndexData checks the
 * document and its version, reads the common fields and hands each entry of the list to
 * FenuAdIndexAppData. Both fetch their fields through FenuAdHelper, which picks one of two keys
 * and then checks the type. A missing or wrong field becomes an empty text or 0 and doesn't reject
 * the index, so users of the structs have to expect such values.
 */
#include "publishing/shelf/FenuAdIndexData.h"

#include <charconv>
#include <cmath>

#include "engine/device/Console.h"
#include "publishing/device/FenuPlatformSpecialSettings.h"

namespace game {

// The key under which an index holds its texts in the device's language; languages without a case
// here get the English ones.
const char* FenuAdHelper::DataKey_Language() {
    switch (FenuPlatformSpecialSettings::Language()) {
        case FenuLanguage::ChineseSimplified:
            return "zh-Hans";
        case FenuLanguage::ChineseTraditional:
            return "zh-Hant";
        case FenuLanguage::Japanese:
            return "ja";
        case FenuLanguage::Korean:
            return "ko";
        default:
            return DataKey_Language_Default;
    }
}

DataElement FenuAdHelper::PhaseValueFromJSONObject(const DataElement& object,
                                                   const std::string& key,
                                                   const std::string& priorityKey) {
    // Only the presence of the special key counts. With "icon_googleplay": 5 beside "icon":
    // "a.png" the number is chosen, and the text reader then gives "".
    const bool hasPriority = !priorityKey.empty() && object.ContainsKey(priorityKey);
    return object[hasPriority ? priorityKey : key];
}

std::string FenuAdHelper::PhaseStringFromJSONObject(const DataElement& object,
                                                    const std::string& key,
                                                    const std::string& priorityKey) {
    const DataElement value = PhaseValueFromJSONObject(object, key, priorityKey);
    return value.GetDataType() == DataType::String ? value.ToString() : "";
}

// Goes through the number's text, which from_chars reads the same way in any locale. If that
// fails, also for a number too large for a double, the result stays 0.
double FenuAdHelper::PhaseNumberFromJSONObject(const DataElement& object, const std::string& key,
                                               const std::string& priorityKey) {
    const DataElement value = PhaseValueFromJSONObject(object, key, priorityKey);
    if (value.GetDataType() != DataType::Number) return 0;
    const std::string text = value.ToString();
    double number = 0;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

DataElement FenuAdHelper::PhaseObjectFromJSONObject(const DataElement& object,
                                                    const std::string& key,
                                                    const std::string& priorityKey) {
    const DataElement value = PhaseValueFromJSONObject(object, key, priorityKey);
    return value.GetDataType() == DataType::Object ? value : DataElement::Null();
}

DataElement FenuAdHelper::PhaseArrayFromJSONObject(const DataElement& object,
                                                   const std::string& key,
                                                   const std::string& priorityKey) {
    const DataElement value = PhaseValueFromJSONObject(object, key, priorityKey);
    return value.GetDataType() == DataType::Array ? value : DataElement::Null();
}

// 12.9 becomes 12, and NaN, infinity and anything from 9e18 upwards become 0. The number has been
// a double, so ids above 2^53 may already have lost their last digits.
std::int64_t FenuAdHelper::ToId(double number) {
    // Just below 2^63, about 9.22e18: casting a double beyond the range of the integer is
    // undefined.
    constexpr double Most = 9e18;
    return std::isfinite(number) && std::abs(number) < Most ? static_cast<std::int64_t>(number) : 0;
}

// Gives none only for something that isn't an object; FenuAdIndexData::PhaseData relies on this.
// An object without any known field still makes an entry, with empty texts and the id 0.
std::optional<FenuAdIndexAppData> FenuAdIndexAppData::PhaseData(const DataElement& object,
                                                                const std::string& platformKey,
                                                                const std::string& languageKey) {
    if (object.GetDataType() != DataType::Object) {
        Console::Warning("FenuAdIndexAppData->PhaseData: json object is NULL !");
        return std::nullopt;
    }
    // For the platform "googleplay", "icon_googleplay" is tried before "icon".
    const auto text = [&](const std::string& key) {
        return FenuAdHelper::PhaseStringFromJSONObject(object, key, key + "_" + platformKey);
    };
    // Chooses twice: first the platform's object of texts, then the language in it. From "name":
    // {"en": "Farm", "ja": "Noen"} a Japanese device gets "Noen" and a Korean one "Farm". If
    // "name_googleplay" exists, the texts under "name" aren't looked at, even for a language that
    // the former lacks.
    const auto translated = [&](const std::string& key) {
        const DataElement texts =
            FenuAdHelper::PhaseObjectFromJSONObject(object, key, key + "_" + platformKey);
        return FenuAdHelper::PhaseStringFromJSONObject(
            texts, FenuAdHelper::DataKey_Language_Default, languageKey);
    };
    FenuAdIndexAppData app;
    app.BundleId = text(mBundleIdKey);
    app.UrlScheme = text(mUrlSchemeKey);
    app.Id = FenuAdHelper::ToId(FenuAdHelper::PhaseNumberFromJSONObject(
        object, mIdKey, std::string(mIdKey) + "_" + platformKey));
    app.Icon = text(mIconKey);
    app.PromotionUrl = text(mPromotionUrlKey);
    app.PromotionUrlDeep = text(mPromotionUrlDeepKey);
    app.Name = translated(mNameKey);
    app.ContentImage = translated(mContentImageKey);
    return app;
}

std::optional<FenuAdIndexData> FenuAdIndexData::PhaseData(const DataElement& object) {
    if (object.GetDataType() != DataType::Object) {
        Console::Warning("FenuAdIndexData->PhaseData: json object is NULL !");
        return std::nullopt;
    }
    const std::string version = FenuAdHelper::PhaseStringFromJSONObject(object, mDataVersionKey);
    // The version has to be a text: the number 0.1 reads as "" and is refused as well.
    if (version != "0.1") {
        Console::Warning("FenuAdIndexData->PhaseData: data version [" + version +
                         "] NOT matched !");
        return std::nullopt;
    }
    FenuAdIndexData index;
    index.UpdateTime = FenuAdHelper::PhaseStringFromJSONObject(object, mUpdateTimeKey);
    index.MainAppId =
        FenuAdHelper::ToId(FenuAdHelper::PhaseNumberFromJSONObject(object, mMainAppIdKey));
    // A missing delay reads as 0, which the icon controller raises to its shortest one.
    index.LoopDelay = FenuAdHelper::PhaseNumberFromJSONObject(object, mLoopDelayKey);
    for (const DataElement& item :
         FenuAdHelper::PhaseArrayFromJSONObject(object, mAppDatasKey).GetItems()) {
        // Skips a bad entry and keeps the rest. It also makes the dereference below valid, as an
        // object always gives an entry.
        if (item.GetDataType() != DataType::Object) continue;
        index.AppDatas.push_back(*FenuAdIndexAppData::PhaseData(
            item, FenuAdHelper::DataKey_Platform, FenuAdHelper::DataKey_Language()));
    }
    return index;
}

}  // namespace game
