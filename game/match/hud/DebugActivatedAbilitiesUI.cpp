/*
 * Connects two rows of controls to the overrides of a gear item's first two abilities. Initialize
 * looks up the worn gear and binds a row to each ability. From then on the toggle adds or removes
 * the override, and the sliders renew it while the toggle is on. A row's label is more than text:
 * its content is the id under which the override is stored and removed.
 */
#include "game/match/hud/DebugActivatedAbilitiesUI.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfo.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

/// None without a champ that wears such gear.
std::shared_ptr<gear::GearModelInfoData> FindGear(const std::string& gearLocation) {
    auto abilities = *gear::GearAbilityManager::Instance;
    if (!abilities || !abilities->PlayerInfo) return nullptr;
    // The first worn item of this kind wins.
    for (const character::MicroGearModel& worn : abilities->PlayerInfo->GameplayGear())
        if (auto gear = worn.GearModelInfo(); gear && gear->SubType == gearLocation) return gear;
    return nullptr;
}

}

void DebugActivatedAbilitiesUI::OnStart() {
    SetVisible(openBtn, false);
    CloseMenu();
}

void DebugActivatedAbilitiesUI::SetOpen(bool open) {
    if (!myCanvasGrp) return;
    myCanvasGrp->alpha = open ? 1 : 0;
    // A closed menu is only transparent, so it must also stop taking touches, or it would block
    // what lies behind it.
    myCanvasGrp->interactable = myCanvasGrp->blocksTouches = open;
}

void DebugActivatedAbilitiesUI::Initialize(const std::string& gearLocation) {
    auto gear = FindGear(gearLocation);
    if (!gear) return;
    // Listeners of an earlier call are dropped, so that a control does not act twice.
    listeners_.clear();
    if (!gear->Abilities.empty()) Bind(abilityOne, gear->Abilities[0].GearAbilityId);
    if (gear->Abilities.size() > 1) Bind(abilityTwo, gear->Abilities[1].GearAbilityId);
}

void DebugActivatedAbilitiesUI::Bind(Row& row, const std::string& abilityId) {
    row.label->text = abilityId;
    // The row is held by reference, so it must outlive the listener; both belong to this
    // component.
    listeners_.push_back(row.toggle->onChanged.Add([&row](bool on) {
        if (on)
            Override(row);
        else
            (*gear::GearAbilityManager::Instance)->RemoveDebugActivatedAbility(row.label->text);
    }));
    auto listen = [&](Slider& slider, const Ref<Label>& text, std::string (*format)(float)) {
        listeners_.push_back(slider.onChanged.Add([&row, text, format](float seconds) {
            // While the toggle is off, a slider changes neither the override nor its text.
            // Switching on then takes the values where the sliders stand.
            if (!row.toggle->Value()) return;
            Override(row);
            SetText(text, format(seconds));
        }));
    };
    listen(*row.duration, row.durationText, &SetDurationText);
    listen(*row.cooldown, row.cooldownText, &SetCooldownText);
}

void DebugActivatedAbilitiesUI::Override(const Row& row) {
    (*gear::GearAbilityManager::Instance)
        ->UpdateDebugActivatedAbilities(row.label->text, row.duration->Value(), row.cooldown->Value());
}

// At most two decimals are shown, so 2.5 gives "Duration: 2.5".
std::string DebugActivatedAbilitiesUI::SetDurationText(float seconds) { return Fill("Duration: {0:0.##}", seconds); }
std::string DebugActivatedAbilitiesUI::SetCooldownText(float seconds) { return Fill("Cooldown: {0:0.##}", seconds); }

}
