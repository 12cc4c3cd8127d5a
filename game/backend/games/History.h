#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/backend/games/Match.h"
#include "game/battle/flow/UserMatchHistoryResponse.h"

namespace backend {

class Players;
struct Prize;

/// One match as one player sees it.
struct HistoryEntry : profile::UserMatchHistoryResponse {
    std::string userId;
};
RECORD_OF(HistoryEntry, profile::UserMatchHistoryResponse, userId)

/// The latest matches of each player, the newest first, which his phone reads page by page. Those of a tournament stay
/// until it is settled, however many follow.
class History : public Service {
public:
    static constexpr size_t MatchesKept = 30;

    explicit History(Backend& backend);

    /// For each person of a match that is over. A tournament's entry waits for `Settle`.
    void Note(const Match& match, const std::vector<battle::UserPvpSessionSummary>& lines);
    /// When his last match has ended, in milliseconds; 0 before his first one.
    int64_t LastEndOf(const std::string& userId) const;
    /// None of a match that isn't in his history.
    std::vector<battle::UserPvpSessionSummary> LinesOf(const std::string& userId, const std::string& matchId) const;
    /// His entries of that tournament get the rank that he ended with, and the last one his prize.
    void Settle(const std::string& userId, const std::string& groupId, int32_t rank, const Prize* prize);
    /// Nobody wins that tournament.
    void CallOff(const std::string& userId, const std::string& groupId);

private:
    static std::string KeyOf(const std::string& userId, const std::string& match) { return userId + " " + match; }
    void Add(const std::string& userId, HistoryEntry entry);
    WebResponse TellPage(const Call& call);

    Players& players_;
    /// By user and match.
    Stored<HistoryEntry> matches_{
        "history",
        {{"owner", [](const HistoryEntry& entry) { return entry.userId; }},
         {"tournament", [](const HistoryEntry& entry) {
              return entry.BattleSessionGroupId.IsEmpty() ? "" : KeyOf(entry.userId, entry.BattleSessionGroupId);
          }}}};
};

}
