#include "social/requests/RequestsTestSuite.h"

namespace game {

void RequestsTestSuite::OnInjected() {
    AddTest(
        [](const auto& result) {
            Console::Log("Dummy test");
            result(TestCaseResult::Create(TestCaseResultCode::Success, "Success!"));
        },
        "", "");
    AddTest(
        [](const auto& result) {
            Console::Log("Dummy failing test");
            result(TestCaseResult::Create(TestCaseResultCode::Failure, "Failed"));
        },
        "", "");
}

}  // namespace game
