#pragma once

#include "game/gameContent/bi/LaunchpadBi.h"

namespace launchpad {

/// The player meets the season somewhere in the lobby.
class SeasonTouchPointBi : public LaunchpadBi {
public:
    /// Empty texts are left out.
    void SendSeasonTouchPointBi(const Text& actionType, const Text& actionName, const Text& seasonState,
                                const Text& cardText, const Text& announcementTitle,
                                const Text& announcementDescription, bool sendNftDetails);
};

/// He goes from the season's announcement to its milestones.
class CtaTouchPointBi : public LaunchpadBi {
public:
    void SendCtaTouchPointBi();
};

/// He taps the season's card.
class ChallengeSelectedEvent : public LaunchpadBi {
public:
    ChallengeSelectedEvent(const Text& seasonState, const Text& cardText, int32_t milestoneLevel);
};

}
