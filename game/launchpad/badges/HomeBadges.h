#pragma once
// The badges of the home page.

#include <optional>

#include "engine/ui/Image.h"
#include "game/ui/badges/SenderBadge.h"

namespace launchpad {

class PlayGroundEvents;

/// There is an announcement that the player hasn't opened.
class PlaygroundAnnouncementButtonNotification : public SenderBadge {
public:
    static bool CheckForAnnouncementNotification();
    void checkAndShowNotification() override;
};

/// A new event is live, and the button isn't locked.
class PlaygroundEventsButtonNotification : public SenderBadge {
public:
    Ref<PlayGroundEvents> playGroundEvents;

    void checkAndShowNotification() override;
};

/// The number of quests to claim, else that there are new ones.
class PlaygroundQuestsButtonNotification : public SenderBadge {
public:
    void checkAndShowNotification() override;
};

/// A chapter of the story is new or finished. It also shows the next opponent on the button.
class PlaygroundStoryMissionNotification : public SenderBadge {
public:
    Ref<Image> botIcon, missionIcon;
    Ref<Label> buttonText;

    void checkAndShowNotification() override;
    void UpdateIcon();
    /// The button without an opponent.
    void AlignCenter();

private:
    /// Where the mission's icon stood before it was centred.
    std::optional<float> placeBesideBot_;
};

/// The footer's home button has nothing to tell by itself.
class PlaygroundTabNotification : public NewNotification {
public:
    bool NotificationConditionsMet() override { return false; }
};

/// The number of milestone rewards to claim.
class SeasonBannerNotification : public SenderBadge {
public:
    /// None for a player below the season's level.
    static int GetUnclaimedMilestoneRewardsCount();
    void checkAndShowNotification() override;
};

}
