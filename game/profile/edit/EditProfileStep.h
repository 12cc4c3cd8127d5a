#pragma once

#include "game/profile/ProfilePanel.h"
#include "game/profile/bi/EditProfileBi.h"

namespace authentication {
struct User;
}
namespace ui {
class InOutAnimation;
class LoadingButton;
}

namespace profile {

/// A popup that asks for one thing of the profile, and is destroyed when it has it or the player backs out.
class EditProfileStep : public ProfilePanel {
public:
    Ref<InOutAnimation> inOutAnim;
    /// None on a step that saves nothing itself.
    Ref<LoadingButton> loadingButton;

    /// Called once, after the step has succeeded.
    void SetOnComplete(std::function<void()> callback) { onComplete = std::move(callback); }

    void Show() override;
    void Hide() override;
    void OnBack() override;
    /// What the player has entered stays.
    void OnReturn(PanelType) override;

protected:
    explicit EditProfileStep(std::string viewName) : editProfileBi(std::move(viewName)) {}

    /// Sends the user with this change. After a failure the popup stays, and can be confirmed again.
    void Save(const std::function<void(authentication::User&)>& change);
    virtual void OnSaved() { Close(); }
    /// Leaves, calls back and ends.
    void Close();
    /// Between leaving and calling back.
    virtual void OnLeft() {}

    std::function<void()> onComplete;
    EditProfileBi editProfileBi;
    std::string triggerSource = "profile_view";
    bool isSaving_ = false;

private:
    void Appear();
    void DoneUpdating(bool status);
};

}
