#pragma once
// The badges of the quest tabs. They count the quests that can be claimed; for a player without the pass the premium
// ones count only until he has been offered the pass for one.

#include "game/ui/badges/SenderBadge.h"

namespace launchpad {

class DailyQuestRewardNotification : public SenderBadge {
public:
    /// Of today's quests, by the player's latest daily list.
    static int GetUnclaimedDailyQuestCount();
    void checkAndShowNotification() override;
};

class KickOffQuestRewardNotification : public SenderBadge {
public:
    /// It needs no season.
    static int GetUnclaimedKickOffQuestRewardCount();
    void checkAndShowNotification() override;
};

/// With nothing to claim it tells of a new season.
class SeasonalQuestRewardNotification : public SenderBadge {
public:
    static int GetUnclaimedSeasonalQuestCount();
    void checkAndShowNotification() override;
};

/// Shows, without a number, while any special quest can be claimed.
class SpecialQuestRewardNotification : public NewNotification {
public:
    bool NotificationConditionsMet() override;
};

}
