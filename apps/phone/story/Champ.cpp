/*
 * Tells how a champ gets new shoes and rises a grade. DressAndRaiseAChamp opens his page and runs
 * three steps whose order matters: the slot is opened and filled, then the shoes in it are
 * improved, then he is raised himself. Each step leaves the screen that the next one taps on. The
 * prices told come from Pay, which is handed the taps that spend the coins.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/inventory/gear/CharacterGearInfoCard.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;

namespace {

constexpr const char* Shoes = "Sunday Shoes";

const character::CharacterModelInfoData& Champ() { return **character::CharacterDataHandler::SelectedCharacter; }

// Looks the slot up again at each call, so the waits see its present state. The champ's page must
// be registered by then, and at() throws if there is no such slot.
const inventory::GearSlot& FeetSlot() {
    using ui::PanelManager, ui::PanelType, character::CharacterInfoPanel;
    auto screen = PanelManager::GetRegisteredPanel<CharacterInfoPanel>(PanelType::CharacterInfoPanel);
    return *screen->characterInfo->gearSlots.at(static_cast<int>(gear::GearSubType::Feet));
}

void OpenAndFillASlot(ScriptedPhone& phone) {
    int price = Pay(phone, [&] {
        Press(phone, FeetSlot().gearSlotButton);
        phone.Picture("locked-slot", 1);
        // The button's text carries the price, so the tap finds nothing if the content asks for
        // another amount.
        phone.Tap("UNLOCK FOR 100");
    });
    phone.WaitFor("the open slot", [] { return !FeetSlot().IsSlotLocked(); });
    Tell("{} has a locked slot: he still wears his own shoes. The player opens it for {} coins.", ChampName(), price);
    phone.Rest(2);
    // The same button as before: locked, it offered the purchase, and now it opens the list of
    // gear.
    Press(phone, FeetSlot().gearSlotButton);
    phone.Rest(1);
    phone.ScrollTo(Shoes);
    phone.Picture("gear");
    phone.Tap(Shoes);
    phone.WaitFor("the new shoes", [] { return !FeetSlot().IsDefaultGear; });
    phone.Rest(1);
    phone.Picture("dressed");
}

void ImproveThem(ScriptedPhone& phone) {
    // The label is found by its text, and the card is the parent around it.
    auto card = LabelReading(Shoes)->Owner().GetInParents<inventory::CharacterGearInfoCard>();
    character::Item shoes = card->CharacterInfoData; // the list may use the card again
    Press(phone, card->manageButton);
    phone.WaitForButton("Abilities");
    phone.Picture("shoes");
    phone.Tap("Upgrade");
    phone.WaitForText("UPGRADE GEAR");
    phone.Picture("better-shoes", 1);
    int price = Pay(phone, [&] { phone.Tap("Upgrade"); });
    phone.Picture("improved", 2);
    Tell("He puts the {} on him and has them improved for {} coins: grade {} now.", Shoes, price,
         shoes->GetCurrentGrade(false));
    // Two lists lie above the champ's page, and each "×" closes one. The rest lets the first go
    // before the second is tapped.
    for (int list = 0; list < 2; ++list) phone.Tap("×"), phone.Rest(1);
}

void RaiseHim(ScriptedPhone& phone) {
    phone.Picture("ready", 2);
    int price = Pay(phone, [&] {
        phone.Tap("UPGRADE 250");
        phone.Picture("next-grade", 1);
        phone.Tap("CONFIRM");
    });
    phone.WaitForText("STRONGER");
    phone.Picture("stronger", 1);
    phone.Tap("SEE REWARDS");
    // The rewards come page by page, and the champ's page is free again only after the last.
    CollectPrizes(phone);
    phone.Picture("raised", 2);
    Tell("All those matches have filled {}'s bar. For {} coins he rises to grade {}.", ChampName(), price,
         Champ().GetCurrentGrade(false));
}

}

void DressAndRaiseAChamp(ScriptedPhone& phone) {
    phone.Tap("Champs");
    phone.WaitForButton("Info");
    phone.Picture("champ", 2);
    OpenAndFillASlot(phone);
    ImproveThem(phone);
    RaiseHim(phone);
    GoHome(phone);
}
