#pragma once

#include "game/profile/name/UserNameScreen.h"

namespace profile {

/// Lets a guest play on under a name of his choice, or sign in with his phone number.
class UserSignUpPanel : public UserNameScreen {
public:
    static constexpr const char *GUIDELINES = "guidelines", *CONTEST_RULES = "contest_rules", *LEGAL = "legal";
    /// He has signed in, and is on his way to the lobby.
    static inline Global<Event<>> UserSignUpCompleted;

    /// May be absent.
    Ref<SceneObject> SignInButton;

    void SetLoginTriggerInfo(LoginTriggerInfo info) { loginTriggerInfo = std::move(info); }

    void ContinueWithSMS();
    void OnPrivacyClicked();
    void OnContestRulesClicked();
    void OnLegalClicked();

    void Show() override;

private:
    void Dress(const FueExperienceData& experience) override;
    void OnConfirmed() override;
    void Finish() override;
    void OnUserRegistered(bool isSuccess);
    static void SignUpProcessCompleted();
    void SendOnboardingLoginTypeBi(const Text& eventType, const Text& eventValue, const Text& eventContext,
                                   const Text& reason);
};

}
