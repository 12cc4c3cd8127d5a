#pragma once

#include "engine/text/Strings.h"
#include "game/Game.h"

namespace story {

/// One thing that winning a stage brings.
struct Reward {
    /// The name of a `gameContent::RewardType`.
    Text RewardType;
    int32_t Amount = 0;
    Text CurrencyType, CurrencyCode;
    /// Also names the picture of a loot box.
    Text DisplayName;
    /// The gear template; `TemplateName` when absent.
    Text Name;
    Text TemplateName;
    /// The name of a `gameContent::RewardCharacterType`.
    Text CharacterType;

    bool IsNft() const { return EqualsIgnoreCase(RewardType, "NFT"); }
    bool IsGear() const { return IsNft() && CharacterType == "GEAR"; }
    bool IsLootBox() const { return RewardType == "LootBox"; }
    bool IsVirtualCurrency() const { return RewardType == "VirtualCurrency"; }
    bool IsDepositCurrency() const { return RewardType == "DepositCurrency"; }
    bool IsCurrency() const { return IsVirtualCurrency() || IsDepositCurrency(); }
    /// An asset path.
    std::string LootBoxPicture() const { return "lootboxes/" + DisplayName + ".png"; }
};
RECORD(Reward, (RewardType, "rewardType"), (Amount, "amount"), (CurrencyType, "currencyType"),
       (CurrencyCode, "currencyCode"), (DisplayName, "displayName"), (Name, "name"), (TemplateName, "templateName"),
       CharacterType)

}
