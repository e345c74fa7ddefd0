#pragma once

#include "core/Namespace.h"
#include "presentation/debug/TestSuite.h"
#include "presentation/modals/BaseModalView.h"
#include "presentation/modals/IModalDataReceiver.h"

namespace engine {
class Button;
class Image;
class Text;
}  // namespace engine

namespace game {

// One check of a suite: a button that runs it, and an image whose colour tells how it went.
class TestCaseView : public MainView {
public:
    void Describe(Fields& fields) override;

    void Show(Ref<TestCase> testCase);

private:
    void Run();
    void ShowResult(const TestCaseResult& result);

    Ref<TestCase> testCase;
    Ref<Button> ActButton;
    Ref<Image> resultImage;
    Ref<Text> details;
};

// The checks of a suite, one below the other.
class TestSuiteView : public BaseModalView, public IModalDataReceiver<Ref<TestSuite>> {
public:
    void Describe(Fields& fields) override;
    void OnModalOpenComplete() override;

    void SetData(const Ref<TestSuite>& suite) override { _testSuite = suite; }
    void LoadTestCaseViews();

private:
    Ref<TestSuite> _testSuite;
    Ref<SceneObject> layout;
    Ref<Button> closeButton;
};

}  // namespace game
