/*
 * Decides from the "popup_location" setting when to ask for tracking permission: once the user is
 * no guest, on the home page after the guide's match, or after the last drill step. A setting that
 * names none of these means never. The request passes no callback.
 */
#include "game/launchpad/guide/FueAppTracking.h"

#include "game/authentication/UserService.h"
#include "game/core/device/ATTRequest.h"
#include "game/core/utilities/Utility.h"
#include "game/fue/FueManager.h"
#include "game/ui/panel/UiManager.h"

namespace fue {

bool FueAppTracking::IsWanted() {
    const auto location = ParseEnum<AppTrackLocations>(Setting("popup_location"));
    if (!location) return false;
    switch (*location) {
        case AppTrackLocations::after_login:
            return !authentication::UserService::IsGuestUser();
        case AppTrackLocations::on_reaching_pg:
            return *UiManager::CurrentUiPage == UiPage::Playground && Utility::IsFueMatchCompleted();
        case AppTrackLocations::after_last_drill_step:
            return FueManager::Instance()->IsLastGameplayStepCompleted();
    }
    return false;
}

void FueAppTracking::OnSilentRun() { ATTRequest::RequestAppTrackingAuthorization(nullptr); }

}
