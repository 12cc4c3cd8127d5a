#pragma once

#include "game/Namespaces.h"
#include "game/bi/BiEvent.h"

namespace character {
struct CharacterModelInfoData;
}

namespace inventory {

/// What the inventory's page tells analytics.
class CharacterInventoryBi : public BiEvent {
public:
    static constexpr const char* InventoryView = "inventory_view";

    CharacterInventoryBi() : BiEvent(InventoryView) {}

    void SendInventoryViewOpenBi(const Text& sectionName);
    void SendInventoryNavigateBi(const Text& currentTab, const Text& targetTab);
    /// The player plays with that champ from now on; `isActive` when he did before.
    void SendCharacterInventorySelectBi(const character::CharacterModelInfoData& champ, bool isActive,
                                        const Text& sectionName);
    /// He looks at it.
    void SendCharacterClickBi(const character::CharacterModelInfoData& champ, bool isActive, const Text& sectionName);
};

}
