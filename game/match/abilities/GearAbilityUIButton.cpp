/*
 * Holds the state of one gear ability through a match. Initialize clears what was there, then sets
 * the ability up as locked, passive or activatable. A click passes IsReady and goes to
 * GearAbilityUIManager, which applies the stats and calls back to lower the uses and start the
 * timer. CountDuration runs the time down and tells the manager to undo the stats, and
 * HandleDurationEnd then frees or disables the button. Reset, at the end of a point, stops the
 * timer but keeps the time left; the manager starts it again.
 */
#include "game/match/abilities/GearAbilityUIButton.h"

#include "engine/app/Clock.h"
#include "engine/render/Material.h"
#include "engine/tween/Tween.h"
#include "game/common/images/Pixvane.h"
#include "game/core/audio/AudioManager.h"
#include "game/gear/GearModelInfoData.h"
#include "game/gear/GearUtility.h"
#include "game/match/abilities/AbilitySlot.h"
#include "game/match/abilities/GearAbilityUIManager.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

constexpr float tutorialDuration = 8;

// An empty list gives 0, and a grade outside the list takes the nearest end: with three values,
// grade 5 reads the last.
float AtGrade(const std::vector<float>& values, int grade) {
    return values.empty() ? 0 : values[size_t(std::clamp(grade, 0, int(values.size()) - 1))];
}

}

std::optional<float> GearAbilityUIButton::FindStat(const StatMods& mods, gear::StatModifiers stat) {
    for (auto [each, value] : mods)
        if (each == stat) return value;
    return std::nullopt;
}

std::string GearAbilityUIButton::GetGearLocation() const { return gear::GearLocationString::GetString(gearSlot); }

float GearAbilityUIButton::GetAmmoModifier() const {
    return FindStat(statsAffected_, gear::StatModifiers::AddCharges).value_or(1);
}

bool GearAbilityUIButton::IsBuff() const { return GearAbilityUIManager::IsPlayer(target_); }

// Setting up, anew for every match.

void GearAbilityUIButton::Clear() {
    StopAllRoutines();
    initialized_ = isLocked_ = isActive_ = durationActive_ = canClick_ = ActivatableGear = false;
    for (const auto& image : {queuCircle_BASE, queuCircle_MOVE, cooldownImg, cooldownIcon}) SetVisible(image, false);
    ShowDuration(false);
}

void GearAbilityUIButton::Initialize(const gear::GearStatModHolder& holder, const gear::GearModelInfoData& gear,
                                     GearAbilityUIManager& manager) {
    Clear();
    initialized_ = true;
    EnableButton();
    if (myButton) {
        // Stays on for a locked slot too, so that a click on it can shake the button.
        myButton->SetEnabled(true);
        // Initialize runs again for later matches; without the removal one click could be handled
        // twice.
        myButton->onClick.Remove(this, &GearAbilityUIButton::OnClicked);
        myButton->onClick.Add(this, &GearAbilityUIButton::OnClicked);
    }
    const character::GearSlots* slot = AbilitySlot::Find(gear.SubType);
    // A champ without a slot for this gear counts as open, not locked.
    isLocked_ = slot && !AbilitySlot::IsOpen(*slot);
    SetGreyScale(isLocked_);
    // ActivatableGear is still false after Clear, so the ability can't be started.
    if (isLocked_) return ShowUses(0);

    const gear::GearAbilities& ability = *holder.ability;
    // A duration of zero can still be activated if the grade has a cooldown: durations {0} with
    // cooldowns {5} make a button, while an empty duration list makes a passive ability whatever
    // the cooldown.
    ActivatableGear = AtGrade(ability.DurationByGrade, holder.grade) != 0 ||
                      (!ability.DurationByGrade.empty() && AtGrade(ability.CooldownByGrade, holder.grade) != 0);
    GearAbilities = holder.ability;
    target_ = ability.Target;
    abilityName_ = ability.Metadata.Name;
    statsAffected_ = holder.statsAffected;
    gearAbilityUIMgr_ = &manager;
    GearId = holder.gearId;
    // Needs statsAffected_ from above, as the modifier is looked up there.
    remainingShots_ = gear::UsesInMatch(gear, GetAmmoModifier());

    if (ActivatableGear)
        SetUpActivatable(holder);
    else
        SetUpPassive();
    if (backgroundImg)
        for (const auto& image : {cooldownImg, durationImg, chargeUpImg}) SetSprite(image, backgroundImg->sprite);
    SetIcon(gear);
    SetPartEnabled(myButton, ActivatableGear);
    CustomLogger::Log("GEAR_ABILITIES", "Gear Ability Button Initialized");
}

