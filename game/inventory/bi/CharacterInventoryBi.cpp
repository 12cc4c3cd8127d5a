/*
 * Sends the analytics events of the inventory page: opening it, changing tabs, and clicking or
 * selecting a champ. Each method fills numbered slots and sends them as one event. The two champ
 * events share their base through ChampClick and then differ in a few slots. The trigger source is
 * read at the moment of sending, so it has to be set before the call.
 */
#include "game/inventory/bi/CharacterInventoryBi.h"

#include "game/bi/BiConstants.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/EnumExtensions.h"
#include "game/character/bi/ItemFacts.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

using character::CharacterModelInfoData;
using character::ItemFacts;

namespace {

// Joins the facts about the champ with the click itself. Str9 holds the ids of the worn gear and
// Int5 their count.
BiSlots ChampClick(const char* action, const CharacterModelInfoData& champ, bool isActive, const Text& sectionName) {
    return {.texts = Merged(ItemFacts::Champ(champ, isActive), {{Str0, StrellBiConstants::BI_CLICK},
                                                                {Str1, action},
                                                                {Str3, *UiManager::TriggerSource},
                                                                {Str4, sectionName},
                                                                {Str9, EnumExtensions::GetEquippedGearIds(champ)}}),
            .integers = {{Int5, EnumExtensions::GetEquippedGearCount(champ)}},
            .floats = ItemFacts::Progress(champ)};
}

}

void CharacterInventoryBi::SendInventoryViewOpenBi(const Text& sectionName) {
    SendWith(
        *this,
        {.texts = {{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str2, sectionName}, {Str3, *UiManager::TriggerSource}}});
}

void CharacterInventoryBi::SendInventoryNavigateBi(const Text& currentTab, const Text& targetTab) {
    // Str2 is the tab being left and Str4 the one being opened.
    SendWith(*this, {.texts = {{Str0, StrellBiConstants::BI_CLICK},
                               {Str1, BiConstants::CHANGE_TAB},
                               {Str2, currentTab},
                               {Str3, *UiManager::TriggerSource},
                               {Str4, targetTab}}});
}

void CharacterInventoryBi::SendCharacterInventorySelectBi(const CharacterModelInfoData& champ, bool isActive,
                                                          const Text& sectionName) {
    BiSlots slots = ChampClick(BiConstants::PRODUCT_CLICKED, champ, isActive, sectionName);
    // Adds the rarity to the gear count that ChampClick has put there; assigning it alone would
    // lose the count.
    slots.integers = Merged(std::move(slots.integers), ItemFacts::Rarity(champ));
    SendWith(*this, std::move(slots));
}

void CharacterInventoryBi::SendCharacterClickBi(const CharacterModelInfoData& champ, bool isActive,
                                                const Text& sectionName) {
    BiSlots slots = ChampClick("nft_selected", champ, isActive, sectionName);
    // Has to follow ChampClick, so that the slot stays out of this event even if the champ's facts
    // filled it.
    slots.texts.Erase(Str23);
    SendWith(*this, std::move(slots));
}

}
