#pragma once

#include <functional>

#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "game/rewards/chest/ChestAudioPlayer.h"

namespace rewards {

/// Plays the clips, particles and sounds of a chest. Its clips lead it on: they call these operations, and those of the
/// audio player, by name. It is open after `PlayChestDownAnim` and shut after `ChestClosingAnimationComplete`.
class ChestAnimationController : public Component {
public:
    static constexpr const char *CHEST_WAITING_ANIM = "waiting", *CHEST_OPEN_ANIM = "open", *CHEST_CLOSE_ANIM = "close",
                                *CHEST_OPENING_ANIM = "opening", *CHEST_DROP_ANIM = "drop";

    Ref<ChestAudioPlayer> chestAudioPlayer;
    Ref<Animator> animator;
    Ref<ParticleSystem> chestDropVfx, chestOpeningVfx, chestOpenVfx;
    /// Where it stands while its contents are shown, and where it closes.
    Vec3 chestDownPosition{0}, chestDownScale{1};
    float chestDownDuration = 0;
    Vec3 chestUpPosition{0}, chestUpScale{1};
    float chestUpDuration = 0;

    /// Lets it drop in. The callback comes when it has been opened.
    void Initialize(std::function<void()> onAnimationComplete);
    void Open() { PlayChestDropAnimation(); }
    void Close(std::function<void()> onClosed);

    void PlayChestDropAnimation();
    void PlayChestWaitingAnimation();
    void PlayChestOpeningAnimation();
    void PlayChestOpenAnimation();
    void PlayChestCloseAnimation();
    void PlayChestDropParticleFX();
    void PlayChestOpeningParticle();
    void PlayChestOpenParticle();
    void StopOpenParticle();
    void PlayChestDownAnim(float delay);
    void PlayChestUpAnim(float delay);
    void ChestClosingAnimationComplete();

    void OnCreated() override;

private:
    void MoveTo(Vec3 position, Vec3 scale, float seconds, float delay, std::function<void()> then);

    std::function<void()> onChestOpenAnimationComplete, onChestCloseAnimationComplete;
};

}
