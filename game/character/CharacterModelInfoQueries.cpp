// What the store answers to screens and analytics.

#include "game/character/CharacterModelInfo.h"
#include "game/character/DefaultGear.h"
#include "game/character/ItemFees.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearNotificationHelper.h"

namespace character {

using gear::GearNotificationHelper;

namespace {

// The test gets the item itself, not the pointer, so the list must hold no null.
template <class Test>
int Count(const Items& items, Test test) {
    return static_cast<int>(std::ranges::count_if(items, [&](const Item& item) { return test(*item); }));
}

bool IsOfThisGame(const CharacterModelInfoData& item) { return item.appId == GameConfigManager::Instance->GetAppId(); }

// Dereferences CharacterConfig() unchecked, so the item must have metadata, and HasTrait() needs
// it too. The callers here pass what NftChamps() returns, where nft is set.
bool IsFirstGeneration(const CharacterModelInfoData& item) { return item.CharacterConfig()->generation == 0; }

template <class Test>
bool HasTrait(const CharacterModelInfoData& item, Test test) {
    return std::ranges::any_of(item.CharacterConfig()->traits, test);
}

/// Of equally old ones, the last comes first.
Items OldestFirst(Items items, int64_t CharacterModelInfoData::* time) {
    // Stable sorting keeps the order of equal times, so reversing first is what puts the later one
    // in front. Items a, b, c with times 5, 3, 5 become c, b, a and then b, c, a.
    std::ranges::reverse(items);
    std::ranges::stable_sort(items, {}, [time](const Item& item) { return (*item).*time; });
    return items;
}

// One saved list of ids serves champs, passes and gear; an id counts as new while it is in there.
bool IsNewId(const std::string& id) { return std::ranges::count(GearNotificationHelper::GetSavedNftIds(), id) > 0; }

}

// What the player owns.

Items CharacterModelInfo::NftChamps() const {
    Items champs;
    // With fewer than two revealed items the result is empty, even if the one item has nft set.
    // The ownership checks built on it then say no and the counts are 0.
    if (Revealed().size() < 2) return champs;
    std::ranges::copy_if(Revealed(), std::back_inserter(champs), [](const Item& item) { return item->nft != nullptr; });
    return champs;
}

bool CharacterModelInfo::OwnNFT(const std::string& name) const {
    return Count(NftChamps(),
                 [&](const auto& champ) { return Contains(champ.GetCharacterDisplayName(false).Str(), name); }) > 0;
}

bool CharacterModelInfo::OwnNFTByCategory(const std::string& categoryName) const {
    return Count(NftChamps(), [&](const auto& champ) { return champ.GetCategory() == categoryName; }) > 0;
}

// The trait's name doesn't matter here, so the same value under another trait type also counts.
bool CharacterModelInfo::OwnsNFTWithTrait(const std::string& trait) const {
    return Count(NftChamps(), [&](const auto& champ) {
               return HasTrait(champ, [&](const Attribute& had) { return had.value == trait; });
           }) > 0;
}

bool CharacterModelInfo::OwnsNFTWithTraitTypeAndValue(const std::string& traitType,
                                                      const std::string& traitValue) const {
    return Count(NftChamps(), [&](const auto& champ) {
               return HasTrait(champ,
                               [&](const Attribute& had) { return had.name == traitType && had.value == traitValue; });
           }) > 0;
}

int CharacterModelInfo::UserNFTCount() const { return static_cast<int>(NftChamps().size()); }
int CharacterModelInfo::CurrentGameNFTCount() const { return Count(NftChamps(), IsOfThisGame); }
int CharacterModelInfo::UserGenesisNFTCount() const { return Count(NftChamps(), IsFirstGeneration); }
int CharacterModelInfo::CurrentGameGenesisNFTCount() const {
    return Count(NftChamps(), [](const auto& champ) { return IsFirstGeneration(champ) && IsOfThisGame(champ); });
}

// An index into Revealed(). It is 0 both when the first item is the NFT and when there is none,
// even with an empty list.
int CharacterModelInfo::GetDefaultCharacterIndex() const {
    auto found = std::ranges::find_if(Revealed(),
                                      [](const Item& champ) { return EqualsIgnoreCase(champ->characterType, "NFT"); });
    return found != Revealed().end() ? static_cast<int>(found - Revealed().begin()) : 0;
}

// Listed passes are left out, so they don't count towards a recruit in IsNewRecruitAvailable().
int CharacterModelInfo::GetMintPassCount() const {
    return Count(mintPassesInfo, [](const auto& pass) { return !pass.listed; });
}

// Recruiting and upgrading.

bool CharacterModelInfo::IsRecruitmentSlotAvailable(const CharacterModelInfoData& champ) const {
    return std::ranges::count(champ.slots, false, &RecruitmentSlotInfo::isUsed) > 0;
}

int CharacterModelInfo::GetRecruitTierRequirement(const CharacterModelInfoData& champ) const {
    return (*ItemFees::Current)->GetNextSlotRewardForTier(champ);
}

// Needs a free slot, the balance and a mint pass entry among the costs; without such an entry the
// answer is no. If no pass entry is free, the first one decides: with 2 unlisted passes an amount
// of 2 is enough and 3 isn't.
bool CharacterModelInfo::IsNewRecruitAvailable(const CharacterModelInfoData& champ,
                                               const gameContent::Costs& craftInput) const {
    if (!IsRecruitmentSlotAvailable(champ) || !(*ItemFees::Current)->HasSufficientBalance(craftInput)) return false;
    const gameContent::RewardsList* passes = nullptr;
    for (const auto& cost : craftInput) {
        if (cost.rewardType != gameContent::RewardType::NFT ||
            cost.CharacterType != gameContent::RewardCharacterType::MINT_PASS)
            continue;
        // The loop goes on after the first pass entry because a later one may be free: amounts 3
        // and 0 give true without a single pass.
        if (cost.amount == 0) return true;
        if (!passes) passes = &cost;
    }
    return passes && passes->amount <= static_cast<float>(GetMintPassCount());
}

bool CharacterModelInfo::IsCharacterUpgradeAvailable(const Item& champ) const {
    if (!champ) return false;
    const ItemFees& fees = **ItemFees::Current;
    auto fee = fees.FetchCharacterUpgradeFee(*champ);
    // The fee is checked before it is read, and an empty one means no upgrade rather than a free
    // one. The champ must also stand exactly on the last tier of its grade and have the xp for the
    // next level.
    return fee && !fee->empty() && fees.CanPay(fee) && !champ->IsLevelProgressionFullyMaxed() &&
           champ->GetCurrentTier() == champ->GetCurrentGradeMaxTier() && champ->xp >= champ->nextLevelXp;
}

bool CharacterModelInfo::AnyCharacterIsAvailableToUpgrade() const {
    return std::ranges::any_of(Revealed(), [this](const Item& champ) { return IsCharacterUpgradeAvailable(champ); });
}

// The gear must not be null. Default gear can't be upgraded, even if the fee could be paid.
bool CharacterModelInfo::CanUpgradeGear(const Item& gear) {
    const ItemFees& fees = **ItemFees::Current;
    return !gear->IsGradeFullyMaxed() && fees.CanPay(fees.GetGearUpgradeFees(*gear)) && !gear->IsDefaultGear();
}

bool CharacterModelInfo::IsGearUpgradeAvailable(const Item& selectedChamp) const {
    return std::ranges::any_of(GearModelInfoDatas, [&](const Item& gear) {
        auto slot = ParseEnum<gear::GearSubType>(gear->gearSubType.Str());
        // A gearSubType that doesn't parse gives no slot; testing that first keeps *slot from
        // being read when empty.
        return slot && CanUpgradeGear(gear) && GearNotificationHelper::IsSlotUnlocked(*slot, selectedChamp);
    });
}

// Orders.

Items CharacterModelInfo::SortCharacters(const Items& champs) {
    return OldestFirst(champs, &CharacterModelInfoData::CreatedAt);
}
Items CharacterModelInfo::SortCharacters() const { return SortCharacters(Revealed()); }
SpawnedChamps CharacterModelInfo::SortCharacters(SpawnedChamps champs) {
    std::ranges::reverse(champs);
    std::ranges::stable_sort(champs, {}, [](const SpawnedChamp& champ) {
        // Negating puts high levels first. The level is widened to a signed type before that,
        // since an unsigned 0 would stay 0 and sort ahead of the others: levels 3 and 0 give the
        // keys -3 and 0 here, but 4294967293 and 0 if unsigned.
        return std::pair(-int64_t{champ->Data->level}, ToLower(champ->GetDisplayName()));
    });
    return champs;
}
Items CharacterModelInfo::SortCharactersByInventoryDate(const Items& champs) {
    return OldestFirst(champs, &CharacterModelInfoData::AddedAt);
}

Items CharacterModelInfo::SortCharactersInInventory() const {
    // The value_or folds an outer and an inner nothing into one, which falls back to the
    // oldest-first order. An empty filtered list is a result of its own and stays empty.
    std::optional<Items> filtered = (*FilterChamps)(Revealed()).value_or(std::nullopt);
    Items shown = filtered ? std::move(*filtered) : SortCharacters();
    Items sold = SoldNftInfoDatasForInventory;
    std::ranges::stable_sort(sold, std::greater(), [](const Item& item) { return item->CreatedAt; });
    // Sold items that are also shown are dropped so that they don't appear twice: sold a, b and
    // shown b, c end as a, b, c.
    std::erase_if(sold, [&](const Item& item) {
        return !IsNftType(item->characterType) ||
               std::ranges::count(shown, item->characterId, [](const Item& other) { return other->characterId; });
    });
    sold.insert(sold.end(), shown.begin(), shown.end());
    return sold;
}

Items CharacterModelInfo::SortCharactersByListedPrice(const Items& champs, bool ascendingOrder) {
    auto price = [](const Item& item) {
        const auto& prices = item->marketplaceListingParamsList;
        return prices.empty() ? std::nullopt : std::optional(prices[0].price);
    };
    Items sorted = champs;
    if (ascendingOrder) {
        std::ranges::stable_sort(sorted, {}, price);
        // An item without a price compares lowest, so it has to be moved to the end afterwards.
        // Prices none, 5, 2 are sorted to none, 2, 5 and then become 2, 5, none.
        std::ranges::stable_partition(sorted, [&](const Item& item) { return price(item).has_value(); });
    } else {
        std::ranges::stable_sort(sorted, std::greater(), price);
        // Descending order already has items without a price last. This partition instead brings
        // those with a seller's listing to the front, even ahead of dearer ones.
        std::ranges::stable_partition(sorted, [](const Item& item) { return !!item->SellerMarketplaceListingDto; });
    }
    return sorted;
}

// New items.

bool CharacterModelInfo::IsNewCharacter(const CharacterModelInfoData& item) const {
    return IsNftType(item.characterType) && IsNewId(item.characterId);
}
bool CharacterModelInfo::IsNewPass(const CharacterModelInfoData& item) const {
    return IsPassType(item.characterType) && IsNewId(item.characterId);
}
bool CharacterModelInfo::IsNewGear(const std::string& gearId) const { return IsNewId(gearId); }
bool CharacterModelInfo::IsNew(const CharacterModelInfoData& item) const { return IsNewId(item.characterId); }

// Gear settings.

std::string CharacterModelInfo::DetermineDefaultGearToAdd(const std::string& subType) const {
    return DefaultGear::TemplateFor(subType);
}

const Json& CharacterModelInfo::GearSlotLockData() {
    // Once parsed, the data is reused by later calls. While it is null, each call asks the remote
    // config again, and callers must expect a null Json.
    if (!gearSlotLockData_.IsNull()) return gearSlotLockData_;
    std::string text = GameServices::RemoteConfig().GetString(RemoteConfig::GEAR_SLOT_LOCK);
    if (text.empty())
        CustomLogger::LogError("GearSlotLockData", "Gear Slot Lock Data is Empty");
    else
        Guarded("GearSlotLockData", [&] { gearSlotLockData_ = Json::Parse(text); });
    return gearSlotLockData_;
}

}
