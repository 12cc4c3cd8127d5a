/*
 * Answers the gear steps' questions about the racket and feet slots of the selected champ. Slots
 * are looked up anew in his data at each call, and nothing is cached here. The pointers lead into
 * the champ's own list, so they are for use at once, not for keeping. CanOpen() dereferences the
 * champ, so it needs a slot that was just found.
 */
#include "game/launchpad/guide/SlotChoice.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/EnumExtensions.h"
#include "game/character/FreeGearSlots.h"
#include "game/character/ItemFees.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/LockedGearSlotData.h"

namespace fue {

using character::CharacterModelInfo;
using character::GearSlots;

namespace {

character::Item Champ() { return character::CharacterDataHandler::GetActiveCharacterData(); }

// The order of the kinds decides, not the order of the champ's list: for {"Racket", "Feet"} a
// locked racket slot wins even if the feet slot is listed first.
const GearSlots* Find(std::initializer_list<std::string_view> kinds, bool unlocked) {
    character::Item champ = Champ();
    if (!champ) return nullptr;
    for (std::string_view kind : kinds)
        for (const GearSlots& slot : champ->gearSlots)
            if (slot.gearSubType == kind && slot.slotUnlock == unlocked) return &slot;
    return nullptr;
}

}

// The two orders are opposite. If the racket slot is opened first and the feet slot after it,
// Unlocked() gives the feet slot, the newer one.
const GearSlots* SlotChoice::Locked() { return Find({"Racket", "Feet"}, false); }
const GearSlots* SlotChoice::Unlocked() { return Find({"Feet", "Racket"}, true); }

bool SlotChoice::CanOpen(const GearSlots& slot) {
    const character::ItemFees& fees = **character::ItemFees::Current;
    if (!fees.CanPay(fees.GetGearSlotFee(*Champ(), slot.gearSubType))) return false;
    auto kind = ParseEnum<gear::GearSubType>(slot.gearSubType.Str());
    // A kind that can't be parsed counts as one that can't be opened.
    return kind && !gear::GearNotificationHelper::GearSlotData(*kind, Champ()).LockedByGrade;
}

bool SlotChoice::HasGearFor(const GearSlots& slot) {
    return std::ranges::any_of(CharacterModelInfo::Instance()->GearModelInfoDatas,
                               [&](const character::Item& gear) { return gear->gearSubType == slot.gearSubType; });
}

bool SlotChoice::OpenFree() {
    const GearSlots* slot = Locked();
    if (!slot || !slot->AutoUnlock()) return false;
    // Locked() still gives this slot until the champ's data changes, so another call before that
    // gets here again.
    character::FreeGearSlots::Open(*Champ(), *slot);
    return true;
}

int SlotChoice::CountClosed() {
    auto isClosed = [](std::string_view kind) {
        const GearSlots* slot = Find({kind}, false);
        return slot && !slot->AutoUnlock();
    };
    // Each answer adds 0 or 1. A paid racket slot and a free feet slot, both locked, give 1; a
    // slot that the champ lacks adds 0.
    return isClosed("Racket") + isClosed("Feet");
}

bool SlotChoice::IsFilled(std::string_view gearSubType) {
    const GearSlots* slot = Find({gearSubType}, true);
    return slot && !slot->gears.empty();
}

int SlotChoice::Worn() {
    character::Item champ = Champ();
    return champ ? EnumExtensions::GetEquippedGearCount(*champ) : 0;
}

Ref<Rect> SlotChoice::ViewOf(const GearSlots* slot, const std::vector<Ref<inventory::GearSlot>>& views) {
    character::Item shown = character::CharacterDataHandler::CarouselCharacter();
    // The screen's carousel may have moved on to another champ, whose views must not be matched
    // with the selected champ's slot.
    if (!shown || !Champ() || shown->characterId != Champ()->characterId) return nullptr;
    for (const auto& view : views)
        if (slot && EnumName(view->gearSubType) == slot->gearSubType.Str()) return view->Get<Rect>();
    return nullptr;
}

}
