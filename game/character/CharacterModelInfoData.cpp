/*
 * The behaviour of one item record, be it a champ, a pass or gear: its names and categories, its
 * grades and tiers, and the gear a champ plays with. Most descriptive answers are read from the
 * record's config and fall back to a default when it has none. Worn gear takes a longer path:
 * FindWornGear asks GameplayGear, which resolves the slots through the FindOwnedGear query and
 * fills the gaps with default gear. Grades are stored from 0, and callers choose whether they want
 * them from 0 or from 1.
 */
#include "game/character/CharacterModelInfoData.h"

#include <algorithm>

#include "game/character/CharacterModelUtility.h"
#include "game/character/DefaultGear.h"
#include "game/character/EnumExtensions.h"
#include "game/character/ItemFees.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/GearUtility.h"

namespace character {
namespace {

/// The lower limit wins when both are crossed.
int Limit(int value, int low, int high) { return value < low ? low : std::min(value, high); }

// Changes the first trait of that name. A trait that isn't there is not added, so the call then
// has no effect.
void SetTrait(const std::shared_ptr<CharacterDisplayConfig>& config, const char* name, const std::string& value) {
    if (!config) return;
    for (Attribute& trait : config->traits)
        if (trait.name == name) {
            trait.value = value;
            return;
        }
}

// Gives an absent text both without a config and without the trait, so callers can't tell the two
// apart.
Text TraitValue(const std::shared_ptr<CharacterDisplayConfig>& config, const char* name) {
    const Attribute* trait = config ? config->FindTrait(name) : nullptr;
    return trait ? trait->value : Text();
}

// Swaps a shared part for a copy of its own; null stays null.
template <class T>
void Unshare(std::shared_ptr<T>& part) {
    if (part) part = std::make_shared<T>(*part);
}

}

std::shared_ptr<CharacterModelInfoData> CharacterModelInfoData::Clone() const {
    auto copy = std::make_shared<CharacterModelInfoData>(*this);
    // The copied record still points to the same parts as this one. The config must be copied
    // before its display, or the new display would be written into the original's config.
    for (auto* config : {&copy->defaultCharacter, &copy->nft}) {
        Unshare(*config);
        if (*config) Unshare((*config)->display);
    }
    Unshare(copy->SellerMarketplaceListingDto);
    Unshare(copy->CharacterMicroData);
    return copy;
}

// Takes over the newer record as a whole and then puts back what only the held one knows. A field
// that must survive a fetch has to be restored here.
void CharacterModelInfoData::UpdateFrom(CharacterModelInfoData newer) {
    CharacterModelInfoData old = std::exchange(*this, std::move(newer));
    // Tested after the exchange, so this looks at the newer record. One that came without metadata
    // keeps the old config.
    if (!CharacterConfig()) {
        defaultCharacter = old.defaultCharacter;
        nft = old.nft;
    }
    useBotGear = old.useBotGear;
    displayGear = old.displayGear;
    AnimState = old.AnimState;
    IsActive = old.IsActive;
    CharacterMicroData = old.CharacterMicroData;
    PlayStyle = old.PlayStyle;
    MatchBotOutCome = old.MatchBotOutCome;
    MatchBotProfiles = std::move(old.MatchBotProfiles);
    PreviousTier = old.PreviousTier;
    // With 500 XP in both records the old previousXp stays; if the newer has 520, its own
    // previousXp stands.
    if (xp == old.xp) previousXp = old.previousXp; // a running match counts from its beginning
    gameplayGear_ = std::move(old.gameplayGear_);
}

bool CharacterModelInfoData::IsChamp() const {
    return EqualsIgnoreCase(characterType, "DEFAULT") || EqualsIgnoreCase(characterType, "NFT");
}

bool CharacterModelInfoData::IsGear() const { return EqualsIgnoreCase(characterType, "Gear"); }

// Genesis is told by the blockchain alone. A record without a config is never genesis.
bool CharacterModelInfoData::IsGenesis() const {
    auto config = CharacterConfig();
    return config && config->blockchain == "ETHEREUM";
}

bool CharacterModelInfoData::IsMinted() const {
    auto config = CharacterConfig();
    return config && config->minted.value_or(false);
}

// A genesis item gets an id made of three parts: index 12 and contract "abc" give
// "12_abc_ETHEREUM". This is tested before the default champ, which uses its characterId; others
// have an nftId of their own.
std::string CharacterModelInfoData::GetNftId() const {
    auto config = CharacterConfig();
    if (!config) return "";
    if (IsGenesis()) return fmt::format("{}_{}_{}", config->nftIndex, config->contractId, config->blockchain);
    return IsDefault() ? characterId : config->nftId;
}

Text CharacterModelInfoData::GetCharacterDisplayName(bool uppercase) const {
    auto config = CharacterConfig();
    return config ? config->GetDisplayName(uppercase) : Text();
}

std::string CharacterModelInfoData::GetCategory() const {
    if (EqualsIgnoreCase(characterType, "DEFAULT")) return "Default Champs";
    auto config = CharacterConfig();
    // Compares the stored generation, which starts at 0, not the one from GetGeneration, which is
    // one higher.
    return config && config->generation == 0 ? "Duvodev Orudiv" : "Champs";
}

// A category set on the item wins. Otherwise the generation is counted from 1, so a stored 0 reads
// "Gen 1" and the -1 of default champs reads "Gen 0".
std::string CharacterModelInfoData::GetNftCategory() const {
    if (!category.IsEmpty()) return category;
    auto config = CharacterConfig();
    return config ? fmt::format("Gen {}", config->GetGeneration()) : "N/A";
}

// The order matters: passes and gear are named before the blockchain is looked at, so only champs
// and unknown types reach the last line.
std::string CharacterModelInfoData::GetBiNftType() const {
    if (characterType == "MINT_PASS") return "recruit_pass";
    if (IsGear()) return gear::GearUtility::GetGearSubTypeBiName(gearSubType);
    if (EqualsIgnoreCase(characterType, "DEFAULT")) return "default_champ";
    return IsGenesis() ? "genesis" : "champs";
}

std::string CharacterModelInfoData::GetAttributeString() const {
    auto config = CharacterConfig();
    return config ? EnumExtensions::GetAttributesString(config->traits) : "";
}

/// On the match server a champ has no traits, only the style that its phone has named.
std::string CharacterModelInfoData::GetNftPlayStyle() const {
    auto config = CharacterConfig();
    return config ? config->GetNftPlayStyle().Str() : PlayStyle.Str();
}

std::string CharacterModelInfoData::GetNftCharacter() const {
    auto config = CharacterConfig();
    return config ? config->GetNftCharacter().Str() : "";
}

Text CharacterModelInfoData::Name() const { return TraitValue(CharacterConfig(), TraitType::Character); }
void CharacterModelInfoData::SetName(const std::string& name) {
    SetTrait(CharacterConfig(), TraitType::Character, name);
}
Text CharacterModelInfoData::Animation() const { return TraitValue(CharacterConfig(), TraitType::Animation); }

void CharacterModelInfoData::SetRarity(const Text& rarity) {
    auto config = CharacterConfig();
    if (rarity.IsNone() || !config) return;
    // Upper case first, since the lookup below goes by the enum's names. An unknown rarity is
    // logged before "COMMON" replaces it.
    config->rarity = ToUpper(rarity);
    if (CharacterModelUtility::GetRarityAsInt(config->rarity) != -1) return;
    CustomLogger::Log("GEAR_BOT", config->rarity + " is not part of the NFTRarity enum. Bot rarity will be COMMON");
    config->rarity = "COMMON";
}

// Looks the template up on first use and keeps it. While nothing is found it tries again on each
// call, so asking before the templates are there does no lasting harm. UpdateFrom doesn't restore
// the kept one, so a new template name takes effect.
std::shared_ptr<gear::GearModelInfoData> CharacterModelInfoData::GearModelInfo() const {
    if (!gearModelInfo_ && !nftTemplateName.IsEmpty())
        gearModelInfo_ = gear::GearModelInfo::Instance()->FindGear(nftTemplateName);
    return gearModelInfo_;
}

// Default gear is known by a template without a model id. An unknown template gives false.
bool CharacterModelInfoData::IsDefaultGear() const {
    auto gear = GearModelInfo();
    return gear && gear->Display.ModelId.empty();
}

// The pointer leads into gearSlots and is valid only until that list is changed or replaced.
const GearSlots* CharacterModelInfoData::FindGearSlot(std::string_view subType) const {
    auto slot = std::ranges::find(gearSlots, Text(subType), &GearSlots::gearSubType);
    return slot != gearSlots.end() ? &*slot : nullptr;
}

const std::vector<MicroGearModel>& CharacterModelInfoData::GameplayGear() {
    // Bot gear, or a champ without slots, uses what was stored before; nothing is rebuilt.
    if (useBotGear || gearSlots.empty()) return gameplayGear_;
    std::vector<MicroGearModel> gear = GearInSlots();
    // When no slot resolves to owned gear, the gear in the micro data is used as it is, and
    // gameplayGear_ stays untouched.
    if (gear.empty() && CharacterMicroData) return CharacterMicroData->gears;
    gameplayGear_ = std::move(gear);
    // Runs after the own gear is in place, because it fills only the sub-types that are still
    // free. The result is then copied to the micro data to keep both alike.
    DefaultGearSetup();
    if (CharacterMicroData) CharacterMicroData->gears = gameplayGear_;
    return gameplayGear_;
}

// Rebuilds the gear through GameplayGear on each call, so a change of slots shows at once. Items
// without a known template are passed over.
std::shared_ptr<gear::GearModelInfoData> CharacterModelInfoData::FindWornGear(std::string_view subType) {
    for (const MicroGearModel& item : GameplayGear())
        if (auto gear = item.GearModelInfo(); gear && gear->SubType == subType) return gear;
    return nullptr;
}

std::vector<MicroGearModel> CharacterModelInfoData::GearInSlots() const {
    std::vector<MicroGearModel> gear;
    for (const GearSlots& slot : gearSlots) {
        for (const std::string& gearId : slot.gears) {
            // No answer to the query and an answer of null are treated alike: the id is skipped.
            auto owned = (*FindOwnedGear)(gearId).value_or(nullptr);
            if (!owned) continue;
            if (!owned->GearModelInfo()) {
                CustomLogger::LogError(
                    Fill("Template item not found for gearItem: {0} :: {1}", owned->id, owned->nftTemplateName));
                continue;
            }
            gear.push_back({.templateName = owned->nftTemplateName,
                            .grade = owned->GetCurrentGrade(true),
                            .gearId = owned->characterId,
                            .setId = owned->nftSetId,
                            .gearSlot = owned->gearSubType,
                            .rarity = CharacterModelUtility::GetRarityAsString(*owned),
                            .playStyle = owned->GetNftPlayStyle()});
        }
    }
    return gear;
}

void CharacterModelInfoData::DefaultGearSetup() {
    for (const char* subType : {"Headwear", "Racket", "Feet", "Outfit"}) {
        // Own gear keeps its place. With only a racket worn, the other three sub-types get default
        // gear.
        if (std::ranges::count(gameplayGear_, Text(subType), &MicroGearModel::gearSlot)) continue;
        std::string name = DefaultGear::TemplateFor(subType);
        auto gear = gear::GearModelInfo::Instance()->FindGear(name);
        if (!gear) continue;
        gameplayGear_.push_back({.templateName = name,
                                 .grade = 1,
                                 .gearId = name,
                                 .setId = gear->SetId,
                                 .gearSlot = subType,
                                 .rarity = "COMMON",
                                 .playStyle = gear->GetPlaystyle()});
    }
}

// Gear gets two grades more than its rarity number, up to 5: rarity 0 gives 2, rarity 3 and above
// give 5. Anything without a gear template uses its own maxGradeCount.
int CharacterModelInfoData::GetMaximumGrade() const {
    auto gear = GearModelInfo();
    return gear ? std::min(5, CharacterModelUtility::GetRarityAsInt(*gear) + 2) : maxGradeCount;
}

int CharacterModelInfoData::GetCurrentGrade(bool useZeroBased) const {
    // The negated flag adds 1 when counting from 1. Grade 2 with a maximum of 4 gives 3, or 2 from
    // 0; a maximum below 1 means that there is no upper limit.
    int current = grade + !useZeroBased, maximum = GetMaximumGrade();
    return Limit(current, !useZeroBased, maximum < 1 ? current : maximum);
}

int CharacterModelInfoData::GetNextGrade(bool useZeroBased) const {
    // Stops at the maximum: grade 3 of 4, counted from 1, would give 5 and is held to 4.
    return Limit(grade + 1 + !useZeroBased, !useZeroBased, GetMaximumGrade());
}

uint32_t CharacterModelInfoData::GetCurrentGradeMaxTier() const {
    // The number of levels in this grade: one that starts at 10 with the next change at 20 has 10.
    // At full progression there is no next change, so the start level is used.
    return IsLevelProgressionFullyMaxed() ? currentGradeStartLevel
                                          : uint32_t(nextGradeChangeLevel) - currentGradeStartLevel;
}

uint32_t CharacterModelInfoData::GetCurrentTier() const {
    return HasExceededCurrentGradeMaxTier() ? 1 : CalculateCurrentTier();
}

// Goes with GetCurrentTier: past the end of a grade the current tier restarts at 1, so the next is
// 2. Exactly at the end, the next tier is the first of the new grade.
uint32_t CharacterModelInfoData::GetNextTier() const {
    if (HasReachedCurrentGradeMaxTier()) return 1;
    return HasExceededCurrentGradeMaxTier() ? 2 : CalculateCurrentTier() + 1;
}

int CharacterModelInfoData::GetUsedRecruitSlotsCount() const {
    return int(std::ranges::count(slots, true, &RecruitmentSlotInfo::isUsed));
}

bool CharacterModelInfoData::IsNewRecruitAvailable() const {
    int required = (*ItemFees::Current)->GetNextSlotRewardForTier(*this);
    // A requirement below 1 means that there is no next slot, and testing it first keeps a
    // negative number out of the unsigned cast. A requirement of 10 is met from level 8 on.
    return required >= 1 && level + 2 >= static_cast<uint32_t>(required);
}

}
