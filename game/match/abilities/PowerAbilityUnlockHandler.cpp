/*
 * Queues the buttons of newly opened gear slots and presents them one at a time. AddAnimation
 * hides a button and puts it in the queue; PlayAnimations takes the front one, shows the slot's
 * message over a sunburst and lets the button's copy fly. The end of that flight shows the button
 * and calls PlayAnimations again, until the queue is empty. A hidden button therefore depends on
 * PlayAnimations being called after it was added.
 */
#include "game/match/abilities/PowerAbilityUnlockHandler.h"

#include "engine/tween/Tween.h"
#include "game/character/GearSlots.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/match/abilities/AbilitySlot.h"
#include "game/match/abilities/PowerAbilityUnlockAnimation.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

// The key under which storage remembers a presentation, such as "HeadwearUnlockAnimationPlayed".
// With another suffix, every presentation would be shown once more.
std::string PlayedKey(const std::string& gearSubType) { return gearSubType + "UnlockAnimationPlayed"; }

}

void PowerAbilityUnlockHandler::OnStart() {
    slotUnlockMessages_ = GameServices::RemoteConfig()
                              .GetData<RemoteConfig::SlotUnlockMessages>(RemoteConfig::SLOT_UNLOCK_MESSAGES)
                              .InGameSlotUnlockMessage;
}

void PowerAbilityUnlockHandler::AddAnimation(Ref<PowerAbilityUnlockAnimation> animation,
                                             const std::string& gearSubType) {
    const character::GearSlots* slot = AbilitySlot::Find(gearSubType);
    // Left alone, and so still visible, are buttons of an unknown or closed slot, those presented
    // before and those already in the queue.
    if (!slot || !AbilitySlot::IsOpen(*slot) || ReaderWriter::GetBool(PlayedKey(gearSubType)) ||
        std::ranges::count(animationQueue_, animation))
        return;
    CustomLogger::Log(Tag, "Adding animation to queue for subType : " + gearSubType);
    animation->SetAlpha(0);
    animation->GearSubType = gearSubType;
    animationQueue_.push_back(animation);
    allAnimationsComplete_ = false;
}

// Each call handles one entry and hands onComplete on to the next. AllAnimationsComplete turns
// true when a call finds the queue empty, so even a match with nothing to present needs one call.
void PowerAbilityUnlockHandler::PlayAnimations(std::function<void()> onComplete) {
    if (animationQueue_.empty()) {
        if (onComplete) onComplete();
        allAnimationsComplete_ = true;
        return;
    }
    auto animation = animationQueue_.front();
    animationQueue_.pop_front();
    // A null entry is skipped, so that it does not hold up those behind it.
    if (!animation) return PlayAnimations(std::move(onComplete));
    CustomLogger::Log(Tag, "Playing animation for subType : " + animation->GearSubType);
    PlayCommonAnimation(animation->GearSubType);
    // Stored at the start, so a presentation that is cut short does not come again.
    ReaderWriter::SetBool(PlayedKey(animation->GearSubType), true);
    animation->PlayUnlockAnimation(&animation->Owner(),
                                   WhileAlive(this, [this, animation, onComplete = std::move(onComplete)] {
                                       // The button appears before its copy is destroyed, which
                                       // leaves no gap between the two.
                                       animation->SetAlpha(1);
                                       PlayAnimations(onComplete);
                                   }));
}

// Undoes what the previous presentation left behind: text and sunburst end faded out, and both
// have to grow from scale 0 again.
void PowerAbilityUnlockHandler::ResetAnim() {
    if (unlockText) {
        unlockText->Place().SetLocalScale(0);
        unlockText->Owner().SetActive(true);
        unlockText->SetAlpha(1);
    }
    if (!sunBurstImage) return;
    sunBurstImage->Owner().SetActive(true);
    sunBurstImage->SetAlpha(1);
    sunBurstImage->Place().SetLocalScale(0);
}

void PowerAbilityUnlockHandler::PlayCommonAnimation(const std::string& gearSubType) {
    ResetAnim();
    // Without a message for this slot the text is empty, but the sunburst and the flight still
    // take place.
    auto message = std::ranges::find_if(
        slotUnlockMessages_, [&](const auto& each) { return EqualsIgnoreCase(each.GearSubType, gearSubType); });
    unlockMessage = message != slotUnlockMessages_.end() ? message->Message : "";
    SetText(unlockText, unlockMessage);

    // Text and sunburst grow for 0.5 s, stand until 1.5 s and are gone at 2 s, while the button's
    // copy flies from 2.5 s to 3 s.
    TweenSequence()
        .Append(Tween::Scale(unlockText, 1.5f, 0.5))
        .Join(Tween::Scale(sunBurstImage, 1.5f, 0.5))
        .Insert(1.5, Tween::Fade(unlockText, 0, 0.5))
        .Insert(1.5, Tween::Fade(sunBurstImage, 0, 0.5))
        .Insert(1.5, Tween::Scale(sunBurstImage, 0, 0.5));
    if (!sunBurstImage) return;
    Tween::Kill(sunBurstImage); // the last presentation's turn
    sunBurstImage->Get<Rect>()->anchoredPosition = {0, 0};
    Tween::RotateBy(sunBurstImage, {0, 0, -360}, 3).Ease(Ease::Linear);
}

// The name must match the enum's exactly, in case too. Without a destination the copy shrinks in
// the middle, at {0, 0}.
Vec2 PowerAbilityUnlockHandler::GetDestination(const std::string& gearSubType) const {
    for (const auto& [subType, destination] : destinationTarget) {
        if (EnumName(subType) != gearSubType || !destination) continue;
        // The height is taken from the parent, so x and y come from two different objects.
        Ref<SceneObject> parent = destination->Owner().Parent();
        return {destination->anchoredPosition.x, parent ? parent->transform.LocalPosition().y : 0};
    }
    return {0, 0};
}

}
