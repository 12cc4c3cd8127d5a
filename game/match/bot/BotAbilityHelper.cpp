/*
 * Decides when the bot uses its gear abilities and times them. Init takes the configuration and
 * fills ammo and duration for each gear slot; CalculateProbability then draws whether to use an
 * ability and which, and Use starts it together with a cooldown shared by all slots. OnFrame ends
 * whatever has run out. End times are kept as points on the real-time clock, so PauseTimer notes
 * when play stopped and Resume moves them on by the length of the pause. Announce tells the game
 * of each start and end.
 */
#include "game/match/bot/BotAbilityHelper.h"

#include "engine/app/Clock.h"
#include "engine/app/Random.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfoData.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

using gear::GearSubType;

namespace {

constexpr const char* Tag = "BotAbility";

template <class... Args>
void Log(std::string_view text, const Args&... args) {
    CustomLogger::Log(Tag, Fill(text, args...));
}

/// In the order in which they share the draw.
struct Share {
    GearSubType slot;
    const char* name;
    // A pointer to the member, so that one loop can read the share of each slot from whatever
    // configuration is set.
    float character::BotConfig::* chance;
};
constexpr Share Shares[] = {
    {GearSubType::Feet, "Feet", &character::BotConfig::chanceToUseFeetAbility},
    {GearSubType::Racket, "Racket", &character::BotConfig::chanceToUseRacketAbility},
    {GearSubType::Headwear, "Headgear", &character::BotConfig::chanceToUseHeadgearAbility},
    {GearSubType::Outfit, "Outfit", &character::BotConfig::chanceToUseOutfitAbility},
};
const Share& ShareOf(GearSubType slot) { return *std::ranges::find(Shares, slot, &Share::slot); }

using Holders = std::vector<gear::GearStatModHolder>;

/// Of the gear's first ability.
float ValueOf(const Holders& holders, gear::StatModifiers stat, float otherwise) {
    if (holders.empty()) return otherwise;
    // The first entry for the stat counts; further ones are not added up.
    for (auto [affected, value] : holders.front().statsAffected)
        if (affected == stat) return value;
    return otherwise;
}

}

Ref<GameInstance> BotAbilityHelper::Game() const {
    NetworkManager* session = (*NetworkManager::Instance).Get();
    // The ball is part of the condition because OnFrame asks it whether play goes on.
    return session && session->game && session->game->ball ? session->game : nullptr;
}

void BotAbilityHelper::Init(const std::optional<character::BotConfig>& botConfig) {
    if (!botConfig) {
        Log("BotConfig is null");
        return;
    }
    // Has to be set before SetAbilityAmmo, which reads the default duration from it.
    config_ = botConfig;
    SetAbilityAmmo();
}

void BotAbilityHelper::SetAbilityAmmo() {
    Ref<GameInstance> game = Game();
    if (!game || !game->gearAbilities) return;
    const auto& gear = game->gearAbilities->OpponentActivatedStatMods;
    Log("SetAbilityAmmo. OpponentActivatedStatMods count: {0}", gear.Size());
    for (const auto& [item, holders] : gear) {
        float modifier = ValueOf(holders, gear::StatModifiers::AddCharges, 1);
        Log("ammoModifier: {0}", modifier);
        auto type = ParseEnum<GearSubType>(item->SubType);
        if (!type) return;
        Slot& slot = slots_[static_cast<size_t>(*type)];
        // AddCharges is a factor, not an addition: 1.5 with an ammo of 2 gives 3 uses. Without it
        // the factor is 1.
        slot.remainingAmmo = RoundToInt(modifier * static_cast<float>(item->Ammo));
        // Without AddDuration an ability lasts as long as the cooldown that Use sets.
        slot.duration = ValueOf(holders, gear::StatModifiers::AddDuration, config_->chanceToUseAbilityTiming);
        Log("{0} remaining ammo: {1} duration: {2}", ShareOf(*type).name, slot.remainingAmmo, slot.duration);
    }
}

// Whether to use one.

int BotAbilityHelper::RunningCount() const {
    // A slot is running as long as it has an end time, so one that is over still counts until
    // EndWhatIsOver clears it.
    return static_cast<int>(std::ranges::count_if(slots_, [](const Slot& slot) { return slot.end.has_value(); }));
}

