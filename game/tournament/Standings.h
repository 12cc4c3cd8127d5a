#pragma once

#include "game/tournament/data/BattleSessionResult.h"

namespace tournament {

inline bool IsOwn(const AsyncTournamentResult& line) { return line.UserModel && line.UserModel->IsSelf(); }
/// Empty without a score.
inline std::string ScoreText(const AsyncTournamentResult& line) { return line.Score ? ToText(*line.Score) : ""; }

/// The signed-in player's first; null when he has none.
inline const AsyncTournamentResult* OwnLine(const BattleSessionResult* standings) {
    if (!standings) return nullptr;
    auto own = std::ranges::find_if(standings->PlayerResultDataList, &IsOwn);
    return own == standings->PlayerResultDataList.end() ? nullptr : &*own;
}

}
