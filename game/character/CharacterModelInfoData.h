#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/Global.h"
#include "engine/data/Decimal.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "engine/event/Query.h"
#include "game/authentication/CharacterMicroData.h"
#include "game/character/CharacterAnimState.h"
#include "game/character/CharacterDisplayConfig.h"
#include "game/character/GearSlots.h"
#include "game/character/NftMarketplaceListingDto.h"
#include "game/core/data/Attribute.h"
#include "game/gear/GearModelInfoData.h"

namespace character {

/// A place for one recruit of a champ.
struct RecruitmentSlotInfo {
    int slotId = 0;
    bool isUsed = false;
};
RECORD(RecruitmentSlotInfo, slotId, isUsed)

/// An ability of an owned gear item; see `gear::Ability`.
struct GearAbility {
    engine::Text Gear_Ability_Id;
    engine::Text Condition;
    float Magnitude = 0;
};
RECORD(GearAbility, Gear_Ability_Id, Condition, Magnitude)

/// An owned item as the server sends it: a champ, a gear item or a pass. Grades and levels ("absolute tiers") count
/// from 0 there.
struct CharacterModelInfoData {
    uint32_t id = 0;
    /// By which slots and events name the item.
    engine::Text characterId;
    /// "DEFAULT", "NFT", "GEAR" or "MINT_PASS".
    engine::Text characterType;
    engine::Text appId;
    engine::Text userId;
    int64_t xp = 0;
    uint32_t level = 0;
    uint32_t currentGradeStartLevel = 0;
    /// -1 in the last grade.
    int nextGradeChangeLevel = 0;
    int grade = 0;
    int64_t nextLevelXp = 0;
    int64_t previousXp = 0;
    int64_t currentLevelXp = 0;
    std::shared_ptr<CharacterDisplayConfig> defaultCharacter;
    std::shared_ptr<CharacterDisplayConfig> nft;
    std::vector<Attribute> currentattributes;
    engine::Text category;
    engine::Text classSelector;
    bool listed = false;
    std::vector<RecruitmentSlotInfo> slots;
    bool IsActive = false;
    std::optional<engine::Decimal> creatorFeePercentage;
    std::optional<engine::Decimal> marketplaceFeePercentage;
    int maxSlotsCount = 0;
    std::shared_ptr<NftMarketplaceListingDto> SellerMarketplaceListingDto;
    /// The `id` of the champ that wears this gear item; 0 for none.
    uint32_t gearParentId = 0;
    uint32_t nftTemplateId = 0;
    engine::Text nftSetId;
    std::vector<GearSlots> gearSlots;
    /// "Headwear", "Outfit", "Feet" or "Racket".
    engine::Text gearSubType;
    int seasonId = 0;
    engine::Text nftTemplateName;
    int maxGradeCount = 0;
    /// The gear is what was set, whatever the slots hold.
    bool useBotGear = false;
    bool displayGear = true;
    int64_t CreatedAt = 0;
    int64_t AddedAt = 0;
    std::vector<GearAbility> GearAbilities;
    std::optional<float> GradeStep;
    std::vector<MarketplaceListingParams> marketplaceListingParamsList;
    CharacterAnimState AnimState = CharacterAnimState::INACTIVE;

    // Of this device only.

    /// Wears the plain kit in other colours than the player.
    bool IsOpponent = false;
    /// The gear that came with another player's champ.
    std::shared_ptr<character::CharacterMicroData> CharacterMicroData;
    engine::Text PlayStyle;
    engine::Text MatchBotOutCome;
    std::vector<int64_t> MatchBotProfiles;
    /// From 1; what the champ had when the match began.
    int PreviousTier = 0;

    /// Answered by the player's collection: the gear item with this `characterId`.
    static inline engine::Global<engine::Query<std::shared_ptr<CharacterModelInfoData>, const std::string&>>
        FindOwnedGear;

    /// A copy that can be changed without changing this one. A plain copy shares the metadata.
    std::shared_ptr<CharacterModelInfoData> Clone() const;
    /// Becomes what the server says of the item now. What only this device knows stays, and so does the metadata when
    /// none has come.
    void UpdateFrom(CharacterModelInfoData newer);

    // Kind, identity and names.

