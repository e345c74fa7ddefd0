/*
 * Plays a session of the game in a child process and reads afterwards what it left on the device's
 * disk. Play writes steps, settings and clock into the folder, starts this same program again and
 * waits for its end; Run reads those files there and does the steps in order. The fast time is a
 * static of each process, so its start and pace travel in a file and Now agrees on both sides.
 */
#include "online/PlaySession.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <fcntl.h>
#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>
#include <stdexcept>
#include <thread>

#include "data/database/PlayerInfoService.h"
#include "data/economy/LevelStateModel.h"
#include "data/models/SettingsStateModel.h"
#include "game/record/GameGoldModel.h"
#include "game/record/GameRecordStateModel.h"
#include "online/Device.h"

extern char** environ;

namespace game {
namespace {

using Json = nlohmann::json;

Date MachineTime() {
    return std::chrono::time_point_cast<Date::duration>(std::chrono::system_clock::now());
}

// From when on time runs so much faster.
struct Time {
    Date start = MachineTime();
    int pace = 15;
};
Time& The() {
    static Time time;
    return time;
}

// Each frame gets the fast time that has passed, so at pace 15 a sleep of 1 ms makes a step of at
// least 15 ms. A wait of 0 runs no frame.
void Wait(double seconds, std::chrono::seconds clockBehind) {
    const double end = Clock::RealTime() + seconds;
    for (Date last = PlaySession::Now(); Clock::RealTime() < end;) {
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
        const Date now = PlaySession::Now();
        FrameLoop::Step(std::chrono::duration<double>(now - std::exchange(last, now)).count(),
                        false);
        Clock::SetNow(now - clockBehind);
    }
}

// Until nothing has changed here for a while.
void Settle(std::chrono::seconds clockBehind) {
    std::string last;
    // The increment also follows a reset, so 19 rounds without a change end this. A device that
    // never comes to rest is left after 120 rounds, without an error.
    for (int quiet = 0, all = 0; quiet < 20 && all < 120; ++quiet, ++all) {
        Wait(1, clockBehind);
        const std::string now = Device::Get<GameRecordStateModel>()->JsData().ToString();
        if (now != std::exchange(last, now) || Device::Get<IGameDB>()->HasOutdatedData()) quiet = 0;
    }
}

std::string PlayerId() {
    return Device::Get<PlayerInfoService>()->PlayerId();
}

// Values has to find each key where this puts it. A key without a branch of its own lands in the
// game record's bag.
void Change(const std::string& key, int value) {
    if (key == "gold") return Device::Get<GameGoldModel>()->SetGold(value);
    if (key == "minutes") return Device::Get<GameRecordStateModel>()->SetDurationTime(value);
    if (key == "language") {
        Device::Get<SettingsStateModel>()->SetLanguage(std::to_string(value));
    } else if (key.starts_with("level")) {
        LevelStateData level;
        level.id = key.substr(5);
        level.score = value;
        Device::Get<LevelStateModel>()->SetLevel(level);
    } else {
        Device::Get<GameRecordStateModel>()->SetData(key, value);
    }
}

void Do(std::istringstream step, std::chrono::seconds clockBehind, int done) {
    std::string what;
    step >> what;
    if (what == "wait") {
        double seconds = 0;
        step >> seconds;
        Wait(seconds, clockBehind);
    } else if (what == "settle") {
        Settle(clockBehind);
    } else if (what == "switch") {
        std::string player;
        step >> player;
        // Nothing here waits for the switch to finish, so a "set" right after it may still meet
        // the former player and be passed over.
        if (player != PlayerId()) Device::Sync().SwitchUserAndRestartFlow(player);
    } else if (what == "set") {
        int value = 0;
        std::string player, key;
        step >> value >> player >> key;
        if (player != PlayerId()) return;
        Change(key, value);
        const std::string line = fmt::format("{} {} {}\n", value, player, key);
        // Noted only after the change, and with a bare write, so that no buffer is lost in a kill.
        // A kill between the two leaves a change that is saved but not noted, never the reverse.
        if (write(done, line.data(), line.size()) < 0) throw std::runtime_error("no note");
    }
}

std::string Ask(const std::filesystem::path& folder, const std::string& statement) {
    // Writable although it is only asked: after a kill SQLite may have to recover the file from
    // its journal first. A missing file throws.
    SQLite::Database file((folder / "data/DB/game.db").string(), SQLite::OPEN_READWRITE, 1000);
    SQLite::Statement query(file, statement);
    return query.executeStep() ? query.getColumn(0).getString() : "";
}

Json Document(const std::filesystem::path& folder, const std::string& state) {
    const std::string text =
        Ask(folder, "SELECT state_data FROM state WHERE state_id = '" + state + "'");
    // An empty object lets the callers' value() fall back to their defaults.
    return text.empty() ? Json::object() : Json::parse(text);
}

}  // namespace

int PlaySession::Run(const std::filesystem::path& folder) {
    const Device device(folder, Files::Read(folder / "settings.json").value());
    Date::rep start = 0;
    std::chrono::seconds::rep behind = 0;
    std::ifstream(folder / "clock.txt") >> start >> The().pace >> behind;
    // The parent's start, not this process's own, or the two would disagree about Now.
    The().start = Date(Date::duration(start));
    const std::chrono::seconds clockBehind(behind);
    // Before the first contact, so that the server meets the device's clock as it is meant to be
    // wrong.
    Clock::SetNow(Now() - clockBehind);
    const int done = open((folder / "done.txt").c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
    Device::Sync().TryConnectToServer();
    std::ifstream steps(folder / "steps.txt");
    for (std::string step; std::getline(steps, step);)
        Do(std::istringstream(step), clockBehind, done);
    return 0;
}

Date PlaySession::Now() {
    // Two seconds after the start, at pace 15, it is 30 seconds later.
    return The().start + (MachineTime() - The().start) * The().pace;
}

void PlaySession::SetPace(int pace) {
    // The lead gained so far is dropped and time starts again from the machine's, so this belongs
    // before the first session.
    The() = {MachineTime(), pace};
}

void PlaySession::Play(const std::filesystem::path& folder, const std::string& settings,
                       const std::vector<std::string>& steps, Ways ways) {
    std::string text;
    for (const std::string& step : steps) text += step + "\n";
    Files::Write(folder / "steps.txt", text);
    Files::Write(folder / "settings.json", settings);
    // Emptied here too, since a child killed before Run opens it would leave the previous
    // session's notes to Done.
    Files::Write(folder / "done.txt", "");
    Files::Write(folder / "clock.txt",
                 fmt::format("{} {} {}", The().start.time_since_epoch().count(), The().pace,
                             ways.clockBehind.count()));

    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    const std::string log = folder / "log.txt";
    posix_spawn_file_actions_addopen(&files, 1, log.c_str(), O_WRONLY | O_CREAT | O_APPEND, 0600);
    // After the line above, because it copies what descriptor 1 is by then; errors thus go to the
    // log as well.
    posix_spawn_file_actions_adddup2(&files, 1, 2);
    std::string program = "/proc/self/exe", option = "--play", where = folder;
    char* arguments[] = {program.data(), option.data(), where.data(), nullptr};
    pid_t child = 0;
    if (posix_spawn(&child, program.c_str(), &files, nullptr, arguments, environ) != 0)
        throw std::runtime_error("No session can be started.");
    posix_spawn_file_actions_destroy(&files);

    using Clock = std::chrono::steady_clock;
    // In the machine's seconds: the limit of 120 is half an hour of play at pace 15.
    const auto end =
        Clock::now() + std::chrono::duration<double>(ways.killAfter > 0 ? ways.killAfter : 120);
    int status = 0;
    while (waitpid(child, &status, WNOHANG) == 0) {
        if (Clock::now() > end) {
            kill(child, SIGKILL);
            // Collects the killed child. Without killAfter the loop goes on, the next waitpid
            // finds no child and ends it, and the status kept from here makes the check below
            // throw.
            waitpid(child, &status, 0);
            if (ways.killAfter > 0) return;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    if (!WIFEXITED(status) || WEXITSTATUS(status) != 0)
        throw std::runtime_error("A session broke down: see " + log);
}

std::vector<PlaySession::Change> PlaySession::Done(const std::filesystem::path& folder) {
    std::vector<Change> changes;
    std::ifstream file(folder / "done.txt");
    // Split at blanks, so neither a player nor a key may contain one.
    for (Change change; file >> change.value >> change.player >> change.key;)
        changes.push_back(change);
    return changes;
}

const std::vector<std::string>& PlaySession::Keys() {
    // A new key that isn't kept in the bag needs a branch in both Change and Values.
    static const std::vector<std::string> keys = {"gold",   "minutes", "language", "level1",
                                                  "level2", "gown",    "veil",     "cake"};
    return keys;
}

std::string PlaySession::Player(const std::filesystem::path& folder) {
    return Ask(folder, "SELECT sync_info_value FROM sync_info WHERE sync_info_key = 'playerId'");
}

std::map<std::string, int> PlaySession::Values(const std::filesystem::path& folder,
                                               const std::string& note) {
    const Json record = Document(folder, note + "GameRecordState");
    const std::string saved = record.value("SaveStr", "");
    // The bag is JSON inside a JSON string, hence parsed a second time.
    const Json bag = saved.empty() ? Json::object() : Json::parse(saved);
    std::map<std::string, int> values;
    // Every key gets an entry, 0 where nothing is stored, so callers can use at() and compare
    // whole maps.
    for (const std::string& key : Keys()) {
        if (key == "gold") {
            values[key] = Document(folder, note + "data_gold").value("m_gold", 0);
        } else if (key == "minutes") {
            values[key] = record.value("durationTime", 0);
        } else if (key == "language") {
            values[key] =
                std::atoi(Document(folder, note + "settingsState").value("language", "").c_str());
        } else if (key.starts_with("level")) {
            // The note plays no part here: levels are always the current ones.
            const std::string row =
                Ask(folder, "SELECT level_state_data FROM level_state WHERE level_state_id = '" +
                                key.substr(5) + "'");
            values[key] = row.empty() ? 0 : Json::parse(row).value("score", 0);
        } else {
            values[key] = bag.value(key, 0);
        }
    }
    return values;
}

}  // namespace game
