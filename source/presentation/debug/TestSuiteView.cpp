/*
 * Builds a row for each check of a suite once the modal has opened, and runs the check when the
 * row's button is pressed. The suite comes in through SetData, which must happen before the
 * opening completes, as the rows are made from it. A result travels from TestCase::Run back to
 * ShowResult.
 */
#include "presentation/debug/TestSuiteView.h"

#include "engine/object/Fields.h"
#include "engine/object/Template.h"
#include "engine/object/World.h"
#include "engine/resource/Resources.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "presentation/debug/DebugColors.h"

namespace game {

void TestCaseView::Describe(Fields& fields) {
    MainView::Describe(fields);
    fields("ActButton", ActButton);
    fields("resultImage", resultImage);
    fields("details", details);
}

void TestCaseView::Show(Ref<TestCase> shown) {
    testCase = std::move(shown);
    ActButton->Clicked().Add(this, &TestCaseView::Run);
    ActButton->GetComponentInChildren<Text>()->SetText(testCase->Description);
    details->SetText(testCase->Details);
}

void TestCaseView::Run() {
    // The answer may arrive after this call has returned, so the row takes it in a handler.
    testCase->Run({this, &TestCaseView::ShowResult});
}

void TestCaseView::ShowResult(const TestCaseResult& result) {
    // Indexed by TestCaseResultCode, so the order must match: 2, CannotArrange, is magenta and 3,
    // Inconclusive, yellow. A new code needs a colour here.
    constexpr Color colors[] = {DebugColors::Green, DebugColors::Red, DebugColors::Magenta,
                                DebugColors::Yellow};
    resultImage->SetColor(colors[static_cast<int>(result.Result)]);
    // A result without details leaves the earlier text standing.
    if (!result.Details.empty()) details->SetText(result.Details);
}

void TestSuiteView::Describe(Fields& fields) {
    BaseModalView::Describe(fields);
    fields("layout", layout);
    fields("closeButton", closeButton);
}

void TestSuiteView::OnModalOpenComplete() {
    BaseModalView::OnModalOpenComplete();
    LoadTestCaseViews();
}

void TestSuiteView::LoadTestCaseViews() {
    closeButton->Clicked().Add(this, &TestSuiteView::CloseModalView);
    const auto row = Resources::Load<Template>("Debug/TestSuites/DebugTest");
    for (const Ref<TestCase>& testCase : _testSuite->tests)
        World::Instantiate(*row, &layout->GetTransform())
            .GetComponent<TestCaseView>()
            ->Show(testCase);
}

}  // namespace game
