#pragma once

#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/authentication/OnBoardingBi.h"
#include "game/profile/ProfilePanel.h"
#include "game/profile/name/LoginTriggerInfo.h"

namespace common {
class FueExperienceData;
}
namespace ui {
class InOutAnimation;
class LoadingButton;
}

namespace profile {

class UserNameViewModel;

/// What the two screens share on which a player chooses his user name. They stay until the server has taken one.
class UserNameScreen : public ProfilePanel {
public:
    static constexpr int kMaxUsernameLength = 20;
    static constexpr const char* INPUTFIELD_TEXT = "Suggested Username";

    Ref<InputField> userNameIF;
    Ref<Label> suggestedUserNameText;
    Ref<LoadingButton> loadingButton;
    Ref<InOutAnimation> inOutAnim;
    // Both may be absent.
    Ref<Label> chooseAvatarText;
    Ref<SceneObject> uploadButton;
    std::string inputFieldSelectSound = "Generic_Button";

    /// Called once, after the name was saved.
    void SetOnComplete(std::function<void()> callback) { onComplete = std::move(callback); }

    void OnUserNameChanged(const std::string& userNameString);
    void OnInputFieldSelect(const std::string&);
    void OnConfirm();
    void ChangeProfilePic();

    // For the view model.
    void SetLoading(bool status);
    void UpdateUserNameMessage(const std::string& message, bool isError);
    void UsernameNotAvailable();
    void DoneUpdatingUserName();

    void Hide() override;

protected:
    /// The field gets what was typed before, else the suggestion, else the fallback.
    void Open(std::shared_ptr<UserNameViewModel> model, const std::string& fallback);
    virtual void Dress(const FueExperienceData& experience) = 0;
    virtual void OnConfirmed() {}
    /// Hides it.
    virtual void Finish() = 0;

    onboarding::OnBoardingBi onBoardingBi;
    LoginTriggerInfo loginTriggerInfo;
    bool isSameAsSuggested = false;

private:
    void SendUsernameEvent(const char* eventType, const char* action);
    Routine SetInputFieldFocus();

    std::shared_ptr<UserNameViewModel> viewModel;
    std::function<void()> onComplete;
    std::string updatedUserName;
    bool isSaving_ = false;
};

}
