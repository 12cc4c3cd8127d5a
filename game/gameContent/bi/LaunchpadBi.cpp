/*
 * Builds the parameters that launchpad events send to analytics: event counts, lists of ids,
 * placements and locks, and what the player owns. The helpers return slots with their values,
 * which an event can merge into its own. The integer helpers use separate slots (0 to 5, 6, 12 and
 * 15 to 19), so merging them overwrites nothing.
 */
#include "game/gameContent/bi/LaunchpadBi.h"

#include "game/authentication/UserService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/EnumExtensions.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

using gameContent::EventList;
using gameContent::StaticDataUseCase;

LaunchpadBi::LaunchpadBi(BiSlots slots)
    : BiEvent(LobbyView().Str(), std::move(slots.texts), std::move(slots.integers), std::move(slots.floats)) {}

Text LaunchpadBi::LobbyView() { return EnumExtensions::ToBiString(UiPage::Playground); }

IntParams LaunchpadBi::GetCommonIntParams() {
    // The counts are taken as StaticDataUseCase holds them at this moment; nothing is counted
    // anew.
    const auto& data = *StaticDataUseCase::Instance();
    return {{Int15, data.LockedRealCurrencyEventCount},
            {Int16, data.LockedVirtualCurrencyEventCount},
            {Int17, data.TotalFreeEventCount},
            {Int18, data.TotalRealCurrencyEventCount},
            {Int19, data.TotalVirtualCurrencyEventCount}};
}

std::string LaunchpadBi::GetEventIdList(const EventList& battleEvents) {
    std::string list;
    // A comma follows every id, the last one included: ids 7 and 9 give "7,9,". No events give an
    // empty text.
    for (const auto& event : battleEvents) list += ToText(event->id) + ",";
    return list;
}

std::string LaunchpadBi::GetPlacementList(const EventList& battleEvents) {
    std::string list;
    for (const auto& event : battleEvents) {
        // An event is represented by its first placement. Events without one must be skipped, as
        // front() on an empty list is undefined.
        if (event->placementDataList.empty()) continue;
        std::string name(EnumName(event->placementDataList.front().placementLocation));
        if (list.find(name) == std::string::npos) list += name + ",";
    }
    return list;
}

std::string LaunchpadBi::GetLockedInfo(const std::vector<gameContent::EventLockData>& eventLockDatas) {
    std::string list;
    // Repeats are kept, so two locks of one type are listed twice.
    for (const auto& lock : eventLockDatas) list += std::string(EnumName(lock.LockTypeEnum)) + ",";
    return list;
}

StrParams LaunchpadBi::EventLists() {
    // Both lists come from the same filtered events, so the placements and the ids describe the
    // same set.
    EventList events = StaticDataUseCase::FilterEventBasedOnABTest(StaticDataUseCase::Instance()->GetValidGameEvents());
    return {{Str9, GetPlacementList(events)}, {Str10, GetEventIdList(events)}};
}

IntParams LaunchpadBi::ChampOwnership() {
    auto user = authentication::UserService::RetrieveUser();
    const auto& owned = *character::CharacterModelInfo::Instance();
    // Without a user the first two slots hold -1, which keeps "unknown" apart from 0. The other
    // counts don't depend on the user record.
    return {{Int0, user ? user->ownPellmarNFT : -1},
            {Int1, user ? user->ownAppNFT : -1},
            {Int2, owned.UserNFTCount()},
            {Int3, owned.CurrentGameNFTCount()},
            {Int4, owned.UserGenesisNFTCount()},
            {Int5, owned.CurrentGameGenesisNFTCount()}};
}

IntParams LaunchpadBi::ChampOwnershipAndGear() {
    character::Item champ = *character::CharacterDataHandler::SelectedCharacter;
    // No selected champ gives 0, the same as a champ without gear.
    return Merged(ChampOwnership(), {{Int6, champ ? EnumExtensions::GetEquippedGearCount(*champ) : 0}});
}

IntParams LaunchpadBi::CountsAndMilestone() {
    // Sends 0 when there is no current milestone.
    return Merged(GetCommonIntParams(), {{Int12, (*CurrentMilestone)().value_or(0)}});
}

}
