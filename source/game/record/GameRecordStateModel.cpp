/*
 * Keeps the player's record as plain fields plus a bag of JSON values. Changes go through Store,
 * which saves at once unless Together is running. The bag exists twice: as text in SaveStr and
 * parsed in m_JsData, which is filled at the first read and again after a sync.
 */
#include "game/record/GameRecordStateModel.h"

#include "core/document/NumberText.h"
#include "engine/device/Guard.h"
#include "game/record/FenuCurrentBundleVersion.h"

namespace game {

void GameRecordStateModel::Together(const std::function<void()>& changes) {
    // A nested call only runs its changes; the outermost one saves for all of them.
    if (m_isTogether) return changes();
    m_isTogether = true;
    Guarded("changing the game's record", changes);
    m_isTogether = false;
    Save();
}

bool GameRecordStateModel::AppIsNewInstalled() {
    // Versions are compared as texts.
    if (_data.appVersion >= FenuCurrentBundleVersion::version) return false;
    // This makes the next call return false, so a caller who needs the answer later must keep it.
    Store(_data.appVersion, FenuCurrentBundleVersion::version);
    return true;
}

bool GameRecordStateModel::firstEnterScene(GameSceneID pSceneId) const {
    return _data.firstEnterScenes.find(EnumName(pSceneId)) == std::string::npos;
}

void GameRecordStateModel::SetFirstEnteredScene(GameSceneID pSceneId, bool pIsFirst) {
    // Keeps a scene from being listed twice, and skips a needless save.
    if (firstEnterScene(pSceneId) == pIsFirst) return;
    const std::string entry = ";" + EnumText(pSceneId);
    std::string scenes = _data.firstEnterScenes;
    if (!pIsFirst) return Store(_data.firstEnterScenes, scenes + entry);
    // Only the whole entry goes: the name may begin a longer one.
    std::size_t place = scenes.find(entry);
    // In ";AB;A" the entry ";A" is first found at 0, where "B" follows; the search goes on from 1
    // and stops at 3, the end of the text.
    while (place != std::string::npos && place + entry.size() < scenes.size() &&
           scenes[place + entry.size()] != ';')
        place = scenes.find(entry, place + 1);
    if (place == std::string::npos) return;
    Store(_data.firstEnterScenes, scenes.erase(place, entry.size()));
}

void GameRecordStateModel::SetFinishedPhotoGestureTips(const std::string& pGestureTip) {
    Store(_data.finishedPhotoGestureTips, _data.finishedPhotoGestureTips + ";" + pGestureTip);
}

const DataElement& GameRecordStateModel::JsData() {
    // The flag is set before parsing, so a text that can't be read is tried once and not at every
    // read.
    if (std::exchange(m_isParsed, true)) return m_JsData;
    m_JsData = DataElement::Object();
    if (_data.SaveStr.empty()) return m_JsData;
    try {
        const DataElement stored = DataElement::Parse(_data.SaveStr);
        if (stored.GetDataType() == DataType::Object) return m_JsData = stored;
        Console::Error("The game record's values are no JSON object.");
    } catch (const DataError& error) {
        Console::Error(std::string("The game record's values can't be read: ") + error.what());
    }
    // The next save writes over it, but somebody may still know how to read it.
    m_JsData.Set("unreadable", DataElement(_data.SaveStr));
    return m_JsData;
}

// A sync has brought other values.
void GameRecordStateModel::PerformAfterSync() {
    m_isParsed = false;
}

void GameRecordStateModel::Put(const std::string& key, DataElement value) {
    // Parses the bag first; otherwise the next read would replace the new value with the stored
    // text.
    JsData();
    m_JsData.Set(key, std::move(value));
    StateSave();
}

void GameRecordStateModel::StateSave() {
    Store(_data.SaveStr, JsData().ToString());
}

bool GameRecordStateModel::GetBool(const std::string& key) {
    const DataElement value = JsData()[key];
    return value.GetDataType() == DataType::Boolean && value.ToBool();
}

int GameRecordStateModel::GetInt(const std::string& key) {
    const DataElement value = JsData()[key];
    if (value.GetDataType() != DataType::Number) return 0;
    return ParseInt(value.ToString()).value_or(0);
}

float GameRecordStateModel::GetFloat(const std::string& key) {
    const DataElement value = JsData()[key];
    if (value.GetDataType() != DataType::Number) return 0;
    return ParseFloat(value.ToString()).value_or(0);
}

std::string GameRecordStateModel::GetString(const std::string& key) {
    // Unlike the other getters it doesn't check the type: a number comes back as its text.
    return JsData()[key].ToString();
}

}  // namespace game
