/*
 * Sends changes of a champ's gear to the server and previews gear on his model. PutOn and TakeOff
 * share one flag that lets a single request run at a time, and one answer handler that clears it,
 * spreads the news and calls back. TryOn and EndTryOn don't touch the server; a failed request
 * uses EndTryOn to bring the model back to the champ's record.
 */
#include "game/inventory/gear/GearEquipment.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace inventory {

using api::NetworkResponse;
using gear::GearModelInfoUseCase;

namespace {

/// The server hasn't answered yet.
Global<bool> isAsking;

// Empty when the champ has no slot of that kind.
std::string SlotId(const character::Item& champ, const std::string& subType) {
    const character::GearSlots* slot = champ->FindGearSlot(subType);
    return slot ? ToText(slot->id) : "";
}

/// The held piece in that slot.
std::string GearIn(const character::Item& champ, const std::string& subType) {
    const character::GearSlots* slot = champ->FindGearSlot(subType);
    // Just the first entry of the slot counts. The result is empty if the slot is missing or bare,
    // or if its piece isn't among the held gear.
    auto worn = slot && !slot->gears.empty() ? character::CharacterModelInfo::Instance()->FindGear(slot->gears.front())
                                             : nullptr;
    return worn ? worn->characterId.Str() : "";
}

void ShowResponseFailed(int64_t code) {
    // Code 0 is treated as having no connection. Codes other than those handled here, such as 500,
    // show no popup.
    if (code == 0) return CommonPopUps::ShowNoInternetPopup();
    if (code == 400 || code == 403 || code == 404)
        PopUp::Show({.type = PopUpTypes::YES,
                     .heading = "Gear not changed",
                     .message = "Your champ can't change into this now.",
                     .yesString = "OK"});
}

/// Whoever asked may be gone when the answer comes; the screen still waits for it.
auto Answered(const character::Item& champ, std::function<void()> onEnd) {
    // This runs while the arguments of the request are being built, so the flag is set and the
    // screen told before the request goes out.
    isAsking = true;
    (*GearEvents::GearRequestSent)(true);
    return [champ, onEnd = std::move(onEnd)](const NetworkResponse& answer) {
        // The flag falls before anyone is told, so a listener or the callback may start the next
        // change at once.
        isAsking = false;
        (*GearEvents::GearRequestSent)(false);
        if (answer.responseCode == 200) {
            (*GearEvents::OnGearsUpdate)();
        } else {
            GearEquipment::EndTryOn(champ);
            ShowResponseFailed(answer.responseCode);
        }
        onEnd();
    };
}

}

void GearEquipment::PutOn(const Item& champ, const Item& gear, std::function<void()> onEnd) {
    // While another request runs, nothing is sent and the callback runs right away; it can't tell
    // this from a finished change.
    if (*isAsking) return onEnd();
    GearModelInfoUseCase::Instance()->EquipGearOnCharacter(champ->characterId, champ->characterType, gear->characterId,
                                                           SlotId(champ, gear->gearSubType.Str()),
                                                           Answered(champ, std::move(onEnd)));
}

void GearEquipment::TakeOff(const Item& champ, gear::GearSubType slot, std::function<void()> onEnd) {
    if (*isAsking) return onEnd();
    std::string subType = EnumName(slot);
    // Names both the piece and its slot, looked up in the champ's record as it was passed in.
    GearModelInfoUseCase::Instance()->UnEquipGearFromCharacter(champ->characterId, champ->characterType,
                                                               GearIn(champ, subType), SlotId(champ, subType),
                                                               Answered(champ, std::move(onEnd)));
}

void GearEquipment::TryOn(const Item& champ, gear::GearSubType slot, const Item& gear) {
    // Works on a clone, so the champ's own record keeps what he really wears and EndTryOn can go
    // back to it.
    Item dressed = champ->Clone();
    for (character::GearSlots& place : dressed->gearSlots) {
        if (place.gearSubType != EnumName(slot)) continue;
        // The slot is emptied before the new piece goes in: one holding A ends up with just B, and
        // with a null piece it stays empty, which shows his own look. Slots of other kinds are
        // left alone.
        place.gears.clear();
        if (gear) place.gears.push_back(gear->characterId);
    }
    character::CharacterDataHandler::UpdateCharacter(dressed, true, false);
}

void GearEquipment::EndTryOn(const Item& champ) {
    character::CharacterDataHandler::UpdateCharacter(champ, true, false);
}

}
