#pragma once

#include "engine/app/Global.h"
#include "engine/data/Text.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"

namespace battle {

class BattleSession;

/// What the reports after a match say of where it was played: in an event, or in a stage of the story.
struct MatchFacts {
    /// Of the stage that is played; answered by the story.
    static inline Global<Query<MatchFacts>> OfStory;
    static MatchFacts Of(const BattleSession& session);

    Text eventId, requestId, sessionId;
    Text name, battleType, gameMode;
    Text entryCurrency = "0", rewardCurrency;
    int32_t entryFlag = 0, rewardFlag = 0;
    float fee = 0, reward = 0;
    /// Of an asynchronous one.
    bool isTournament = false;

    const char* EndWord() const { return isTournament ? "tournament_game_end" : "pvp_game_end"; }
};

}
