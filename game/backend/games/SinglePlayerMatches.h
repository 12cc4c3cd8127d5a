#pragma once

#include "game/backend/games/EventLocks.h"
#include "game/backend/games/Matches.h"
#include "game/backend/games/Players.h"

namespace backend {

/// The two calls that begin and end a match of a single-player event. Either may come twice, and gets the same answer.
class SinglePlayerMatches : public Service {
public:
    explicit SinglePlayerMatches(Backend& backend);

private:
    struct Begun {
        std::string requestId, matchId;
    };

    WebResponse Begin(const Call& call);
    WebResponse End(const Call& call);

    Events& events_;
    Entries& entries_;
    EventLocks& locks_;
    Players& players_;
    Matches& matches_;
    /// Each user's last one, while it runs.
    std::map<std::string, Begun> begun_;
};

}
