/*
 * Gathers what the shop's analytics events have in common. An event starts with its own text
 * parameters, merges in those of the player and the item, and then adds the fields that depend on
 * the case. The numbers are set apart from the texts. Nothing here sends: the derived classes do
 * so once the parameters are complete.
 */
#include "game/shop/bi/ShopBiBase.h"

#include <fmt/ranges.h>

#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"

namespace shop {

using namespace gameContent;
using enum rewards::LootBoxType;

namespace {

// Each in the order of their codes.
constexpr std::array<std::string_view, 5> GearRarities{"COMMON", "UNCOMMON", "RARE", "EPIC", "LEGENDARY"};
// A code is the position in this array, so an entry put in between shifts the codes after it:
// Gear_Gold is 2, Mystery_Bronze is 9 and Gold is 14.
constexpr std::array LootBoxes{Gear_Bronze,    Gear_Silver,     Gear_Gold,       Champ_Bronze,  Champ_Silver,
                               Champ_Gold,     Stickers_Bronze, Stickers_Silver, Stickers_Gold, Mystery_Bronze,
                               Mystery_Silver, Mystery_Gold,    Bronze,          Silver,        Gold};

// What isn't in the array gives -1, the same as an item that has no rarity at all.
int CodeAmong(const auto& all, const auto& one) {
    auto found = std::ranges::find(all, one);
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

bool ComesFromQuests() { return (*UiManager::TriggerSource).Str() == EnumText(UiPage::Quests); }

// The quests win over the page handed in, so a visit that began there is reported as such whatever
// page is open.
Text NameOf(UiPage page) { return std::string(EnumText(ComesFromQuests() ? UiPage::Quests : page)); }

Text TriggerSource() { return ComesFromQuests() ? Text("challenge_card") : *UiManager::TriggerSource; }

// An item without a placement yields a default section, so that callers can read its fields
// without a check.
ShopPlacementDto SectionOf(ShopItemDto& item) {
    return item.PlacementDto() ? *item.PlacementDto() : ShopPlacementDto();
}

}

ShopDtoForBi ShopBiBase::GetShopDtoForBi(const Item& item) {
    return {.Type = item.Type,
            .ProductType = item.ProductType,
            .Title = item.UiMetaData() ? item.UiMetaData()->Title : Text(),
            .RewardsList = item.RewardsList,
            .CostList = item.CostList() ? std::optional(*item.CostList()) : std::nullopt,
            .PurchaseConstraints = item.PurchaseConstraints,
            .StockQuantity = item.StockQuantity,
            .InAppCostList = item.InAppCostList,
            .IsAdOffer = item.IsAdOffer()};
}

std::string ShopBiBase::PlacementsJson() { return WriteJson(StaticDataUseCase::Instance()->ShopPlacementData); }

// Gear goes by the text of its rarity, so "RARE" gives 2. That text is written to the item when a
// card shows the gear: see `ShopItemBase::ShowGear`.
int ShopBiBase::GetRarity(Item& item) {
    if (item.HasGearReward()) return CodeAmong(GearRarities, item.GearRarity.Str());
    return item.ItemRewardType() == RewardType::LootBox ? CodeAmong(LootBoxes, item.LootBoxType) : -1;
}

StrParams ShopBiBase::GetCommonStringParams() {
    return {{Str3, NameOf(*UiManager::PreviousUiPage)},
            {Str7, TriggerSource()},
            {Str17, wallet_and_xp::Wallet::Instance()->GetAllCurrencyBalanceDataJson()}};
}

StrParams ShopBiBase::GetCommonStringParams(Item& item) {
    const auto& season = challenges::ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
    UIMetaData look = item.UiMetaData() ? *item.UiMetaData() : UIMetaData();
    ShopPlacementDto section = SectionOf(item);
    bool isSmallGear = item.HasGearReward() && item.ItemCardType() == ShopItemCardType::Small;
    // Missing labels and a missing season are sent as "-1". The labels "A" and "B" become "A,B".
    return {{Str3, NameOf(*UiManager::CurrentUiPage)},
            {Str6, isSmallGear ? Text("-1") : look.Title},
            {Str9, look.Labels.empty() ? "-1" : fmt::format("{}", fmt::join(look.Labels, ","))},
            {Str10, WriteJson(GetShopDtoForBi(item))},
            {Str11, section.Category},
            {Str12, item.ItemLabel},
            {Str13, season ? ToText(season->id) : "-1"},
            {Str17, wallet_and_xp::Wallet::Instance()->GetAllCurrencyBalanceDataJson()},
            {Str18, ToText(section.PlacementRank)}};
}

void ShopBiBase::GetUserClickParams(const std::string& buttonName, const std::string& tabName, Item& item,
                                    const std::string& requestId, bool infoBuy) {
    // Assigning the whole map drops the fields of an earlier event. Without it, a Str4 from an
    // info popup would stay for the next click.
    strParams = {{Str0, "click"}, {Str1, buttonName}, {Str2, ToLower(tabName)}, {Str8, requestId}};
    Merge(GetCommonStringParams(item));
    if (infoBuy) strParams[Str4] = "info_popup";
    strParams[Str5] = SectionOf(item).DisplayName;
    strParams[Str7] = TriggerSource();
    SetNumbers(item);
}

void ShopBiBase::Merge(const StrParams& params) {
    for (const auto& [field, text] : params) strParams[field] = text;
}

void ShopBiBase::SetNumbers(Item& item) {
    // Both maps are replaced as a whole, so numbers that an event needs besides these must be
    // added afterwards.
    intParams = {{Int8, item.GetPurchaseLimit()}, {Int16, GetRarity(item)}};
    floatParams = {{Float9, static_cast<float>(item.PurchaseConstraints.EndDate)}};
}

}
