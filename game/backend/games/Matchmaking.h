#pragma once

#include "game/backend/games/EventLocks.h"
#include "game/backend/games/Matches.h"
#include "game/backend/games/Players.h"
#include "game/battle/matchmaking/MatchmakingResponse.h"

namespace backend {

/// The matchmaking item: pairs people who ask for the same event, and sends a bot to who has waited long enough.
class Matchmaking : public Service {
public:
    explicit Matchmaking(Backend& backend);

private:
    using Command = battle::MMCommandType;

    struct Search {
        /// The session is that of the phone that searches.
        std::string sessionId, requestId, pvpGameId, rejectedUserId;
        std::shared_ptr<const BattleEvent> event;
        LeanUser person;
        bool isFirstMatch = false;
        /// In milliseconds.
        int64_t since = 0;

        std::string Item() const;
    };
    /// How a user's last search has ended.
    struct Answer {
        std::string requestId, item, matchId, message;
        /// In seconds.
        int64_t since = 0;
    };

    void OnRequest(const Session& from, const Json& request);
    /// True for a request of a search that is known.
    bool Repeats(const Session& from, const std::string& requestId);
    /// His other phone goes on asking for what a new search ends.
    void NoteEnded(const std::string& userId);
    void Watch();
    /// Else everybody who has ever played would stay in memory.
    void ForgetOld();
    /// He waits again if the work is undone.
    void StopWaiting(const std::string& userId);
    /// These three are true when the search has its answer.
    bool TurnAway(const Search& search);
    bool Pair(const Search& search);
    bool PlayAlone(const Search& search);
    void Announce(const Match& match, Command command, int32_t difficulty, const std::vector<Search>& searches);
    void Tell(const Search& search, Command command, const Json& data = nullptr, const std::string& matchId = "");

    Backend& backend_;
    RealTime& realTime_;
    Events& events_;
    Entries& entries_;
    EventLocks& locks_;
    Players& players_;
    Progress& progress_;
    Tournaments& tournaments_;
    Matches& matches_;
    /// By user, the oldest first.
    OrderedMap<std::string, Search> waiting_;
    std::map<std::string, Answer> answers_;
    /// By user, the requests that a newer one has ended.
    std::map<std::string, std::vector<std::string>> ended_;
    int64_t forgottenAt_ = 0;
};

}
