#pragma once

#include "engine/ui/Label.h"
#include "game/leaderboard/data/Leaderboard.h"
#include "game/leaderboard/screen/LeaderboardPopup.h"

namespace leaderboard {

/// Tells the player his rank, and how to climb.
class LeaderboardBestPanel : public LeaderboardPopup {
public:
    Ref<Label> lastRoundRankText, bestRankText, descriptionText;

    void Initialize(const SocialLeaderboardResponse& data);
    void Show() override { GrowFrom(0.1f); }
};

}
