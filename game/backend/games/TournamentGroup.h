#pragma once

#include "game/backend/games/Match.h"
#include "game/tournament/data/AsyncTournamentResult.h"
#include "game/tournament/data/EntryResultData.h"

namespace backend {

struct PlayedEntry : tournament::EntryResultData {
    GameResult result{};
};
RECORD_OF(PlayedEntry, tournament::EntryResultData, result)

/// A place in a tournament.
struct Entrant {
    LeanUser user;
    /// Those that are over, as they were begun.
    std::vector<PlayedEntry> entries;
    std::string groupId;
    /// What his rank has brought, which a booster may have raised.
    std::vector<gameContent::VirtualEntryFee> paid;

    bool HasPlayed() const { return !entries.empty(); }
    /// By the event's `winScoreLogic`; none while he has finished no entry.
    std::optional<int32_t> Score(std::string_view logic) const;
};
RECORD(Entrant, user, entries, groupId, paid)

/// The players of one occurrence of a tournament.
struct TournamentGroup {
    std::string id;
    int32_t eventId = 0, occurrence = 0;
    /// In seconds.
    int64_t end = 0, firstEntry = 0;
    /// Its prizes are paid.
    bool isSettled = false;

    using Scores = std::vector<std::optional<int32_t>>;
    /// One line for each of these entrants; once it is settled, with what he has won. The scores are everybody's. Equal
    /// ones share a rank, and each gets its whole prize; who has finished no entry has none.
    std::vector<tournament::AsyncTournamentResult> LinesOf(const std::vector<Entrant>& entrants, Scores scores,
                                                           const BattleEvent& event) const;
};
RECORD(TournamentGroup, id, eventId, occurrence, end, firstEntry, isSettled)

}
