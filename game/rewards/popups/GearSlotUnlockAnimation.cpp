/*
 * Plays one timed sequence on a copy of the slot, so the original stays where it is.
 * PlayUnlockAnimation ends an earlier run, blocks input, places the parts at the slot and starts
 * the tweens; the sequence's end leads to Finish, which clears up and calls back. The callback may
 * start the next run, and Finish then leaves the blocker and rays to it.
 */
#include "game/rewards/popups/GearSlotUnlockAnimation.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/build/ControlLook.h"

namespace rewards {

namespace {

// In seconds: the slot flies in from 0 to 0.5, stays until 2 and is back at 2.5. The rays make one
// full turn over those 2.5 seconds.
constexpr double Flight = 0.5, ReturnAt = 2;

}

// The messages are copied once, so config that changes later isn't seen by this object.
void GearSlotUnlockAnimation::OnCreated() {
    slotUnlockMessages = GameServices::RemoteConfig()
                             .GetData<RemoteConfig::SlotUnlockMessages>(RemoteConfig::SLOT_UNLOCK_MESSAGES)
                             .GearSlotUnlockMessage;
}

void GearSlotUnlockAnimation::OnDestroyed() {
    // The flag is shared by all instances, so only one that holds a block may clear it; an idle
    // one would otherwise end another's animation in name.
    if (backKeyBlock_) IsAnimatingStatic = false;
}

void GearSlotUnlockAnimation::ActivateBlocker(bool active) {
    blocker->SetActive(active);
    blocker->Get<Image>()->color = Tone::None;
    IsAnimatingStatic = active;
    // The block lasts as long as the object in the optional, and emptying it gives the back key
    // free.
    backKeyBlock_ = active ? std::optional(BackKeyBlock()) : std::nullopt;
}

// Case doesn't matter and the first match wins. A sub-type without an entry gets no text.
std::string GearSlotUnlockAnimation::MessageFor(const std::string& gearSubType) const {
    for (const RemoteConfig::SlotUnlockMessage& entry : slotUnlockMessages)
        if (EqualsIgnoreCase(entry.GearSubType, gearSubType)) return entry.Message;
    return "";
}

void GearSlotUnlockAnimation::PlayUnlockAnimation(Ref<SceneObject> objectToInstantiate,
                                                  std::function<void()> onUnlockAnimationComplete,
                                                  const std::string& gearSubType) {
    Once done(std::move(onUnlockAnimationComplete));
    // Without a slot there is nothing to play, but the caller still hears back and can go on.
    if (!objectToInstantiate) return done();
    // Comes before the setup below, because the earlier run's Finish destroys gearSlot and hides
    // the text and confetti that this run is about to turn on.
    Tween::Complete(this);
    const Vec3 start = objectToInstantiate->transform.Position(), middle = Place().Position();
    unlockText->text = MessageFor(gearSubType);
    unlockText->SetAlpha(1);
    ActivateBlocker(true);
    // Must follow ActivateBlocker, which resets the colour.
    blocker->Get<Image>()->color = Tone::Shade;
    // Both start at nothing, as the tweens grow them from their present scale.
    for (SceneObject* part : {&unlockText->Owner(), &sunBurstImage->Owner()}) {
        part->transform.SetLocalScale(0);
        part->SetActive(true);
    }
    sunBurstImage->Place().SetPosition(start);
    CopySlot(objectToInstantiate, start);
    confetti->transform.SetPosition(start);
    confetti->SetActive(true);

    TweenSequence()
        .Insert(0, Tween::Scale(gearSlot, 2.3f, Flight).Ease(Ease::OutSine))
        .Insert(0, Tween::Move(gearSlot, middle, Flight))
        .Insert(0, Tween::Scale(unlockText, 1, Flight))
        .Insert(0, Tween::Scale(sunBurstImage, 1.5f, Flight))
        .Insert(0, Tween::Move(sunBurstImage, middle, Flight))
        .Insert(0, Tween::RotateBy(sunBurstImage, {0, 0, -360}, ReturnAt + Flight).Ease(Ease::Linear))
        .Insert(ReturnAt, Tween::Scale(gearSlot, 1, Flight))
        .Insert(ReturnAt, Tween::Move(gearSlot, start, Flight))
        .Insert(ReturnAt, Tween::Fade(unlockText, 0, Flight))
        .Insert(ReturnAt, Tween::Scale(sunBurstImage, 0, Flight))
        .Insert(ReturnAt, Tween::Move(sunBurstImage, start, Flight))
        .Target(this)
        .OnKill(WhileAlive(this, [this, done] { Finish(done); }));
}

void GearSlotUnlockAnimation::CopySlot(Ref<SceneObject> slot, Vec3 startPosition) {
    gearSlot = Clone(slot, &Owner());
    // A slot that was faded out while locked would otherwise pass its faintness on to the copy.
    gearSlot->GetOrAdd<CanvasGroup>()->alpha = 1;
    // The copy hangs from another parent, so it is given the size of the original's rect.
    Pin(*gearSlot, Vec2(0.5f), slot->Get<Rect>()->Size());
    gearSlot->transform.SetPosition(startPosition);
    gearSlot->transform.SetRotation(Quat(1, 0, 0, 0));
    // Grows from 0.1 to 2.3 on the way in, and shrinks to 1, the slot's plain size, on the way
    // back.
    gearSlot->transform.SetLocalScale(0.1f);
    gearSlot->SetAsLastSibling();
    // It takes no taps, but doesn't look faint for that.
    if (auto button = gearSlot->GetInChildren<Button>()) button->interactable = false;
    if (auto look = gearSlot->GetInChildren<ControlLook>()) look->SetEnabled(false);
}

// The callback may begin the next slot's animation.
void GearSlotUnlockAnimation::Finish(const Once& done) {
    // The member is emptied before the callback, so a filled one afterwards means that a new run
    // has begun.
    Destroy(std::exchange(gearSlot, {}));
    unlockText->Owner().SetActive(false);
    unlockText->Place().SetLocalScale(0);
    confetti->SetActive(false);
    Ref<GearSlotUnlockAnimation> self = this;
    Guarded("slot unlocked", done);
    // The callback may have destroyed this object, or begun a run that needs the rays and the
    // blocker; in both cases the rest must not happen.
    if (!self || gearSlot) return;
    sunBurstImage->Owner().SetActive(false);
    ActivateBlocker(false);
}

}
