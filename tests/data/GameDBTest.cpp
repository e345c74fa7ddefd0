/*
 * Drives GameDB against real SQLite files and checks which changes it hands out for the server,
 * what it remembers about them and what it refuses to store. A local change makes a row outdated
 * (1), GetOutdatedData hands it out and makes it in progress (2), and a confirmed or
 * server-written row is up to date (0). ConfirmSent and MergeFromServer settle what both sides
 * last agreed on, which the merge rule is then told. Many tests depend on the order of these calls
 * and on the clock they set, and they assign a new Start() to play a restart on the same local
 * file.
 */
#include "data/database/GameDB.h"

#include <gmock/gmock.h>

#include <set>

#include "data/DataFixture.h"
#include "data/models/GeneralParameterConfigModel.h"
#include "data/models/SettingsStateModel.h"
#include "support/Folders.h"

namespace game {
namespace {

// The smallest row that GameDB can store in a shared table. GetId gives the row's key, so two
// LevelRows with the same id stand for the same row whatever their text is.
struct LevelRow : ISharedData {
    std::string id;
    std::string text;

    LevelRow() = default;
    LevelRow(std::string newId, std::string newText) : id(std::move(newId)), text(newText) {}
    // The order here is the order in the stored text: LevelRow("1", "a") becomes
    // {"id":"1","text":"a"}, which the tests compare literally.
    void Describe(Fields& fields) override {
        fields("id", id);
        fields("text", text);
    }
    std::string GetTableName() const override { return "level_state"; }
    std::string GetId() const override { return id; }
    std::string ToLogString() const override { return id; }
};

class GameDBTest : public DataFixture {
protected:
    // "settingsState:1 level_state:0", for these two rows.
    std::string Statuses() const {
        // The document's digit comes first, then that of the level_state row, so "10" means
        // settingsState is outdated and the level row is up to date.
        return Ask(LocalPath(), "SELECT state_sync FROM state WHERE state_id = 'settingsState'") +
               Ask(LocalPath(), "SELECT level_state_sync FROM level_state");
    }

    // Lets the server's text count, and remembers what the rule was told.
    void Merge(const std::string& table, const std::string& id, const std::string& data) {
        db->MergeFromServer(table, id, data, [this](const DocumentTexts& known, const auto& there) {
            // Copied, because the tests read it after the merge has returned. It holds the texts
            // of the latest call only, so it must be checked before the next Merge.
            told = known;
            // The server's text wins unchanged, so it becomes the document here and the state that
            // the next push starts from.
            return there;
        });
    }

