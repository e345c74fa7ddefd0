/*
 * Drives the static logger and checks which lines come out, with what text and severity. The
 * fixture installs a Recorder as provider before each test, so a line goes from a CoreLogger call
 * past its threshold into a string; the console test puts the engine's provider in instead.
 * Thresholds, Enabled and the table of modules belong to the whole process. The fixture resets
 * Enabled and the default threshold afterwards, but registered modules stay, so a test of
 * registration needs names that no other test has used.
 */
#include <gtest/gtest.h>

#include <ctime>

#include "core/logging/Debugger.h"
#include "core/logging/EngineLoggerProvider.h"
#include "core/logging/LoggerModules.h"
#include "core/logging/Masked.h"
#include "engine/Engine.h"
#include "engine/device/Console.h"
#include "engine/routine/FrameLoop.h"

using namespace game;

namespace {

// Keeps the lines instead of writing them.
class Recorder : public ILoggerProvider {
public:
    std::string lines;
    int asked = 0;

    // The sink keeps this and the severity pointer, so it needs text that lives on, such as the
    // literals below, and a Recorder that outlives it. Requests are counted apart from lines,
    // which shows whether the logger keeps its sinks.
    LogSink To(const char* severity) {
        ++asked;
        return [this, severity](std::string_view module, std::string_view message) {
            lines += fmt::format("{} {} {};", severity, module, message);
        };
    }
    LogSink LogTrace() override { return To("trace"); }
    LogSink LogInfo() override { return To("info"); }
    LogSink LogDebug() override { return To("debug"); }
    LogSink LogNotice() override { return To("notice"); }
    LogSink LogWarning() override { return To("warning"); }
    LogSink LogError() override { return To("error"); }
    LogSink LogCritical() override { return To("critical"); }
};

class LoggerTest : public testing::Test {
protected:
    LoggerTest() { CoreLogger::SetProvider(recorder); }
    // Without this, a raised default threshold or Enabled would leak into the next test.
    ~LoggerTest() override {
        CoreLogger::Enabled = false;
        CoreLogger::SetThreshold(0);
        CoreLogger::SetProvider(std::make_shared<EngineLoggerProvider>());
    }
    // Empties the record as well, so each check sees just the lines since the last one.
    std::string Lines() { return std::exchange(recorder->lines, ""); }

    std::shared_ptr<Recorder> recorder = std::make_shared<Recorder>();
};

}  // namespace

TEST_F(LoggerTest, PassesWhatReachesTheThreshold) {
    using ByName = void (*)(std::string_view, std::string_view);
    using ByIndex = void (*)(int, std::string_view);
    using Plain = void (*)(std::string_view);
    const struct {
        const char* severity;
        // One more than this stops the line, except for trace.
        int highest;  // threshold that lets the line pass
        bool needsEnabled;
        ByName byName;
        ByIndex byIndex;
        Plain plain;
    } cases[] = {
        {"trace", 10000, false, &CoreLogger::LogTrace, &CoreLogger::LogTrace,
         &CoreLogger::LogTrace},
        {"info", 200, true, &CoreLogger::LogInfo, &CoreLogger::LogInfo, &CoreLogger::LogInfo},
        {"debug", 300, true, &CoreLogger::LogDebug, &CoreLogger::LogDebug, &CoreLogger::LogDebug},
        {"notice", 400, false, &CoreLogger::LogNotice, &CoreLogger::LogNotice,
         &CoreLogger::LogNotice},
        {"warning", 500, false, &CoreLogger::LogWarning, &CoreLogger::LogWarning,
         &CoreLogger::LogWarning},
        {"error", 600, false, &CoreLogger::LogError, &CoreLogger::LogError, &CoreLogger::LogError},
        {"critical", 700, false, &CoreLogger::LogCritical, &CoreLogger::LogCritical,
         &CoreLogger::LogCritical},
    };
    // A new module is announced by a debug line, which could get into the first comparison if
    // Enabled were set here.
    const int module = CoreLogger::RegisterModule("Kitchen");
    for (const auto& one : cases) {
        SCOPED_TRACE(one.severity);
        const auto write = [&] {
            one.byName("Kitchen", "1");
            one.byIndex(module, "2");
            one.byName("Nobody", "3");  // goes by the default module's threshold
            one.plain("4");
            return Lines();
        };
        const std::string all =
            fmt::format("{0} Kitchen 1;{0} Kitchen 2;{0} Nobody 3;{0} Default 4;", one.severity);
        for (const bool enabled : {false, true}) {
            CoreLogger::Enabled = enabled;
            CoreLogger::SetThreshold("Kitchen", one.highest);
            CoreLogger::SetThreshold(one.highest);
            // Info at a threshold of 200 gives nothing while Enabled is false and four lines once
            // it is true; a warning at 500 comes through either way.
            EXPECT_EQ(write(), enabled || !one.needsEnabled ? all : "");
            // Set by name above and by index here, and both reach the same module. A threshold of
            // 501 silences a warning, but trace still gets past 10001.
            CoreLogger::SetThreshold(module, one.highest + 1);
            CoreLogger::SetThreshold(one.highest + 1);
            EXPECT_EQ(write(), one.severity == std::string("trace") ? all : "");
        }
    }
}

