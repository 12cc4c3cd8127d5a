/*
 * Gives the log-in flow its remote settings, its message for a refused sign-in, and the release of
 * its panels.
 */
#include "game/onboarding/util/OnBoardingUtil.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace onboarding {

FueExperienceData OnBoardingUtil::GetFueExperience() {
    FueExperienceData data;
    // If the read fails inside the guard, `data` keeps its default state and is returned like
    // that.
    Guarded(RemoteConfig::FUE_EXPERIENCE,
            [&] { data = GameServices::RemoteConfig().GetData<FueExperienceData>(RemoteConfig::FUE_EXPERIENCE); });
    return data;
}

void OnBoardingUtil::ShowSignInRefused(int64_t code) {
    // Status 403 means the ban message, shown in place of other pop-ups; another code, such as
    // 500, gets the general apology, which waits for its turn.
    if (code == 403) return PopUp::Instead([] { CommonPopUps::ShowYourAccountBanned(); });
    PopUp::WhenFree([] {
        PopUp::Show({.type = PopUpTypes::YES,
                     .heading = "Oops...",
                     .message = fmt::format("We got our wires mixed up. Contact {} if the issue persists.",
                                            Constant::EMAIL_HELP_SEND_TO()),
                     .yesString = "Retry"});
    });
}

void OnBoardingUtil::UnloadPanels() {
    // The username and additional info screens aren't in this list, so this call doesn't unload
    // them.
    PanelManager::Unload({PanelType::OnBoardingOverlay, PanelType::LoginSelectionPanel, PanelType::NumberInputPanel,
                          PanelType::OTPPanel, PanelType::AccessCodeInputPanel});
}

}
