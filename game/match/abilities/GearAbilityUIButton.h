#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/animation/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gear/GearStatModHolder.h"
#include "game/gear/GearSubType.h"

namespace match {

class GearAbilityUIManager;

/// The button of one gear slot's ability in a match, or the icon of one that is always on. It counts the uses that are
/// left, and runs an activation's time, which stands still between two points.
class GearAbilityUIButton : public engine::Component {
public:
    using StatMods = std::vector<std::pair<gear::StatModifiers, float>>;
    using Picture = std::shared_ptr<engine::Sprite>;

    // Set by the scene.

    gear::GearLocation gearSlot = gear::GearLocation::Racket;
    engine::Ref<engine::Button> myButton;
    engine::Ref<engine::Image> backgroundImg, cooldownImg, durationImg, chargeUpImg, ammocountCountBGImg;
    std::vector<engine::Ref<engine::Image>> grayScaleImages;
    engine::Ref<engine::Image> icon, cooldownIcon, durationIcon;
    engine::Ref<engine::Image> queuCircle_BASE, queuCircle_MOVE;
    engine::Ref<engine::ParticleSystem> activeParticles;
    /// Of abilities that are always on, and of those that can be activated.
    Picture abilityBg_CON, abilityBg_ACT, curseBg_CON, curseBg_ACT;
    Picture abilityQueu_1, abilityQueu_2, curseQueu_1, curseQueu_2;
    Picture ammoCounter, ammoCounterCurse;
    std::shared_ptr<engine::Material> greyscaleMat;
    engine::Ref<engine::Label> remainingShotsTxt;
    std::string activationSfx = "sfx_Shield_Pick_Up_01";
    engine::Vec3 PULSE_SCALE{1, 1, 1};
    float PULSE_DURATION = 0.3f;
    int PULSE_VIBRATO = 10;
    float PULSE_ELASTICITY = 1;
    float SHAKE_DURATION = 0.3f, SHAKE_STRENGTH = 10;
    int SHAKE_VIBRATO = 10;
    float SHAKE_RANDOM = 90;

    // Of the ability, once it is set up.

    std::shared_ptr<const gear::GearAbilities> GearAbilities;
    std::string GearId;
    bool ActivatableGear = false;
    const std::string& Target() const { return target_; }
    const std::string& AbilityName() const { return abilityName_; }
    const StatMods& StatsAffected() const { return statsAffected_; }
    /// In seconds.
    float Duration() const { return duration_; }
    /// For information: a used ability is ready again at once.
    float Cooldown() const { return cooldown_; }
    int RemainingShots() const { return remainingShots_; }
    /// The value of the first entry for that stat.
    static std::optional<float> FindStat(const StatMods& mods, gear::StatModifiers stat);

    void Initialize(const gear::GearStatModHolder& holder, const gear::GearModelInfoData& gear,
                    GearAbilityUIManager& manager);
    bool IsInitialized() const { return initialized_; }
    /// The gear's slot isn't open, so it does nothing.
    bool IsLocked() const { return isLocked_; }
    /// Forgets the ability of an earlier match.
    void Clear();
    /// An activation runs, or waits for the next point.
    bool IsActive() const { return isActive_; }
    /// A click would start an activation.
    bool IsReady() const { return ActivatableGear && !isLocked_ && !isActive_ && canClick_ && remainingShots_ > 0; }
    std::string GetGearLocation() const;
    /// What multiplies the uses.
    float GetAmmoModifier() const;

    /// Clicks count from now on, until the point ends.
    void CanClick() { canClick_ = true; }
    void EnableButton();
    void DisableButton(bool turnOffBtn);
    void SetGreyScale(bool on);
    void ButtonTap();
    void ButtonShake();
    void OnQueue();
    void StopOnQueue();

    void AbilityUsageHandler();
    /// From a pause it goes on where it was held.
    void StartDurationTimer(bool fromPause);
    void StartCooldownTimer() { HandleDurationEnd(); }
    void HandleDurationEnd();
    /// A point is over: what runs is held until `StartDurationTimer`.
    void Reset();

private:
    bool IsBuff() const;
    void SetUpPassive();
    void SetUpActivatable(const gear::GearStatModHolder& holder);
    void SetIcon(const gear::GearModelInfoData& gear);
    void OnClicked();
    void ShowUses(int uses);
    void ShowDuration(bool show);
    void FillDuration(float amount);
    engine::Routine CountDuration();
    engine::Routine TurnQueueCircle();

    engine::Ref<GearAbilityUIManager> gearAbilityUIMgr_;
    std::string target_, abilityName_;
    StatMods statsAffected_;
    float duration_ = 0, cooldown_ = 0;
    float currentDuration_ = 0;
    int remainingShots_ = 2;
    bool initialized_ = false;
    bool isLocked_ = false;
    bool isActive_ = false;
    /// The activation has time left, running or held.
    bool durationActive_ = false;
    bool canClick_ = false;
    engine::Running onQueueRoutine_;
};

}
