#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "game/Namespaces.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterViewModel.h"
#include "game/character/GradeLevelMappingData.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/core/data/RewardsList.h"

namespace api {
struct NetworkResponse;
}
namespace gameContent {
struct KeyValuePairData;
}

namespace character {

struct CraftResponse;

/// The tabs of the inventory that can wear a badge.
enum class InventoryTab { Inventory, Gear, Passes, Champs };

/// Everything that the signed-in player owns. It keeps itself current from what the server answers and announces, and
/// answers the screens' questions about it.
class CharacterModelInfo : public PersistentComponentSingleton<CharacterModelInfo> {
public:
    /// A fetch may have brought other revealed champs.
    Event<> OnNewCharacterRevealed;
    /// A champ got another place for a recruit.
    Event<> OnRecruitSlotAdded;

    // Neighbours.

    /// Something new is on this tab.
    static inline Global<Event<InventoryTab>> OnBadge;
    /// What the filter that the player has set in the inventory leaves of the champs, in its order; none without one.
    static inline Global<Query<std::optional<Items>, const Items&>> FilterChamps;

    Items allCharacterModelInfo;
    /// Null until the first collection has come, then always the same list, which others share. The first one is the
    /// default champ.
    ItemList revealedCharacterModelInfos;
    /// Champs whose play style is still a secret.
    Items UnRevealedCharacterModelInfos;
    Items GearModelInfoDatas;
    Items mintPassesInfo;

    // Of this run of the app. Screens take off what they have shown.
    Items SoldNftInfoDatas;
    Items SoldNftInfoDatasForInventory;
    Items ChampsReceivedFromLS;
    std::vector<std::string> ScrappedCharacterIds;

    character::GradeLevelMappingData GradeLevelMappingData;
    bool isCharacterFetching = false;
    /// Grows with whatever the server answers or announces about single items. A collection that was asked for before
    /// doesn't know of it yet.
    int changes = 0;

    // Fetching.

    /// Again every five minutes until there are more revealed champs. Does nothing while that goes on.
    void FetchCharacters();
    /// For what the server has done, or may have done, while no answer or push could tell of it: at once, and again
    /// until it answers.
    void FetchWhatWasMissed();
    /// The same after a change of an item that has failed: the server may have made it all the same, or another phone
    /// of the player's has been faster.
    void CatchUpAfter(const api::NetworkResponse& answer);
    /// Also for a fetch that others made, by its HTTP status.
    void OnCharacterFetchComplete(int64_t responseCode);
    /// Items that are held already stay the same objects, so whoever shows one goes on seeing what happens to it.
    void HandleCharactersModelInfo(const std::string& text);
    void SetGradeLevelsInfo(const gameContent::KeyValuePairData& keyValuePairData);

    // What the server answers and announces. Items that aren't held are ignored.

    void HandleCharacterXpUpdate(const std::string& text);
    void HandleCharacterLevelUpdate(const std::string& text);
    void HandleRecruitedChampValueUpdate(const std::string& text);
    void OnMintPassCreditListener(const Items& passes);
    void HandleNewGearReceived(const Items& gear);
    void HandleNewChampReceived(const Items& champs);
    void OnNewNftReceived(bool success, const std::shared_ptr<CraftResponse>& craftResponse);
    void UpdateCharacterDataPostGearSlotUnlock(const api::NetworkResponse& response);
    /// The answer to equipping or unequipping: the champs and gear items that have changed.
    void UpdateCharacterLocalData(const std::string& text);
    /// The answer to an upgrade.
    void UpdateGearLocalData(const CharacterModelInfoData& upgraded);

    void HandleNftSoldEvent(const NftMarketplaceListingDto& listing);
    void ListNFTOnMarketplace(const std::string& text);
    void UpdateCharacterPriceOnMarketplace(const std::string& text);
    void DeListNFTOnMarketplace(const std::string& text);
    /// Answers the item that is held now.
    Item BuyNFTOnMarketplace(const Item& item);

    void AddScrappedCharacter(const std::string& characterId) {
        ++changes;
        ScrappedCharacterIds.push_back(characterId);
    }
    void RemoveScrappedCharacter(const std::string& characterId);
    void ClearGearScrap(const Item& gear);
    void HandleGearScrapEvent(const NftMarketplaceListingDto& listing);

