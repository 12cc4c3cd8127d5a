/*
 * Turns the motion settings into waits and tween steps that a flight puts into an icon's sequence.
 */
#include "game/rewards/flight/IconMotion.h"

#include "engine/ui/Canvas.h"

namespace ui {

float IconMotion::WaitOf(int icon) const {
    // With a delay of 0.25, icon 0 leaves at once and icon 3 waits 0.75 seconds.
    return destinationMoveType == DestinationMoveType::InOrder ? icon * destinationInOrderDelayBetweenMoving : 0;
}

void IconMotion::Sort(SceneObject& icon) const {
    if (!overrideSortingOrder) return;
    auto canvas = icon.GetOrAdd<Canvas>();
    canvas->overrideSorting = true;
    canvas->sortingOrder = sortOrder;
}

TweenHandle IconMotion::ScaleRewardSequence(Ref<SceneObject> rewardRect, float shrinkDuration) const {
    float wait = destinationScaleType == DestinationScalingType::ScaleTowards ? scaleAfterDuration : 0;
    // The wait is taken out of the given time: 0.4 seconds with a wait of 0.25 leave 0.15 for
    // shrinking. A wait longer than the time leaves 0, not a negative length.
    return TweenSequence().AppendInterval(wait).Append(
        Tween::Scale(rewardRect, destinationScale, std::max(0.0f, shrinkDuration - wait)));
}

void IconMotion::AppendScaleAfter(const TweenSequence& sequence, Ref<SceneObject> icon) const {
    if (destinationScaleType != DestinationScalingType::ScaleAfter) return;
    sequence.Append(Tween::Scale(icon, destinationScale, scaleAfterDestinationReachedDuration)
                        .Ease(easeTypeScalingAfterDestinationReached));
}

}
