#include "game/profile/name/UserNameViewModel.h"

#include "game/api/GenericErrorParam.h"
#include "game/authentication/UserService.h"
#include "game/profile/edit/EditProfileUseCase.h"
#include "game/profile/name/UserNameScreen.h"
#include "game/ui/panel/PanelManager.h"

namespace profile {

using authentication::UserService;

namespace {

bool IsNameRefused(const api::NetworkResponse& response) {
    api::GenericErrorParam error;
    return response.responseCode == 400 && TryReadJson(response.data, error) && !error.invalidParams.empty() &&
           error.invalidParams.front().errorCode == "invalid_username";
}

}

UserNameViewModel::UserNameViewModel(Ref<UserNameScreen> screen)
    : SuggestedUserName(UserService::GetSuggestedUserName().Str()), screen_(screen) {}

void UserNameViewModel::OnConfirm(const std::string& userName) {
    screen_->SetLoading(true);
    authentication::AppUser draft = EditProfileUseCase::Draft();
    draft.user->userName = userName;
    auto self = std::static_pointer_cast<UserNameViewModel>(shared_from_this());
    EditProfileUseCase::UpdateUser(UserService::GetUserId(), draft,
                                   [self](const api::NetworkResponse& response) { self->OnResponse(response); });
}

void UserNameViewModel::OnResponse(const api::NetworkResponse& response) {
    if (!screen_) return;
    screen_->SetLoading(false);
    if (response.isSuccess) {
        screen_->DoneUpdatingUserName();
        return OnSaved();
    }
    if (!IsNameRefused(response)) return EditProfileUseCase::ShowFailure(response);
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
