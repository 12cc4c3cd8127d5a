/*
 * Decides which badges announce a free daily spin or claim, going by the seconds left for each.
 * The profile tab looks again and again in a routine that sleeps for as long as IsSpinnerAvailable
 * answers, while the two daily badges look once per call.
 */
#include "game/spinner/ProfileBadges.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/LoadSpinner.h"
#include "game/ui/badges/BadgeHooks.h"

namespace launchpad {

using enum NewNotificationId;
using enum NewNotificationType;

int64_t ProfileNotificationBase::GetTimeUntilFreeClaim() {
    // The earlier of the two stored moments counts: with 1000 and 1600 at server time 900 the
    // answer is 100. Once that moment has passed it is negative.
    return std::min(ReaderWriter::GetInt(Constant::Next_Claim_Reward_TIME),
                    ReaderWriter::GetInt(Constant::Reset_Claim_Reward_TIME)) -
           TimeUtility::GetServerTime();
}

int64_t ProfileNotificationBase::GetTimeRemainingToUnlockFreeSpin() {
    return spinner::LoadSpinner::GetRemainingTimeToUnlockFreeSpin();
}

void ProfileTabNotification::OnStart() {
    ProfileNotificationBase::OnStart();
    (*BadgeHooks::OnEndedMatchesWanted)();
}

bool ProfileTabNotification::FreeConditionsMet() { return BadgeHooks::Ask(BadgeHooks::ShowFreeProfileNotification); }

void ProfileTabNotification::checkAndShowNotification() {
    if (Owner().ActiveInHierarchy()) StartRoutine(check_, CheckSpinner());
}

Routine ProfileTabNotification::CheckSpinner() {
    while (true) co_await Seconds(IsSpinnerAvailable());
}

int ProfileTabNotification::IsSpinnerAvailable() {
    // Never is positive, so a spin or claim that its hook rules out reads as not free.
    int64_t spin = BadgeHooks::Ask(BadgeHooks::HasFreeSpins) ? GetTimeRemainingToUnlockFreeSpin() : Never;
    int64_t claim = BadgeHooks::Ask(BadgeHooks::HasFreeClaims) ? GetTimeUntilFreeClaim() : Never;
    if (spin > 0 && claim > 0) {
        HideNotification();
        return Never;
    }
    // With both free the tab shows 2 and both badges get the animated look; with one free it shows
    // 1 and the default look.
    bool both = spin <= 0 && claim <= 0;
    NewNotificationType look = both ? NOTIFICATION_ANIMATION : NOTIFICATION_DEFAULT;
    RaiseCount(PROFILE, both ? 2 : 1);
    if (spin <= 0) Raise(DAILY_SPINNER, look, both);
    if (claim <= 0) Raise(DAILY_FREE_CLAIM, look, both);
    if ((spin == 0) == (claim == 0)) return Never;
    // Exactly one of the two is 0 here, so the sum is the other: spin 0 and claim 300 answer 300.
    // The cap makes the result fit an int.
    return static_cast<int>(std::min<int64_t>(std::abs(spin + claim), Never));
}

void ProfileDailyClaimNotification::checkAndShowNotification() {
    GetTimeUntilFreeClaim() < 1 ? Raise(DAILY_FREE_CLAIM, NOTIFICATION_ANIMATION, true)
                                : Withdraw(DAILY_FREE_CLAIM, NOTIFICATION_ANIMATION);
}

void ProfileDailySpinnerNotification::checkAndShowNotification() {
    if (GetTimeRemainingToUnlockFreeSpin() < 1) Raise(DAILY_SPINNER, NOTIFICATION_ANIMATION, true);
}

}
