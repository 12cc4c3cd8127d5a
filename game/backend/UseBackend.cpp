/*
 * Points the current app at a back end through the files which that one left in its data folder.
 * The server addresses go into the settings and links, and the certificate goes to a new web
 * client. That client wraps the answer callback of each call, so that the back end's time can
 * correct the app's clock.
 */
#include "game/backend/UseBackend.h"

#include "engine/device/Device.h"
#include "engine/storage/FolderReader.h"
#include "engine/text/Parse.h"
#include "engine/web/CurlWebClient.h"
#include "engine/web/Url.h"
#include "game/api/AppModule.h"
#include "game/backend/Backend.h"
#include "game/bi/BiEventService.h"
#include "game/common/remoteconfig/Links.h"
#include "game/core/time/TimeUtility.h"

namespace backend {

namespace {

/// The real analytics library knows the servers' time, whatever the phone's date. Its stand-in learns it from them: an
/// answer is written between the request and its arrival.
void TakeTime(const WebResponse& answer, int64_t sentAt) {
    constexpr int64_t Tolerance = 1'000;
    const std::string* text = answer.headers.Find(TimeHeader);
    std::optional<int64_t> now = text ? Parse<int64_t>(*text) : std::nullopt;
    // A missing or unreadable time changes nothing, nor does one that fits the call. For a call
    // sent at 10,000 and answered at 10,400, times between 9,000 and 11,400 leave the clock alone,
    // while 20,000 sets it.
    if (!now || (*now > sentAt - Tolerance && *now < BiEventService::GetServerTime() + Tolerance)) return;
    Time().analytics = now;
    TimeUtility::OnClockSet();
}

class Client : public CurlWebClient {
public:
    using CurlWebClient::CurlWebClient;

    std::shared_ptr<WebCall> Send(WebRequest request, WebAnswer onAnswer) override {
        // Another player's picture may come from anywhere.
        bool isFromBackend = ServerOf(request.url) == ServerOf(api::AppModule::Settings->assetUrl);
        // Read before sending and from the same clock that TakeTime asks on arrival, so the two
        // enclose the moment of the answer.
        int64_t now = BiEventService::GetServerTime();
        auto take = [isFromBackend, now, onAnswer = std::move(onAnswer)](const WebResponse& answer) {
            // The clock is set first, so onAnswer already runs with the right time.
            if (isFromBackend) TakeTime(answer, now);
            if (onAnswer) onAnswer(answer);
        };
        return CurlWebClient::Send(std::move(request), take);
    }
};

}

void UseBackend(const std::string& dataFolder) {
    FolderReader folder(dataFolder);
    // Read before anything is changed: when the file is missing, the app keeps its settings, links
    // and web client.
    std::optional<std::string> servers = folder.ReadText(Backend::ServersFile);
    if (!servers)
        throw std::runtime_error(fmt::format("No back end has left its {} in {}", Backend::ServersFile, dataFolder));
    api::AppModule::Settings = FromJson<api::ServerSettings>(*servers);

    const std::string& assets = api::AppModule::Settings->assetUrl;
    Links::Current->image = assets + "/{0}/{1}/{2}";
    Links::Current->defaultProfilePicture = assets + "/profile.gif";
    // Cuts off the last part of the address, so "host/app/assets" becomes "host/app".
    Links::Current->staticContent = Links::Current->analytics = assets.substr(0, assets.rfind('/'));

    Device::Current->SetWeb(std::make_unique<Client>(CurlWebClient::Settings{
        .packagedFolder = Device::Current->packaged, .trustedRoots = folder.PathOf(Backend::CertificateFile)}));
}

}