    Owned<GameDB> db = Start();
    DocumentTexts told;
};

TEST_F(GameDBTest, TakesChangesToTheServerOnce) {
    EXPECT_TRUE(db->GetOutdatedData().playerData.empty());
    EXPECT_TRUE(db->UpdateState("settingsState", R"({"sound":false})"));
    EXPECT_TRUE(db->UpdateSharedState(LevelRow("1", "a")));
    EXPECT_EQ(Statuses(), "11");

    // This call does two things: it collects the outdated rows and marks them as in progress. That
    // is why asking again right away finds nothing.
    const SyncUpdates updates = db->GetOutdatedData();
    EXPECT_EQ(updates.playerData,
              (std::map<std::string, std::string>{{"settingsState", R"({"sound":false})"}}));
    EXPECT_EQ(updates.listStateData, (std::map<std::string, std::vector<std::string>>{
                                         {"level_state", {R"({"id":"1","text":"a"})"}}}));
    EXPECT_EQ(Statuses(), "22");
    EXPECT_TRUE(db->GetOutdatedData().playerData.empty());

    // What changes while the push is on its way is sent once more.
    db->UpdateState("settingsState", "{}");
    // Moves only rows that are still in progress. The level row goes from 2 to 0, while
    // settingsState, changed again in the meantime, stays at 1 and so isn't lost.
    EXPECT_EQ(db->SetSyncStatus(SyncStatus::InProgress, SyncStatus::Updated), 0);
    EXPECT_EQ(Statuses(), "10");
    std::map<std::string, std::string> outdated;
    EXPECT_EQ(db->GetOutdatedData(outdated), 1);
    EXPECT_EQ(outdated["settingsState"], "{}");

    // So is what the end of the game cut off.
    db = Start();
    // The call before the restart had left settingsState at 2. Rows in progress aren't handed out,
    // so without the step back to 1 at the start this change would never be pushed.
    EXPECT_EQ(Statuses(), "10");
    // The Sync variants store a text that came from the server, so the row ends at 0 and isn't
    // sent back.
    EXPECT_TRUE(db->SyncState("settingsState", R"({"music":false})"));
    EXPECT_TRUE(db->SyncSharedState(LevelRow("1", "b")));
    EXPECT_EQ(Statuses(), "00");
    // Touches the documents only: the level row keeps its 0.
    EXPECT_TRUE(db->SetStateDataAsOutdated());
    EXPECT_EQ(Statuses(), "10");
}

TEST_F(GameDBTest, ServerRowsKeepTheirStatus) {
    EXPECT_TRUE(db->SaveSharedState("level_state", "1", R"({"id":"1"})"));
    EXPECT_EQ(Statuses(), "00");
    db->UpdateSharedState(LevelRow("1", "mine"));
    // Replaces the text but not the status. The row was outdated by the local change before, so it
    // still counts as 1 although it now holds the server's text.
    EXPECT_TRUE(db->SaveSharedState("level_state", "1", R"({"id":"1","text":"theirs"})"));
    EXPECT_EQ(Statuses(), "01");
    EXPECT_EQ(db->LoadSharedState<LevelRow>().at(0).text, "theirs");
    // The id alone selects the row, so the empty text doesn't matter. The second call answers
    // false because no row is left.
    EXPECT_TRUE(db->DeleteSharedState(LevelRow("1", "")));
    EXPECT_FALSE(db->DeleteSharedState(LevelRow("1", "")));
    EXPECT_TRUE(db->ClearSharedStateData<LevelRow>());
    EXPECT_EQ(LinesWith("Clear shared table \"level_state\" - 0 rows"), 1);
}

// Two devices made the same row, each for itself. One that has asked for rows before knows that
// there was none.
TEST_F(GameDBTest, KnowsWhichRowIsNewSinceTheLastSync) {
    for (const bool hasSynced : {false, true}) {
        if (hasSynced) db->SaveSyncInfo("lastSharedStateUpdate", "2026-12-25T16:00:00Z");
        // The second round needs an id of its own: after the first merge, row "1" has an agreed
        // text and would no longer be new to both sides.
        const LevelRow row(hasSynced ? "2" : "1", "here");
        db->UpdateSharedState(row);
        Merge("level_state", row.id, ToJson(LevelRow(row.id, "there")));
        // With a stamp from an earlier sync the missing row is a known fact, given as the empty
        // object "{}". Without one nothing is known, which is nullopt, and the two must not be
        // mixed up.
        EXPECT_EQ(told.agreed, hasSynced ? std::optional<std::string>("{}") : std::nullopt);
    }
}

// A new version of the game begins without rows. Of one made before the server's come back nobody
// must think that it follows on them.
TEST_F(GameDBTest, AnUpdateForgetsWhatWasAgreedOnRows) {
    const std::string there = ToJson(LevelRow("1", "there"));
    Merge("level_state", "1", there);
    // A higher version in the shipped file makes the next Start drop the local rows. The agreed
    // text from the merge above has to go with them, or the new row "1" would seem to be a later
    // change of the server's.
    SetVersion(ShippedPath(), 2);
    db = Start();
    EXPECT_TRUE(db->LoadSharedState<LevelRow>().empty());
    db->UpdateSharedState(LevelRow("1", "here"));
    Merge("level_state", "1", there);
    EXPECT_EQ(told.agreed, std::nullopt);
}

// What replaces it here knows nothing of the player.
TEST_F(GameDBTest, AnUnreadableDocumentComesBackFromTheServer) {
    const std::string there = R"({"language":"de","sound":false})";
    Merge("state", "settingsState", there);
    db->SaveSyncInfo("lastStateUpdate", "2026-12-25T16:00:00Z");
    EXPECT_TRUE(db->ReplaceState("settingsState", R"({"language":"","sound":true,"music":false})"));
    // With the stamp back at its first value the next sync asks for everything again, even a
    // document that hasn't changed on the server since 2026-12-25.
    EXPECT_EQ(db->LoadSyncInfo("lastStateUpdate"), IGameDB::FirstStamp);
    Merge("state", "settingsState", there);
    EXPECT_EQ(told.agreed, std::nullopt);
}

// A push without an answer may have arrived, or still do so, also after a later one.
TEST_F(GameDBTest, KnowsWhatItHasSent) {
    const auto sound = [](int volume) { return fmt::format(R"({{"volume":{}}})", volume); };
    Date now(std::chrono::days(20000));
    const auto send = [&](int volume) {
        // Each push gets its own second, since how long a sent text is remembered depends on the
        // clock.
        Clock::SetNow(now += std::chrono::seconds(1));
        db->UpdateState("settingsState", sound(volume));
        db->GetOutdatedData();
    };
    Merge("state", "settingsState", sound(0));
    send(1);
    send(2);
    // Confirms the latest push, volume 2, which becomes the agreed text. Volume 1 never got an
    // answer and stays among the sent ones.
    db->ConfirmSent();
    send(3);
    db = Start();
    Merge("state", "settingsState", sound(5));
    // All of this has to survive the restart: 2 was confirmed, 1 and 3 are still open.
    EXPECT_EQ(told.agreed, sound(2));
    EXPECT_THAT(told.sent, testing::UnorderedElementsAre(sound(1), sound(3)));
    // One that has been found there doesn't come again.
    send(4);
    // The server has volume 4, so that push has evidently arrived and leaves the list. The next
    // merge, with 6, is told of 1 and 3 only.
    Merge("state", "settingsState", sound(4));
    Merge("state", "settingsState", sound(6));
    EXPECT_THAT(told.sent, testing::UnorderedElementsAre(sound(1), sound(3)));
    // Nothing arrives after so long, nor is it known for longer when the clock is set back.
    for (const int hours : {1, -1}) {
        now += std::chrono::hours(hours);
        send(7);
        db->ConfirmSent();
        Merge("state", "settingsState", sound(8));
        EXPECT_THAT(told.sent, testing::IsEmpty()) << hours;
        send(9);
        Merge("state", "settingsState", sound(8));
    }
}

// The last push that arrived, with what both had before it.
TEST_F(GameDBTest, KnowsWhatItsLastPushHasReplaced) {
    // Seven ticks after the epoch. The expected texts count microseconds, so 20 seconds later is
    // 20000007.
    Clock::SetNow(Date(Date::duration(7)));
    const auto later = [](std::chrono::seconds time) { Clock::SetNow(Clock::Now() + time); };
    const auto push = [&](const char* text) {
        db->UpdateState("settingsState", text);
        db->GetOutdatedData();
    };
    const auto replaced = [&] {
        // Volume 9 is never pushed, so this merge can't pass for the arrival of a push. It also
        // makes 9 the "before" of the next one.
        Merge("state", "settingsState", R"({"volume":9})");
        return told.push.value_or("");
    };
    Merge("state", "settingsState", R"({"volume":0})");
    push(R"({"volume":1})");
    // Nothing has confirmed volume 1 and the server shows another text, so there is no push to
    // tell of.
    EXPECT_EQ(replaced(), "");
    push(R"({"volume":2})");
    db->ConfirmSent();
    db->ConfirmSent();  // of one without news
    EXPECT_EQ(replaced(), R"({"since":7,"time":7,"before":{"volume":9},"sent":{"volume":2}})");
    // The answer was lost.
    later(std::chrono::seconds(20));
    push(R"({"volume":3})");
    // Finding the pushed text on the server counts like a confirmation, so volume 3 is noted with
    // the time it was sent.
    Merge("state", "settingsState", R"({"volume":3})");
    EXPECT_EQ(replaced(),
              R"({"since":7,"time":20000007,"before":{"volume":9},"sent":{"volume":3}})");
    // The first one after half a minute begins a new row of them.
    for (const auto& [pause, since] : {std::pair(20, "7"), std::pair(30, "70000007")}) {
        later(std::chrono::seconds(pause));
        push(fmt::format(R"({{"volume":{}}})", pause).c_str());
        db->ConfirmSent();
        EXPECT_THAT(replaced(), testing::StartsWith(fmt::format(R"({{"since":{},)", since)));
    }
    // Whatever an older game has noted there, or a document is that nobody can read.
    const std::string last = "push:state:settingsState";
    for (const char* old : {R"({"time":70000007,"before":{},"sent":{}})",
                            R"({"since":7,"time":70000007,"before":oops,"sent":{}})"}) {
        // The note about the last push is kept as a row of the state table under this id, so an
        // old format can be put there directly. A note that can't be used is replaced by a fresh
        // one, with "since" equal to "time".
        StateRawData row(last);
        row.RawData = old;
        EXPECT_TRUE(db->SaveStateRawData("state", row));
        push(R"({"volume":4})");
        EXPECT_TRUE(db->ConfirmSent());
        EXPECT_THAT(replaced(), testing::StartsWith(R"({"since":70000007,"time":70000007,)"));
    }
    const std::string noted = replaced();
    // A pushed text that can't be parsed is confirmed, but it leaves the earlier note as it was.
    push("oops");
    EXPECT_TRUE(db->ConfirmSent());
    EXPECT_EQ(replaced(), noted);
}

// A flat battery sets a clock back by years. What is changed until it's right again is marked.
TEST_F(GameDBTest, KnowsWhenItsClockIsBehind) {
    using std::chrono::days;
    int volume = 0;
    // Makes a real change on the given day and tells whether its time was marked, which shows as a
    // minus sign in the times of change. The counter goes up so that the volume differs in each
    // call.
    const auto change = [&](int day) {
        Clock::SetNow(Date(days(day)));
        db->UpdateState("settingsState", fmt::format(R"({{"volume":{}}})", ++volume));
        Merge("state", "settingsState", "{}");
        return told.changed->find("-") != std::string::npos;
    };
    EXPECT_FALSE(change(20000));
    db->NoteContact({});
    EXPECT_FALSE(change(20001));
    // Day 100 lies before day 20001, which this database has already seen, so the clock must be
    // behind.
    EXPECT_TRUE(change(100));
    EXPECT_TRUE(told.isClockBehind);
    // Contacts don't put it right, nor does another player.
    db->NoteContact(days(19902));
    db->StartOver();
    EXPECT_TRUE(change(101));
    // Day 20003 is past the latest known one, so the clock counts as right again without another
    // contact.
    Clock::SetNow(Date(days(20003)));
    Merge("state", "settingsState", "{}");
    EXPECT_FALSE(told.isClockBehind);
    EXPECT_FALSE(change(20003));

    // What is put right counts as changed when it was.
    const std::string changed = told.changed.value();
    Clock::SetNow(Date(days(20004)));
    // A correction made on day 20004 keeps the time of the change from day 20003. Otherwise it
    // would look like a newer decision of the player than it was.
    EXPECT_TRUE(db->CorrectState("settingsState", R"({"volume":50,"music":true})"));
    Merge("state", "settingsState", "{}");
    EXPECT_EQ(DataElement::Parse(*told.changed)["volume"].ToString(),
              DataElement::Parse(changed)["volume"].ToString());

    // One that was ahead is right from the next contact on.
    EXPECT_FALSE(change(30000));
    // 30000 - 9995 is day 20005. The clock still differs from the server's at this contact, so day
    // 20006 is measured against 30000 and marked. Only the contact without a difference, made on
    // day 20006, ends that.
    db->NoteContact(days(-9995));
    EXPECT_TRUE(change(20006));
    db->NoteContact({});
    EXPECT_FALSE(change(20006));
}

TEST_F(GameDBTest, MissingRowsAreNotMade) {
    EXPECT_FALSE(db->UpdateState("nobody", "{}"));
    EXPECT_FALSE(db->SyncState("nobody", "{}"));
    EXPECT_FALSE(db->SaveSyncInfo("nobody", "1"));
    EXPECT_EQ(db->LoadSyncInfo("nobody"), "");
    EXPECT_EQ(LinesWith("Error: Missing key in sync_info table :nobody"), 1);
    EXPECT_FALSE(db->SaveConfig("nobody_config", "1", "{}"));
    EXPECT_EQ(LinesWith("Skipping save of non existing config table: nobody_config"), 1);
    // A missing table or key has to be noticed before a statement fails on it, so the log has the
    // specific messages and no failed query.
    EXPECT_EQ(LinesWith("Query failed"), 0);
    EXPECT_TRUE(db->SaveSyncInfo("maxProgress", "7"));
    EXPECT_EQ(db->LoadSyncInfo("maxProgress"), "7");

    // A table that isn't there must not end the look for the others' rows.
    EXPECT_TRUE(db->RegisterAndInitSharedState("a_missing_state"));
    EXPECT_FALSE(db->RegisterAndInitSharedState("level_state"));
    db->UpdateSharedState(LevelRow("1", "a"));
    EXPECT_EQ(db->GetOutdatedData().listStateData.size(), 1u);
}

TEST_F(GameDBTest, OneBadRowCostsAsLittleAsItCan) {
    // A config text must be a JSON object: neither plain text nor a valid array is stored.
    EXPECT_FALSE(db->SaveConfig("general_parameter_config", "x", "oops"));
    EXPECT_FALSE(db->SaveConfig("general_parameter_config", "x", "[1]"));
    EXPECT_FALSE(db->SyncState("settingsState", "null"));
    const auto count = db->LoadConfig<GeneralParameterConfigData>().size();
    EXPECT_GT(count, 10u);
    // An object whose fields don't fit is stored, and loading keeps its item in the list, with one
    // error in the log.
    EXPECT_TRUE(db->SaveConfig("general_parameter_config", "x", R"({"id":"x","value":5})"));
    EXPECT_EQ(db->LoadConfig<GeneralParameterConfigData>().size(), count + 1);
    EXPECT_EQ(
        LinesWith("Error: game::GeneralParameterConfigData:GameDB Loading config item failed"), 1);

    // A second connection writes past the checks of SaveConfig, which would refuse such rows.
    SQLite::Database local(LocalPath(), SQLite::OPEN_READWRITE);
    local.exec(
        "INSERT INTO general_parameter_config VALUES ('y', '');"
        "INSERT INTO level_state VALUES ('1', 'oops', 0), ('2', '{\"id\":\"2\"}', 0)");
    // The two kinds of table differ here: a config table with an unreadable row loads as empty,
    // while a shared table loses only the row in question.
    EXPECT_TRUE(db->LoadConfig<GeneralParameterConfigData>().empty());
    EXPECT_EQ(db->LoadSharedState<LevelRow>().size(), 1u);
}

TEST_F(GameDBTest, TakesAnyTextAsATextAndNothingElse) {
    const std::string quotes = R"('"`;]--/*)", statement = "'; DROP TABLE state; --";
    // Valid JSON, but 10000 arrays deep. Together with the object of 50000 keys below it checks
    // that size and depth are limited too, not only the syntax.
    const std::string deep =
        R"({"id":"x","a":)" + std::string(10000, '[') + std::string(10000, ']') + "}";
    std::string wide = "{";
    for (int i = 0; i < 50000; ++i) wide += "\"k" + std::to_string(i) + "\":1,";
    wide += "\"id\":\"x\"}";
    const std::string schema = Ask(LocalPath(), "SELECT group_concat(sql) FROM sqlite_master");
    for (const std::string& text :
         {quotes, statement, std::string("a\nb\r\tc"), std::string("\U0001F470 \u00e9"),
          std::string("a\0b", 3), std::string(1 << 20, 'm'), std::string()}) {
        // Cut to 30 characters, since one of the texts is a megabyte long.
        SCOPED_TRACE(text.substr(0, 30));
        const LevelRow row(text, text);
        // The text serves as key and as value at once, so both ways into a statement are tried.
        // The explicit length of 3 above keeps the zero byte inside its string.
        EXPECT_TRUE(db->UpdateSharedState(row));
        EXPECT_EQ(db->LoadSharedState<LevelRow>().back().text, text);
        EXPECT_TRUE(db->DeleteSharedState(row));
        EXPECT_TRUE(db->UpdateState("settingsState", text));
        // Unlike SyncState, UpdateState takes text that isn't JSON. The index is the place of
        // settingsState among the rows, so it depends on the documents the script creates.
        EXPECT_EQ(db->LoadStateRawData().at(3).RawData, text);
        EXPECT_FALSE(db->UpdateState(text, "{}"));
        EXPECT_TRUE(db->SaveSyncInfo("token", text));
        EXPECT_EQ(db->LoadSyncInfo("token"), text);
        // Here the text stands where a table name is expected. Names can't be bound as values in
        // SQLite, so one without a matching table has to be turned away, with the right ending as
        // well.
        EXPECT_FALSE(db->SaveConfig(text, "x", "{}"));
        EXPECT_FALSE(db->SaveConfig(text + "_config", "x", "{}"));
        EXPECT_TRUE(db->SaveConfig("text_config", text, "{}"));
        EXPECT_FALSE(db->SaveSharedState(text + "_state", "x", "{}"));
        EXPECT_FALSE(db->ReplaceState(text, "{}") && db->UpdateState(text + "x", "{}"));
    }
    // The state table exists, but it's neither a config table nor a shared one, so these
    // operations must not reach the documents in it.
    EXPECT_FALSE(db->SaveConfig("state", "settingsState", "{}"));
    EXPECT_FALSE(db->SaveSharedState("state", "settingsState", "{}"));
    EXPECT_FALSE(db->SaveConfig("text_config", "x", deep));
    EXPECT_FALSE(db->SaveConfig("text_config", "x", wide));
    // Compares the whole schema with the one from before the loop, so a table dropped or added by
    // any of the texts would show.
    EXPECT_EQ(Ask(LocalPath(), "SELECT group_concat(sql) FROM sqlite_master"), schema);
}

TEST_F(GameDBTest, ToolsWorkOnRawRowsAndOnlyInTheEditor) {
    StateRawData row("fresh");
    EXPECT_TRUE(db->SaveStateRawData("state", row));
    // Saving the same object under a new ID renames its row instead of adding a second one, so
    // "fresh" is gone afterwards.
    row.ID = "renamed";
    EXPECT_TRUE(db->SaveStateRawData("state", row));
    EXPECT_EQ(StateText(LocalPath(), "renamed"), "{}");
    EXPECT_EQ(StateText(LocalPath(), "fresh"), "none");
    EXPECT_FALSE(db->SaveStateRawData("nowhere", row));
    // Outside the editor this throws rather than answering false, so the call can't go unnoticed.
    EXPECT_THROW(db->DeleteAllConfigs("vesk_config"), std::runtime_error);

    ApplicationFacts facts = Application::Facts();
    facts.isEditor = true;
    Application::SetFacts(facts);
    EXPECT_TRUE(db->DeleteConfig("vesk_config", "Bindings"));
    EXPECT_FALSE(db->DeleteAllConfigs("vesk_config"));
    db->InitLocalDB();
    db->IncrementLocalDBVersion();
    // The version goes up in the shipped file, which is the one compared at the next start.
    EXPECT_EQ(Ask(ShippedPath(), "SELECT db_version_version FROM db_version"), "2");
}

TEST_F(GameDBTest, KeepsTheTokenOutOfTheLog) {
    db = Start(R"({"debugQueries":true})");
    db->SaveSyncInfo("token", "secret");
    db->SaveSyncInfo("createdDate", "today");
    db->LoadSyncInfo("token");
    db->LoadSyncInfo("createdDate");
    // Shows that values are logged at all with this setting. Without it the check for "secret"
    // would also pass with logging switched off.
    EXPECT_EQ(LinesWith("GameDB Loaded sync info: \"createdDate\"=\"today\""), 1);
    EXPECT_EQ(LinesWith("secret"), 0);
}

// No operation makes rows for documents or tables, so the script must have all that the code names.
TEST_F(GameDBTest, ScriptHasWhateverTheCodeStores) {
    const std::pair<std::string, std::string> places[] = {
        {"GetStateName() const", "SELECT state_id FROM state WHERE state_id = '"},
        {"GetTableName() const", "SELECT name FROM sqlite_master WHERE name = '"}};
    std::set<std::string> known;
    // Searches the sources as plain text, so a new document or table is covered without a change
    // here, as long as its name is returned as a literal close to the operation.
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(projectFolder + "/source")) {
        if (!file.is_regular_file()) continue;
        const std::string text = Files::Read(file.path()).value();
        for (const auto& [operation, statement] : places)
            for (auto at = text.find(operation); at != text.npos;
                 at = text.find(operation, at + 1)) {
                // 8 is the length of the searched text, so begin is the first letter of the name.
                // In LevelRow's GetTableName it's 40 characters after the match, within the 60
                // allowed. When nothing is found, npos + 8 wraps round to 7, which is normally
                // before the match and skipped.
                const auto begin = text.find("return \"", at) + 8;
                if (begin < at || begin > at + 60) continue;  // only declared here
                const std::string name = text.substr(begin, text.find('"', begin) - begin);
                EXPECT_EQ(Ask(ShippedPath(), statement + name + "'"), name) << file.path();
                known.insert(name);
            }
    }
    // Guards against a search that finds nothing, for instance in a wrong folder, and so would
    // pass without having checked a name.
    EXPECT_TRUE(known.contains("settingsState") && known.contains("text_config"));
}

}  // namespace
}  // namespace game
