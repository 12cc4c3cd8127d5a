/*
 * Ties the gear buttons to the match. InitializeGearHUD clears both rows and starts a routine that
 * waits for the abilities, fills the buttons and lets clicks through once the ball is waiting for
 * the serve. A click applies the stats at once and starts the button's timer, whose end comes back
 * to OnAbilityDurationEnd. When a point ends, ResetButtonsAndStats saves the use counts, and what
 * still runs is held in activeDurationAbilityButtons_ until the ball is in play again. Waiting
 * routines belong to one point, so they are stopped before new ones start.
 */
#include "game/match/abilities/GearAbilityUIManager.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfoData.h"
#include "game/match/abilities/PowerAbilityUnlockAnimation.h"
#include "game/match/abilities/PowerAbilityUnlockHandler.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

constexpr const char* Tag = "GEAR_BTN";

bool DrainsEnergy(const GearAbilityUIManager::StatMods& mods) {
    return GearAbilityUIButton::FindStat(mods, gear::StatModifiers::EnergyFlow).has_value();
}

/// The first ability; of gear with a curse the first one that is aimed at the opponent.
const gear::GearStatModHolder& Choose(const gear::GearModelInfoData& gear,
                                      const std::vector<gear::GearStatModHolder>& holders) {
    // If no ability is aimed at the opponent, the first one is taken after all. The list must not
    // be empty, which SetUpButton checks.
    if (gear.ContainsCurse())
        for (const auto& holder : holders)
            if (!GearAbilityUIManager::IsPlayer(holder.ability->Target)) return holder;
    return holders.front();
}

Ref<GearAbilityUIButton> FindSlot(const std::vector<Ref<GearAbilityUIButton>>& buttons, const std::string& slot) {
    auto found =
        std::ranges::find_if(buttons, [&](const auto& each) { return each && each->GetGearLocation() == slot; });
    return found != buttons.end() ? *found : nullptr;
}

}

// The kinds are tried in the order movement, shot, serve, so Power together with Stamina gives
// Movement. A list with none of the named stats, even an empty one, gives Serve.
GearAbilityUIManager::AbilityType GearAbilityUIManager::DetermineAbilityType(
    const std::vector<gear::StatModifiers>& stats) {
    using enum gear::StatModifiers;
    constexpr gear::StatModifiers ofMovement[] = {Mobility, Awareness, Stamina, Finesse, CurseDefense, EnergyFlow};
    constexpr gear::StatModifiers ofShots[] = {Ace,        Dropshot, Backhand,   Forehand,   Baseline,     Tramline,
                                               Power,      Crit,     TopSpin,    BackSpin,   BounceHeight, Accuracy,
                                               ShotHeight, MaxLob,   AddCharges, AddDuration};
    auto hasAnyOf = [&](const auto& kind) { return std::ranges::find_first_of(stats, kind) != stats.end(); };
    return hasAnyOf(ofMovement) ? AbilityType::Movement : hasAnyOf(ofShots) ? AbilityType::Shot : AbilityType::Serve;
}

Ref<GameInstance> GearAbilityUIManager::Match() { return GameManager::CurrentGame(); }

// Null while no match runs; the routines ask for it anew in every check, since the match may come
// or go while they wait.
BallStatus* GearAbilityUIManager::theBall() {
    Ref<GameInstance> match = Match();
    return match ? match->ball.get() : nullptr;
}

bool GearAbilityUIManager::IsPracticeOrBullseye() {
    Ref<GameInstance> match = Match();
    return match && match->practiceGame() && !match->tutorialGame();
}

// Setting up.

void GearAbilityUIManager::InitializeGearHUD() {
    // A set-up that still waits would otherwise go on beside the new one and fill the buttons
    // twice.
    StopAllRoutines();
    isSetUp_ = false;
    queuedAbilityBtn_ = nullptr;
    activeDurationAbilityButtons_.clear();
    for (const auto* buttons : {&abilityButtons, &passiveIcons})
        for (const Button& button : *buttons)
            if (button) button->Clear();
    StartRoutine(InitializeButtons());
}

Routine GearAbilityUIManager::InitializeButtons() {
    if (!gearAbilityMgr) {
        co_await Until([] { return Match() && Match()->gearAbilities; });
        gearAbilityMgr = Match()->gearAbilities;
    }
    // Practice games other than the tutorial don't wait, as their buttons are hidden below.
    co_await Until([this] { return gearAbilityMgr->Initialized || IsPracticeOrBullseye(); });
    if (!IsPracticeOrBullseye() && !gearAbilityMgr->PlayerActivatedStatMods.IsEmpty()) {
        Ref<GameInstance> match = Match();
        CustomLogger::Log("GEAR_UI", Fill("WE ARE INITIALIZING BUTTONS. ENABLING THEM. PracticeGame: {0}",
                                          match && match->practiceGame()));
        for (const auto& [gear, holders] : gearAbilityMgr->PlayerActivatedStatMods) SetUpButton(*gear, holders);
    }
    // Follows the set-up, because a count is opened only for buttons already known to be
    // activatable.
    ResetActiveGearStats();
    DisableUninitializedButtons(false);
    StartRoutine(AllowButtonsToBeClicked());
    isSetUp_ = true;
}

