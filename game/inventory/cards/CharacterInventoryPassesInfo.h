#pragma once

#include "engine/ui/ScrollView.h"
#include "game/inventory/cards/InventoryPassInfoCard.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace character {
struct NftMarketplaceListingDto;
}

namespace inventory {

/// The player's passes, then those that were sold lately. Without any it tells how to get one.
class CharacterInventoryPassesInfo : public Component, public launchpad::ITabInfo {
public:
    Ref<ScrollView> scrollRect;
    Ref<SceneObject> cardParent;
    Ref<InventoryPassInfoCard> cardTemplate;
    Ref<SceneObject> earnPassesGO;

    /// Fills the rest of a column.
    static Ref<CharacterInventoryPassesInfo> Make(SceneObject& column);

    void Initialize();
    void Reset() override;

private:
    void InitializeCards();
    Ref<InventoryPassInfoCard> AddCard();
    void ResetCards();
    void HandleNftSoldEvent(const character::NftMarketplaceListingDto& listing);

    std::vector<Ref<InventoryPassInfoCard>> passInfoCards_;
    Ref<SceneObject> earnPassesCard_;
};

}
