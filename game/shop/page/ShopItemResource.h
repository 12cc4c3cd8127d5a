#pragma once

#include <string>
#include <vector>

#include "game/gameContent/EventList.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

/// One row of the shop's list: the header of a section, one large card, or up to three small ones.
struct HorizontalHolder {
    /// Of a header all items of its section.
    gameContent::ShopItemList ShopItems;
    gameContent::ShopItemCardType HolderType = gameContent::ShopItemCardType::None;
    /// The header counts down for all items of the section.
    bool ShowTimerStatus = false;
    gameContent::ShopPlacementDto PlacementData;
    /// The place of the section's header in the list, and the row's own.
    int PlacementDataSourceIndex = 0, ResourceIndex = 0;
};

/// A section of the list, by its category.
struct ShopPlacementData {
    std::string PlacementName;
    /// Of its header.
    int ResourceIndex = 0;
};

/// What the shop's list shows, from top to bottom.
class ShopItemResource {
public:
    std::vector<HorizontalHolder> HorizontalHolderList;
    std::vector<ShopPlacementData> ShopPlacements;

    /// A section without items isn't shown, and neither are items that don't say which card they have.
    void AddPlacement(const gameContent::ShopPlacementDto& placement, const gameContent::ShopItemList& items);

    int HorizontalHoldersCount() const { return static_cast<int>(HorizontalHolderList.size()); }
    /// Null outside the list.
    const HorizontalHolder* GetItemDataByIndex(int index) const;
    /// The first row that has an item with this id, other than a header. Null when there is none.
    const HorizontalHolder* FindRowOf(const gameContent::ShopItemDto& item) const;

private:
    void AddItemData(HorizontalHolder row);
};

}
