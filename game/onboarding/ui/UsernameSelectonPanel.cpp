/*
 * Starts with the controller's suggested name, follows the player's edits into `userData`, and
 * sends the profile on continue. The overlay's blocker is up from `OnContinue` until
 * `OnUserUpdated`, which either leaves for the launch pad or keeps the screen open for another
 * try.
 */
#include "game/onboarding/ui/UsernameSelectonPanel.h"

#include "game/api/NetworkManager.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/profile/edit/EditProfileUseCase.h"
#include "game/ui/build/Style.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"

namespace onboarding {

void UsernameSelectonPanel::Show() {
    Owner().SetActive(true);
    Overlay().UpdateBlockerAndNext(false, true);
    std::string suggestion = Controller().suggestedUserName;
    userNameIF->SetTextSilently(suggestion);
    userNameIF->SetCaretToEnd();
    // The field was filled silently, so the name is stored by hand; otherwise an untouched
    // suggestion would not reach the update.
    Controller().userData.userName = suggestion;
    UpdateUserNameMessage(suggestion.empty() ? "" : "Suggested username");
    SetContinueInteractability();
    DeviceBackManager::RegisterListener(this);
}

void UsernameSelectonPanel::Hide() {
    // Pairs with the registration in `Show`, so a hidden screen doesn't react to the back key.
    DeviceBackManager::UnregisterListener(this);
    Owner().SetActive(false);
}

void UsernameSelectonPanel::OnBack() {
    // While the blocker is up the name is being checked, and going back has to wait.
    if (!Overlay().IsBlockerActive()) PanelManager::PrevPanel(true, true);
}

void UsernameSelectonPanel::OnUserNameChanged(const std::string& text) {
    Controller().userData.userName = text;
    // The label is true only for the exact suggestion, so the first differing character removes
    // it.
    if (Controller().suggestedUserName != text) UpdateUserNameMessage("");
    SetContinueInteractability();
}

void UsernameSelectonPanel::UpdateUserNameMessage(const std::string& message, bool isError) {
    suggestedUserNameText->text = message;
    suggestedUserNameText->color = isError ? Tone::Bad() : Tone::Text();
}

void UsernameSelectonPanel::OnContinue() {
    Overlay().UpdateBlockerAndNext(true, true, "Checking user name...");
    Controller().UpdateUser(WhileAlive(this, &UsernameSelectonPanel::OnUserUpdated));
}

void UsernameSelectonPanel::OnUserUpdated(const api::NetworkResponse& response) {
    Overlay().UpdateBlockerAndNext(false, true);
    if (response.isSuccess) {
        PanelManager::HidePanel(type, true);
        Overlay().HideBlockerAndNext();
        Controller().ProceedToLaunchPad();
    } else if (profile::EditProfileUseCase::IsNameRefused(response)) {
        UpdateUserNameMessage("User name not available.");
        // Stays off until the text is edited, when `OnUserNameChanged` works it out again; the
        // refused name can't simply be sent once more.
        Overlay().SetContinueInteractability(false);
    } else if (!api::NetworkManager::HandleNetworkStatusCode(response.responseCode)) {
        // For failures that are neither a refused name nor a status that the network handler has
        // dealt with.
        CommonPopUps::ShowSomethingWentWrong();
    }
}

}
