/*
 * Declares the sender of events during a match. Its visible buttons are blank, and story mode is a
 * choice made on each call, so it keeps no state of its own between calls.
 */
#pragma once

#include "game/battle/bi/BattleBi.h"

namespace battle {

/// The match itself.
class GamePlayBi : public BattleBi {
public:
    explicit GamePlayBi(std::string eventName = "pvp_gameplay") : BattleBi(std::move(eventName)) {}

    std::string GetVisibleButtons() const override { return ""; }

    void SendViewOpenBi(const BattleSession& session, Text state, Text section, Text context = {}, Text trigger = {},
                        bool isStoryMode = false);
    void SendGamePlayBi(const BattleSession& session, Text action, Text state, Text section, Text context = {},
                        Text trigger = {});
};

}
