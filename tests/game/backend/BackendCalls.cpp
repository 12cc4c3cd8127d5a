/*
 * Lets a test act as a phone that talks to a running back end. The calls end in Send, which waits
 * for its answer by stepping server and app in turn on the test's own thread. Signing in is built
 * up in steps: a wrapped key from the published public key, then a request with an SMS code or a
 * guest's device, then the post whose answer becomes a Player. That player's token and id serve
 * the later calls.
 */
#include "tests/game/backend/BackendCalls.h"

#include <thread>

#include "engine/device/Device.h"
#include "engine/web/WebClient.h"
#include "game/api/AppModule.h"
#include "game/authentication/UserEncryptedKey.h"

using namespace engine;

BackendCalls::BackendCalls() {
    server.Connect();
    Listen();
}

// Subscribes to the log of the app that the server has now. It has to run again after each
// restart, or the later entries would be missed; the collected text carries on.
void BackendCalls::Listen() {
    server.GetApp().log.echo = false;
    listening_ = server.GetApp().log.OnEntry.Add([this](const LogEntry& entry) { log += entry.text + "\n"; });
}

void BackendCalls::Restart() {
    server.Restart();
    Listen();
}

backend::Rules& BackendCalls::Rules() {
    return server([](backend::Backend& backend) -> backend::Rules& { return backend.GetRules(); });
}

WebResponse BackendCalls::Send(std::string method, const std::string& path, const std::string& token,
                               std::string body) {
    WebRequest request{.method = std::move(method),
                       .url = api::AppModule::GetBaseAPIUrl(Replace(path, "{app}", "tessivo.ralvanto")),
                       .body = std::move(body),
                       .timeout = 120};
    if (!token.empty()) request.headers.Set("QEL-USER-AUTH-TOKEN", token);
    std::optional<WebResponse> answer;
    Web().Send(request, [&](const WebResponse& response) { answer = response; });
    // Both sides only move when stepped, so leaving out either one would wait forever. The
    // callback writes to a local variable, which is another reason not to return before it has
    // run.
    while (!answer) {
        std::this_thread::sleep_for(std::chrono::microseconds(200));
        server.Step(0);
        app.Step(0);
    }
    return *answer;
}

WebResponse BackendCalls::Ask(const Player& player, std::string method, const std::string& path, std::string body) {
    return Send(std::move(method), Replace(path, "{user}", player.Id()), player.jwtToken, std::move(body));
}

Json BackendCalls::Read(const WebResponse& answer) {
    // Only notes a failure and goes on, so the caller still gets whatever the body holds.
    EXPECT_EQ(answer.status, 200) << answer.error << answer.body;
    return Json(answer.body).AsJson();
}

std::string BackendCalls::ErrorCode(const WebResponse& answer) {
    return Json(answer.body).AsJson()["errorCode"].AsText();
}

// The advertiser id is fixed to "ad" because WithCode and AsGuest name the device as "ad:" plus
// the vendor id. The two have to match for a guest to be found.
WebResponse BackendCalls::RegisterDevice(const std::string& device) {
    return Send("POST", "user-management/devices", "",
                Json().Set("idForAdvertiser", "ad").Set("idForVendor", device).Set("appVersion", "1.0.0").ToString());
}

std::string BackendCalls::AskForCode(const std::string& phone) {
    Read(Send("POST", "user-management/users/sendSignUpOtpOnPhone", "", Json().Set("phone", phone).ToString()));
    // Takes the newest SMS, so a code must be used before another one is asked for.
    return server.sms.empty() ? "" : server.sms.back().code;
}

Json BackendCalls::WrapKey() {
    std::string publicKey = Read(Send("GET", "unclassified/apps/{app}/dataVersions"))["publicKey"].AsText();
    auto [key, keyId] = authentication::UserEncryptedKey::GetEncryptedKeyAndId(publicKey);
    return Json().Set("key", key).Set("keyId", keyId);
}

BackendCalls::Request BackendCalls::WithCode(const std::string& phone, const std::string& code,
                                             const std::string& device) {
    // The wrapped key and its id fill the members of the same names; the rest is set by hand.
    auto request = FromJson<Request>(WrapKey());
    request.signupMediumType = "ZANDOR_PHONE_OTP";
    request.countryIsoCode = "DE";
    request.signupMediumId = phone;
    request.authToken = code;
    request.mainGuestAuthToken = "ad:" + device;
    return request;
}

BackendCalls::Request BackendCalls::AsGuest(const std::string& device) {
    // A guest needs no SMS: what proves him is the device, which takes the place of the code.
    Request request = WithCode("1", "ad:" + device, device);
    request.signupMediumType = "GUEST";
    return request;
}

WebResponse BackendCalls::Post(const Request& request) {
    return Send("POST", "user-management/users", "", WriteJson(request));
}

BackendCalls::Player BackendCalls::SignIn(const Request& request) {
    return {FromJson<authentication::UserRegistrationResponse>(Read(Post(request)))};
}

// Expects the refresh token, sent in the same header as an access token otherwise, together with a
// newly wrapped key.
WebResponse BackendCalls::Renew(const std::string& token) {
    return Send("POST", "user-management/newAccessAndRefreshToken", token, WrapKey().ToString());
}

int BackendCalls::StatusFor(const Player& player) {
    return Ask(player, "GET", "unclassified/user/{user}/userABVariantDetail").status;
}
