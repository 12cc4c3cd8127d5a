#pragma once

#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/event/Query.h"
#include "game/bi/BiTables.h"
#include "game/gameContent/EventList.h"

namespace gameContent {
struct EventLockData;
}

namespace launchpad {

/// Base of what the lobby's pages tell analytics, with the blocks of parameters that these events share. Those that are
/// made with arguments are sent by whoever makes them:
///
///     ClickEvent("share_app", "").Send();
class LaunchpadBi : public BiEvent {
public:
    static constexpr const char* LOCKED_GAME_SELECTED = "locked_event_selected";
    static constexpr const char* GAME_SELECTED = "event_selected";
    static constexpr const char* SEASON_CARD = "season_card";

    /// The season's milestone that the player is at; 0 while nobody answers.
    static inline Global<Query<int32_t>> CurrentMilestone;

    explicit LaunchpadBi(BiSlots slots = {});

    /// How many events there are of each kind of fee.
    static IntParams GetCommonIntParams();
    /// "12,7,31,"
    static std::string GetEventIdList(const gameContent::EventList& battleEvents);
    /// "Arena,QuickPlay,": each event's first placement, unless the text has it already, be it inside a longer name.
    static std::string GetPlacementList(const gameContent::EventList& battleEvents);
    /// "XP,GENESIS_NFT,"
    static std::string GetLockedInfo(const std::vector<gameContent::EventLockData>& eventLockDatas);
    static IntParams ChampOwnership();

protected:
    /// The view name of the home page.
    static Text LobbyView();
    static Text OrLobbyView(const Text& context) { return context.IsEmpty() ? LobbyView() : context; }
    /// The placements and the ids of the events that the player is offered.
    static StrParams EventLists();
    /// The champs that the player owns, and how much gear the selected champ wears.
    static IntParams ChampOwnershipAndGear();
    /// The counts of events, and the season's milestone.
    static IntParams CountsAndMilestone();
};

}
