/*
 * Checks how texts are read from a table with one column for each language, and that the languages
 * shipped with the game are complete. A test calls Start to build an engine over a temporary
 * folder and the project's content, then picks a language and asks for texts by key. The chosen
 * language is state shared by the whole process, so the fixture resets it before and after each
 * test.
 */
#include <gtest/gtest.h>

#include <optional>
#include <set>

#include "engine/Engine.h"
#include "engine/resource/Preferences.h"
#include "engine/resource/Resources.h"
#include "game/texts/GameByteReader.h"
#include "game/texts/GameLanguage.h"
#include "game/texts/GameLocalization.h"
#include "support/ContentFolder.h"
#include "support/Folders.h"

namespace game {
namespace {

class LocalizationTest : public testing::Test {
protected:
    LocalizationTest() { GameLocalization::Reset(); }
    ~LocalizationTest() override { GameLocalization::Reset(); }
    // With the table of all languages, where one is given.
    void Start(const std::string& columns = {}) {
        // The table has to lie in the folder before the engine is built over it.
        if (!columns.empty()) m_folder.Add("Texts/GameLocalization.csv", columns);
        EngineOptions options;
        options.facts.dataFolder = m_folder.path / "data";
        options.contentFolders = {m_folder.path, projectFolder + "/content/*"};
        m_engine.emplace(options);
    }

private:
    // Declared before the engine, the folder is destroyed after it and so outlives it.
    ContentFolder m_folder;
    std::optional<Engine> m_engine;
};

TEST_F(LocalizationTest, ReadsColumnsAsTheyWereWritten) {
    Start(
        "KEY,English,French\r\n"
        "hello,Hi,Salut\r\n\r\n"
        "hello Mobile,Hey\n"
        "quoted,\"One, \"\"two\"\"\",\"a\r\nb\\nc\"\n"
        "count,{0} of {1},{0} sur {\n"
        "short,Only English\n"
        "open,\"never closed\n");
    // "hello Mobile" replaces the English text, but has no French one, so "Salut" stays. In
    // quotes, "" stands for one quote, and both a real line break and a written \n become a line
    // feed. A missing text and a quote that never closes give the key itself.
    const std::pair<const char*, std::pair<const char*, const char*>> cases[] = {
        {"hello", {"Hey", "Salut"}},
        {"quoted", {"One, \"two\"", "a\nb\nc"}},
        {"short", {"Only English", "short"}},
        {"open", {"open", "open"}},
    };
    for (const auto& [key, texts] : cases) {
        GameLocalization::language("English");
        EXPECT_EQ(GameLocalization::Get(key), texts.first);
        GameLocalization::language("French");
        EXPECT_EQ(GameLocalization::Get(key), texts.second);
    }
    EXPECT_EQ(Preferences::GetString("Language"), "French");
    // A text that can't be filled in comes back as it is: here for the lone brace, below for the
    // missing second value.
    EXPECT_EQ(GameLocalization::Format("count", 2, "five"), "{0} sur {");
    GameLocalization::language("English");
    EXPECT_EQ(GameLocalization::Format("count", 2, "five"), "2 of five");
    EXPECT_EQ(GameLocalization::Format("count", 2), "{0} of {1}");
}

// Every language has a text for every key, whatever language the device speaks.
TEST_F(LocalizationTest, SpeaksAllLanguages) {
    Start();
    const auto english =
        GameByteReader(Resources::Load<TextResource>("Texts/language_en")->GetText())
            .ReadDictionary();
    std::set<std::string> congratulations;
    for (const char* device :
         {"en_GB", "zh_CN", "ja_JP", "ko", "zh_SG", "zh_HK", "ru_RU", "Klingon"}) {
        GameLocalization::language(GameLanguages::GetTextName(GameLanguages::Parse(device)));
        // Get answers with the key where there is no text, so a difference proves that there is
        // one.
        for (const auto& [key, text] : english)
            EXPECT_NE(GameLocalization::Get(key), key) << device;
        congratulations.insert(GameLocalization::Get("txt_covershoot_congratulation"));
    }
    // Eight devices give five texts: the three Chinese ones share one, and Klingon adds none of
    // its own.
    EXPECT_EQ(congratulations.size(), 5u);  // both Chinese ones read alike
    // An unknown language leaves the texts that there are.
    GameLocalization::language("language_xx");
    EXPECT_EQ(GameLocalization::Get("txt_prompt_button_ok"), "OK");
}

}  // namespace
}  // namespace game
