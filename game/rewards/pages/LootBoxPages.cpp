/*
 * Turns a loot box's contents into an ordered queue of pages. Each reward is first given a kind,
 * or dropped if it has none. Gear and champs become single pages at once and are sorted by rarity,
 * while the other kinds are gathered by kind and split into pages at the end.
 */
#include "game/rewards/pages/LootBoxPages.h"

#include "game/character/CharacterModelUtility.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/rewards/RewardHelper.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace rewards {

using gameContent::RewardCharacterType;
using gameContent::RewardsList;
using gameContent::RewardType;
using Kind = LootBoxPage::Kind;

namespace {

constexpr size_t maxCollectiblesPerReward = 12;

// An empty code is not logged, unlike a wrong one.
bool IsRealCurrency(const Text& code) {
    const std::string real = GameConfigManager::Instance->GetRealCurrencyCode();
    if (code != real && !code.IsEmpty())
        CustomLogger::Log("Lootbox Reward", code.Str() + " is not supported, real currency code is " + real);
    return code == real;
}

// The code is looked at only when the type is empty. A reward with an unknown type is dropped even
// if its code is the real currency.
std::optional<Kind> KindOfCurrency(const RewardsList& reward) {
    const Text& type = reward.currencyType;
    if (type.IsEmpty()) return IsRealCurrency(reward.currencyCode) ? std::optional(Kind::HardCurrency) : std::nullopt;
    if (RewardHelper::IsAppCurrency(type)) return Kind::VirtualCurrency;
    if (wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(type)) return Kind::Collectibles;
    return std::nullopt;
}

std::optional<Kind> KindOf(const RewardsList& reward) {
    const RewardType type = reward.rewardType;
    if (type == RewardType::VirtualCurrency || type == RewardType::DepositCurrency) return KindOfCurrency(reward);
    if (type == RewardType::NFT && reward.CharacterType == RewardCharacterType::GEAR) return Kind::Gear;
    // Passes are tested before champs, so an NFT that counts as a pass never gets a champ page.
    if (RewardHelper::IsPass(reward)) return Kind::RecruitPass;
    if (type == RewardType::NFT && reward.CharacterType == RewardCharacterType::NFT) return Kind::Champ;
    return std::nullopt;
}

// Gear goes before a champ only when their rarities are spelled alike.
void SortGearAndChampByRarity(std::vector<LootBoxPage>& pages) {
    // Relies on every page having at least one entry.
    auto rarity = [](const LootBoxPage& page) { return page.entries.front().Rarity.Str(); };
    std::ranges::stable_sort(pages, {}, [&](const LootBoxPage& page) {
        return character::CharacterModelUtility::GetRarityAsInt(rarity(page));
    });
    for (auto run = pages.begin(); run != pages.end();) {
        // The search starts at run, which matches itself, so end always lies beyond it and the
        // loop moves on. Within a run, a champ followed by two gear pages becomes gear, gear,
        // champ, with the gear in its old order.
        auto end =
            std::find_if(run, pages.end(), [&](const LootBoxPage& page) { return rarity(page) != rarity(*run); });
        std::stable_partition(run, end, [](const LootBoxPage& page) { return page.kind == Kind::Gear; });
        run = end;
    }
}

}

std::deque<LootBoxPage> LootBoxPages(const Rewards& contents) {
    std::map<Kind, Rewards> byKind;
    std::vector<LootBoxPage> champsAndGear;
    for (const RewardsList& reward : contents) {
        std::optional<Kind> kind = KindOf(reward);
        if (kind == Kind::Gear || kind == Kind::Champ)
            champsAndGear.insert(champsAndGear.end(), RewardHelper::Copies(reward), {*kind, {reward}});
        else if (kind)
            byKind[*kind].push_back(reward);
    }
    SortGearAndChampByRarity(champsAndGear);

    std::deque<LootBoxPage> pages;
    // With 25 collectibles and 12 to a page, new pages start at indexes 0, 12 and 24 and hold 12,
    // 12 and 1. A limit of contents.size() puts a whole kind on one page, as no kind can have more
    // entries than the box. For an empty box the limit is 0, but the loop never reaches the
    // division.
    auto add = [&](Kind kind, size_t mostOnAPage) {
        for (size_t index = 0; index < byKind[kind].size(); ++index) {
            if (index % mostOnAPage == 0) pages.push_back({kind});
            pages.back().entries.push_back(byKind[kind][index]);
        }
    };
    add(Kind::Collectibles, maxCollectiblesPerReward);
    add(Kind::VirtualCurrency, contents.size());
    add(Kind::HardCurrency, contents.size());
    pages.insert(pages.end(), champsAndGear.begin(), champsAndGear.end());
    add(Kind::RecruitPass, 1);
    return pages;
}

}