void GearAbilityUIButton::SetUpPassive() {
    SetVisible(remainingShotsTxt, false);
    SetSprite(backgroundImg, IsBuff() ? abilityBg_CON : curseBg_CON);
}

void GearAbilityUIButton::SetUpActivatable(const gear::GearStatModHolder& holder) {
    Ref<GameInstance> match = GearAbilityUIManager::Match();
    // An AddDuration value replaces the grade's duration and isn't added to it: 6 with a duration
    // of 4 gives 6. A tutorial overrides both.
    duration_ = match && match->tutorialGame() ? tutorialDuration
                                               : FindStat(statsAffected_, gear::StatModifiers::AddDuration)
                                                     .value_or(holder.ability->GetDuration(holder.grade));
    cooldown_ = AtGrade(holder.ability->CooldownByGrade, holder.grade);
    SetSprite(backgroundImg, IsBuff() ? abilityBg_ACT : curseBg_ACT);
    SetSprite(ammocountCountBGImg, IsBuff() ? ammoCounter : ammoCounterCurse);
    SetSprite(queuCircle_BASE, IsBuff() ? abilityQueu_1 : curseQueu_1);
    SetSprite(queuCircle_MOVE, IsBuff() ? abilityQueu_2 : curseQueu_2);
    ShowUses(remainingShots_);
}

void GearAbilityUIButton::SetIcon(const gear::GearModelInfoData& gear) {
    std::string url = gear::PictureOf(gear);
    if (url.empty()) return;
    for (const auto& image : {icon, cooldownIcon, durationIcon})
        if (image) Pixvane::Get().load(url).setCached(true).into(image).start();
}

// What the player does and sees.

void GearAbilityUIButton::OnClicked() {
    if (isLocked_) return ButtonShake();
    if (!IsReady()) return;
    ButtonTap();
    if (gearAbilityUIMgr_) gearAbilityUIMgr_->OnAbilityButtonClicked(*this);
}

void GearAbilityUIButton::ButtonTap() {
    AudioManager* audio = AudioManager::Instance();
    audio->PlaySFX(activationSfx, 1, audio->SfxAudioVolume);
    Tween::PunchScale(this, PULSE_SCALE, PULSE_DURATION, PULSE_VIBRATO, PULSE_ELASTICITY);
}

void GearAbilityUIButton::ButtonShake() {
    Tween::ShakePosition(this, Vec3(SHAKE_STRENGTH), SHAKE_DURATION,
                         {.swingsPerSecond = SHAKE_VIBRATO, .randomness = SHAKE_RANDOM});
}

void GearAbilityUIButton::EnableButton() {
    if (!myButton) return;
    myButton->interactable = true;
    SetColor(icon, Color());
}

void GearAbilityUIButton::DisableButton(bool turnOffBtn) {
    if (!myButton) return;
    if (turnOffBtn) return myButton->SetEnabled(false);
    myButton->interactable = false;
    SetColor(icon, myButton->colors.disabled);
}

void GearAbilityUIButton::SetGreyScale(bool on) {
    // A copy, so the added images don't pile up in the member with every call.
    auto images = grayScaleImages;
    images.insert(images.end(), {backgroundImg, icon});
    // AbilityButtonLook compares the background's material with greyscaleMat to know whether the
    // button is grey.
    for (const auto& image : images)
        if (image) image->material = on ? greyscaleMat : nullptr;
}

