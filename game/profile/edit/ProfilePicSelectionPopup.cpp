/*
 * Sends the player to the picture chooser and closes the step on return if the user has a picture
 * by then; without a user or a picture, the base class handles the return.
 */
#include "game/profile/edit/ProfilePicSelectionPopup.h"

#include "game/authentication/UserService.h"
#include "game/ui/panel/PanelManager.h"

namespace profile {

void ProfilePicSelectionPopup::OnConfirm() {
    // A tap while the popup isn't showing neither sends the event nor opens the chooser.
    if (!IsShowing) return;
    editProfileBi.SendAddPictureEvent(triggerSource);
    PanelManager::ShowContentPanel(PanelType::ChooseProfilePicPanel, true, {}, PanelManager::LastSibling, nullptr,
                                   true);
}

void ProfilePicSelectionPopup::OnReturn(PanelType panelType) {
    auto user = authentication::UserService::RetrieveUser();
    user && user->HasProfilePicture() ? Close() : EditProfileStep::OnReturn(panelType);
}

}
