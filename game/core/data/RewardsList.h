/*
 * Describes what a player gets or pays, as plain records that are read from and written to JSON.
 * `RewardsList` is one line of a cost or gain and may carry a whole `Reward` inside it; `Costs` is
 * a list of such lines. The RECORD lists fix the JSON names, which often differ from the field
 * names.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"
#include "game/core/data/Attribute.h"

namespace gameContent {

// The records below mark these enums `ByName`, so renaming a value changes the data format.
ENUM(RewardType, NoReward, VirtualCurrency, DepositCurrency, BonusCurrency, AbsoluteXP, PercentXP, XPMultiplier,
     CPPoints, VirtualCurrencyMultiplier, Coin, Ticket, SilverGift, GoldenGift, Boosters, ChampPoints,
     StatPointAttribute, Slots, MintPass, NFT, Gear, LootBox, RewardInfo, Shard, NftTrait, GearSlot, BattlePass,
     WatchAds)
/// What kind of item a reward of type NFT is.
ENUM(RewardCharacterType, None, NFT, GEAR, MINT_PASS)
ENUM(RewardRarity, COMMON, UNCOMMON, RARE, EPIC, LEGENDARY)

using RewardTrait = character::Attribute;

/// One item that somebody gets or pays.
struct Reward {
    Text Name;
    Text DisplayName;
    // The type needs its namespace here because the field has the same name and hides it inside
    // the struct.
    gameContent::RewardType RewardType{};
    double Amount = 0;
    RewardCharacterType CharacterType{};
    /// Of a champ or gear item.
    Text TemplateName;
    // None means that no grade was given, which differs from grade 0.
    std::optional<int64_t> Grade;
    Text CurrencyCode;
    Text CurrencyType;
    RewardRarity Rarity{};
    RewardTrait Trait;
    Text Description;
};
RECORD(Reward, (Name, "name"), (DisplayName, "displayName"), (RewardType, ByName), Amount,
       (CharacterType, "nftType", ByName), TemplateName, Grade, (CurrencyCode, "currencyCode"),
       (CurrencyType, "currencyType"), (Rarity, ByName), (Trait, "trait"), (Description, "description"))

/// One line of what something costs or brings.
struct RewardsList {
    Text Name;
    Text DisplayName;
    RewardType dailyRewardType{};
    RewardType rewardType{};
    // A float holds whole numbers exactly only up to 16777216, so 16777217 becomes 16777216;
    // `Reward::Amount` is a double.
    float amount = 0;
    Text currencyCode;
    Text currencyType;
    int32_t duration = 0;
    Text statPointType;
    RewardCharacterType CharacterType{};
    Text TemplateName;
    // Free text here, but an enum in `Reward`, so the two can't be assigned to each other.
    Text Rarity;
    std::optional<int64_t> Grade;
    std::optional<gameContent::Reward> Reward;
    std::vector<character::Attribute> traits;
};
// The JSON key is "Amount" although the field is `amount`, and `CharacterType` travels as
// "nftType".
RECORD(RewardsList, (Name, "name"), (DisplayName, "displayName"), (dailyRewardType, ByName), (rewardType, ByName),
       (amount, "Amount"), currencyCode, currencyType, duration, statPointType, (CharacterType, "nftType", ByName),
       TemplateName, (Rarity, "rarity"), Grade, Reward, traits)

/// What something costs.
using Costs = std::vector<RewardsList>;

}
