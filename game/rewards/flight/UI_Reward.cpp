/*
 * Runs flights with the settings that the component inherits, adding its own travel steps and a
 * count of finished icons. The handles are kept so that disabling the component can kill what is
 * still in the air, which also runs the callbacks.
 */
#include "game/rewards/flight/UI_Reward.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "game/ui/widgets/ImageExtensions.h"

namespace ui {

void UI_Reward::Animate(const std::string& iconTemplate, std::function<void()> onSingleRewardFinished,
                        std::function<void()> onAllRewardsFinished) {
    if (iconTemplate.empty()) return;
    rewardTemplate = iconTemplate;
    animate(std::move(onSingleRewardFinished), std::move(onAllRewardsFinished));
}

void UI_Reward::animate(std::function<void()> onSingleRewardFinished, std::function<void()> onAllRewardsFinished) {
    completedRewards = 0;
    FlightPlan plan{.source = &Owner(),
                    .start = Place().Position(),
                    .burstEase = easeTypeMovingToRandomStartPosition,
                    .travel = [this](const FlyingIcon& icon) { Travel(icon); },
                    .afterArrival = [this](const FlyingIcon& icon) { AppendScaleAfter(icon.sequence, icon.object); }};
    // Only x is moved by the rect's centre; y stays that of the position.
    if (const Rect* rect = Place().GetRect()) plan.start.x += rect->Center().x;
    // An icon may end after this component is gone, so the count depends on `self`, while the
    // caller's callback is passed on either way.
    auto onOne = [self = Ref(this), onSingleRewardFinished] {
        if (self) ++self->completedRewards;
        if (onSingleRewardFinished) onSingleRewardFinished();
    };
    // Drops the handles that have become empty, so the list doesn't grow with each flight.
    std::erase_if(sequences_, [](const TweenHandle& sequence) { return !sequence; });
    for (const TweenHandle& sequence : FlyIcons(*this, plan, onOne, onAllRewardsFinished))
        sequences_.push_back(sequence);
}

void UI_Reward::Travel(const FlyingIcon& icon) const {
    auto image = icon.object->Get<Image>();
    ImageExtensions::SetAlpha(image, 1);
    Sort(*icon.object);

    icon.sequence.AppendCall([card = reward_UI] {
        if (card) card->playAudio();
    });
    icon.sequence.AppendInterval(WaitOf(icon.index));
    icon.sequence.Append(Tween::Move(icon.object, icon.to, icon.travelDuration).Ease(easeTypeMovingToDestination));
    // Fading and shrinking are joined to the move appended just before, so they start with it,
    // after the icon's wait. A step appended in between would shift them.
    if (fadeTowardsDestination) icon.sequence.Join(FadeRewardSequence(image, icon.travelDuration));
    if (destinationScaleType == DestinationScalingType::ScaleTowards)
        icon.sequence.Join(ScaleRewardSequence(icon.object, icon.travelDuration));
}

void UI_Reward::OnDisabled() {
    // The list is emptied before anything is killed, because killing runs callbacks that may start
    // a new flight and add to it during the loop.
    for (const TweenHandle& sequence : std::exchange(sequences_, {})) sequence.Kill();
}

}
