/*
 * Finds what champs and gear cost and bring by searching the fee table in memory; nothing is
 * fetched. A lookup names an event, a fee or a reward, and a test on the entry's keys, and `Find`
 * or `FindAll` scans the table with them. Results point into the shared table and keep it alive,
 * except for the rewards of several tiers, which are copied into a new list. Until the table is
 * loaded the lookups find nothing. Questions about balances are passed on to
 * `WalletBalanceVerification`.
 */
#include "engine/text/Parse.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace wallet_and_xp {

using character::CharacterModelUtility;
using gameContent::Costs;
using enum RewardConfigType;

namespace {

using Entry = character::CharacterRewardConfigData;
using Keys = character::CharacterRewardConfigKeyMap;
using Fits = std::function<bool(const Keys&)>;
using Record = UserWalletUseCase::Record;
using Fee = UserWalletUseCase::Fee;
using SharedTable = std::shared_ptr<const UserWalletUseCase::Table>;

// The pointers lead into `table` and are good only while somebody holds it. They keep the table's
// order, on which `Find` relies for its first match.
std::vector<const Entry*> FindAll(const SharedTable& table, std::string_view event, RewardConfigType type,
                                  const Fits& fits) {
    std::vector<const Entry*> found;
    // Before the first load there is no table; an empty result spares the callers a check of their
    // own.
    if (!table) return found;
    std::string typeName = EnumName(type);
    for (const auto& [key, entry] : *table)
        if (entry.eventType == event && entry.configType == typeName && fits(entry.configKeyMap))
            found.push_back(&entry);
    return found;
}

Fee Find(const SharedTable& table, std::string_view event, RewardConfigType type, const Fits& fits) {
    std::vector<const Entry*> found = FindAll(table, event, type, fits);
    // This `shared_ptr` points to the item list but shares ownership of the whole table. Null
    // means that no entry fits; an entry without items gives a pointer to an empty list.
    return found.empty() ? nullptr : Fee(table, &found.front()->itemList);
}

std::string TierOf(const Record& champ) { return ToText(champ.GetAbsoluteCurrentTier(false)); }

// An entry that names no rarity fits champs of any rarity.
bool FitsRarity(const Keys& keys, const Record& champ) {
    return keys.RARITY.IsEmpty() || keys.RARITY == CharacterModelUtility::GetRarityAsString(champ);
}

// There is no wildcard as with the rarity, and a champ without a config fits no entry.
bool FitsGeneration(const Keys& keys, const Record& champ) {
    auto config = champ.CharacterConfig();
    return config && keys.GENERATION == ToText(config->generation);
}

// The caller chooses the grade: upgrades ask for the next one, scrapping for the present one.
bool FitsGrade(const Keys& keys, const Record& gear, int64_t grade) {
    return keys.templateName == gear.nftTemplateName.Str() && keys.GRADE == ToText(grade);
}

// An entry may name the class by number or by play style: for a champ with the play style
// "Server", both "2" and "Server" fit.
Fee FindLevelUp(const SharedTable& table, RewardConfigType type, const Record& champ, const std::string& tier) {
    return Find(table, UserWalletUseCase::CHARACTER_LEVEL_UP, type, [&](const Keys& keys) {
        return keys.LEVEL == tier && FitsRarity(keys, champ) &&
               (keys.RPG_CLASS == ToText(UserWalletUseCase::GetRpgClassId(champ)) ||
                keys.RPG_CLASS == champ.GetNftPlayStyle());
    });
}

bool IsThere(const character::Item& champ) {
    if (!champ) CustomLogger::LogError("CharacterModelInfoData is null!");
    return champ != nullptr;
}

}

int UserWalletUseCase::GetRpgClassId(const Record& champ) {
    // `RpgClass()` is 0, which no named class has, since they start at 1. Case is ignored, so
    // "server" gives 2 as well.
    return int(ParseEnum<RpgClass>(champ.GetNftPlayStyle(), {.anyCase = true}).value_or(RpgClass()));
}

Fee UserWalletUseCase::FetchCharacterUpgradeRewards(const character::Item& champ, const std::string& tier) const {
    if (!IsThere(champ)) return nullptr;
    return FindLevelUp(RewardFeeConfigData, REWARD, *champ, tier == "-1" ? TierOf(*champ) : tier);
}

Fee UserWalletUseCase::FetchCharacterUpgradeRewards(const character::Item& champ, int minTier, int currentTier) const {
    // An empty or reversed range gives null. A proper range in which no tier has rewards gives an
    // empty list instead, so callers must expect both.
    if (!IsThere(champ) || !AreLoaded() || minTier >= currentTier) return nullptr;
    // From 2 up to 5 this gathers the rewards of tiers 2, 3 and 4. Items are copied one after the
    // other and not added up, so the same reward can appear more than once.
    auto all = std::make_shared<Costs>();
    for (int tier = minTier; tier < currentTier; ++tier)
        if (Fee rewards = FetchCharacterUpgradeRewards(champ, ToText(tier)))
            all->insert(all->end(), rewards->begin(), rewards->end());
    return all;
}

