/*
 * Turns a role and its clothes into a JSON text with two keys for the game's record, and back.
 * Writing joins the items into one string and dumps it; reading parses the text, and the getters
 * then split the string and look up the role by its name.
 */
#include "characters/FenuCharacterRecordData.h"

#include <nlohmann/json.hpp>
#include <sstream>

#include "game/record/GameRecordStateModel.h"

namespace game {
namespace {

using Json = nlohmann::ordered_json;

std::string TextOf(const Json& object, const char* key, const char* missing) {
    const auto found = object.find(key);
    // A value of another type counts as missing, as get would throw on it.
    return found != object.end() && found->is_string() ? found->get<std::string>() : missing;
}

}  // namespace

FenuCharacterRecordData::FenuCharacterRecordData(const std::string& json) {
    // With false as the last argument a broken text gives a discarded value instead of an
    // exception. Nothing is found in that, so both fields get their defaults.
    const Json object = Json::parse(json, nullptr, false);
    characterType = TextOf(object, "characterType", "None");
    clothesContentString = TextOf(object, "clothesContentString", "");
}

FenuCharacterRecordData::FenuCharacterRecordData(std::string typeName,
                                                 const std::vector<std::string>& items)
    : characterType(std::move(typeName)) {
    // The items "a" and "b" become ";a;b". An item must not contain ";" itself, or it comes back
    // as two.
    for (const std::string& item : items) clothesContentString += ";" + item;
}

FenuCharacterRecordData FenuCharacterRecordData::GetCharacterRecordData(
    const GameRecordStateModel& record) {
    return FenuCharacterRecordData(record.CharacterRecordText());
}

void FenuCharacterRecordData::SetCharacterRecord(GameRecordStateModel& record,
                                                 GameCharacterTypes pType,
                                                 const std::vector<std::string>& pClothList) {
    record.SetCharacterRecordText(
        FenuCharacterRecordData(EnumText(pType), pClothList).ToJsonString());
}

std::string FenuCharacterRecordData::ToJsonString() const {
    return Json{{"characterType", characterType}, {"clothesContentString", clothesContentString}}
        .dump();
}

// ";a;b" splits into "", "a" and "b"; the empty piece before the first separator is dropped.
std::vector<std::string> FenuCharacterRecordData::GetRecordClothesList() const {
    std::vector<std::string> items;
    std::istringstream stream(clothesContentString);
    for (std::string item; std::getline(stream, item, ';');)
        if (!item.empty()) items.push_back(item);
    return items;
}

GameCharacterTypes FenuCharacterRecordData::GetRecordCharacterType() const {
    return ParseEnum<GameCharacterTypes>(characterType).value_or(GameCharacterTypes::None);
}

}  // namespace game
