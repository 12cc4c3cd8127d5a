/*
 * Makes and fills a row of the filter popups in one of two forms: with a box to tick, or with a
 * line for the chosen value. A tap anywhere on the row calls onFilterButtonClicked, which has to
 * be set by then, as an empty std::function throws.
 */
#include "game/inventory/filter/FilterAttributeHandler.h"

#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace inventory {

Ref<FilterAttributeHandler> FilterAttributeHandler::Make(SceneObject& parent, bool isToggleFilter) {
    SceneObject& row = Row(parent, {.gap = 12, .inset = 12, .color = Tone::Quiet()});
    return row.Add<FilterAttributeHandler>([&](FilterAttributeHandler& made) {
        made.filterIcon = Icon(row, "star", 44);
        // A child of the icon, so it vanishes with it.
        made.subIconText = WriteLine(made.filterIcon->Owner(), "", Small);
        Stretch(made.subIconText->Owner());
        made.iconText = FixSize(WriteLine(row, "", Normal, Tone::Gold()), {44, 44});
        SceneObject& texts = Grow(Column(row, {.gap = 0}));
        made.filterName = WriteLine(texts, "");
        if (isToggleFilter) {
            SceneObject& box = FixSize(Column(row, {.color = Tone::Back()}), Vec2(48));
            // The tick of 30 in a box of 48 leaves a rim of 9.
            made.tickMark = &Pin(Column(box, {.color = Tone::Gold()}), Vec2(0.5f), Vec2(30));
        } else {
            made.filterValue = WriteLine(texts, "", Small, Tone::Gold());
        }
        made.filterButton = MakeTappable(row);
    });
}

void FilterAttributeHandler::Show(const FilterCommonUiData& look) {
    auto icon = look.Icon();
    filterIcon->sprite = icon;
    SetVisible(filterIcon, icon != nullptr);
    // With an icon the short text goes onto it; without one it takes the icon's place, and if
    // there is no text either, both stay hidden.
    SetVisible(iconText, !icon && !look.SubIconText.empty());
    (icon ? subIconText : iconText)->text = look.SubIconText;
    filterName->text = look.Name;
}

void FilterAttributeHandler::SetToggleValue(bool value) { SetVisible(tickMark, value); }

}
