/*
 * Stops a guest who wants to buy by showing a login popup; the caller goes on only when the answer
 * is false.
 */
#include "game/marketplace/buy/GuestBlock.h"

#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/ui/popup/CommonPopUps.h"

namespace marketplace {

bool AskGuestToLogin() {
    if (!authentication::UserService::IsGuestUser()) return false;
    ui::CommonPopUps::ShowGenericPopup(common::Constant::LOGIN_NOW_TITLE,
                                       Fill(common::Constant::GUEST_USER_MARKET_PLACE_BLOCK, "Buy"), "OKAY");
    return true;
}

}
