/*
 * Drives a simulated phone through the log-in screens, so that a test can begin at the screen it
 * is about. The opening steps build on each other: the code screen goes through the number screen,
 * which goes through the welcome screen, which launches the app. A test therefore calls the
 * furthest one it needs, as a second call would launch again. The fakes for analytics and settings
 * are in place before any of these steps runs.
 */
#pragma once

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/authentication/UserService.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/TestPhone.h"
#include "tests/support/Touch.h"

namespace onboarding {

/// A new phone, and the steps of its player through the log-in screens.
class OnBoardingTest : public testing::Test {
protected:
    void OpenWelcome() {
        phone.Launch();
        phone.WaitForPanel(PanelType::LoginSelectionPanel);
    }
    void OpenNumberScreen() {
        OpenWelcome();
        phone.Tap("Continue with phone number");
        phone.WaitForPanel(PanelType::NumberInputPanel);
    }
    // Returns without waiting for a panel; the caller waits for the outcome it expects.
    void SubmitNumber() {
        phone.Type(TestPhone::Number);
        phone.Tap("Continue");
    }
    void OpenCodeScreen() {
        OpenNumberScreen();
        SubmitNumber();
        phone.WaitForPanel(PanelType::OTPPanel);
    }
    // Needs a message to have been sent, since back() of an empty list is undefined.
    std::string SentCode() { return phone.Server().sms.back().code; }

    void Erase(int characters) {
        while (characters-- > 0) Control::Selected().As<InputField>()->Erase();
    }
    void PressBack() {
        phone.PressBack();
        phone.Run(0.5);
    }
    /// Without the keyboard and above it.
    void ExpectUsable(const std::string& name, std::source_location caller = std::source_location::current()) {
        ExpectNoScreenFaults(name, caller);
        Screen::Current->keyboardHeight = 0.36f;
        ExpectNoScreenFaults(name + "-keyboard", caller);
        // The height belongs to the current screen, not to this check, so it goes back to 0 for
        // the steps that follow.
        Screen::Current->keyboardHeight = 0;
        phone.Run(0.1);
    }

    TestPhone phone;
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
    /// What a test sets before the launch holds over what ships.
    OrderedMap<std::string, std::string>& remote = FakeCloudPlatform::Use()->settings.fetched;
};

}
