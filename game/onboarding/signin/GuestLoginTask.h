/*
 * Declares a startup task that is also the listener of the manager it creates, so the sign-in's
 * answer comes back to the task itself.
 */
#pragma once

#include <memory>

#include "game/authentication/OnBoardingBi.h"
#include "game/core/startup/StartupTask.h"
#include "game/onboarding/signin/IAuthenticationManager.h"

namespace authentication {

/// Signs a new player in as a guest while the app starts.
class GuestLoginTask : public splash::StartupTask, public IAuthenticationEventListener {
public:
    /// For a banned account it never reports.
    Routine Execute(Completion OnComplete) override;

    void OnLoginOrRegistrationComplete(const api::NetworkResponse& response) override;
    onboarding::OnBoardingBi& GetOnBoardingBi() override { return onBoardingBi_; }

    void OnAutoVerified(const std::string&) override { Unsupported(); }
    void OnCodeSent(const Text&, const Text&) override { Unsupported(); }
    void OnCodeRead(const std::string&) override { Unsupported(); }
    void OnAuthError(const std::string&) override { Unsupported(); }
    void OnWrongCodeEntered(bool) override { Unsupported(); }
    void OnGenericValidationError(const std::exception&) override { Unsupported(); }
    void OnGenericValidationError(const std::string&) override { Unsupported(); }
    void SendOtpOnPhoneError(const api::NetworkResponse&) override { Unsupported(); }

private:
    // Throws std::logic_error. The events of a sign-in by code lead here, since none of them
    // belongs to a guest sign-in.
    [[noreturn]] static void Unsupported();

    bool success_ = false;
    // Sign-ins still awaited: Execute sets it to 1 and resumes at 0.
    int32_t backgroundTaskCount_ = 0;
    std::shared_ptr<IAuthenticationManager> authenticationManager_;
    // A member, because GetOnBoardingBi hands out a reference that must stay valid between calls.
    onboarding::OnBoardingBi onBoardingBi_;
};

}
