/*
 * Connects the inventory to the champ store, the user service and the popups. The champ store gets
 * a filter to ask, and a change of user clears the filters and the gear news of the one before.
 * The other registrations are passed on to the features themselves.
 */
#include "game/inventory/Register.h"

#include "game/authentication/UserService.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/filter/FilterExtensions.h"
#include "game/character/model/References.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/champ/levelup/Register.h"
#include "game/inventory/champ/scrap/ScrapPopups.h"
#include "game/inventory/filter/FilterStore.h"
#include "game/inventory/filter/FilterView.h"
#include "game/inventory/gear/GearSlotUnlockPopup.h"
#include "game/inventory/gear/popups/GearPopups.h"

namespace inventory {

namespace {

std::optional<character::Items> FilterChamps(const character::Items& champs) {
    auto set = FilterStore::Find(FilterScreenName::ChampInventory);
    // No value means that no filter is stored, which differs from an empty list, where the filter
    // let no champ through.
    return set ? std::optional(FilterExtensions::FilteredNft(*set, champs)) : std::nullopt;
}

/// What he had chosen to see, and what was new to him.
void ForgetUser(const std::string&) {
    // The shared references may not exist yet; the gear news is forgotten in either case.
    if (Ref<character::References> shared = *character::References::Instance) {
        shared->filterSets.clear();
        shared->BattleEventFilterSet = nullptr;
        shared->BattleEventChampFilterSet.clear();
    }
    gear::GearNotificationHelper::ForgetUser();
}

}

void Register() {
    character::CharacterModelInfo::FilterChamps->Add(&FilterChamps);
    authentication::UserService::OnUserChanged->Add(&ForgetUser);
    FilterView::Register();
    GearSlotUnlockPopup::Register();
    RegisterGearPopups();
    character::RegisterScrapPopups();
    character::RegisterUpgrade();
}

}
