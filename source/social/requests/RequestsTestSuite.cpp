/*
 * Adds two checks that touch no requests: one reports success and the other failure, each through
 * the handler it is given instead of a return value.
 */
#include "social/requests/RequestsTestSuite.h"

namespace game {
namespace {

void TestSendRequest(const Handler<const TestCaseResult&>& result) {
    Console::Log("Dummy test");
    result(TestCaseResult::Create(TestCaseResultCode::Success, "Success!"));
}

void TestFailingRequest(const Handler<const TestCaseResult&>& result) {
    Console::Log("Dummy failing test");
    result(TestCaseResult::Create(TestCaseResultCode::Failure, "Failed"));
}

}  // namespace

void RequestsTestSuite::OnInjected() {
    AddTest(TestSendRequest, "", "");
    AddTest(TestFailingRequest, "", "");
}

}  // namespace game