    // Kinds of items.

    static bool IsNftType(const Text& type) { return type == "NFT"; }
    static bool IsPassType(const Text& type) { return ContainsIgnoreCase(type.Str(), "Pass"); }
    static bool IsGearType(const Text& type) { return ContainsIgnoreCase(type.Str(), "Gear"); }

    // What the player owns. A champ counts as NFT only beside the default champ.

    /// By a part of its display name.
    bool OwnNFT(const std::string& name) const;
    bool OwnNFTByCategory(const std::string& categoryName) const;
    bool OwnsNFTWithTrait(const std::string& trait) const;
    bool OwnsNFTWithTraitTypeAndValue(const std::string& traitType, const std::string& traitValue) const;
    int UserNFTCount() const;
    int CurrentGameNFTCount() const;
    bool HasNFT() const { return CurrentGameNFTCount() > 0; }
    int UserGenesisNFTCount() const;
    int CurrentGameGenesisNFTCount() const;
    /// Of the first NFT champ among the revealed ones; 0 when there is none.
    int GetDefaultCharacterIndex() const;
    /// Mint passes that aren't for sale.
    int GetMintPassCount() const;

    // Recruiting and upgrading.

    bool IsRecruitmentSlotAvailable(const CharacterModelInfoData& champ) const;
    /// See `ItemFees::GetNextSlotRewardForTier`.
    int GetRecruitTierRequirement(const CharacterModelInfoData& champ) const;
    bool IsNewRecruitAvailable(const CharacterModelInfoData& champ, const gameContent::Costs& craftInput) const;
    bool IsCharacterUpgradeAvailable(const Item& champ) const;
    bool AnyCharacterIsAvailableToUpgrade() const;
    /// For the gear slots of this champ; without one, of the selected champ.
    bool IsGearUpgradeAvailable(const Item& selectedChamp) const;
    /// Whether the player can pay for the next grade of this item.
    static bool CanUpgradeGear(const Item& gear);

    // Orders. The lists stay as they are.

    /// Oldest first.
    static Items SortCharacters(const Items& champs);
    Items SortCharacters() const;
    /// The highest level first, then by name.
    static SpawnedChamps SortCharacters(SpawnedChamps champs);
    static Items SortCharactersByInventoryDate(const Items& champs);
    /// Sold champs first, then those that the player's filter shows.
    Items SortCharactersInInventory() const;
    static Items SortCharactersByListedPrice(const Items& champs, bool ascendingOrder);

    // New items.

    bool IsNewCharacter(const CharacterModelInfoData& item) const;
    bool IsNewPass(const CharacterModelInfoData& item) const;
    bool IsNewGear(const std::string& gearId) const;
    bool IsNew(const CharacterModelInfoData& item) const;

    // Gear settings.

    /// The template of the default gear; empty for an unknown sub-type.
    std::string DetermineDefaultGearToAdd(const std::string& subType) const;
    /// By play style, gear sub-type and rarity, all in lower case: the grade that unlocks the slot. Null without the
    /// setting.
    const Json& GearSlotLockData();

    /// The revealed champs; none before the first collection.
    const Items& Revealed() const;
    /// Null when there is none.
    Item FindRevealed(const Text& characterId) const;
    Item FindGear(const std::string& characterId) const;

protected:
    void Init() override;

private:
    /// Makes the list when there is none yet.
    Items& EditRevealed();
    /// The held record of this item, brought up to date; the new one when none is held.
    Item Merge(const Item& fetched) const;
    Item FindHeld(const Text& characterType, const Text& characterId) const;
    /// Gives the held item that the listing in the text is about its new listing; null when there is none.
    Item TakeListing(const std::string& text, bool listed);
    void PrefetchPictures(const Items& champs) const;
    Routine IeFetchCharacters();
    Items NftChamps() const;

    Running fetchCharacterRoutine_, fetchingMissed_;
    /// How many champs were revealed when the last fetch began.
    size_t previousRevealedCount_ = 0;
    Json gearSlotLockData_;
};

}
