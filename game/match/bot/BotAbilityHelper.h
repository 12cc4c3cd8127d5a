#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "engine/scene/SceneObject.h"
#include "game/character/BotConfig.h"
#include "game/gear/GearSubType.h"

namespace match {

class GameInstance;

/// Fires the gear abilities of a bot as a person taps the ability buttons: each gear item a few times in a match, and
/// with a pause after each use. All time counts only while a rally is played.
class BotAbilityHelper : public engine::Component {
public:
    /// The match begins. Without settings the bot uses no abilities.
    void Init(const std::optional<character::BotConfig>& botConfig);
    /// The bot has played its shot and may fire one ability. `energyMeter` is 1 with full energy.
    void CalculateProbability(uint32_t rallyCount, float energyMeter);
    /// A point is over. What runs goes on in the next rally, if there is one.
    void PauseTimer(bool endGame = false);

    /// What a draw from 0 to 1 stands for.
    std::optional<gear::GearSubType> ChooseSlot(float draw, float energyMeter) const;
    int RemainingAmmo(gear::GearSubType slot) const { return slots_[static_cast<size_t>(slot)].remainingAmmo; }
    bool IsRunning(gear::GearSubType slot) const { return slots_[static_cast<size_t>(slot)].end.has_value(); }

    void OnFrame() override;

private:
    struct Slot {
        int remainingAmmo = 0;
        float duration = 0;
        /// Of its ability, while that runs.
        std::optional<double> end;
    };

    engine::Ref<GameInstance> Game() const;
    int RunningCount() const;
    void SetAbilityAmmo();
    bool IsAvailable(gear::GearSubType slot) const;
    void LogChoice(float energyMeter, float wish, float chance) const;
    void Use(gear::GearSubType slot);
    /// The match applies the ability, as it does for a person on the other side.
    void Announce(gear::GearSubType slot, bool activated) const;
    void EndWhatIsOver();
    void LogRemainingTimes(const char* change) const;
    void Resume();

    std::optional<character::BotConfig> config_;
    std::array<Slot, 4> slots_;
    std::optional<double> cooldownEnd_;
    std::optional<double> pausedAt_;
};

}
