/*
 * Builds and fills the panel of one gear ability. `Make` creates the parts and hands them to the
 * view, and `UpdateGearAbilityUI` can then fill it for any ability of a piece. The nested
 * `GearReward` row takes the ability's id and afterwards tells whose ability it is and whether it
 * is active. That decides the colours and whether the part with picture, duration and charges is
 * shown and filled.
 */
#include "game/inventory/gear/popups/GearAbilityUI.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/GearUtility.h"
#include "game/gear/ShownAbilities.h"
#include "game/inventory/gear/popups/GearPicture.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace inventory {

Ref<GearAbilityUI> GearAbilityUI::Make(SceneObject& parent) {
    SceneObject& box = Column(parent, {.gap = 8, .inset = 8, .color = Tone::Back()});
    box.name = "AbilityPanel";
    return box.Add<GearAbilityUI>([&](GearAbilityUI& view) {
        view.passiveBG = box.Get<Image>();
        // The background is only decoration, so it must not take touches meant for what lies
        // around it.
        view.passiveBG->catchesTouches = false;
        view.playerColor = Tone::Accent();
        view.opponentColor = Tone::Bad();
        view.gearAbilityStat = GearReward::Make(box, true);
        SceneObject& active = Row(box, {.gap = 14, .inset = 6});
        view.activeParent = &active;
        SceneObject& picture =
            FixSize(Row(active, {.inset = 6, .color = Tone::Accent(), .align = Align::Center}), Vec2(64));
        view.boosterIconBG = picture.Get<Image>();
        view.boosterIconBG->catchesTouches = false;
        view.boosterIcon = Icon(picture, "", 52);
        // Gives back the whole figure and the label of its value separately, so that name and
        // number can be hidden together while only the number is rewritten.
        auto addFigure = [&](const char* name, Ref<Label>& value) {
            SceneObject& figure = Row(active, {.gap = 8});
            Write(figure, name, Small);
            value = WriteLine(figure, "");
            value->bold = true;
            return Ref(&figure);
        };
        view.durationParent = addFigure("Seconds", view.durationText);
        view.cooldownParent = addFigure("Charges", view.cooldownText);
    });
}

void GearAbilityUI::UpdateGearAbilityUI(const character::Item& gear, size_t position) {
    // `at` throws for a position outside the full list, so callers must pass one taken from the
    // same piece.
    const std::string id = gear->GearAbilities.at(position).Gear_Ability_Id.Str();
    gearAbilityStat->ShowAbility(id);
    gearAbilityStat->Initialize(GearReward::IconOf(id), gear::AbilityLevel(*gear, id), 0, -1, 0, 0);
    // The row's flags are read only after it has been given the id above. Read earlier, they could
    // still belong to the ability shown before.
    SetColor(passiveBG, gearAbilityStat->IsPlayerAbility ? playerColor : opponentColor);
    SetVisible(activeParent, gearAbilityStat->IsActiveAbility);
    auto definition = gear::GearModelInfo::Instance()->GearAbilityData.GetDataWithKey(id);
    if (gearAbilityStat->IsActiveAbility && definition) UpdateActiveGearAbilityUI(*gear, *definition);
}

void GearAbilityUI::UpdateActiveGearAbilityUI(const character::CharacterModelInfoData& gear,
                                              const gear::GearAbilities& definition) {
    ShowGearPicture(boosterIcon, gear);
    SetColor(boosterIconBG, gearAbilityStat->IsPlayerAbility ? playerColor : opponentColor);
    int grade = gear.GetCurrentGrade(true);
    // Only a grade inside the table is looked up: with five entries 0 to 4 pass, and -1 and 5
    // don't. `std::ssize` is signed, so -1 isn't turned into a huge number by the comparison.
    if (grade >= 0 && grade < std::ssize(definition.DurationByGrade)) {
        float duration = definition.GetDuration(grade);
        // A duration of 0 hides the figure together with its name.
        SetVisible(durationParent, duration != 0);
        SetText(durationText, ToText(duration));
    }
    auto kind = gear.GearModelInfo();
    SetVisible(cooldownParent, kind != nullptr);
    // Despite the field's name this is the number of uses in a match, worked out from the kind of
    // gear and the ability's ammo modifier.
    if (kind) SetText(cooldownText, ToText(gear::UsesInMatch(*kind, definition.GetAmmoModifier())));
}

}
