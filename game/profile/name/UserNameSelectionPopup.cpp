/*
 * Makes a popup of the shared name screen. Show opens it with its own view model and the account's
 * present name as the fallback, and Finish tells the listeners of OnUsernameUpdate that a name was
 * saved.
 */
#include "game/profile/name/UserNameSelectionPopup.h"

#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/FueExperienceData.h"
#include "game/profile/name/UserNameViewModel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/LoadingButton.h"

namespace profile {

void UserNameSelectionPopup::Show() {
    Open(std::make_shared<UserNameSelectionViewModel>(this), authentication::UserService::GetUserName());
    // The report reads the field, so it must follow Open, which fills it.
    onBoardingBi.SendUsernamePopupOpen(loginTriggerInfo.trigger, loginTriggerInfo.triggerCta,
                                       onboarding::OnBoardingBi::OTP, userNameIF->Text(), isSameAsSuggested);
}

void UserNameSelectionPopup::Dress(const FueExperienceData& experience) {
    // An empty setting leaves the template's title as it is.
    if (std::string title = experience.GetUsernameTitleText(); !title.empty()) SetText(chooseAvatarText, title);
    if (std::string action = experience.GetUsernameConfirmText(); !action.empty())
        loadingButton->SetLoadingText(action);
}

void UserNameSelectionPopup::Finish() {
    (*OnUsernameUpdate)();
    // The listeners have run by now, while the popup was still up.
    Leave();
}

}
