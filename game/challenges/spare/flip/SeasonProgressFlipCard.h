#pragma once

#include "game/challenges/spare/flip/ChallengeFlipCardBase.h"

namespace challenges {

/// The player's points towards the current milestone.
class SeasonProgressFlipCard : public ChallengeFlipCardBase {
public:
    static constexpr const char* SEASON_PROGRESS_CARD_TITLE = "Quest Rewards";

    Ref<Label> seasonNextLevelLabel;

    /// Of the player's record; 0 without one.
    static int LastRedeemedMilestone();
    /// The one at that place of the season's track; null when there is none.
    static const gameContent::MilestoneData* NextMilestone();

    using ChallengeFlipCardBase::PrepareShow;
    void PrepareShow(const UserChallengeDetailsDto* challengeData) override;
};

}
