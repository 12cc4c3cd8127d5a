#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gameContent/data/ChallengeList.h"

namespace challenges {

/// One level of a hero quest: its target and its first reward.
class ChallengeWagerView : public Component {
public:
    Ref<Label> keyLabel, valueLabel, multiplierValue, rewardLabel;
    Ref<Image> rewardIcon;
    Ref<SceneObject> tickIcon, borderIcon;

    /// Inactive until it is initialised.
    static Ref<ChallengeWagerView> Make(SceneObject& parent, float height);

    void Initialize(const gameContent::ChallengeLevelsList& levelsList, const gameContent::ChallengeKey& challengeKey,
                    bool isRedeemed, bool isCurrentWager);

private:
    void ShowReward(const gameContent::RewardsList& reward);
};

}
