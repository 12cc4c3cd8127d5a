/*
 * Shows one page's badge as the handler broadcasts it, and a banner on the profile's button while
 * a spin or a claim is free. A broadcast goes to all listening buttons, and each picks out its own
 * page. The badge goes before the banner: showing it hides the banner, and hiding it checks the
 * banner again.
 */
#include "game/launchpad/badges/MenuNotification.h"

#include "engine/routine/Calls.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/launchpad/badges/MenuNotificationHandler.h"
#include "game/ui/OptionalParts.h"

namespace launchpad {

namespace {

constexpr double SecondsBetweenChecks = 5;

bool IsSpinOrClaimFree() {
    int64_t now = TimeUtility::GetServerTime();
    // Without a stored time the default is the present, which makes the elapsed time 0.
    int64_t elapsed = now - ReaderWriter::GetInt(Constant::SPINNER_TIME_ELAPSED, static_cast<int32_t>(now));
    int64_t spinWait = ReaderWriter::HasData(Constant::SPINNER_TIMER)
                           ? static_cast<int64_t>(ReaderWriter::GetFloat(Constant::SPINNER_TIMER)) - elapsed
                           : 0;
    int64_t claimTime = std::min(ReaderWriter::GetInt(Constant::Next_Claim_Reward_TIME),
                                 ReaderWriter::GetInt(Constant::Reset_Claim_Reward_TIME));
    // With a timer of 60 and 45 elapsed, 15 remain and the spin isn't free; at 60 elapsed, 0
    // remain and it is. A claim is free once the earlier of its two times is reached.
    return spinWait < 1 || claimTime - now < 1;
}

}

void MenuNotification::OnStart() {
    MenuNotificationHandler::Instance()->Initialize(menuItem == UiPage::Profile);
    MenuNotificationHandler::OnNotificationReceived->Add(this, &MenuNotification::HandleNotificationReceived);
    CheckHudStatus();
}

void MenuNotification::OnEnabled() {
    SetVisible(freeBannerItem, false);
    CheckHudStatus();
}

void MenuNotification::HandleNotificationReceived(UiPage page, const std::string& text, bool show) {
    if (page == menuItem) show ? ShowNotification(text) : HideNotification();
}

void MenuNotification::ShowNotification(const std::string& text) {
    SetVisible(notification, true);
    SetVisible(freeBannerItem, false);
    SetText(infoText, text);
}

void MenuNotification::HideNotification() {
    SetVisible(notification, false);
    CheckHudStatus();
}

void MenuNotification::CheckHudStatus() {
    // A button that is inactive now gets its checks from OnEnabled later.
    if (menuItem != UiPage::Profile || !Owner().ActiveInHierarchy()) return;
    IsSpinnerAvailable();
    StartRoutine(bannerCheck_, CallEvery(SecondsBetweenChecks, [this] { IsSpinnerAvailable(); }));
}

bool MenuNotification::IsSpinnerAvailable() {
    bool isFree = IsSpinOrClaimFree();
    bool hasBadge = notification && notification->ActiveInHierarchy();
    // While the badge shows, a free banner isn't brought up, but one that has run out is still
    // hidden.
    if (!isFree || !hasBadge) SetVisible(freeBannerItem, isFree);
    return isFree;
}

}
