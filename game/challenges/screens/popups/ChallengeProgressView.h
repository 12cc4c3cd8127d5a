#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/challenges/screens/popups/ChallengeProgressData.h"

namespace challenges {

/// One kind of reward in the season's totals.
class ChallengeProgressView : public Component {
public:
    Ref<Image> rewardIcon;
    Ref<SceneObject> rewardMultiplier;
    /// May be absent.
    Ref<Image> completeIcon;
    Ref<Slider> progressSlider;
    Ref<Label> progressDesc;
    /// Money has a "$" in front.
    bool showRewardDenomination = false;

    /// Inactive until it is initialised.
    static Ref<ChallengeProgressView> Make(SceneObject& parent);

    void Initialize(const ChallengeProgressData& data);
};

}
