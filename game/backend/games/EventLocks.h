#pragma once

#include "game/backend/games/Arena.h"
#include "game/backend/games/Players.h"

namespace backend {

/// What an event has asked of its players at some time.
struct LockVersion {
    std::string unlockLogic;
    /// In seconds.
    int64_t since = 0;
};
RECORD(LockVersion, unlockLogic, since)

/// Whom the locks of events let in, by the phone's own rules.
class EventLocks : public Service {
public:
    explicit EventLocks(Backend& backend);

    /// With the champ that he has named.
    bool AreOpenTo(const LeanUser& person, const BattleEvent& event);

private:
    void NoteVersions();
    std::vector<std::string> VersionsThatPhonesKnow(const BattleEvent& event) const;
    /// As the arena's cards ask, which know other locks than the lists of events.
    bool IsArenaOpenTo(const std::string& userId, const Json& rule, const gameContent::EventCandidate& player);

    Events& events_;
    Players& players_;
    Collections& collections_;
    Progress& progress_;
    Arena& arena_;
    /// Of each event, the latest last.
    Stored<std::vector<LockVersion>> versions_{"event_locks"};
    Subscription eventsReplaced_;
};

}