// Needs a configuration. A share of 0 rules a slot out even with ammo left; otherwise ChooseSlot
// could give it the draw of an earlier slot.
bool BotAbilityHelper::IsAvailable(GearSubType slot) const {
    return RemainingAmmo(slot) > 0 && (*config_).*ShareOf(slot).chance > 0;
}

// The shares are laid end to end. With Feet 0.2, Racket 0.3, Headwear 0.1 and Outfit 0.4, a draw
// of 0.35 lies below 0.5 and gives Racket. If Racket cannot be used, the draw passes to Headwear,
// whose limit is 0.6. It passes to later slots but not back to earlier ones, and a draw beyond the
// last limit gives none.
std::optional<GearSubType> BotAbilityHelper::ChooseSlot(float draw, float energyMeter) const {
    bool isTired = energyMeter <= config_->chanceToUseOutfitEnergyThreshold;
    float upTo = 0;
    for (const Share& share : Shares) {
        upTo += (*config_).*share.chance;
        // The outfit waits until the energy has fallen to the threshold or below it.
        bool isWanted = share.slot != GearSubType::Outfit || isTired;
        if (draw < upTo && isWanted && IsAvailable(share.slot) && !IsRunning(share.slot)) return share.slot;
    }
    return {};
}

void BotAbilityHelper::CalculateProbability(uint32_t rallyCount, float energyMeter) {
    if (!config_) return;
    // The cooldown is tested for presence, not against the clock, so it holds until EndWhatIsOver
    // has cleared it.
    if (cooldownEnd_ || RunningCount() >= config_->simultaneousActivePowerPlays) {
        Log("Ability is on cooldown or simultaneous active power plays are at max. abilityOnCooldown: {0} "
            "simultaneousActivePowerPlays: {1}",
            cooldownEnd_.has_value(), RunningCount());
        return;
    }
    // The growth is a single step: with a chance of 0.3, a growth of 0.2 and a delay of 5, a rally
    // count of 4 gives 0.3, and 5 or more gives 0.5.
    bool isLong = static_cast<float>(rallyCount) >= config_->chanceToUseAbilityGrowthDelay;
    float chance = config_->chanceToUseAbility + (isLong ? config_->chanceToUseAbilityGrowth : 0);
    // Not the match's chance: whether a bot has abilities changes none of its other choices. Seeded by the clock, so a
    // match that is stepped in the same way goes the same way.
    SeededRandom dice(std::bit_cast<uint64_t>(Time().realTime));
    float wish = dice.Value();
    LogChoice(energyMeter, wish, chance);
    // The first draw decides whether to use an ability at all, the second which one. ChooseSlot
    // may still find none.
    auto slot = wish < chance ? ChooseSlot(dice.Value(), energyMeter) : std::nullopt;
    if (slot)
        Use(*slot);
    else
        Log("Opponent did not use any ability.");
}

void BotAbilityHelper::LogChoice(float energyMeter, float wish, float chance) const {
    Log("feetAbilityAvailable: {0} racketAbilityAvailable: {1} headgearAbilityAvailable: {2} outfitAbilityAvailable: "
        "{3}",
        IsAvailable(GearSubType::Feet), IsAvailable(GearSubType::Racket), IsAvailable(GearSubType::Headwear),
        IsAvailable(GearSubType::Outfit));
    float threshold = config_->chanceToUseOutfitEnergyThreshold;
    Log("outfitAbilityThresholdMet: {0} energyMeter: {1} chanceToUseOutfitEnergyThreshold: {2}",
        energyMeter <= threshold, energyMeter, threshold);
    Log("randomValue: {0}", wish);
    Log("chanceToUseAbilityAfterRally: {0}", chance);
    Log("chanceToUseAbilityTiming :{0}chanceToUseFeetAbility {1}chanceToUseRacketAbility {2}"
        "chanceToUseHeadgearAbility {3}chanceToUseOutfitAbility {4}",
        config_->chanceToUseAbilityTiming, config_->chanceToUseFeetAbility, config_->chanceToUseRacketAbility,
        config_->chanceToUseHeadgearAbility, config_->chanceToUseOutfitAbility);
    for (const Share& share : Shares)
        if (IsRunning(share.slot)) Log("Already running ability: {0}", EnumName(share.slot));
}