Fee UserWalletUseCase::FetchCharacterUpgradeFee(const Record& champ) const {
    // Level-up entries are looked up by the tier that the champ has now, not by the one it would
    // reach.
    return FindLevelUp(RewardFeeConfigData, FEE, champ, TierOf(champ));
}

Fee UserWalletUseCase::GetGearSlotFee(const Record& champ, const std::string& gearSubType) const {
    // All three keys must match. Unlike `FitsRarity`, an empty rarity is no wildcard here, and the
    // class is compared by play style only, not by number.
    return Find(RewardFeeConfigData, "GEAR_SLOT_UNLOCK", FEE, [&](const Keys& keys) {
        return keys.GEAR_SUB_TYPE == gearSubType && keys.RPG_CLASS == champ.GetNftPlayStyle() &&
               keys.RARITY == CharacterModelUtility::GetRarityAsString(champ);
    });
}

Fee UserWalletUseCase::FetchRecruitmentFee(const Record& champ) const {
    // The fee is for the slot after those already used: with 2 used, the entry for slot "3"
    // answers.
    return Find(RewardFeeConfigData, "RECRUITMENT", FEE, [&](const Keys& keys) {
        return FitsRarity(keys, champ) && FitsGeneration(keys, champ) &&
               keys.SLOT == ToText(champ.GetUsedRecruitSlotsCount() + 1);
    });
}

Fee UserWalletUseCase::GetGearUpgradeFees(const Record& gear) const {
    // Upgrade entries carry the grade to be reached: gear of grade 3 looks for "4". Widening to 64
    // bits before adding keeps the sum from overflowing.
    return Find(RewardFeeConfigData, "GEAR_UPGRADE", FEE,
                [&](const Keys& keys) { return FitsGrade(keys, gear, int64_t{gear.grade} + 1); });
}

int UserWalletUseCase::GetMaxGearGradeCount(const gear::GearModelInfoData& gearInfoData) const {
    auto fits = [&](const Keys& keys) { return keys.templateName == gearInfoData.Name; };
    // Each upgrade entry leads to one further grade, and the 1 adds the grade that gear starts
    // with. Four entries make 5; with no entry or no table the answer is 1.
    return int(FindAll(RewardFeeConfigData, "GEAR_UPGRADE", FEE, fits).size()) + 1;
}

Fee UserWalletUseCase::GetGearScrapRewardsLists(const Record& gear) const {
    return Find(RewardFeeConfigData, "GEAR_SCRAP", REWARD, [&](const Keys& keys) {
        // `gear.nft` is tested before it is read, so gear without one gets no scrap reward. A
        // `MINTED` key that can't be parsed counts as false and fits gear that isn't minted.
        return FitsGrade(keys, gear, gear.grade) && gear.nft &&
               gear.nft->minted == Parse<bool>(keys.MINTED).value_or(false);
    });
}

// Looks for the lowest level, from the champ's tier upwards, whose rewards include a slot. With
// such levels at 3, 7 and 12, a champ of tier 5 finds 7 and gets 8, the tier it has when that
// level-up is done. Without a match it is -1.
int UserWalletUseCase::GetNextSlotRewardForTier(const Record& champ) const {
    auto fits = [&](const Keys& keys) { return FitsRarity(keys, champ) && FitsGeneration(keys, champ); };
    std::optional<int64_t> first;
    for (const Entry* entry : FindAll(RewardFeeConfigData, CHARACTER_LEVEL_UP, REWARD, fits)) {
        // A level that can't be parsed stays empty. An empty optional compares as less than any
        // number, so the test against the champ's tier below skips that entry.
        std::optional<int64_t> level = Parse<int32_t>(entry->configKeyMap.LEVEL);
        bool bringsSlot =
            std::ranges::count(entry->itemList, gameContent::RewardType::Slots, &gameContent::RewardsList::rewardType);
        if (bringsSlot && level >= int64_t{champ.GetAbsoluteCurrentTier(false)} && (!first || level < first))
            first = level;
    }
    return first ? int(*first + 1) : -1;
}

// A missing champ gives the same -1 as a champ with no slot to come; only the log tells them
// apart.
int UserWalletUseCase::GetNextSlotRewardForTier(const character::Item& champ) const {
    if (champ) return GetNextSlotRewardForTier(*champ);
    CustomLogger::LogError("GetNextSlotRewardForTier", "characterConfig is null");
    return -1;
}

bool UserWalletUseCase::HasSufficientBalance(const Costs& costs) const {
    return WalletBalanceVerification::HasSufficientBalance(&costs);
}

bool UserWalletUseCase::IsZeroBalance(const Costs& costs) const {
    return WalletBalanceVerification::IsZeroBalance(&costs);
}

}
