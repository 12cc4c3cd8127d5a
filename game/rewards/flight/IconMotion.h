#pragma once

#include <algorithm>

#include "engine/data/Enum.h"
#include "engine/tween/Tween.h"
#include "game/Namespaces.h"

namespace ui {

/// `InOrder`: each icon waits longer than the one before.
ENUM(DestinationMoveType, Random, InOrder)
/// Whether an icon changes its size on the way or at the end.
ENUM(DestinationScalingType, None, ScaleTowards, ScaleAfter)

/// The settings by which flying icons wait, fade and shrink, and the steps that they give.
struct IconMotion {
    Ease easeTypeMovingToRandomStartPosition = Ease::OutBack;
    DestinationMoveType destinationMoveType = DestinationMoveType::Random;
    float destinationInOrderDelayBetweenMoving = 0.25f;
    bool fadeTowardsDestination = false;
    /// Seconds before an icon begins to fade.
    float fadeAfterDuration = 0.25f;
    DestinationScalingType destinationScaleType = DestinationScalingType::None;
    /// Seconds before it begins to shrink on its way.
    float scaleAfterDuration = 0.25f;
    float scaleAfterDestinationReachedDuration = 0.25f;
    Ease easeTypeScalingAfterDestinationReached = Ease::OutBack;
    float destinationScale = 0.25f;
    /// Each icon gets a canvas of its own with `sortOrder`.
    bool overrideSortingOrder = false;
    int32_t sortOrder = 0;

    /// After its burst.
    float WaitOf(int icon) const;
    void Sort(SceneObject& icon) const;
    // Both last as long as they are told, the wait included.
    template <class Picture>
    TweenHandle FadeRewardSequence(const Picture& rewardImage, float fadeDuration) const {
        return TweenSequence()
            .AppendInterval(fadeAfterDuration)
            .Append(Tween::Fade(rewardImage, 0, std::max(0.0f, fadeDuration - fadeAfterDuration)));
    }
    TweenHandle ScaleRewardSequence(Ref<SceneObject> rewardRect, float shrinkDuration) const;
    /// Only for `ScaleAfter`.
    void AppendScaleAfter(const TweenSequence& sequence, Ref<SceneObject> icon) const;
};

}