// The slot must have ammo left, which ChooseSlot has made sure of.
void BotAbilityHelper::Use(GearSubType type) {
    Slot& slot = slots_[static_cast<size_t>(type)];
    --slot.remainingAmmo;
    Announce(type, true);
    Log("Opponent used {0} Ability.", ShareOf(type).name);
    // Cooldown and duration run side by side. With a timing of 5 and a duration of 8, a use at 100
    // allows the next one from 105 and ends at 108, so both can overlap if the configuration
    // permits two at once.
    cooldownEnd_ = Time().realTime + config_->chanceToUseAbilityTiming;
    slot.end = Time().realTime + slot.duration;
}

// Reports the first ability of the opponent's gear in this slot. Without a name the game hears
// nothing, but ammo and times in this class change all the same.
void BotAbilityHelper::Announce(GearSubType slot, bool activated) const {
    Ref<GameInstance> game = Game();
    if (!game || !game->gearAbilities) return;
    for (const auto& [item, holders] : game->gearAbilities->OpponentActivatedStatMods) {
        if (item->SubType != EnumName(slot)) continue;
        std::string name = holders.empty() ? "" : holders.front().ability->Metadata.Name;
        if (name.empty()) {
            Log("ability metadata name is null or empty");
            return;
        }
        Log(activated ? "Opponent activated gear: {0} for target: {1}" : "Opponent deactivated gear: {0}", name,
            holders.front().ability->Target);
        auto now = static_cast<float>(Time().realTime);
        activated ? game->OpponentGearActivated(now, name) : game->OpponentGearDeactivated(now, name);
        return;
    }
}

// Its time.

void BotAbilityHelper::OnFrame() {
    if (pausedAt_) {
        // While paused nothing runs out; without a game the pause goes on as well.
        if (!Game() || !Game()->ball->InPlay()) return;
        Resume();
    }
    EndWhatIsOver();
}

void BotAbilityHelper::EndWhatIsOver() {
    double now = Time().realTime;
    if (cooldownEnd_ && *cooldownEnd_ <= now) cooldownEnd_.reset();
    for (const Share& share : Shares) {
        Slot& slot = slots_[static_cast<size_t>(share.slot)];
        if (!slot.end || *slot.end > now) continue;
        // Cleared before the announcement, so the slot no longer counts as running when the game
        // hears of its end.
        slot.end.reset();
        Log("ability duration timer completed for: {0}", EnumName(share.slot));
        Announce(share.slot, false);
    }
}

void BotAbilityHelper::PauseTimer(bool endGame) {
    // A second call during a pause keeps the first moment; a later one would count part of the
    // pause as playing time.
    if (!pausedAt_) {
        // What is over by now ends at once instead of after the pause, and the remaining times are
        // above zero.
        EndWhatIsOver();
        pausedAt_ = Time().realTime;
        LogRemainingTimes("pause");
    }
    // Outside the condition above, so that the end of the game takes effect even when a pause has
    // already begun.
    if (endGame) SetEnabled(false);
}

void BotAbilityHelper::Resume() {
    // Comes first, because the log measures from pausedAt_, which is cleared below.
    LogRemainingTimes("resume");
    double pause = Time().realTime - *pausedAt_;
    pausedAt_.reset();
    // An end at 108, paused at 103 and resumed at 110, moves by 7 to 115, which leaves the same 5
    // seconds as before.
    if (cooldownEnd_) *cooldownEnd_ += pause;
    for (Slot& slot : slots_)
        if (slot.end) *slot.end += pause;
}

// To be called just while pausedAt_ is set. Both logs of one pause show the same remaining times,
// since both measure from its start.
void BotAbilityHelper::LogRemainingTimes(const char* change) const {
    if (cooldownEnd_) Log("{0} the timer with remaining time: {1}", change, *cooldownEnd_ - *pausedAt_);
    for (const Share& share : Shares)
        if (auto end = slots_[static_cast<size_t>(share.slot)].end)
            Log("{0} the timer with remaining time : {1} for ability: {2}", change, *end - *pausedAt_,
                EnumName(share.slot));
}

}
