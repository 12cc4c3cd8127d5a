/*
 * Fills a mail with the device, the time and the reported player's id and name, and hands it to
 * the mail helper.
 */
#include "game/profile/others/OtherUserUseCase.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/ExternalCommunicationUtil.h"
#include "game/core/time/DateTimeExtensions.h"

namespace profile {

void OtherUserUseCase::ReportCreator(const authentication::User& userData) const {
    // The blocks stand above the message mark, so the player writes his own words below them.
    std::string body = fmt::format(
        "Please provide some details below about why you've reported this creator:\n\n"
        "{}\nTimeStamp : {}\nCreator UserId :{}\nCreator UserName : {}\n\n--MESSAGE--\n\n",
        DeviceUtils::GetDeviceInfoString(), DateTimeExtensions::CurrentTimeMillis(), userData.id.Str(),
        userData.userName.Str());
    ExternalCommunicationUtil::SendEmail(Constant::EMAIL_HELP_SEND_TO(), "Help & Feedback :\n[Creator Report]", body);
}

}
