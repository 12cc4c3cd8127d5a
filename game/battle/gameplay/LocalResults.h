#pragma once

#include "game/battle/flow/UserPvpSessionSummary.h"

namespace battle {

class BattleSession;

/// The standings as this phone knows them, for a match that it leaves without the server's result. Empty when nobody
/// plays any more, unless an asynchronous match has only one player.
std::vector<UserPvpSessionSummary> LocalResults(const BattleSession& session, GameResult result);

}
