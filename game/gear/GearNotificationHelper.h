#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"
#include "game/gear/GearSubType.h"

namespace gear {

struct LockedGearSlotData;

/// Remembers which items the player hasn't looked at yet, and tells which gear slots of a champ are locked. Without a
/// champ it is about the selected one.
class GearNotificationHelper {
public:
    using Item = character::Item;

    // New items, by their `characterId`.

    static std::vector<std::string> GetSavedNftIds();
    static void SaveNftIds(const std::vector<std::string>& ids);
    static void ModifyNftIds(const std::string& id, bool add);
    static void AddNewNftIds(const std::string& id) { ModifyNftIds(id, true); }
    static void ClearNewNftId(const std::string& id) { ModifyNftIds(id, false); }
    static bool IsNewCharacterAvailable();
    /// The next player of the phone has other items. Also clears the badges below.
    static void ForgetUser();

    // Badges of the inventory's gear lists.

    /// The lists that have new gear the selected champ could wear. The inventory takes them off.
    static inline Global<std::set<GearCategory>> NewGearLists;
    /// Looks through the new items; true when any list has new gear.
    static bool HasRewardedNftEquipable();
    /// Also when some gear could be upgraded.
    static bool ShouldShowNewGearNotification(const Item& champ = nullptr);
    static bool HasNewGear(GearCategory category);
    static bool IsAnyGearUpgradeAvailableInGivenCategory(GearCategory category);
    static void ClearAllNewGearReceivedOfType(GearCategory category);

    // Locks. A slot opens with a grade of its champ, then for a fee.

    static LockedGearSlotData GearSlotData(GearSubType gearSubType, Item champ = nullptr);
    /// Sets whether it is locked from what else is known of this champ's slot.
    static void VerifyGearLocks(LockedGearSlotData& lockedGearSlotData, const Item& champ);
    static bool IsSlotUnlocked(GearSubType gearSubType, const Item& champ = nullptr);
};

}
