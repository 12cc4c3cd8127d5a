#pragma once

#include <memory>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"
#include "game/core/data/RewardsList.h"

namespace character {

/// The bar of one tier, and over it the icons of what the tier brings.
class TierSliderUI : public Component {
public:
    Ref<Slider> slider;
    Ref<Image> sliderImage;
    Color completedTierColor, regularTierColor;
    Ref<SceneObject> rewardParent;
    std::vector<Ref<Image>> rewardImages;
    bool IsLastTier = false;

    static Ref<TierSliderUI> Make(SceneObject& row);

    /// Fills from empty. Null stands for no rewards; those of a grade's last tier are shown elsewhere.
    void Initialize(float value, double tweenDuration, double tweenDelay, const gameContent::Costs* rewards);
    void SetSliderSprite(bool isCompleted);
    void SetRewardParentVisibility(bool visible);
};

}
