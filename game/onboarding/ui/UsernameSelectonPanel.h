#pragma once

#include <string>

#include "engine/ui/InputField.h"
#include "game/onboarding/ui/OnBoardingScreen.h"

namespace onboarding {

/// Proposes a user name, and saves the profile under the one that the player settles on.
class UsernameSelectonPanel : public OnBoardingScreen {
public:
    /// It decides by itself when the player may go back.
    UsernameSelectonPanel() { isBackAllowed = false; }

    Ref<InputField> userNameIF;
    Ref<Label> suggestedUserNameText;

    void OnUserNameChanged(const std::string& text);

    void Show() override;
    void Hide() override;
    void OnBack() override;
    void OnContinue() override;

private:
    void UpdateUserNameMessage(const std::string& message, bool isError = false);
    void SetContinueInteractability() { Overlay().SetContinueInteractability(!userNameIF->Text().empty()); }
    void OnUserUpdated(const api::NetworkResponse& response);
};

}
