#pragma once

#include "game/challenges/spare/flip/ChallengeFlipCardBase.h"

namespace challenges {

/// One quest with its progress, its rewards and the time that is left today.
class DailyChallengeFlipCard : public ChallengeFlipCardBase {
public:
    using ChallengeFlipCardBase::PrepareShow;
    void PrepareShow(const Ref<ChallengeRewardView>& rewardView, const UserChallengeDetailsDto* challengeData) override;
};

}