void GearAbilityUIButton::OnQueue() {
    if (!queuCircle_BASE || !queuCircle_MOVE) {
        CustomLogger::LogWarning(
            "GEAR_BTN", "Assets not set for " + Fill("On-Queued visual state! queuCircle_BASE: {0},queuCircle_MOVE: "
                                                     "{1} ",
                                                     bool(queuCircle_BASE), bool(queuCircle_MOVE)));
        return;
    }
    SetVisible(queuCircle_BASE, true);
    SetVisible(queuCircle_MOVE, true);
    StartRoutine(onQueueRoutine_, TurnQueueCircle());
}

void GearAbilityUIButton::StopOnQueue() {
    if (!onQueueRoutine_) return;
    onQueueRoutine_.Stop();
    SetVisible(queuCircle_BASE, false);
    SetVisible(queuCircle_MOVE, false);
}

Routine GearAbilityUIButton::TurnQueueCircle() {
    for (;;) {
        // The turn takes 0.75 seconds and the wait 1.25, so the circle rests for half a second
        // between turns.
        Tween::RotateBy(queuCircle_MOVE, {0, 0, -360}, 0.75);
        co_await Seconds(1.25);
    }
}

// An activation.

void GearAbilityUIButton::AbilityUsageHandler() { ShowUses(--remainingShots_); }

void GearAbilityUIButton::ShowUses(int uses) {
    if (!remainingShotsTxt) return;
    remainingShotsTxt->Owner().SetActive(true);
    remainingShotsTxt->text = std::to_string(uses);
}

void GearAbilityUIButton::ShowDuration(bool show) {
    SetVisible(durationImg, show);
    SetVisible(durationIcon, show);
}

void GearAbilityUIButton::FillDuration(float amount) {
    for (const auto& image : {durationImg, durationIcon})
        if (image) image->fillAmount = amount;
}

void GearAbilityUIButton::StartDurationTimer(bool fromPause) {
    isActive_ = durationActive_ = true;
    // A held activation keeps its rest: with 3 of 8 seconds left it goes on from 3.
    if (!fromPause) currentDuration_ = duration_;
    if (activeParticles) activeParticles->Play();
    ShowDuration(true);
    StartRoutine(CountDuration());
}

Routine GearAbilityUIButton::CountDuration() {
    for (;; co_await NextFrame()) {
        // Unscaled, so slow motion or a stopped game clock doesn't stretch an ability.
        currentDuration_ -= Time().UnscaledFrameTime();
        // The share that has passed: 8 seconds with 2 left give 0.75. The manager starts a new
        // timer only for a duration above zero, which keeps this division valid.
        FillDuration((duration_ - currentDuration_) / duration_);
        if (currentDuration_ <= 0) break;
    }
    durationActive_ = false;
    FillDuration(0);
    ShowDuration(false);
    // The stats are taken back before the button is freed, so a new activation can't overlap the
    // old one.
    if (gearAbilityUIMgr_) gearAbilityUIMgr_->OnAbilityDurationEnd(statsAffected_, target_, *GearAbilities);
    HandleDurationEnd();
}

void GearAbilityUIButton::HandleDurationEnd() {
    // With the last use spent, isActive_ stays set until Clear.
    if (remainingShots_ < 1) {
        CustomLogger::Log("GEAR_ABILITIES",
                          Fill("Gear Ability {0} has 0 Use(s) left. Disabling button.", abilityName_));
        return DisableButton(false);
    }
    CustomLogger::Log("GEAR_ABILITIES",
                      Fill("Gear Ability {0} has {1} Use(s) left. Resetting button.", abilityName_, remainingShots_));
    EnableButton();
    Place().SetLocalScale(1);
    ButtonShake();
    SetGreyScale(false);
    // canClick_ isn't touched, so another use can start within the same point.
    isActive_ = false;
}

void GearAbilityUIButton::Reset() {
    // A spent button stays disabled, but a last use that still has time left must be carried over
    // to the next point.
    if (remainingShots_ <= 0 && !durationActive_) return;
    StopAllRoutines();
    EnableButton();
    SetVisible(queuCircle_BASE, false);
    SetVisible(queuCircle_MOVE, false);
    // Stopping the routines left currentDuration_ as it was, so the activation counts as active
    // while it is held.
    isActive_ = durationActive_;
    canClick_ = false;
    if (durationActive_ && gearAbilityUIMgr_) gearAbilityUIMgr_->TrackActiveDurationButtons(this);
}

}
