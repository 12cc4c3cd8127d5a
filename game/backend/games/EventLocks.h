#pragma once

#include "game/backend/games/Arena.h"
#include "game/backend/games/Players.h"

namespace backend {

/// Whom the locks of events let in, by the phone's own rules.
class EventLocks : public Service {
public:
    explicit EventLocks(Backend& backend);

    /// With the champ that he has named.
    bool AreOpenTo(const LeanUser& person, const BattleEvent& event);

private:
    void NoteVersions();
    /// Of what it has asked of its players.
    std::vector<std::string> VersionsThatPhonesKnow(const BattleEvent& event);
    /// As the arena's cards ask, which know other locks than the lists of events.
    bool IsArenaOpenTo(const std::string& userId, const Json& rule, const gameContent::EventCandidate& player);

    ShownContent& shown_;
    Events& events_;
    Players& players_;
    Collections& collections_;
    Progress& progress_;
    Arena& arena_;
    Subscription eventsReplaced_;
};

}
