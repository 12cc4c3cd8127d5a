/*
 * Sends a chosen name to the server as a profile edit and brings the outcome back to the screen.
 * OnConfirm starts the loader and the request; OnResponse stops the loader, then either finishes
 * the screen, marks the name as refused or shows another failure.
 */
#include "game/profile/name/UserNameViewModel.h"

#include "game/authentication/UserService.h"
#include "game/profile/edit/EditProfileUseCase.h"
#include "game/profile/name/UserNameScreen.h"
#include "game/ui/panel/PanelManager.h"

namespace profile {

using authentication::UserService;

UserNameViewModel::UserNameViewModel(Ref<UserNameScreen> screen)
    : SuggestedUserName(UserService::GetSuggestedUserName().Str()), screen_(screen) {}

void UserNameViewModel::OnConfirm(const std::string& userName) {
    screen_->SetLoading(true);
    // Only the name is changed in the draft; the rest goes out as Draft made it.
    authentication::AppUser draft = EditProfileUseCase::Draft();
    draft.user->userName = userName;
    // The callback holds this pointer, so the model lives until the answer comes, even if the
    // screen has taken a new model meanwhile.
    auto self = std::static_pointer_cast<UserNameViewModel>(shared_from_this());
    EditProfileUseCase::UpdateUser(UserService::GetUserId(), draft,
                                   [self](const api::NetworkResponse& response) { self->OnResponse(response); });
}

void UserNameViewModel::OnResponse(const api::NetworkResponse& response) {
    // The screen may be gone by then, and the answer is dropped, OnSaved included.
    if (!screen_) return;
    screen_->SetLoading(false);
    if (response.isSuccess) {
        // This call destroys the screen, so screen_ must not be used after it.
        screen_->DoneUpdatingUserName();
        return OnSaved();
    }
    if (!EditProfileUseCase::IsNameRefused(response)) return EditProfileUseCase::ShowFailure(response);
    screen_->UsernameNotAvailable();
    screen_->UpdateUserNameMessage("User name not available.", true);
}

void UserNameSelectionViewModel::OnConfirm(const std::string& userName) {
    CustomLogger::Log("Onboarding", "UserNameSelectionViewModel OnConfirm");
    UserNameViewModel::OnConfirm(userName);
}

void UserNameLoginViewModel::OnSaved() {
    PanelManager::Unload(
        {PanelType::UserSignUpPanel, PanelType::OnBoardingOverlay, PanelType::NumberInputPanel, PanelType::OTPPanel});
}

}
