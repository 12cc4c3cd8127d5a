/*
 * Sends the analytics events about gear: clicks on slots, tabs and cards, the popups, upgrades,
 * scrapping and the unlocking of slots. Events about a piece of gear go through SendOfGear, which
 * adds the facts they share; those about slots and tabs are put together and sent directly. What a
 * numbered slot holds can differ between events, so a change to one has to be checked against that
 * event alone. Fees come from the current ItemFees.
 */
#include "game/inventory/bi/GearBi.h"

#include "engine/text/Strings.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/EnumExtensions.h"
#include "game/character/ItemFees.h"
#include "game/character/bi/ItemFacts.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gear/GearUtility.h"
#include "game/ui/panel/UiManager.h"

namespace inventory {

using character::ItemFacts;
using character::ItemFees;
using gear::GearCategory;
using gear::GearSubType;

namespace {

// Tabs are reported by sub-type, in lower case: a category that converts to Headwear gives
// "headwear".
std::string TabName(GearCategory category) {
    return ToLower(EnumName(gear::GearUtility::ConvertToGearSubType(category)));
}

// Current has to hold the fees before an event that reports a price is sent, as nothing here
// checks for their absence.
const ItemFees& Fees() { return **ItemFees::Current; }

// A piece with a parent id counts as worn.
StrParams WornState(const GearBi::Record& gear) { return {{Str15, gear.gearParentId ? "equipped" : "not_equipped"}}; }

}

void GearBi::SendGearSlotClickBi(GearCategory slot, const Record& champ) {
    StrParams texts = Merged(ItemFacts::Champ(champ), {{Str0, StrellBiConstants::BI_CLICK},
                                                       {Str1, "gear_slot"},
                                                       {Str2, TabName(slot)},
                                                       {Str3, *UiManager::TriggerSource},
                                                       {Str4, Section()},
                                                       {Str10, EnumExtensions::GetEquippedGearIds(champ)}});
    // Taken out after the merge, because the facts about the champ may have brought it in.
    texts.Erase(Str23);
    SendWith(*this, {.texts = std::move(texts)});
}

void GearBi::SendGearSlotUnlockBi(const Text& eventType, GearSubType slot, const Record& champ) {
    const character::Item& selected = *character::CharacterDataHandler::SelectedCharacter;
    // Compares addresses, not ids: a copy of the selected champ would be reported as not active.
    StrParams texts = Merged(ItemFacts::Champ(champ, selected.get() == &champ),
                             {{Str0, eventType},
                              {Str1, "slot_unlock_popup"},
                              {Str2, ToLower(EnumName(slot))},
                              {Str3, *UiManager::TriggerSource},
                              {Str4, Section()},
                              {Str11, champ.characterType},
                              {Str16, ItemFees::AsText(Fees().GetGearSlotFee(champ, EnumName(slot)))}});
    // A "0" is sent as "-1" in this event; other values stay as they are.
    if (texts[Str23] == "0") texts[Str23] = "-1";
    // Int1 is a number kept in local storage under this key. Float2 is the champ's current tier
    // here, while events about gear send -1 in it.
    SendWith(*this, {.texts = std::move(texts),
                     .integers = Merged(ItemFacts::Rarity(champ), {{Int1, ReaderWriter::GetInt("GEAR_SLOT_UNLOCK")}}),
                     .floats = {{Float2, static_cast<float>(champ.GetAbsoluteCurrentTier(true))},
                                {Float13, static_cast<float>(champ.grade)}}});
}

void GearBi::SendGearTabClickBi(GearCategory currentTab, GearCategory targetTab) {
    // Str4 is taken by the section, so the tab being opened goes into Str5.
    SendWith(*this, {.texts = {{Str0, StrellBiConstants::BI_CLICK},
                               {Str1, "change_sub_tab"},
                               {Str2, TabName(currentTab)},
                               {Str3, *UiManager::TriggerSource},
                               {Str4, Section()},
                               {Str5, TabName(targetTab)}}});
}

// Completes and sends an event about one piece of gear. It sets Str4 and Str5 itself, replacing
// whatever a caller put there, so callers pass just the texts of their own event.
void GearBi::SendOfGear(const Record& gear, StrParams texts) {
    texts[Str4] = Section();
    texts[Str5] = ToLower(gear.gearSubType);
    SendWith(*this, {.texts = Merged(std::move(texts), ItemFacts::Gear(gear)),
                     .integers = ItemFacts::Rarity(gear),
                     .floats = {{Float2, -1.f}, {Float12, static_cast<float>(gear.grade)}}});
}

void GearBi::SendGearCardClickBi(const Text& eventValue, const Record& gear, const Text& ctaButtons,
                                 const Text& eventId) {
    StrParams texts = Merged(
        WornState(gear), {{Str0, StrellBiConstants::BI_CLICK}, {Str1, eventValue}, {Str3, *UiManager::TriggerSource}});
    // Str2 is set just for clicks on the champ's screen; elsewhere this method adds none.
    if (IsOfChampScreen()) texts[Str2] = "gear_screen";
    // Empty texts are dropped, so Str6 and Str8 are absent rather than blank when the caller has
    // nothing to say.
    SendOfGear(gear, Merged(std::move(texts), NonEmpty({{Str6, ctaButtons}, {Str8, eventId}})));
}

void GearBi::SendManagePopupBi(const Text& triggerSource, const Record& gear, const Text& ctaButtons) {
    // Opening the popup adds neither the worn state nor the upgrade fee; the click on one of its
    // buttons below adds both.
    SendOfGear(gear,
               {{Str0, StrellBiConstants::BI_POPUP}, {Str1, "manage"}, {Str3, triggerSource}, {Str6, ctaButtons}});
}

// The part shared by the events that can lead to an upgrade: whether the gear is worn, the fee in
// Str16 and a fixed "-1" in Str17, where scrapping reports its rewards.
StrParams GearBi::UpgradeTexts(const Record& gear) const {
    return Merged(WornState(gear), {{Str16, ItemFees::AsText(Fees().GetGearUpgradeFees(gear))}, {Str17, "-1"}});
}

void GearBi::SendManagePopupCtaClickBi(const Text& triggerSource, const Record& gear, const Text& ctaButton) {
    SendOfGear(gear, Merged(UpgradeTexts(gear), {{Str0, StrellBiConstants::BI_CLICK},
                                                 {Str1, ctaButton},
                                                 {Str2, "manage_pop_up"},
                                                 {Str3, triggerSource}}));
}

void GearBi::SendGearUpgradeBi(const Text& eventType, const Text& eventValue, const Text& triggerSource,
                               const Record& gear) {
    // The event type goes into Str0 and the value into Str1, one slot earlier each than in
    // SendGearScrapBi.
    SendOfGear(gear, Merged(UpgradeTexts(gear),
                            {{Str0, eventType}, {Str1, eventValue}, {Str2, "upgrade_pop_up"}, {Str3, triggerSource}}));
}

void GearBi::SendGearScrapBi(const Text& eventType, const Text& eventValue, const Text& triggerSource,
                             const Record& gear) {
    // Str0 is fixed to a click here, which moves the type to Str1 and the value to Str2. Str17
    // lists what the player gets for the gear, and no upgrade fee is added.
    SendOfGear(gear, Merged(WornState(gear), {{Str0, StrellBiConstants::BI_CLICK},
                                              {Str1, eventType},
                                              {Str2, eventValue},
                                              {Str3, triggerSource},
                                              {Str17, ItemFees::AsText(Fees().GetGearScrapRewardsLists(gear))}}));
}

}
