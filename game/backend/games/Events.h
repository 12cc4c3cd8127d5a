#pragma once

#include "game/backend/content/ShownContent.h"
#include "game/backend/content/StaticData.h"
#include "game/backend/games/RivalPlan.h"
#include "game/gameContent/data/BattleEvent.h"

namespace backend {

using gameContent::BattleEvent;

/// One run of an event.
struct Occurrence {
    /// From 0. An event that gets other dates begins anew.
    int32_t number = 0;
    /// In seconds.
    int64_t start = 0, end = 0;
};
/// None while the event isn't open.
std::optional<Occurrence> OccurrenceAt(const BattleEvent& event, int64_t now);
/// The one that is open, else the one whose results phones still show.
std::optional<Occurrence> OccurrenceShownAt(const BattleEvent& event, int64_t now);

/// The events that can be played. Phones get the same records by which fees and prizes are booked, but for a dearer
/// fee, which holds a day later, with its prizes.
class Events : public Service {
public:
    Event<> OnReplaced;

    explicit Events(Backend& backend);

    /// Null when there is none.
    std::shared_ptr<const BattleEvent> Find(int32_t id) const;
    /// The one that a "{environment}_{app}_{event}_{game}" names. Refuses any other text.
    std::shared_ptr<const BattleEvent> Named(const std::string& pvpGameId) const;
    /// What the event says about its matches.
    const gameContent::OverridablePlatformGameModeData& GameOf(const BattleEvent& event) const;
    std::vector<std::shared_ptr<const BattleEvent>> All() const;
    std::vector<std::shared_ptr<const BattleEvent>> AllTournaments() const;
    RivalPlan RivalsOf(const BattleEvent& event) const { return rivals_.Get(event.id); }

    /// In the form of "backend/Events.json". Matches under way keep their event.
    void Replace(const Json& document);

private:
    using Records = std::map<int32_t, std::shared_ptr<const BattleEvent>>;
    /// Of this list, which phones get.
    Records AsPlayedNow(const Json& events);

    StaticData& staticData_;
    ShownContent& shown_;
    std::string appId_, gameId_;
    Records events_;
    OrderedMap<int32_t, RivalPlan> rivals_;
    Subscription hourPassed_;
};

}
