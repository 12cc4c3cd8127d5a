#pragma once

#include <optional>

#include "engine/app/Global.h"
#include "game/bi/BiEvent.h"

namespace leaderboard {

/// The challenge that a leaderboard ranks. What is absent is sent as 0.
struct ChallengeContext {
    int64_t leaderboardID = 0;
    Text challengeTask, cashFlag, groupType, entryCurrency;
    std::optional<int32_t> userRank, maxSlots, minSlots, slotsFilled;
    std::optional<int64_t> startTime, endTime;
    std::optional<int32_t> rmgFlag;
    /// The pools are those of money, coins and tickets.
    std::optional<float> entryAmount, poolAmount1, poolAmount2, poolAmount3;
};

/// Base of the events of a challenge's leaderboard. Whoever makes one sends it.
class SocialLeaderboardBI : public BiEvent {
public:
    SocialLeaderboardBI() : BiEvent("social_leaderboard") {}
    static inline Global<SocialLeaderboardBI> Instance;

protected:
    /// Also logs it, under that name.
    void Describe(const char* name, const ChallengeContext& challenge, const StrParams& texts,
                  const IntParams& integers = {});
};

struct SocialLeaderboardTabOpenEvent : SocialLeaderboardBI {
    SocialLeaderboardTabOpenEvent(const Text& triggerSource, bool isUserRanked, bool isEventLocked,
                                  const ChallengeContext& challenge);
};

struct SocialLeaderboardClaimClickEvent : SocialLeaderboardBI {
    SocialLeaderboardClaimClickEvent(const Text& triggerSource, const Text& title, const Text& description,
                                     int32_t metricValue, const ChallengeContext& challenge);
};

struct SocialLeaderboardLastRoundResultsPopupEvent : SocialLeaderboardBI {
    SocialLeaderboardLastRoundResultsPopupEvent(const Text& triggerSource, const Text& title, int32_t metricValue,
                                                const ChallengeContext& challenge);
};

}
