/*
 * Runs the models on a database file and looks both at what they hold in memory and at the rows
 * behind it. A Context on a scene object supplies the database and the three sync signals, and Get
 * makes a model on first use and returns the same one afterwards. Most tests change rows behind a
 * model's back and then dispatch a signal that names what changed, upon which the model reads
 * again. Others move the file away or fill the disk, to see what a model keeps and what it may
 * write later.
 */
#include "core/document/JsonText.h"
#include "data/DataFixture.h"
#include "data/database/MVPlayerPrefs.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "data/models/GeniricPropertyDataExtension.h"
#include "data/models/SharedStateModel.h"
#include "data/models/TextConfigModel.h"
#include "engine/ioc/Context.h"
#include "engine/object/SceneObject.h"
#include "engine/resource/Unsaved.h"
#include "support/FullDisk.h"

namespace game {
namespace {

// The models as the application's context makes them, on a database of the first start.
class ModelsTest : public DataFixture {
protected:
    ModelsTest() : db(Start()), view(SceneObject::Create("view").AddComponent<Component>()) {
        context = &Context::Create<Context>(view);
        auto& binder = context->Injections();
        // The binder gets a bare pointer; the database still belongs to the fixture.
        binder.Bind<IGameDB>().ToValue(db.get()).CrossContext();
        binder.Bind<SyncConfigsSignal>().ToSingleton().CrossContext();
        binder.Bind<SyncStatesSignal>().ToSingleton().CrossContext();
        binder.Bind<SyncSharedStateSignal>().ToSingleton().CrossContext();
    }

    // Binds a type the first time it is asked for. A later call finds the binding, so it gets the
    // instance that has already loaded its rows and listens to the signals.
    template <class T>
    T& Get() {
        auto& binder = context->Injections();
        if (!binder.GetBinding<T>()) binder.Bind<T>().ToSingleton();
        return *binder.GetInstance<T>();
    }
    // Writes on a connection of its own, so a model that is already loaded knows nothing of it
    // until a signal names the document. It only updates: a row that doesn't exist stays missing.
    void SetState(const std::string& id, const std::string& text) {
        SQLite::Database local(LocalPath(), SQLite::OPEN_READWRITE);
        SQLite::Statement update(local, "UPDATE state SET state_data = ? WHERE state_id = ?");
        update.bind(1, text);
        update.bind(2, id);
        update.exec();
    }

