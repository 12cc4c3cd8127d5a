/*
 * Builds an invitation link for the current user, opens the share sheet with it and reports each
 * stage to analytics.
 */
#include "game/settings/InviteFriend.h"

#include "game/authentication/UserService.h"
#include "game/bi/attribution/DeepLinkHelper.h"
#include "game/core/platform/ShareSheet.h"
#include "game/gameContent/bi/ClickEvent.h"
#include "game/settings/bi/ShareBi.h"

namespace settings {

using authentication::UserService;

void InviteFriend(const std::string& trigger, const std::string& message, int64_t secondsLeft) {
    launchpad::ClickEvent("share_app").Send();
    std::string link = DeepLinkHelper::GetInviteLink(UserService::GetUserId(), UserService::GetUserName(), message,
                                                     secondsLeft, false, "");
    (*ShareSheet::Open)(link, [trigger, link](bool shared, const std::string& target) {
        // Both events wait for the sheet's answer, because the target is known only then. The
        // first passes -1 and so has no count; the second counts 1 if shared and 0 if cancelled.
        ShareBi::Instance->SendEvent("invite_initiated", target, trigger, link, {}, -1);
        ShareBi::Instance->SendEvent("invite_callback", target, trigger, link, shared ? "sent" : "cancelled",
                                     shared ? 1 : 0);
    });
    // Sent once per call, whether or not the player goes on to share.
    ShareBi::Instance->SendViewOpenEvent("challenges", link);
}

}
