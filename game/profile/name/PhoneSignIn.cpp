/*
 * Takes a guest through the phone log-in of OnBoardingController and clears up after it. The three
 * panels are loaded first, and the number's entry starts only in the callback of that loading.
 */
#include "game/profile/name/PhoneSignIn.h"

#include "game/onboarding/controller/OnBoardingController.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace profile {

using onboarding::OnBoardingController;

void BeginPhoneSignIn(const LoginTriggerInfo& info) {
    OnBoardingController::Instance()->onBoardingBi.SendOTPLoginClickEvent(info.trigger);
    // The info is copied, as the callback may run after the caller's reference has ended.
    auto open = [info](bool) {
        // If two taps lead to two callbacks, the later one finds the number's panel on top and
        // does nothing.
        if (PanelManager::TopPanel() == PanelType::NumberInputPanel) return;
        OnBoardingController::Instance()->ContinueWithSMS(info.trigger, info.triggerCta);
    };
    PanelManager::LoadPanels(open, {},
                             {PanelType::OnBoardingOverlay, PanelType::NumberInputPanel, PanelType::OTPPanel});
}

void EndPhoneSignIn() {
    OnBoardingController::Instance()->HideModule();
    LoadingScreen::HideSpinner();
    LoadingScreen::HideGenericLoading();
}

}
