/*
 * Signs the player in as a guest and holds the startup step open until the answer is in. Execute
 * starts the sign-in and waits on a counter that OnLoginOrRegistrationComplete lowers.
 */
#include "game/onboarding/signin/GuestLoginTask.h"

#include "game/authentication/UserService.h"
#include "game/core/startup/FetchTask.h"
#include "game/onboarding/signin/AuthenticationManager.h"
#include "game/onboarding/util/OnBoardingUtil.h"

namespace authentication {

namespace {

constexpr const char* Tag = "Guest login";

}

Routine GuestLoginTask::Execute(Completion OnComplete) {
    success_ = false;
    if (UserService::IsRegisteredUser()) {
        (*UserService::OnUserKept)();
        OnComplete(true);
        co_return;
    }
    // Set before the sign-in starts: an answer that came earlier would be overwritten and the wait
    // would never end.
    backgroundTaskCount_ = 1;
    authenticationManager_ = std::make_shared<AuthenticationManager>(this);
    authenticationManager_->SetupAuthenticationClient();
    authenticationManager_->InitializeAuthClient(
        {}, WhileAlive(this, [this](bool) { authenticationManager_->SignInUserAsGuest(); }));
    co_await Until([this] { return backgroundTaskCount_ == 0; });
    OnComplete(success_);
}

void GuestLoginTask::OnLoginOrRegistrationComplete(const api::NetworkResponse& response) {
    success_ = response.isSuccess;
    int64_t code = response.responseCode;
    if (success_) {
        CustomLogger::Log(Tag, "Guest login success: " + UserService::GetUserId());
    } else {
        CustomLogger::LogError(Tag, fmt::format("Guest login failed: {}", code));
        if (code == 0)
            splash::FetchTask::ShowFailure(code, [] {});
        else if (code != 401)
            onboarding::OnBoardingUtil::ShowSignInRefused(code);
    }
    // A 403 leaves the counter at 1, so Execute keeps waiting; other codes bring it to 0.
    if (code != 403) --backgroundTaskCount_;
}

void GuestLoginTask::Unsupported() { throw std::logic_error("A guest signs in without a code"); }

}