    Owned<GameDB> db;
    Component& view;
    Context* context;
};

TEST_F(ModelsTest, SettingsAreSavedAtOnceAndReloadedAfterASync) {
    auto& settings = Get<SettingsStateModel>();
    EXPECT_TRUE(settings.SoundOn() && settings.MusicOn() && settings.VibrationOn());
    // The result says whether the change was saved, not how the switch stands: the sound goes off
    // here and the call returns true.
    EXPECT_TRUE(settings.ToggleSound());
    EXPECT_TRUE(settings.SetLanguage("en"));
    EXPECT_EQ(StateText(LocalPath(), "settingsState"),
              R"({"sound":false,"music":true,"vibration":true,"language":"en","properties":[]})");

    // GetState has to give a copy that shares nothing with the model, or the property added below
    // would show up in the settings without a save.
    SettingsStateData copy = settings.GetState();
    copy.properties.push_back({"x", PropertyType::Int, "1"});
    EXPECT_TRUE(settings.GetState().properties.empty());

    // The unknown key and the null in place of a list must not keep the rest from being read.
    db->SyncState("settingsState", R"({"language":"fr","newer":[1],"properties":null})");
    // A signal for other documents changes nothing, so the language is still en; the next one has
    // settingsState among its names, and fr arrives.
    Get<SyncStatesSignal>().Dispatch({"progressState"});
    EXPECT_EQ(settings.Language(), "en");
    Get<SyncStatesSignal>().Dispatch({"x", "settingsState"});
    EXPECT_EQ(settings.Language(), "fr");
    // The synced text doesn't mention the sound, so it is back at its first value, on, although it
    // was switched off above.
    EXPECT_TRUE(settings.SoundOn());
}

TEST_F(ModelsTest, ADocumentThatCannotBeReadIsKeptAside) {
    const struct {
        std::string text;
        std::string language;  // what can be read of it
        // The first text is sound JSON with one value of the wrong kind, so the language can still
        // be read. The second lacks its closing brace, so nothing can. Each logs one error.
        int errors;
    } cases[] = {{R"({"language":"fr","sound":"loud"})", "fr", 1}, {R"({"language":"fr")", "", 1}};
    for (const auto& c : cases) {
        SetState("settingsState", c.text);
        lines->clear();
        // Made by hand and not with Get, as each round needs a model that loads the row anew.
        auto settings = MakeOwned<SettingsStateModel>();
        context->Inject(*settings);
        EXPECT_EQ(LinesWith("Error: GameDB failed loading state: settingsState"), c.errors);
        EXPECT_EQ(settings->Language(), c.language);
        // Toggling twice saves twice and leaves the music as it was. The first save moves the
        // unreadable text aside; the second must not put the model's own document in its place
        // there.
        EXPECT_TRUE(settings->ToggleMusic());
        EXPECT_TRUE(settings->ToggleMusic());
        EXPECT_EQ(StateText(LocalPath(), "settingsState"), ToJson(settings->GetState()));
        // The newest row comes first, so that one kept in an earlier round doesn't answer for this
        // one.
        EXPECT_EQ(Ask(LocalPath(),
                      "SELECT state_data FROM state WHERE state_id LIKE "
                      "'settingsState.unreadable.%' ORDER BY rowid DESC"),
                  c.text);

        // Later on, the model's own document is the better one.
        settings->SetLanguage("de");
        SetState("settingsState", "oops");
        Get<SyncStatesSignal>().Dispatch({"settingsState"});
        EXPECT_EQ(settings->Language(), "de");
    }
    // Such rows are nobody's business but ours.
    db->SetStateDataAsOutdated();
    EXPECT_EQ(db->GetOutdatedData().playerData.size(), 13u);
}

// Without its row the model starts from its defaults and logs one error. The save then has to
// insert the row, as an update alone would change nothing and lose the language.
TEST_F(ModelsTest, AMissingRowIsMadeByTheFirstSave) {
    SQLite::Database(LocalPath(), SQLite::OPEN_READWRITE).exec("DELETE FROM state");
    auto& settings = Get<SettingsStateModel>();
    EXPECT_EQ(LinesWith("Error: "), 1);
    EXPECT_TRUE(settings.SetLanguage("en"));
    EXPECT_EQ(StateText(LocalPath(), "settingsState"), ToJson(settings.GetState()));
}

// While the file is out of reach, the document behind it may be whole: it must not be overwritten.
TEST_F(ModelsTest, ADocumentOutOfReachIsNotOverwritten) {
    // Like one that keeps something made of its document.
    class Settings : public SettingsStateModel {
    public:
        // Counts the documents that took the place of the one in memory. A failed load must not
        // raise it, since nothing has been replaced.
        int replaced = 0;

    protected:
        void PerformAfterSync() override { ++replaced; }
    };
    // A language tells the stored document from the defaults that the model falls back to.
    db->UpdateState("settingsState", R"({"language":"fr"})");
    std::filesystem::rename(LocalPath(), LocalPath() + ".away");
    auto& settings = Get<Settings>();
    // The switch changes in memory, but nothing is saved: writing now could later put defaults
    // over the fr in the file.
    EXPECT_FALSE(settings.ToggleSound());
    EXPECT_FALSE(settings.SoundOn());  // at least for now
    EXPECT_EQ(settings.replaced, 0);
    std::filesystem::rename(LocalPath() + ".away", LocalPath());
    // The file is back, and this call reads it instead of writing. It returns false once more, as
    // the change itself wasn't saved, and from then on saving works again.
    EXPECT_FALSE(settings.ToggleSound());
    EXPECT_EQ(settings.Language(), "fr");
    EXPECT_EQ(settings.replaced, 1);
    EXPECT_TRUE(settings.SetLanguage("en"));
}

TEST_F(ModelsTest, ParametersFallBackToTheCallersDefault) {
    for (const auto& [id, type, value] :
         std::vector<std::array<std::string, 3>>{{"volume", "float", "0.5"},
                                                 {"many", "float", "1,234.5"},
                                                 {"bad", "int", "abc"},
                                                 {"count", "int", " -7 "},
                                                 {"on", "bool", "TRUE"},
                                                 {"big", "Int", "1"}})
        db->SaveConfig(
            "general_parameter_config", id,
            R"({"id":")" + id + R"(","type":")" + type + R"(","value":")" + value + "\"}");
    // The model is made after the rows are saved, so it loads them without a signal.
    auto& parameters = Get<GeneralParameterConfigModel>();
    lines->clear();
    // Commas between thousands and spaces around a number are accepted. The text abc is no number,
    // so the caller's 3 comes back; none of these calls logs anything.
    EXPECT_EQ(parameters.GetFloat("volume", 3), 0.5f);
    EXPECT_EQ(parameters.GetFloat("many", 3), 1234.5f);
    EXPECT_EQ(parameters.GetInt("count", 3), -7);
    EXPECT_EQ(parameters.GetInt("bad", 3), 3);
    EXPECT_TRUE(parameters.GetBool("on", false));
    // This one isn't among the rows above; it comes with the data of a first start.
    EXPECT_EQ(parameters.GetString("ShareSubject", ""), "Our wedding day");
    EXPECT_TRUE(lines->empty());
    // The stored type must match to the letter. A float isn't read as an int, and neither is the
    // type Int with a capital; both give the caller's 3 and a line in the log.
    EXPECT_EQ(parameters.GetInt("volume", 3), 3);
    EXPECT_EQ(parameters.GetInt("big", 3), 3);
    EXPECT_EQ(parameters.GetString("none", "x"), "x");
    EXPECT_EQ(LinesWith("GetInt: called for id=\"volume\" that stored as type=float. Returning"),
              1);
    EXPECT_EQ(LinesWith("GetInt: called for id=\"big\" that stored as type=Int. Returning"), 1);
    EXPECT_EQ(LinesWith("GetString: id=\"none\" not found. Returning default value."), 1);
    // There is no default to fall back to here, so an unknown id throws.
    EXPECT_THROW(parameters.GetConfig("none"), std::runtime_error);
}

TEST_F(ModelsTest, ConfigModelsReloadWhenTheirTableIsNamed) {
    // Texts are looked up in the language of the settings. All 30 rows below have the key hello,
    // but only number 7 is in en, so GetText has to find v7.
    Get<SettingsStateModel>().SetLanguage("en");
    auto& texts = Get<TextConfigModel>();
    for (int i = 0; i < 30; ++i)
        db->SaveConfig("text_config", std::to_string(i),
                       R"({"id":"i","key":"hello","lang":")" + std::string(i == 7 ? "en" : "fr") +
                           R"(","value":"v)" + std::to_string(i) + "\"}");
    // The model was made before the rows, and this signal names another table, so it must still be
    // empty.
    Get<SyncConfigsSignal>().Dispatch({"item_config"});
    EXPECT_TRUE(texts.GetAllConfigs().empty());
    lines->clear();
    // The table is named twice in one signal and must be loaded once, as the count of log lines
    // below shows.
    Get<SyncConfigsSignal>().Dispatch({"text_config", "text_config"});
    EXPECT_EQ(texts.GetText("hello"), "v7");
    // A key without a text stands for itself.
    EXPECT_EQ(texts.GetText("bye"), "bye");
    EXPECT_EQ(LinesWith("LOAD CONFIG (TextConfigModel) got 30 configs:\nTextConfigData: Id:i, "),
              1);
    // The log stops after 25 of the 30 rows. They count from 0, so v24 is the last one in it.
    EXPECT_EQ(LinesWith("Value: v24, Lang:fr\n.... (Reached maximum items to display. "
                        "Displayed 25 items out of 30)"),
              1);
}

