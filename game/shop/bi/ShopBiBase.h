#pragma once

#include "game/bi/BiEvent.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

/// What analytics get of an item, as JSON.
struct ShopDtoForBi {
    Text Type, ProductType, Title;
    std::vector<gameContent::Reward> RewardsList;
    std::optional<std::vector<gameContent::Reward>> CostList;
    gameContent::PurchaseConstraints PurchaseConstraints;
    int32_t StockQuantity = 0;
    std::optional<wallet_and_xp::CurrencyBalanceData> InAppCostList;
    bool IsAdOffer = false;
};
RECORD(ShopDtoForBi, Type, ProductType, Title, RewardsList, CostList, PurchaseConstraints, StockQuantity, InAppCostList,
       IsAdOffer)

/// The parameters that the shop's events share.
class ShopBiBase : public BiEvent {
public:
    using Item = gameContent::ShopItemDto;

    ShopBiBase() : BiEvent("shop_flow") {}

    /// Of the player alone.
    static StrParams GetCommonStringParams();
    static StrParams GetCommonStringParams(Item& item);
    static ShopDtoForBi GetShopDtoForBi(const Item& item);
    /// The sections of the shop.
    static std::string PlacementsJson();
    /// Of gear and loot boxes; else -1.
    static int GetRarity(Item& item);
    void GetUserClickParams(const std::string& buttonName, const std::string& tabName, Item& item,
                            const std::string& requestId, bool infoBuy);

protected:
    /// These replace what is there.
    void Merge(const StrParams& params);
    /// How many purchases are left, the rarity and the end.
    void SetNumbers(Item& item);
};

}