    bool IsDefault() const { return characterType == "DEFAULT"; }
    bool IsChamp() const;
    bool IsGear() const;
    bool IsGenesis() const;
    bool IsMinted() const;
    engine::Text GetNftType() const { return characterType; }
    /// The id that players see.
    std::string GetNftId() const;
    engine::Text GetCharacterDisplayName(bool uppercase) const;
    std::string GetCategory() const;
    /// For passes.
    std::string GetNftCategory() const;
    /// For the analytics.
    std::string GetBiNftType() const;
    std::string GetAttributeString() const;
    std::string GetNftPlayStyle() const;
    std::string GetNftCharacter() const;
    engine::Text Name() const;
    void SetName(const std::string& name);
    engine::Text Animation() const;
    /// Null when the record came without metadata.
    std::shared_ptr<CharacterDisplayConfig> CharacterConfig() const {
        return defaultCharacter ? defaultCharacter : nft;
    }
    void SetRarity(const engine::Text& rarity);

    // Gear.

    /// The template of a gear item; null for everything else and while the templates aren't loaded.
    std::shared_ptr<gear::GearModelInfoData> GearModelInfo() const;
    bool IsDefaultGear() const;
    bool IsRacketGear() const { return gearSubType == "Racket"; }
    bool IsBodyGear() const { return gearSubType == "Outfit"; }
    bool IsHeadGear() const { return gearSubType == "Headwear"; }
    bool IsHandFeetGear() const { return gearSubType == "Feet"; }
    /// The champ's slot for this kind of gear; null when it has none.
    const GearSlots* FindGearSlot(std::string_view subType) const;
    /// What a champ wears in a match: from its slots, with default gear in the empty ones. Bots and records without
    /// slots have what was set.
    const std::vector<MicroGearModel>& GameplayGear();
    /// The template of what it wears there in this slot; null when there is none.
    std::shared_ptr<gear::GearModelInfoData> FindWornGear(std::string_view subType);
    void SetGameplayGear(std::vector<MicroGearModel> gear) { gameplayGear_ = std::move(gear); }

    // Progress. A grade has several tiers, which count from 1.

    int GetMaximumGrade() const;
    int GetCurrentGrade(bool useZeroBased) const;
    int GetNextGrade(bool useZeroBased) const;
    bool IsGradeFullyMaxed() const { return GetCurrentGrade(false) >= GetMaximumGrade(); }
    bool IsLevelProgressionFullyMaxed() const { return IsGradeFullyMaxed() && nextGradeChangeLevel == -1; }
    uint32_t GetCurrentGradeMaxTier() const;
    bool HasReachedCurrentGradeMaxTier() const { return CalculateCurrentTier() == GetCurrentGradeMaxTier(); }
    bool HasExceededCurrentGradeMaxTier() const { return CalculateCurrentTier() > GetCurrentGradeMaxTier(); }
    uint32_t GetCurrentTier() const;
    uint32_t GetNextTier() const;
    uint32_t GetAbsoluteCurrentTier(bool useZeroBased) const { return useZeroBased ? level : level + 1; }

    // Recruits.

    int GetUsedRecruitSlotsCount() const;
    int GetTotalRecruitSlotsCount() const { return maxSlotsCount; }
    /// The next place for a recruit comes with this level or the next.
    bool IsNewRecruitAvailable() const;

private:
    uint32_t CalculateCurrentTier() const { return level - currentGradeStartLevel + 1; }
    std::vector<MicroGearModel> GearInSlots() const;
    void DefaultGearSetup();

    std::vector<MicroGearModel> gameplayGear_;
    mutable std::shared_ptr<gear::GearModelInfoData> gearModelInfo_;
};
RECORD(CharacterModelInfoData, id, characterId, characterType, appId, userId, xp, level, currentGradeStartLevel,
       nextGradeChangeLevel, grade, nextLevelXp, previousXp, currentLevelXp, defaultCharacter, nft, currentattributes,
       category, classSelector, listed, slots, IsActive, creatorFeePercentage, marketplaceFeePercentage, maxSlotsCount,
       (SellerMarketplaceListingDto, "userMarketplaceListingDto"), gearParentId, nftTemplateId, nftSetId, gearSlots,
       gearSubType, seasonId, nftTemplateName, maxGradeCount, useBotGear, displayGear, (CreatedAt, "createdAt"),
       (AddedAt, "addedAt"), (GearAbilities, "abilities"), (GradeStep, "gradeStep"), marketplaceListingParamsList,
       AnimState, GearModelInfo)

}