// A small row for the shared model: its table and its id say where it is stored, and Describe
// names the fields of its JSON. Stars that the JSON leaves out stay 0.
struct RequestRow : ISharedData {
    std::string id;
    int stars = 0;

    void Describe(Fields& fields) override {
        fields("id", id);
        fields("stars", stars);
    }
    std::string GetTableName() const override { return "request_state"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override { return id; }
};
class RequestModel : public SharedStateModel<RequestRow> {};

TEST_F(ModelsTest, SharedRowsAreSavedOneByOne) {
    auto& requests = Get<RequestModel>();
    RequestRow row;
    row.id = "a";
    row.stars = 3;
    EXPECT_TRUE(requests.Save(row));
    EXPECT_EQ(requests.GetSharedStateItem("a")->stars, 3);
    EXPECT_FALSE(requests.GetSharedStateItem("b"));
    // Saved past the model, so it holds b only after the signal.
    db->SaveSharedState("request_state", "b", R"({"id":"b"})");
    Get<SyncSharedStateSignal>().Dispatch({"request_state"});
    EXPECT_EQ(requests.GetAllSharedState().size(), 2u);
    EXPECT_TRUE(requests.DeleteSharedState(row));
    EXPECT_EQ(requests.GetAllSharedState().size(), 1u);
    // Empties the table too, and not only the rows in memory.
    requests.OnClearSharedState();
    EXPECT_EQ(Ask(LocalPath(), "SELECT * FROM request_state"), "none");
}

TEST_F(ModelsTest, SharedRowsWaitForRoom) {
    auto& requests = Get<RequestModel>();
    const auto save = [&](const std::string& id, int stars) {
        RequestRow row;
        row.id = id;
        row.stars = stars;
        return requests.Save(row);
    };
    // A missing row gives 0, so one sum can show that both rows are there and up to date: 2 for a
    // and 3 for b make 5.
    const auto stars = [&](const std::string& id) {
        const auto row = requests.GetSharedStateItem(id);
        return row ? row->stars : 0;
    };
    EXPECT_TRUE(save("a", 1));
    {
        // The disk stays full until the end of this block.
        const FullDisk disk;
        // A row that can't be stored is refused with false, yet the model keeps it and lets it
        // wait for room.
        EXPECT_FALSE(save("a", 2));
        EXPECT_FALSE(save("b", 3));
        EXPECT_FALSE(save("c", 4));
        // This row was never stored. Deleting it has to take it out of what waits, or it would
        // come back with the reload below.
        requests.DeleteSharedState(*requests.GetSharedStateItem("c"));
        // The file still has 1 for a and no b. The reload must lay the waiting 2 and 3 over what
        // it reads, or both changes would be lost from memory.
        Get<SyncSharedStateSignal>().Dispatch({"request_state"});
        EXPECT_EQ(requests.GetAllSharedState().size(), 2u);
        EXPECT_EQ(stars("a") + stars("b"), 5);
    }
    // Now the waiting rows are written. The load on the next line goes past the model, so it
    // proves that they are in the table.
    Unsaved::Retry();
    EXPECT_EQ(db->LoadSharedState<RequestRow>().size(), 2u);
    Get<SyncSharedStateSignal>().Dispatch({"request_state"});
    EXPECT_EQ(stars("a") + stars("b"), 5);

    // What waits belongs to the player who did it.
    {
        const FullDisk disk;
        EXPECT_FALSE(save("a", 6));
        MVPlayerPrefs::SetValue("playerId", "7");
    }
    // The 6 waits for the player before the change of playerId. The reload therefore shows the
    // stored 2, and the retry must not write the 6 into the new player's rows.
    Get<SyncSharedStateSignal>().Dispatch({"request_state"});
    Unsaved::Retry();
    EXPECT_EQ(stars("a"), 2);
    EXPECT_EQ(db->LoadSharedState<RequestRow>().front().stars, 2);
}

TEST_F(ModelsTest, PropertiesAreMadeWhenTheyAreRead) {
    using Extensions = GenericPropertyListExtensions;
    std::vector<GenericPropertyData> list{{"half", PropertyType::Int, "2.5"},
                                          {"True", PropertyType::Bool, "True"}};
    // The type says Int, but the fraction isn't cut off.
    EXPECT_EQ(Extensions::GetIntProperty(list, "half"), 2.5f);
    // A stored True with a capital reads as false, while a value put in by SetProperty reads back
    // as true.
    EXPECT_FALSE(Extensions::GetBoolProperty(list, "True"));
    EXPECT_FALSE(Extensions::GetBoolProperty(list, "x"));
    Extensions::SetProperty(list, "x", true);
    EXPECT_TRUE(Extensions::GetBoolProperty(list, "x"));
    // Reading a property that isn't there adds it, here as an empty String. That is why the list,
    // which began with two entries, ends with four: x and image have joined.
    EXPECT_EQ(Extensions::GetImageProperty(list, "image"), "");
    EXPECT_EQ(list.back().type, PropertyType::String);
    EXPECT_THROW(Extensions::GetFloatProperty(list, "image"), DataError);
    EXPECT_EQ(list.size(), 4u);
    EXPECT_EQ(list[0].ToString(), "[GenericPropertyData: Id=half, Type=Int, Value=2.5]");

    const GeniricPropertyDataExtension bride(R"({"person":"bride"})");
    EXPECT_EQ(bride.person + bride.tag, "bride");
    // A text without a version counts as version 1, while an empty text leaves it at 0.
    EXPECT_EQ(bride.version, 1);
    EXPECT_EQ(GeniricPropertyDataExtension("").version, 0);
    EXPECT_THROW(GeniricPropertyDataExtension("bride"), JsonTextError);
    EXPECT_THROW(GeniricPropertyDataExtension(R"({"version":"2"})"), JsonTextError);
    // A reader that calls itself for each level could run out of stack on 200,000 of them; this
    // has to end in an error that can be caught.
    constexpr int Deep = 200'000;
    const std::string nested = std::string(Deep, '[') + std::string(Deep, ']');
    EXPECT_THROW(GeniricPropertyDataExtension(R"({"x":)" + nested + "}"), JsonTextError);
}

TEST_F(ModelsTest, PreferencesAreReadInTheFormOfTheirDefault) {
    // Reading doesn't store the default: the second call asks for the same name with another one
    // and gets that.
    EXPECT_TRUE(MVPlayerPrefs::GetValue("flag", true));
    EXPECT_FALSE(MVPlayerPrefs::GetValue("flag", false));
    MVPlayerPrefs::SetValue("flag", true);
    EXPECT_EQ(MVPlayerPrefs::GetValue("flag", 5), 1);
    // Flags are kept as numbers, with 1 for true. A 2 reads as false, and the caller's default
    // doesn't step in, since there is a value.
    MVPlayerPrefs::SetValue("flag", 2);
    EXPECT_FALSE(MVPlayerPrefs::GetValue("flag", true));
    MVPlayerPrefs::SetValue("text", "a");
    EXPECT_EQ(MVPlayerPrefs::GetValue("text", "0") + MVPlayerPrefs::GetValue("none", "0"), "a0");
    // A folder in the file's place makes the writing fail even for a user whom missing rights
    // wouldn't stop.
    std::filesystem::create_directories(folder / "player/preferences.json");
    MVPlayerPrefs::Save();
    EXPECT_GT(LinesWith("preferences can't be written"), 0);
    std::filesystem::remove(folder / "player/preferences.json");
}

}  // namespace
}  // namespace game
