/*
 * Checks how the catalogue of rewards finds the entry for a reward and turns it into a template,
 * an icon and a text. Most tests use a small catalogue written as JSON, where nine entries cover
 * the different lookup rules. The last test reads the shipped catalogue instead and compares it
 * with the built-in pictures, templates and shard icons.
 */
#include "game/core/content/BuiltIn.h"
#include "game/gameContent/data/LootBoxType.h"
#include "game/rewards/CurrencyRewardTemplates.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "tests/support/SignedInPlayer.h"

using namespace spinner;
using gameContent::RewardType;

namespace {

// Tests refer to entries by position as well as by name: the token is at index 2 and Default has
// to stay last. Just the gear entry has a template, so the others fall back to "plain".
class RewardCatalogue : public SignedInPlayer {
protected:
    RewardsConfig catalogue = FromJson<RewardsConfig>(R"({
        "defaultTemplate": "plain", "currencyCodes": [{"Type": "USD", "displayString": "$"}], "rewards": [
        {"rewardType": "VirtualCurrency", "displayName": "coins", "useCurrencyType": true, "currencyType": "COINS"},
        {"rewardType": "DepositCurrency", "displayName": "dollar", "useCurrencyType": true, "currencyType": "USD"},
        {"rewardType": "DepositCurrency", "displayName": "token", "useCurrencyType": true, "currencyType": "QEL",
         "popupInfo": {"message": "Take Pellmar Beta Token"}},
        {"rewardType": "NFT", "displayName": "champ"}, {"rewardType": "Gear", "displayName": "gear", "template": "wide"},
        {"rewardType": "MintPass", "displayName": "pass"},
        {"rewardType": "LootBox", "displayName": "Bronze"}, {"rewardType": "LootBox", "displayName": "Gold"},
        {"rewardType": "VirtualCurrency", "displayName": "Default", "useCurrencyType": true}]})");
};

}

TEST_F(RewardCatalogue, FindsTheEntryOfAReward) {
    wallet_and_xp::CurrencyIconConfig::Instance()->CurrencyData = RemoteCurrencyData{{{"COLLECT_2"}, {"NUTS"}}};
    // Each case holds type, currency, item kind, box name and the expected entry. Type and
    // currency ignore case, but item kind and box name don't: "gear" falls back to the general NFT
    // entry and "gold" finds nothing. An empty box name gives the first loot box. COLLECT_2
    // reaches Default because it is in the currency data, while COLLECT_1 is missing there and
    // NUTS, though present, finds nothing.
    const std::array<const char*, 5> cases[] = {
        {"", "COINS", "", "", "none"},
        {"virtualcurrency", "coins", "", "", "coins"},
        {"nft", "", "GEAR", "", "gear"},
        {"nft", "", "MINT_PASS", "", "pass"},
        {"nft", "", "gear", "", "champ"},
        {"LootBox", "", "", "Gold", "Gold"},
        {"LootBox", "", "", "gold", "none"},
        {"LootBox", "", "", "", "Bronze"},
        {"DepositCurrency", "USD", "", "", "token"},
        {"depositcurrency", "USD", "", "", "dollar"},
        {"VirtualCurrency", "COLLECT_1", "", "", "none"},
        {"VirtualCurrency", "NUTS", "", "", "none"},
        {"VirtualCurrency", "COLLECT_2", "", "", "Default"},
    };
    for (auto [type, currency, item, box, name] : cases) {
        const RewardData* found = catalogue.GetRewardData(type, currency, item, box);
        EXPECT_EQ(found ? found->displayName : "none", name) << type << " " << currency << " " << item << " " << box;
    }
    // The lookup also writes the currency into the Default entry it returns, so that entry changes
    // with each such reward.
    EXPECT_EQ(catalogue.m_RewardsData.back().currencyType, "COLLECT_2");

    gameContent::Reward gear{.CharacterType = gameContent::RewardCharacterType::GEAR};
    // The reward's character type leads from NFT to the gear entry. Without a reward the NFT entry
    // is found, which has no template, so the default answers.
    EXPECT_EQ(catalogue.GetTemplate({.rewardType = "NFT", .reward = gear}), "wide");
    EXPECT_EQ(catalogue.GetTemplate({.rewardType = "NFT"}), "plain");
}

TEST_F(RewardCatalogue, FillsTexts) {
    const char* text = "{CURRENCYCODE}{AMOUNT} {DISPLAYNAME}{OPTIONAL s} for {DURATION}";
    // The code is matched without regard to case and becomes its symbol, 300 seconds become 5min,
    // and the two flags together bring the bold tags and the optional s. EUR has no symbol in the
    // list, so nothing is put in its place.
    EXPECT_EQ(catalogue.ToString(text, "usd", 2.5f, 300, true, "Nut", true), "$<b>2.5</b> Nuts for 5min");
    EXPECT_EQ(catalogue.ToString(text, "EUR", 1, 7200, false, "Nut", false), "1 Nut for 2hours");
    // The zero before the decimal point is dropped, and an amount of zero leaves the text empty.
    EXPECT_EQ(catalogue.ToString("{AMOUNT}", {}, 0.5f, 0, false, {}, false), ".5");
    EXPECT_EQ(catalogue.ToString("{AMOUNT}", {}, 0, 0, false, {}, false), "");
    catalogue.UpdateRealCurrencyIcon();
    EXPECT_EQ(catalogue.m_RewardsData[2].popupInfo.message, "Take QEL Token");
}

TEST_F(RewardCatalogue, TheAmountChoosesTheIconUnlessItIsAMultiplier) {
    RewardData entry;
    auto& [single, twice, thrice] = entry.rewardMultiplierThreshold;
    // With a limit of 20 on the middle icon, 20 still belongs to it and 21 moves on to the third.
    // Addresses are compared because the three may hold equal values.
    twice.multiplierThreshold = 20;
    EXPECT_EQ(&entry.GetThreshold(10), &single);
    EXPECT_EQ(&entry.GetThreshold(20), &twice);
    EXPECT_EQ(&entry.GetThreshold(21), &thrice);
    // Once there is a multiplier icon the amount no longer matters, and 21 gives the first
    // threshold again.
    entry.multiplierIcon = std::make_shared<Sprite>("bolt");
    EXPECT_EQ(&entry.GetThreshold(21), &single);
}

TEST_F(RewardCatalogue, WhatShipsHasItsPicturesAndTemplates) {
    // The flying templates are registered before the loop, which instantiates them by name.
    rewards::RegisterCurrencyRewardTemplates();
    for (const RewardData& entry : RewardsConfig::Shared()->m_RewardsData) {
        EXPECT_TRUE(BuiltIn::Picture(entry.icon->name)) << entry.displayName;
        const std::string& flying = entry.rewardCollectionAnimTemplate;
        // A reward that flies to the wallet must show the same picture as its entry, or it would
        // seem to change on the way.
        if (!flying.empty()) EXPECT_EQ(Instantiate(flying)->Get<Image>()->sprite->name, entry.icon->name);
    }
    // Each loot box type must have a shared icon, except None, which must have none.
    for (auto box : EnumValues<rewards::LootBoxType>())
        EXPECT_EQ(!RewardsConfig::SharedIcon(RewardType::LootBox, {}, EnumName(box)),
                  box == rewards::LootBoxType::None);
    const auto* icons = wallet_and_xp::CurrencyIconConfig::Instance();
    for (const auto& shard : icons->ShardsConfig->GetAllActiveShardTypeData())
        EXPECT_EQ(RewardsConfig::SharedIcon(RewardType::VirtualCurrency, shard.CurrencyType())->name,
                  shard.ShardSprite->name);
}
