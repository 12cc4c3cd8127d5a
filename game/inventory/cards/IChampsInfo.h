#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "game/character/ItemList.h"
#include "game/launchpad/tabs/ITabInfoChanger.h"

namespace character {
class CharacterSpawner;
}

namespace inventory {

/// The cards of the player's champs: a page of the inventory, and the list on the champ's screen in which another one
/// is chosen.
class IChampsInfo : public launchpad::ITabInfo {
public:
    /// The player has closed that list.
    static inline Global<Event<>> OnChampInventoryClose;
    /// A card's champ is to be seen in full, by his display name.
    static inline Global<Event<const std::string&>> ManageButtonClicked;

    virtual void Initialize(Ref<character::CharacterSpawner> spawner) = 0;
    virtual void UpdateUI() = 0;
    /// All cards close.
    virtual void ResetForExpansion() = 0;
    /// Those that have cards, in their order.
    virtual const character::Items& Champs() const = 0;
};

}
