/*
 * Uploads a log in two requests: the first asks the app's server for a signed address, the second
 * puts the joined text there. The second starts in the answer to the first, and the callback
 * travels through both and is called at most once, from Tell.
 */
#include "game/core/utilities/UploadLogUseCase.h"

#include "engine/data/Record.h"
#include "engine/device/Device.h"
#include "engine/text/Strings.h"
#include "engine/web/WebClient.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/api/QueryUtil.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/INativeDevice.h"

namespace core {

namespace {

struct GetLogUploadUrlResponse {
    Text preSignedUrl, imagePath;
};
RECORD(GetLogUploadUrlResponse, preSignedUrl, imagePath)

void Tell(const UploadLogUseCase::Callback& onComplete, bool isStored) {
    if (onComplete)
        onComplete(isStored ? "Error logs have been submitted. Thanks!"
                            : "Sorry, the error logs couldn't be submitted!");
}

/// The address is signed for exactly these headers.
void Put(const std::string& address, const std::string& file, const UploadLogUseCase::Callback& onComplete) {
    // Nothing to send counts as success: the callback gets the thanks and no PUT goes out.
    if (file.empty()) return Tell(onComplete, true);
    WebRequest request{.method = "PUT", .url = address, .body = file};
    request.headers = {
        {"Cache-Control", "max-age=1209600"}, {"Content-Type", "text/plain"}, {"x-amz-acl", "public-read"}};
    // Only status 200 counts as stored; any other answer leads to the apology.
    Web().Send(std::move(request), [onComplete](const WebResponse& answer) { Tell(onComplete, answer.status == 200); });
}

}

void UploadLogUseCase::UploadLog(const std::vector<std::string>& fileContentsList, Callback onComplete,
                                 const std::string& category) {
    std::string path =
        fmt::format("user-management/user/{}/getLogsUploadUrl", authentication::UserService::GetUserId());
    // A log sent by the player gives auto=false and an empty category, one for a failure such as
    // "_AppPaused" gives auto=true.
    std::string url = api::QueryUtil::AddQueries(api::AppModule::GetBaseAPIUrl(path),
                                                 {{"auto", category.empty() ? "false" : "true"},
                                                  {"category", category},
                                                  {"version", (*INativeDevice::Current)->AppVersion()},
                                                  {"fileType", "txt"}});
    // The text is joined now and kept in the lambda, because the caller's list may be gone when
    // the answer comes.
    auto onAddress = [file = Join(fileContentsList, ""), onComplete](const api::NetworkResponse& answer) {
        GetLogUploadUrlResponse address;
        // The body is parsed only after a 200, and the address is looked at only once parsing has
        // succeeded.
        if (answer.responseCode != 200 || !TryReadJson(answer.data, address) || address.preSignedUrl.IsEmpty()) return;
        Put(address.preSignedUrl, file, onComplete);
    };
    // Whoever knows the address can write there.
    api::NetworkManager::Instance->StartWebRequest(url, api::WebRequestMethod::GET, nullptr, onAddress, {},
                                                   Constant::API_SOURCE_USER_MANAGEMENT, api::Privacy::Sensitive);
}

}
