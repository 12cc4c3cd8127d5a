#pragma once

#include "game/authentication/UserRegistrationRequest.h"
#include "game/onboarding/signin/UserRegistrationResponse.h"
#include "tests/support/TestBackend.h"

/// A back end, and a phone that calls it over HTTPS without any of the app's own rules in between.
class BackendCalls : public testing::Test {
protected:
    using Request = authentication::UserRegistrationRequest;

    /// The answer to a sign-in.
    struct Player : authentication::UserRegistrationResponse {
        std::string Id() const { return appUser ? appUser->user->id.Str() : ""; }
    };

    static constexpr const char* Ann = "+15550100001";
    static constexpr const char* Bob = "+15550100002";

    BackendCalls();

    /// In the path "{app}" stands for the app's id.
    engine::WebResponse Send(std::string method, const std::string& path, const std::string& token = "",
                             std::string body = "");
    /// As this player, for whom "{user}" stands.
    engine::WebResponse Ask(const Player& player, std::string method, const std::string& path, std::string body = "");
    /// The body of an answer that must be a success.
    static engine::Json Read(const engine::WebResponse& answer);
    static std::string ErrorCode(const engine::WebResponse& answer);

    engine::WebResponse RegisterDevice(const std::string& device);
    /// The code that the SMS tells.
    std::string AskForCode(const std::string& phone);
    Request WithCode(const std::string& phone, const std::string& code, const std::string& device = "");
    Request AsGuest(const std::string& device);
    engine::WebResponse Post(const Request& request);
    Player SignIn(const Request& request);
    Player SignIn(const std::string& phone, const std::string& device = "") {
        return SignIn(WithCode(phone, AskForCode(phone), device));
    }
    engine::WebResponse Renew(const std::string& token);
    /// The status of an ordinary call with the player's access token.
    int StatusFor(const Player& player);

    backend::Rules& Rules();
    void Pass(int64_t seconds) { server.GetApp().clock.utc += std::chrono::seconds(seconds); }
    void Restart();

    engine::TestApp app;
    /// What the back end has logged.
    std::string log;
    TestBackend server;

private:
    void Listen();
    engine::Json WrapKey();

    engine::Subscription listening_;
};
