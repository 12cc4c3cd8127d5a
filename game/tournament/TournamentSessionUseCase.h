#pragma once

#include <functional>
#include <string>
#include <vector>

#include "game/common/lifetime/Singleton.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/tournament/data/EntryResultData.h"

namespace tournament {

/// Asks the server how asynchronous tournaments stand. A call that fails, or whose answer is empty or can't be read,
/// doesn't run its callback.
class TournamentSessionUseCase : public Singleton<TournamentSessionUseCase> {
public:
    using OnStandings = std::function<void(const TournamentSessionResponse&)>;
    using OnEntries = std::function<void(const std::vector<EntryResultData>&)>;

    /// Of a session group. Exactly one of the two callbacks runs.
    void FetchResultSessionData(const std::string& sessionId, OnStandings callback,
                                std::function<void()> onFailure = nullptr);
    /// Of the group that an event is filling now.
    void FetchNewSessionData(int64_t eventId, OnStandings callback, std::function<void()> onFailure = nullptr);
    /// The counts are put into the player's events.
    void GetTournamentPlayerCount(std::function<void()> callback);
    // The player's own entries, in a session group or in an event.
    void GetTournamentEntryResult(const std::string& sessionId, OnEntries callback);
    void GetEventEntryResult(int64_t eventId, OnEntries callback);
};

}
