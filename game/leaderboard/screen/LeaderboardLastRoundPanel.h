#pragma once

#include "game/leaderboard/list/LeaderboardScroller.h"
#include "game/leaderboard/screen/LeaderboardPopup.h"

namespace leaderboard {

class LastRoundReward;

/// The final standings of a round, and what they have brought the player.
class LeaderboardLastRoundPanel : public LeaderboardPopup {
public:
    Ref<LeaderboardScroller> scroller;
    Ref<Label> rankText;
    Ref<LastRoundReward> claimArea;

    void Initialize(std::shared_ptr<const Leaderboard> data, std::function<void()> onChooseContest,
                    std::function<void()> onClose, std::function<void()> userClicksSelfRank);
    /// The prizes are in the wallet already.
    void Claim();
    void Show() override { GrowFrom(0); }

private:
    void OnHidden() override;

    std::function<void()> onClose_;
};

}
