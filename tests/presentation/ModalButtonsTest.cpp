/*
 * Tests buttons that lead out of a modal: sharing, opening the settings, and the links within the
 * settings. Fakes for the network, the share service and the consent options count or write down
 * what reaches them, and a test flips their flags to choose the answer. The network and share
 * fakes are bound once the kernel has started, the consent options later, so that the dialog can
 * be seen without them first.
 */
#include "presentation/ModalFixture.h"
#include "presentation/buttons/OpenSettingsButtonView.h"
#include "presentation/buttons/SettingsDialog.h"
#include "presentation/buttons/ShareButtonView.h"
#include "support/RecordedSound.h"

namespace game {
namespace {

struct Net : Object, INetworkCheck {
    bool HasInternetConnection() override { return isThere; }
    void ShowNoConnectionPopup() override { ++popups; }
    bool isThere = false;
    int popups = 0;
};
struct Share : Object, IShareService {
    void Init() override {}
    void ShareWithImage(const std::string& subject, const std::string& body,
                        const std::string& address, const std::string& headline) override {
        // Puts each call in brackets, so even one with four empty texts leaves a trace. That is
        // what "<>" stands for below, as the parameters have no rows to take texts from.
        shared += "<" + subject + body + address + headline + ">";
    }
    std::string shared;
};
struct Consent : Object, IConsentOptions {
    bool ShouldShowPrivacyPolicyOption() const override { return hasOwnSettings; }
    void ShowPrivacySettings() override { ++shown; }
    bool hasOwnSettings = false;
    int shown = 0;
};

class ModalButtonsTest : public ModalFixture {
protected:
    ModalButtonsTest() {
        Start();
        InjectionBinder& binder = Context::Root()->Injections();
        BindValue<INetworkCheck>(binder, &net);
        BindValue<IShareService>(binder, &share);
        BindValue<GeneralParameterConfigModel>(binder, &parameters);
    }

    const RecordedSound recorded;
    Net net;
    Share share;
    Consent consent;
    GeneralParameterConfigModel parameters;  // has no rows
};

TEST_F(ModalButtonsTest, ShareOnlyWithTheInternet) {
    SceneObject& button = SceneObject::Create("Share");
    button.AddComponent<ShareButtonView>();
    button.Call("OnClick");
    // Without a connection the press ends in the popup, and the share service isn't reached.
    EXPECT_EQ(net.popups, 1);
    EXPECT_EQ(share.shared, "");
    net.isThere = true;
    button.Call("OnClick");
    EXPECT_EQ(net.popups, 1);
    EXPECT_EQ(share.shared, "<>");
}

TEST_F(ModalButtonsTest, SettingsOpenWithTheirButton) {
    SceneObject& button = SceneObject::Create("Settings");
    button.AddComponent<OpenSettingsButtonView>();
    button.Call("OnClick");
    EXPECT_EQ(Seen(), "#SettingsModal");
}

TEST_F(ModalButtonsTest, SettingsLinkToWhatTheSdkHas) {
    const Ref<DravoSessionStartSignal> ready =
        Context::Root()->Injections().GetInstance<DravoSessionStartSignal>();
    SceneObject& terms = SceneObject::Create("Terms");
    SceneObject& privacy = SceneObject::Create("Privacy");
    SceneObject& object = SceneObject::Create("Links");
    // Inactive until both links are set, so that the dialog doesn't wake up with empty references.
    object.SetActive(false);
    auto& links = object.AddComponent<SettingsDialog>();
    links.TermsOfUse = &terms;
    links.PrivacySettings = &privacy;
    object.SetActive(true);
    EXPECT_TRUE(terms.IsActive() && privacy.IsActive()) << "The SDK has said nothing yet.";

    consent.hasOwnSettings = true;
    BindValue<IConsentOptions>(Context::Root()->Injections(), &consent);
    ready->Dispatch();
    // One link takes the place of the other: the SDK has its own privacy settings, so the terms
    // go.
    EXPECT_TRUE(!terms.IsActive() && privacy.IsActive());
    object.Call("OnPrivacySettingsClicked");
    EXPECT_EQ(consent.shown, 1);
    // Once is enough.
    consent.hasOwnSettings = false;
    ready->Dispatch();
    EXPECT_TRUE(privacy.IsActive());
    // A dialog that opens later asks by itself.
    SceneObject& copy = World::Instantiate(object);
    // Both links lie outside the copied object, so the copy refers to the same two. It finds the
    // flag false when it wakes and swaps them, with no signal sent.
    EXPECT_TRUE(terms.IsActive() && !privacy.IsActive());
    copy.Destroy();
}

}  // namespace
}  // namespace game
