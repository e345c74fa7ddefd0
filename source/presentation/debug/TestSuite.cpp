/*
 * Gathers the checks of a service and runs one when asked. AddTest packs an action, its texts and
 * its preconditions into a TestCase, which the suite lists and keeps. Run reports the first unmet
 * precondition or hands the callback to the action.
 */
#include "presentation/debug/TestSuite.h"

#include "engine/ioc/Injector.h"

namespace game {

TestCaseResult TestCaseResult::CreateFromCondition(bool success, std::string successDetails,
                                                   std::string failureDetails) {
    return success ? Create(TestCaseResultCode::Success, std::move(successDetails))
                   : Create(TestCaseResultCode::Failure, std::move(failureDetails));
}

void TestCase::Run(Handler<const TestCaseResult&> resultCallBack) const {
    // An unmet one ends the run, so the action never starts; an empty list leads straight to it.
    for (const TestPrecondition& one : preconditions)
        if (!one.preCondition())
            return resultCallBack(
                TestCaseResult::Create(TestCaseResultCode::CannotArrange, one.notMetDetails));
    Test(std::move(resultCallBack));
}

void TestSuite::Inject(Injector& injector) {
    injector(logger);
}

void TestSuite::AddTest(TestAction test, const std::string& description, const std::string& details,
                        std::vector<TestPrecondition> preconditions) {
    Owned<TestCase> testCase = MakeOwned<TestCase>();
    testCase->Test = std::move(test);
    testCase->Description = description;
    testCase->Details = details;
    testCase->preconditions = std::move(preconditions);
    // Listed before the move below, which leaves testCase empty.
    AddTest(testCase.get());
    Keep(std::move(testCase));
}

void TestSuite::AddTest(TestAction test, const std::string& description, const std::string& details,
                        bool isPreconditionMet, const std::string& preconditionDescription) {
    // The answer is captured now and not worked out again when the check runs.
    AddTest(std::move(test), description, details,
            {TestPrecondition::Create([=] { return isPreconditionMet; }, preconditionDescription)});
}

}  // namespace game
