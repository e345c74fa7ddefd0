#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/Namespace.h"
#include "engine/device/Console.h"
#include "engine/object/Handler.h"
#include "engine/object/Object.h"
#include "engine/object/Ref.h"

namespace game {

enum class TestCaseResultCode { Success = 0, Failure = 1, CannotArrange = 2, Inconclusive = 3 };

// How a check of a service went.
struct TestCaseResult {
    TestCaseResultCode Result = TestCaseResultCode::Success;
    std::string Details;

    static TestCaseResult Create(TestCaseResultCode result, std::string details) {
        return {result, std::move(details)};
    }
    static TestCaseResult CreateFromCondition(bool success, std::string successDetails,
                                              std::string failureDetails);
};

// Reports its result once, at once or later.
using TestAction = std::function<void(Handler<const TestCaseResult&> resultCallBack)>;

// What must hold before a check can be made.
struct TestPrecondition {
    std::function<bool()> preCondition;
    std::string notMetDetails;

    static TestPrecondition Create(std::function<bool()> preCondition, std::string details) {
        return {std::move(preCondition), std::move(details)};
    }
};

// One check of a service, which a developer starts on the device.
class TestCase : public Object {
public:
    // Runs it, or says which precondition isn't met.
    void Run(Handler<const TestCaseResult&> resultCallBack) const;

    TestAction Test;
    std::string Description;
    std::string Details;
    std::vector<TestPrecondition> preconditions;
};

// The checks of one service. Subclasses add theirs when they have been injected. The debug panel
// makes them by name: they are entered with Types::Add<EnergyTestSuite, TestSuite>().
class TestSuite : public Object {
public:
    void Inject(Injector& injector) override;

    void AddTest(TestAction test, const std::string& description, const std::string& details,
                 std::vector<TestPrecondition> preconditions = {});
    // With a precondition that is decided already.
    void AddTest(TestAction test, const std::string& description, const std::string& details,
                 bool isPreconditionMet, const std::string& preconditionDescription);
    void AddTest(Ref<TestCase> testCase) { tests.push_back(std::move(testCase)); }

    std::vector<Ref<TestCase>> tests;

protected:
    Ref<TaggedLogger> logger;
};

}  // namespace game
