/*
 * Ends a match against others by reporting gameEnded with the current score, or by passing on the
 * score payload of a game that isn't in-house.
 */
#pragma once

#include "game/battle/gameplay/GamePlayModule.h"

namespace battle {

/// The module of a match against others.
class BattlePlayModule : public GamePlayModule {
public:
    using GamePlayModule::GamePlayModule;

protected:
    void ProcessScoreResultOnGameEnd() override { Report(EndWith(currentScore)); }
    void HandleScoreUpdateOnGameEnd(const std::string& scorePayload, GameUpdate) override {
        Report({.update = GameUpdate::userScoreOnGameEnd, .eventPayLoad = scorePayload});
    }
};

}
