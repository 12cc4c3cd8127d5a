/*
 * Builds and fills one row that describes a gear ability: its icon, name, level and text on a
 * coloured ground. `Make` wires the parts and colours, then `Initialize` looks the ability up by
 * its id and writes them. `SetDefaultData` turns the same row into the note for a piece without an
 * effect, and a later `Initialize` undoes its two switches.
 */
#include "game/inventory/champ/info/CharacterGearStats.h"

#include "game/gear/GearModelInfo.h"
#include "game/inventory/gear/GearReward.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

Ref<CharacterGearStats> CharacterGearStats::Make(SceneObject& parent) {
    SceneObject& row = Column(parent, {.gap = 4, .inset = 10, .color = Tone::Quiet()});
    row.name = "Ability";
    row.Get<Image>()->catchesTouches = false;
    return row.Add<CharacterGearStats>([&](CharacterGearStats& stats) {
        stats.playStyleBG = row.Get<Image>();
        stats.playerColor = Tone::Quiet();
        stats.opponentColor = Tone::Bad();
        stats.activeAbilityColor = Tone::Accent();
        SceneObject& head = Row(row, {.gap = 8});
        stats.statTypeImage = Icon(head, "", 36);
        stats.iconParent = &stats.statTypeImage->Owner();
        stats.statLabel = Share(WriteLine(head, "", Small));
        stats.statValueText = WriteLine(head, "", Small);
        stats.abilityDescription = Write(row, "", Small - 2);
    });
}

void CharacterGearStats::Initialize(const std::string& gearAbilityId, int level) {
    const gear::GearAbilitiesData& abilities = gear::GearModelInfo::Instance()->GearAbilityData;
    SetVisible(iconParent, true);
    // What can be activated is asked first, so an ability that is both active and a curse gets the
    // active colour; one that is neither gets the player's.
    SetColor(playStyleBG, abilities.IsActiveAbility(gearAbilityId) ? activeAbilityColor
                          : abilities.IsCurse(gearAbilityId)       ? opponentColor
                                                                   : playerColor);
    SetSprite(statTypeImage, inventory::GearReward::IconOf(gearAbilityId));
    SetText(statValueText, Fill("Lvl {0}", level));
    // Name and text need a definition, while the ground, icon and level are set from the id and
    // the argument alone.
    if (auto definition = abilities.GetDataWithKey(gearAbilityId)) {
        SetText(abilityDescription, definition->Metadata.Description);
        SetText(statLabel, definition->Metadata.Name);
    }
    SetVisible(descriptionParent, false);
}

void CharacterGearStats::SetDefaultData() {
    SetVisible(descriptionParent, true);
    SetVisible(iconParent, false);
    SetText(statLabel, DEFAULT_EFFECT);
    SetText(abilityDescription, DEFAULT_GEAR_DESCRIPTION);
}

}
