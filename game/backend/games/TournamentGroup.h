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
    /// Those that are over.
    std::vector<PlayedEntry> entries;
    std::string groupId;
    /// What his rank has brought, which a booster may have raised.
    std::vector<gameContent::VirtualEntryFee> paid;

    bool HasPlayed() const { return !entries.empty(); }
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
    /// Stored apart from it, and only the people.
    std::vector<Entrant> entrants;

    /// Null when he isn't among them.
    Entrant* Find(std::string_view userId);
    /// One line for each entrant, in their order; once it is settled, with what he has won. Equal scores share a rank,
    /// and each gets its whole prize; who has finished no entry has none.
    std::vector<tournament::AsyncTournamentResult> Standings(const BattleEvent& event) const;
};
RECORD(TournamentGroup, id, eventId, occurrence, end, firstEntry, isSettled)

}
