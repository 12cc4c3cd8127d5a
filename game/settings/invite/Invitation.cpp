/*
 * Builds the invitation text once, at construction, so that the start and end events carry the
 * very text that was shared.
 */
#include "game/settings/invite/Invitation.h"

#include "game/authentication/UserService.h"
#include "game/bi/attribution/DeepLinkHelper.h"
#include "game/settings/bi/ShareBi.h"

namespace settings {

using authentication::UserService;

// The flag before the code is true just when a code was given; the default invitation passes false
// and an empty code.
Invitation::Invitation(const std::string& accessCode)
    : text(DeepLinkHelper::GetInviteLink(UserService::GetUserId(), UserService::GetUserName(), "", 0,
                                         !accessCode.empty(), accessCode)) {}

void Invitation::ReportStart(const std::string& medium) const {
    ShareBi::Instance->SendEvent("invite_initiated", medium, "settings", text, {}, -1);
}

void Invitation::ReportEnd(bool shared, const std::string& medium) const {
    ShareBi::Instance->SendEvent("invite_callback", medium, "settings", text, shared ? "sent" : "cancelled", shared);
}

}
