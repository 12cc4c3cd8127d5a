#pragma once
// The badges of the profile's daily spin and daily claim.

#include "game/ui/badges/SenderBadge.h"

namespace launchpad {

/// Reads the two timers that the spinner and the daily claim store: seconds, and 0 or less for what is free now.
class ProfileNotificationBase : public SenderBadge {
public:
    static int64_t GetTimeUntilFreeClaim();
    static int64_t GetTimeRemainingToUnlockFreeSpin();
};

/// The footer's profile button: how many of the two are free.
class ProfileTabNotification : public ProfileNotificationBase {
public:
    static constexpr int Never = INT32_MAX;

    /// Raises the badges, and answers the seconds until it is worth looking again.
    int IsSpinnerAvailable();

    void checkAndShowNotification() override;
    bool FreeConditionsMet() override;
    void OnStart() override;
    void OnDisabled() override { check_.Stop(); }

private:
    Routine CheckSpinner();

    Running check_;
};

class ProfileDailyClaimNotification : public ProfileNotificationBase {
public:
    void checkAndShowNotification() override;
};

class ProfileDailySpinnerNotification : public ProfileNotificationBase {
public:
    void checkAndShowNotification() override;
};

}
