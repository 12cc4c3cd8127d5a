#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace gameContent {
struct ChallengeDataEvent;
}

namespace challenges {

/// What the lobby needs of whoever keeps the seasons and their quests.
class ISeasonCalendar {
public:
    using Season = std::shared_ptr<gameContent::ChallengeDataEvent>;
    struct Progress {
        int lastRedeemedMilestone = 0, seasonQuestUnlockLevel = 0, dailyQuestUnlockLevel = 0;
    };

    /// Null in an app without seasons.
    static inline Global<std::shared_ptr<ISeasonCalendar>> Current;

    virtual ~ISeasonCalendar() = default;

    // Null when there is none.
    virtual Season ActiveSeason() const = 0;
    virtual Season NextSeason() const = 0;
    /// The player's; none until the server has told it.
    virtual std::optional<Progress> UserProgress() const = 0;

    // Seconds from now; 0 without the season concerned.
    virtual int GetSeasonRemainingTime() const = 0;
    virtual int GetPreSeasonBufferTime() const = 0;
    virtual int GetBufferRemainingTime() const = 0;
    // "Season Ended" without the season concerned.
    virtual std::string GetSeasonTitle() const = 0;
    virtual std::string GetUpcomingSeasonTitle() const = 0;

    /// In lower case, such as "coming_soon".
    virtual std::string GetChallengeCardType() const = 0;
    /// What analytics call that card type.
    virtual std::string GetSeasonState() const = 0;
    virtual int GetDailyChallengeIndex() const = 0;

    virtual void CheckForNewChallenges() = 0;
    virtual void CheckQuestNotification() = 0;
    virtual void ShowChallengeViewScreen(const std::string& triggerSource) = 0;
};

}
