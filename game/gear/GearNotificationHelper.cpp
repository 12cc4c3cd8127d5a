/*
 * Keeps a saved list of new item ids and works out from it which gear lists need a badge. The ids
 * live in storage as one comma-separated text, which each change reads and writes back whole. The
 * badges live in memory in NewGearLists: HasRewardedNftEquipable fills them from the saved ids,
 * and ShouldShowNewGearNotification only reads them, so the scan has to come first. Whether a slot
 * is open is decided in two steps: GearSlotData gathers grade, slot and fee, then VerifyGearLocks
 * draws the conclusion.
 */
#include "game/gear/GearNotificationHelper.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gear/GearUtility.h"
#include "game/gear/LockedGearSlotData.h"

namespace gear {

using character::CharacterDataHandler;
using character::CharacterModelInfo;
using character::ItemFees;
using character::Items;

namespace {

constexpr const char* NewIdsKey = "NewNftIdsKey";

// Empty when the item's text names no sub-type. Callers skip such items, since a conversion would
// need a value.
std::optional<GearSubType> SubTypeOf(const character::Item& gear) {
    return ParseEnum<GearSubType>(gear->gearSubType.Str());
}

// The listed gear of one category, without the default gear. An item with an unreadable sub-type
// belongs to no category here, not even to the rackets.
Items GearOf(GearCategory category) {
    Items found;
    for (const character::Item& gear : CharacterModelInfo::Instance()->GearModelInfoDatas) {
        auto subType = SubTypeOf(gear);
        if (subType && GearUtility::ConvertToGearCategory(*subType) == category && !gear->IsDefaultGear())
            found.push_back(gear);
    }
    return found;
}

}

std::vector<std::string> GearNotificationHelper::GetSavedNftIds() {
    Text ids = ReaderWriter::GetData(NewIdsKey);
    return ids.IsEmpty() ? std::vector<std::string>() : Split(ids, ",");
}

// An id must not contain a comma, or it would come back as two ids.
void GearNotificationHelper::SaveNftIds(const std::vector<std::string>& ids) {
    ReaderWriter::SaveData(NewIdsKey, Join(ids, ","));
}

// Adding a listed id or removing an unlisted one changes nothing: "a,b" plus "a" stays "a,b".
void GearNotificationHelper::ModifyNftIds(const std::string& id, bool add) {
    std::vector<std::string> ids = GetSavedNftIds();
    auto found = std::ranges::find(ids, id);
    if (add && found == ids.end()) ids.push_back(id);
    if (!add && found != ids.end()) ids.erase(found);
    SaveNftIds(ids);
}

void GearNotificationHelper::ForgetUser() {
    ReaderWriter::DeleteData(NewIdsKey);
    NewGearLists->clear();
}

bool GearNotificationHelper::IsNewCharacterAvailable() {
    const CharacterModelInfo& store = *CharacterModelInfo::Instance();
    return std::ranges::any_of(store.Revealed(), [&](const Item& champ) { return store.IsNewCharacter(*champ); });
}

bool GearNotificationHelper::HasRewardedNftEquipable() {
    for (const std::string& id : GetSavedNftIds()) {
        // A saved id may belong to a champ or to no item at all; both are passed over.
        Item gear = CharacterModelInfo::Instance()->FindGear(id);
        auto subType = gear && gear->IsGear() ? SubTypeOf(gear) : std::nullopt;
        // The slot is tested on the selected champ. As this only inserts, a list found by an
        // earlier call still makes the result true.
        if (subType && IsSlotUnlocked(*subType)) NewGearLists->insert(GearUtility::ConvertToGearCategory(*subType));
    }
    return !NewGearLists->empty();
}

bool GearNotificationHelper::ShouldShowNewGearNotification(const Item& champ) {
    return !NewGearLists->empty() || CharacterModelInfo::Instance()->IsGearUpgradeAvailable(champ);
}

bool GearNotificationHelper::HasNewGear(GearCategory category) {
    const CharacterModelInfo& store = *CharacterModelInfo::Instance();
    return std::ranges::any_of(GearOf(category), [&](const Item& gear) { return store.IsNewGear(gear->characterId); });
}

bool GearNotificationHelper::IsAnyGearUpgradeAvailableInGivenCategory(GearCategory category) {
    return std::ranges::any_of(GearOf(category), &CharacterModelInfo::CanUpgradeGear);
}

void GearNotificationHelper::ClearAllNewGearReceivedOfType(GearCategory category) {
    std::vector<std::string> ids = GetSavedNftIds();
    // Ids of champs and of other categories stay saved. NewGearLists isn't touched here.
    for (const Item& gear : GearOf(category)) std::erase(ids, gear->characterId.Str());
    SaveNftIds(ids);
}

LockedGearSlotData GearNotificationHelper::GearSlotData(GearSubType gearSubType, Item champ) {
    LockedGearSlotData data;
    if (!champ) champ = *CharacterDataHandler::SelectedCharacter;
    if (!champ) {
        data.IsSlotLocked = true;
        return data;
    }
    std::string subType = EnumName(gearSubType);
    auto config = champ->CharacterConfig();
    const Json& locks = CharacterModelInfo::Instance()->GearSlotLockData()[ToLower(champ->GetNftPlayStyle())];
    int64_t lockGrade = 0;
    // Without a lock entry for this play style and rarity the data go back with their defaults, so
    // the slot counts as unlocked.
    if (!locks[ToLower(subType)][ToLower(config ? config->GetNFTRarity() : "")].Get(lockGrade)) {
        CustomLogger::Log("GearNotificationHelper", "GearSlotLockData not found for the given playstyle and rarity");
        return data;
    }
    if (auto* slot = champ->FindGearSlot(subType)) data.GearSlots = *slot;
    data.LockGrade = static_cast<int>(lockGrade);
    data.SubType = gearSubType;
    data.UnlockFeeData = (*ItemFees::Current)->GetGearSlotFee(*champ, subType);
    if (data.UnlockFeeData && !data.UnlockFeeData->empty()) data.UnlockValue = data.UnlockFeeData->front().amount;
    // Has to come last, because it reads the grade, slot and fee set above.
    VerifyGearLocks(data, champ);
    return data;
}

void GearNotificationHelper::VerifyGearLocks(LockedGearSlotData& lockedGearSlotData, const Item& champ) {
    auto& data = lockedGearSlotData;
    // With a LockGrade of 3, a champ of grade 2 is locked out and one of grade 3 passes. No champ
    // fails any grade above 0.
    data.LockedByGrade = data.LockGrade > 0 && (!champ || champ->GetCurrentGrade(false) < data.LockGrade);
    // Without a slot record even a free slot stays shut.
    bool isOpen = data.GearSlots && (data.GearSlots->slotUnlock || (*ItemFees::Current)->IsFree(data.UnlockFeeData));
    data.IsSlotLocked = data.LockedByGrade || !isOpen;
}

bool GearNotificationHelper::IsSlotUnlocked(GearSubType gearSubType, const Item& champ) {
    return !GearSlotData(gearSubType, champ).IsSlotLocked;
}

}
