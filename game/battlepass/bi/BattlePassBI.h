#pragma once

#include "game/bi/BiEvent.h"

namespace gameContent {
struct ShopItemDto;
}

namespace battlepass {

/// The analytics of the battle pass: `BattlePassBI().Click("Shop")`. A level is a milestone's number, or -1.
class BattlePassBI : public BiEvent {
public:
    static constexpr const char* ViewName = "season_milestone_view";

    BattlePassBI() : BiEvent("meta_game") {}

    void Event(const std::string& action, const std::string& state, const std::string& seasonState, int level);
    void Click(const std::string& ctaText);
    void ClaimReward(int level, bool isPremiumReward);

protected:
    static IntParams SeasonTimes();
    static IntParams Levels(int level);
    static IntParams LevelsAndTimes(int level);
    /// Adds where the player is, and from where he came.
    void SendWith(StrParams texts, IntParams integers, FloatParams floats = {});
};

/// The same for buying the points that the next milestone lacks.
class SkipMilestone : public BattlePassBI {
public:
    void SendUserClicks(const std::string& actionName, int skippedLevel, int requiredSP, float amount);
    void Popup(const std::string& status, int skippedLevel, int requiredSP, float amount);

private:
    void SendSkip(StrParams texts, int skippedLevel, int requiredSP, float amount);
};

/// The same for buying the pass.
class PassBuyFlow : public BattlePassBI {
public:
    void SendUserClicks(const std::string& state, int level);
    /// Price and currency are left out when the store doesn't know the item.
    void Popup(const std::string& action, const std::string& state, const std::string& triggerCTA,
               const gameContent::ShopItemDto& item, int level, const std::string& challenge_id,
               const std::string& requestId);
};

}
