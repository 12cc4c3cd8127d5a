/*
 * Sends web requests and passes on their answers. Start adds the common queries and runs Send as a
 * routine: it may wait for fresh tokens, builds the request, waits for the answer, raises
 * OnUnauthorized or OnSuccess for our own servers, runs the callback and lastly reports a failure.
 * Sensitive calls are logged and reported without query or bodies, so new logging must go through
 * ShownUrl and Hidden too.
 */
#include "game/api/NetworkManager.h"

#include "engine/device/Device.h"
#include "engine/web/WebClient.h"
#include "game/api/AppModule.h"
#include "game/api/CustomCertificateHandler.h"
#include "game/api/QueryUtil.h"
#include "game/api/ServerErrorBi.h"
#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/UserService.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/common/logging/TimeProfiler.h"
#include "game/core/device/DeviceUtils.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/ToastNotification.h"

namespace api {

namespace {

constexpr const char* Tag = "WebRequest";
constexpr const char* Hidden = "(hidden)";
constexpr const char* RenewalPath = "newAccessAndRefreshToken";
constexpr double LongestWaitForTokens = 5;

/// Empty when nobody is signed in, and for servers that aren't ours.
std::string UserTokenFor(const std::string& url) {
    auto tokens = authentication::UserService::GetRenewedJwtDto();
    if (!tokens || !AppModule::IsOwnServer(url)) return "";
    // The renewal call carries the refresh token, other calls to our servers the JWT.
    return Contains(url, RenewalPath) ? tokens->refreshToken : tokens->jwtToken;
}

// Only the names, because the values can hold the user's token.
std::string Names(const WebHeaders& headers) {
    std::vector<std::string> names;
    for (const auto& [name, value] : headers) names.push_back(name);
    return Join(names, ", ");
}

/// When a player has just taken up his phone again.
bool AwaitsNewTokens(const std::string& url) {
    // The renewal call is left out, or it would wait for the very tokens it is to bring.
    return AppModule::IsOwnServer(url) && !Contains(url, RenewalPath) &&
           authentication::AccessAndRefreshTokenUseCase::Instance()->IsReplacingExpiredTokens();
}

NetworkResponse ToResponse(const WebResponse& answer) {
    // Status 0 means that no answer came, so the error text takes the place of the body.
    return {answer.IsSuccess(), answer.status, answer.status == 0 ? answer.error : answer.body};
}

}

void NetworkManager::OnCreated() {
    if (*Instance) {
        // A later client leaves before it touches Instance, which keeps pointing at the first.
        Destroy(&Owner());
        return;
    }
    Instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
}

Running NetworkManager::Start(Call call) {
    call.url = QueryUtil::AddQueries(
        call.url, {{"platform", DeviceUtils::GetPlatformCode()}, {"appVersion", DeviceUtils::GetAppVersion()}});
    return StartRoutine(Send(std::move(call)));
}

// Takes the call by value, since the routine goes on after Start has returned and a reference
// would dangle.
Routine NetworkManager::Send(Call call) {
    TimeProfiler profiler(call.ShownUrl());
    profiler.Start();
    // Gives up after 5 seconds and sends with the tokens there are. The request is built only
    // afterwards, so that it picks up a renewed one.
    for (double end = Time().realTime + LongestWaitForTokens; AwaitsNewTokens(call.url) && Time().realTime < end;)
        co_await NextFrame();
    WebRequest request = MakeRequest(call);
    CustomLogger::Log(Tag, fmt::format("{} {} body: {} headers: {}", request.method, call.ShownUrl(),
                                       call.IsSensitive() ? Hidden : request.body, Names(request.headers)));
    std::shared_ptr<WebCall> sent = Web().Send(std::move(request));
    co_await Until([sent] { return sent->IsDone(); });
    profiler.End();

    NetworkResponse response = ToResponse(sent->Response());
    if (response.responseCode == 401 && AppModule::IsOwnServer(call.url)) (*OnUnauthorized)();
    if (response.isSuccess && AppModule::IsOwnServer(call.url)) (*OnSuccess)();
    CustomLogger::Log(Tag, fmt::format("{} {}: {}", response.responseCode, call.ShownUrl(),
                                       call.IsSensitive() ? Hidden : response.data));
    if (call.callback) call.callback(response);
    if (!response.isSuccess) Report(call, response);
}

WebRequest NetworkManager::MakeRequest(const Call& call) {
    WebRequest request{.method = EnumName(call.method), .url = call.url, .body = call.body};
    if (!call.body.IsNone()) {
        request.headers.Set("Content-Type", "application/json");
        request.headers.Set("accept", "application/json");
    }
    request.checkCertificate = CustomCertificateHandler::CheckFor(call.url);
    for (const auto& [name, value] : call.additionalHeaders) request.headers.Set(name, value);
    // Set after the caller's headers, so that additionalHeaders don't replace the app id, nor the
    // token when there is one.
    request.headers.Set("QEL-APP-ID", AppModule::GetAppId());
    if (std::string token = UserTokenFor(call.url); !token.empty()) request.headers.Set("QEL-USER-AUTH-TOKEN", token);
    return request;
}

void NetworkManager::Report(const Call& call, const NetworkResponse& response) {
    NetworkResponse shown = response;
    // Without an answer the data is only the client's error text, so it stays readable.
    if (call.IsSensitive() && response.responseCode != 0) shown.data = Hidden;
    // An open call without a body reports "null"; a sensitive one passes an empty payload, which
    // SendAPIFailedBI turns into "-1".
    SendAPIFailedBI(call.ShownUrl(), call.IsSensitive() ? "" : call.body.Or("null"), call.triggerSource, shown);
}

bool NetworkManager::HandleNetworkStatusCode(int64_t responseCode) {
    constexpr float ToastSeconds = 3;
    switch (responseCode) {
        case 404:
            ui::ToastNotification::Show("User not found", ToastSeconds);
            return true;
        case 403:
            ui::ToastNotification::Show("Authentication failed", ToastSeconds);
            return true;
        case 0:
            ui::CommonPopUps::ShowNoInternetPopup();
            return true;
        default:
            return false;
    }
}

void NetworkManager::SendAPIFailedBI(const std::string& url, const std::string& payload,
                                     const std::string& triggerSource, const NetworkResponse& response) {
    CustomLogger::Log(Tag, fmt::format("API call failed with code {}", response.responseCode));
    ServerErrorBi().SendServerErrorBi(url, response, payload.empty() ? "-1" : payload, triggerSource);
}

}