void GearAbilityUIManager::SetUpButton(const gear::GearModelInfoData& gear,
                                       const std::vector<gear::GearStatModHolder>& holders) {
    if (holders.empty()) return;
    const gear::GearStatModHolder& holder = Choose(gear, holders);
    // Both the button and the small icon get the ability; DisableUninitializedButtons hides the
    // icon again if the ability can be activated.
    if (Button button = FindSlot(abilityButtons, gear.SubType)) {
        button->Initialize(holder, gear, *this);
        // What a lesson lends is no new ability.
        if (auto animation = button->Get<PowerAbilityUnlockAnimation>(); animation && !Match()->tutorialGame())
            PowerAbilityUnlockHandler::Instance()->AddAnimation(animation, gear.SubType);
    }
    if (Button icon = FindSlot(passiveIcons, gear.SubType)) {
        icon->Owner().SetActive(true);
        icon->Initialize(holder, gear, *this);
    }
}

void GearAbilityUIManager::DisableUninitializedButtons(bool forceDisable) {
    bool hidesAll = forceDisable || IsPracticeOrBullseye();
    for (const Button& button : abilityButtons) SetVisible(button, !hidesAll);
    if (hidesAll && abilityButtons.size() > 1 && activeBtnHolder) {
        Padding& padding = activeBtnHolder->padding;
        padding = {.left = 300, .right = 300, .top = 0, .bottom = padding.bottom};
    }
    // What stays is the icon of an always-on ability in an open slot.
    for (const Button& icon : passiveIcons)
        if (icon && (hidesAll || icon->ActivatableGear || icon->IsLocked() || !icon->IsInitialized()))
            icon->Owner().SetActive(false);
}

// An activation.

void GearAbilityUIManager::OnAbilityButtonClicked(GearAbilityUIButton& button) {
    OnActiveAbilityButtonClicked(&button, button.Target());
    // Set only while this method runs, so it turns away a click that comes from within another
    // activation.
    if (queuedAbilityBtn_) return;
    std::string slot(EnumName(button.gearSlot));
    if (Ref<GameInstance> match = Match()) ++match->GearUsageCountMap[slot];
    queuedAbilityBtn_ = &button;
    CustomLogger::Log(
        Tag, Fill("CLICKED ABILITY BTN, ADDING ABILITY {0} TO QUEUE. location is {1}", button.AbilityName(), slot));
    button.OnQueue();

    const StatMods& mods = button.StatsAffected();
    ApplyStatMods(mods, button.Target(), *button.GearAbilities);
    ++usageCount_[&button];
    button.StopOnQueue();
    // Has to come before either ending below, as HandleDurationEnd decides by the uses left
    // whether the button is freed.
    button.AbilityUsageHandler();
    // Without a duration the stats are applied and taken back within this one click, and the
    // button is ready at once if uses are left.
    if (button.Duration() <= 0) {
        OnAbilityDurationEnd(mods, button.Target(), *button.GearAbilities);
        button.StartCooldownTimer();
    } else {
        if (DrainsEnergy(mods) && Match()) Match()->Side(IsPlayer(button.Target())).StartEnergyDrain(button.Duration());
        button.StartDurationTimer(false);
    }
    queuedAbilityBtn_ = nullptr;
}

void GearAbilityUIManager::ApplyStatMods(const StatMods& mods, const std::string& target,
                                         const gear::GearAbilities& ability) {
    auto scene = *GameManager::Instance;
    scene->StatModificationStarted(ability, target, true, false);
    // The last argument is false to apply a change and true to take it back; OnAbilityDurationEnd
    // passes the same values, so the two must stay a pair.
    for (auto [stat, value] : mods) gearAbilityMgr->UpdateStatModification(stat, target, value, false);
    Feed(mods, target);
    if (IsPlayer(target))
        scene->playerView->ShowAbility(ability.Metadata.Name, false, 60);
    else
        scene->opponentView->ShowAbility(ability.Metadata.Name, true, 120);
}

void GearAbilityUIManager::OnAbilityDurationEnd(const StatMods& mods, const std::string& target,
                                                const gear::GearAbilities& ability) {
    // If the scene is gone, only the notice is left out; the stats are still taken back.
    if (auto scene = *GameManager::Instance) scene->StatModificationEnded(ability, target, true);
    for (auto [stat, value] : mods) gearAbilityMgr->UpdateStatModification(stat, target, value, true);
    if (DrainsEnergy(mods) && Match()) Match()->Side(IsPlayer(target)).StopEnergyDrain();
}

