/*
 * Takes a chest through its stages by firing animator triggers and handling the events that the
 * clips send back. `Initialize` keeps its callback and starts the drop. No event is bound to
 * `PlayChestOpeningAnimation`, so it has to be called directly to bring the chest out of waiting.
 * From there events lead to `PlayChestDownAnim`, whose tween ends in the first callback. `Close`
 * moves the chest up first, then triggers the close clip, and that clip's event runs the second
 * callback.
 */
#include "game/rewards/chest/ChestAnimationController.h"

#include "engine/text/Parse.h"
#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace rewards {

namespace {

void Play(const Ref<ParticleSystem>& particles) {
    SetVisible(particles, true);
    if (particles) particles->Play();
}

// Empties the member before the call, so a repeated event finds nothing to run, and a callback
// that stores a new one in the same member doesn't lose it.
void CallOnce(std::function<void()>& callback) {
    if (auto call = std::exchange(callback, nullptr)) call();
}

}

void ChestAnimationController::OnCreated() {
    using Chest = ChestAnimationController;
    using Audio = ChestAudioPlayer;
    animator = Get<Animator>();
    if (!animator) return;
    animator->On("PlayChestDropParticleFX", this, &Chest::PlayChestDropParticleFX);
    animator->On("PlayChestWaitingAnimation", this, &Chest::PlayChestWaitingAnimation);
    animator->On("PlayChestOpeningParticle", this, &Chest::PlayChestOpeningParticle);
    animator->On("PlayChestOpenAnimation", this, &Chest::PlayChestOpenAnimation);
    animator->On("PlayChestOpenParticle", this, &Chest::PlayChestOpenParticle);
    animator->On("StopOpenParticle", this, &Chest::StopOpenParticle);
    animator->On("ChestClosingAnimationComplete", this, &Chest::ChestClosingAnimationComplete);
    // Events carry their argument as text; a delay that can't be parsed counts as 0.
    animator->On("PlayChestDownAnim", WhileAlive(this, [this](const std::string& delay) {
                     PlayChestDownAnim(Parse<float>(delay).value_or(0));
                 }));
    // The player's own operations can be bound only if there is one. The drop and opening sounds
    // aren't bound here, because the particle handlers play them.
    if (!chestAudioPlayer) return;
    animator->On("PlayChestWaitingSfx", chestAudioPlayer, &Audio::PlayChestWaitingSfx);
    animator->On("PlayChestCloseSfx", chestAudioPlayer, &Audio::PlayChestCloseSfx);
}

void ChestAnimationController::Initialize(std::function<void()> onAnimationComplete) {
    onChestOpenAnimationComplete = std::move(onAnimationComplete);
    PlayChestDropAnimation();
}

void ChestAnimationController::Close(std::function<void()> onClosed) {
    onChestCloseAnimationComplete = std::move(onClosed);
    PlayChestUpAnim(0);
}

void ChestAnimationController::PlayChestDropAnimation() { Trigger(animator, CHEST_DROP_ANIM); }
void ChestAnimationController::PlayChestWaitingAnimation() { Trigger(animator, CHEST_WAITING_ANIM); }
void ChestAnimationController::PlayChestOpeningAnimation() { Trigger(animator, CHEST_OPENING_ANIM); }
void ChestAnimationController::PlayChestOpenAnimation() { Trigger(animator, CHEST_OPEN_ANIM); }
void ChestAnimationController::PlayChestCloseAnimation() { Trigger(animator, CHEST_CLOSE_ANIM); }

void ChestAnimationController::PlayChestDropParticleFX() {
    if (chestAudioPlayer) chestAudioPlayer->PlayChestDropSfx();
    Play(chestDropVfx);
}

void ChestAnimationController::PlayChestOpeningParticle() {
    if (chestAudioPlayer) chestAudioPlayer->PlayChestOpeningSfx();
    Play(chestOpeningVfx);
}

void ChestAnimationController::PlayChestOpenParticle() { Play(chestOpenVfx); }

void ChestAnimationController::StopOpenParticle() {
    if (chestOpenVfx) chestOpenVfx->Stop();
    // Hidden as well as stopped; `Play` shows it again before the next burst.
    SetVisible(chestOpenVfx, false);
}

void ChestAnimationController::PlayChestDownAnim(float delay) {
    MoveTo(chestDownPosition, chestDownScale, chestDownDuration, delay,
           [this] { CallOnce(onChestOpenAnimationComplete); });
}

void ChestAnimationController::PlayChestUpAnim(float delay) {
    MoveTo(chestUpPosition, chestUpScale, chestUpDuration, delay, [this] { PlayChestCloseAnimation(); });
}

void ChestAnimationController::ChestClosingAnimationComplete() { CallOnce(onChestCloseAnimationComplete); }

void ChestAnimationController::MoveTo(Vec3 position, Vec3 scale, float seconds, float delay,
                                      std::function<void()> then) {
    // Move and scale run side by side for the same time. The next step hangs on the sequence's
    // kill and is tied to this object's life, since the steps passed in capture `this`.
    TweenSequence()
        .Append(Tween::MoveLocal(this, position, seconds))
        .Join(Tween::Scale(this, scale, seconds))
        .Delay(delay)
        .OnKill(WhileAlive(this, std::move(then)));
}

}