TEST_F(LoggerTest, LogsByNumber) {
    CoreLogger::Enabled = true;
    // The cuts are at 600 and 500: 599 is still a warning, and 499 falls to debug. Even 700 goes
    // out as an error, not as critical.
    for (const int severity : {700, 600, 599, 500, 499, 200})
        CoreLogger::Log(severity, "A", std::to_string(severity));
    CoreLogger::Log(550, LoggerModules::Tasks, "late");
    CoreLogger::Log("A", std::runtime_error("broken"));
    EXPECT_EQ(Lines(),
              "error A 700;error A 600;warning A 599;warning A 500;debug A 499;debug A 200;"
              "warning Tasks late;error A broken;");
    EXPECT_EQ(CoreLogger::Severity::ParseSeverity("Critical"), 700);
    // The lower-case word gives 100, not the 500 at which warnings pass.
    EXPECT_EQ(CoreLogger::Severity::ParseSeverity("warning"), 100);
}

TEST_F(LoggerTest, RegistersModulesOnce) {
    CoreLogger::Enabled = true;
    // A module registered without a threshold takes this one over.
    CoreLogger::SetThreshold(300);
    const int garden = CoreLogger::RegisterModule("Garden");
    EXPECT_EQ(Lines(), fmt::format("debug Logger module Garden registered as {};", garden));
    EXPECT_EQ(CoreLogger::GetThreshold(garden), 300);
    // A known name gives back its old index, ignores the 500 and logs nothing.
    EXPECT_EQ(CoreLogger::RegisterModule("Garden", 500), garden);
    EXPECT_EQ(CoreLogger::GetThreshold("Garden"), 300) << "known modules keep theirs";
    EXPECT_EQ(Lines(), "");
    EXPECT_EQ(CoreLogger::GetThreshold(CoreLogger::RegisterModule("Cellar", 500)), 500);

    std::string first;
    int count = 0;
    // Just the first seven are compared, because modules from other tests may follow. Tasks is the
    // sixth, hence its index of 5.
    for (const std::string& name : CoreLogger::Modules())
        if (++count <= 7) first += name + " ";
    EXPECT_EQ(
        first,
        "Default SceneManager SocialServices AssetManager GameApplication Tasks InputSystem ");
    EXPECT_EQ(LoggerModules::Tasks, 5);
}

// A hundred registrations fill the table, whatever it held before. From then on a new name gets
// index 0, the default module. Setting 450 for Later also tries to register it, so the default
// threshold changes instead. The result goes to stderr, where the parent process can match it.
TEST_F(LoggerTest, ReportsAFullTable) {
    // In a process of its own: modules stay.
    EXPECT_EXIT(
        {
            for (int i = 0; i < 100; ++i) CoreLogger::RegisterModule(std::to_string(i));
            Lines();
            const int index = CoreLogger::RegisterModule("Late");
            CoreLogger::SetThreshold("Later", 450);
            std::fprintf(stderr, "%d %d %s", index, CoreLogger::GetThreshold(0), Lines().c_str());
            std::exit(0);
        },
        testing::ExitedWithCode(0),
        "0 450 warning Logger unable to register module Late - too many modules already!;"
        "warning Logger unable to register module Later - too many modules already!;");
}

// The first seven requests come from the fixture's constructor, one for each severity. Passing the
// provider that is already set asks for nothing, while SetProvider asks again even for the same
// one.
TEST_F(LoggerTest, AsksAProviderForItsSinks) {
    EXPECT_EQ(recorder->asked, 7);
    CoreLogger::Provider(recorder);
    EXPECT_EQ(recorder->asked, 7);
    CoreLogger::SetProvider(recorder);
    EXPECT_EQ(recorder->asked, 14);
    EXPECT_EQ(CoreLogger::Provider(), recorder);
}

TEST_F(LoggerTest, WritesLinesToTheConsole) {
    Engine engine(EngineOptions{});
    // Moves the clock to 1.25, the time at the head of the expected lines.
    FrameLoop::Step(1.25);
    CoreLogger::SetProvider(std::make_shared<EngineLoggerProvider>());
    std::string written;
    const Handler<LineKind, const std::string&> listener(
        [&](LineKind kind, const std::string& line) {
            written += fmt::format("{} {}\n", static_cast<int>(kind), line);
        });
    Console::Written().Add(listener);
    CoreLogger::LogTrace("A", "one");
    CoreLogger::LogWarning("B", "two");
    CoreLogger::LogCritical("C", "three");
    // A failed assertion logs its text as an error of the default module and then throws; one that
    // holds writes nothing.
    EXPECT_THROW(Debugger::Assert(false, "four"), std::runtime_error);
    Debugger::Assert(true, "five");
    // The handler refers to a local string, so it has to go before that does.
    Console::Written().Remove(listener);
    EXPECT_EQ(written,
              "0 1.25:Trace:                  A:one\n"
              "1 1.25:Warning:                  B:two\n"
              "2 1.25:Critical:                  C:three\n"
              "2 1.25:Error:                  Default:four\n");
}

// Also texts that nobody logs are masked.
TEST(Masked, TakesNoTimeForALongText) {
    // A matcher that starts over at each blank would need about 100000 * 100000 / 2 steps, five
    // billion, for this text.
    const std::string blanks(100000, ' ');
    const std::clock_t begin = std::clock();
    // A masked value runs up to the next comma, blanks included; the score is left as it is.
    EXPECT_EQ(Masked("name=Ana" + blanks + "Lee, id=7, score=5"), "name=***, id=***, score=5");
    EXPECT_LT(std::clock() - begin, CLOCKS_PER_SEC);
}
