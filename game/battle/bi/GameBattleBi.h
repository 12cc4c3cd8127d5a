#pragma once

#include "game/battle/bi/BattleBi.h"

namespace battle {

/// A player chooses an event, and is let in or not.
class GameBattleBi : public BattleBi {
public:
    explicit GameBattleBi(std::string eventName = "pvp_battle") : BattleBi(std::move(eventName)) {}

    std::string GetVisibleButtons() const override { return ""; }

    void SendGameSelectedClick(const std::string& triggerSource, const BattleBiData& data);
    /// Nothing without the data. No slot carries the trigger.
    void SendBattlePopUpShown(const std::string& triggerSource, const BattleBiData* data);
    void SendInsufficientBalance(const std::string& triggerSource, const BattleBiData& data);
    void SendRestrictedRegion(const std::string& triggerSource);
    void SendAgeRequirementEvent(const std::string& triggerSource, const std::string& title,
                                 const std::string& message);
};

}