/// What the opponent aims at the player is a curse, what it does for itself a buff.
void GearAbilityUIManager::ShowOpponentAbility(const gear::GearStatModHolder& ability, const std::string& target) {
    // Only shows the ability; no stats are changed here.
    Feed(ability.statsAffected, target);
    auto scene = *GameManager::Instance;
    if (IsPlayer(target))
        scene->playerView->ShowAbility(ability.ability->Metadata.Name, true, 60);
    else
        scene->opponentView->ShowAbility(ability.ability->Metadata.Name, false, 120);
}

void GearAbilityUIManager::Feed(const StatMods& mods, const std::string& target) const {
    // The switch silences the player's own entries too, as ApplyStatMods also comes through here.
    if (!GameServices::RemoteConfig().GetBool(Constant::BOT_GEAR_ABILITY_FX_ENABLED)) return;
    for (auto [stat, value] : mods) {
        CustomLogger::Log(Tag, Fill("MODIFYING STATS: {0} BY {1} FOR {2}", EnumName(stat), value, target));
        // These two act on the button's own uses and duration, not on play, so they are logged but
        // get no entry.
        if (stat == gear::StatModifiers::AddCharges || stat == gear::StatModifiers::AddDuration) continue;
        std::string name = gearAbilityIconMap ? gearAbilityIconMap->GetDisplayName(stat).Str() : "";
        auto& feeds = (*GameManager::Instance)->powerUpFeeds;
        if (IsPlayer(target))
            feeds->AddPlayerPowerUpEntry(name, value, value < 0);
        else
            feeds->AddOpponentPowerUpEntry(name, value, value < 0);
    }
}

// Between two points.

void GearAbilityUIManager::ResetButtonsAndStats(bool wonPoint, bool endGame) {
    SaveActivatedGearUsageStats(wonPoint);
    queuedAbilityBtn_ = nullptr;
    // Drops waits left over from the last point, so that none runs beside those started below.
    StopAllRoutines();
    // Reset hands every activation that still has time to TrackActiveDurationButtons, for the
    // routine below.
    for (const Button& button : abilityButtons)
        if (button) button->Reset();
    if (!endGame) {
        StartRoutine(StartActiveAbilityDurationsFromLastPoint());
        StartRoutine(AllowButtonsToBeClicked());
    }
    CustomLogger::Log(
        Tag, Fill("RESETTING ALL BUTTONS AND STATS BECAUSE {0}", endGame ? "GAME IS OVER" : "IT'S A NEW POINT"));
}

/// A point may end without the ball ever in play; what was held before it then comes here again.
void GearAbilityUIManager::TrackActiveDurationButtons(Button button) {
    if (!std::ranges::count(activeDurationAbilityButtons_, button)) activeDurationAbilityButtons_.push_back(button);
}

Routine GearAbilityUIManager::StartActiveAbilityDurationsFromLastPoint() {
    co_await Until([] { return theBall() && theBall()->InPlay(); });
    // Emptied before the first timer starts, so the list is ready for what the end of this point
    // holds back.
    for (const Button& button : std::exchange(activeDurationAbilityButtons_, {}))
        if (button) button->StartDurationTimer(true);
}

Routine GearAbilityUIManager::AllowButtonsToBeClicked() {
    // A ball implies a match, so Match() may be used right after the first test; the order
    // matters.
    co_await Until([] { return theBall() && Match()->serving && theBall()->ballState == BallState::UNSERVED; });
    for (const Button& button : abilityButtons)
        if (button) button->CanClick();
    CustomLogger::Log(Tag, "ALL BUTTONS CAN BE CLICKED BECAUSE IT'S A NEW POINT");
}

void GearAbilityUIManager::ResetActiveGearStats() {
    // Activatable buttons start at 0, so a point without a use is recorded too.
    usageCount_.Clear();
    for (const Button& button : abilityButtons)
        if (button && button->ActivatableGear) usageCount_[button] = 0;
}

void GearAbilityUIManager::SaveActivatedGearUsageStats(bool wonPoint) {
    auto scene = *GameManager::Instance;
    if (!scene) return;
    for (const auto& [button, count] : usageCount_) {
        if (!button) continue;
        auto& all = scene->activeGearStatsData;
        // One record serves a gear item from point to point, and its three lists grow together:
        // two uses of 8 seconds in a won point add 2, 16 and 1.
        auto stats = std::ranges::find(all, button->GearId, &ActiveGearStatsData::GearId);
        if (stats == all.end()) stats = all.insert(all.end(), {.GearId = button->GearId});
        stats->UsageCount.push_back(count);
        // Counts full durations in the point where they began, even if the time is held over into
        // the next.
        stats->UsageInSeconds.push_back(button->Duration() * float(count));
        stats->Score.push_back(wonPoint ? 1 : 0);
    }
    ResetActiveGearStats();
}

}
