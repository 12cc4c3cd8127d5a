/*
 * Turns the shop's sections into a flat list of rows, which the page reads by index.
 * `AddPlacement` appends a header and then the cards of one section, so the order of its calls is
 * the order on the page.
 */
#include "game/shop/page/ShopItemResource.h"

#include "game/shop/ShopHandler.h"

namespace shop {

using namespace gameContent;

namespace {

// Has to match the number of cards that the page's templates make for small items: a row shows no
// more items than it has cards.
constexpr size_t SmallCardsInRow = 3;

}

void ShopItemResource::AddItemData(HorizontalHolder row) {
    // Taken before the row is added, so it equals the row's place in the list.
    row.ResourceIndex = HorizontalHoldersCount();
    HorizontalHolderList.push_back(std::move(row));
}

void ShopItemResource::AddPlacement(const ShopPlacementDto& placement, const ShopItemList& items) {
    if (items.empty()) return;
    HorizontalHolder row{
        .ShowTimerStatus = ShopHandler::AllItemsHavingSameTime(items) && !ShopHandler::HideTimer(items),
        .PlacementData = placement,
        .PlacementDataSourceIndex = HorizontalHoldersCount()};
    // The header is added next, so the present count is its index: after five rows it is 5, and
    // its cards start at 6.
    ShopPlacements.push_back({placement.Category.Str(), row.PlacementDataSourceIndex});
    // Copies the same `row` each time, so the section's rows share its timer flag and placement.
    auto add = [&](ShopItemCardType type, const ShopItemList& shown) {
        row.HolderType = type;
        row.ShopItems = shown;
        AddItemData(row);
    };
    add(ShopItemCardType::Placement, items);

    ShopItemList pending;
    auto addPending = [&] {
        // One item with gear is enough to give the whole row the gear cards.
        bool hasGear = std::ranges::any_of(pending, [](const auto& item) { return item->HasGearReward(); });
        if (!pending.empty()) add(hasGear ? ShopItemCardType::SmallGear : ShopItemCardType::Small, pending);
        pending.clear();
    };
    for (const auto& item : items) {
        ShopItemCardType card = item->ItemCardType();
        // A large card doesn't end the row being gathered: small A, large B, small C give B first
        // and then a row of A and C.
        if (card == ShopItemCardType::Large) add(card, {item});
        if (card != ShopItemCardType::Small) continue;
        pending.push_back(item);
        if (pending.size() == SmallCardsInRow) addPending();
    }
    // The rest forms a shorter row: seven small items make 3, 3 and 1.
    addPending();
}

const HorizontalHolder* ShopItemResource::GetItemDataByIndex(int index) const {
    return index < 0 || index >= HorizontalHoldersCount() ? nullptr : &HorizontalHolderList[static_cast<size_t>(index)];
}

const HorizontalHolder* ShopItemResource::FindRowOf(const ShopItemDto& item) const {
    for (const HorizontalHolder& row : HorizontalHolderList)
        if (row.HolderType != ShopItemCardType::Placement)
            for (const auto& shown : row.ShopItems)
                if (shown->Id == item.Id) return &row;
    return nullptr;
}

}
