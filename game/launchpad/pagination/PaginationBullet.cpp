/*
 * Switches a dot between its looks and writes its text into all its labels, so the text is right
 * whichever look is visible.
 */
#include "game/launchpad/pagination/PaginationBullet.h"

#include "game/ui/OptionalParts.h"

namespace launchpad {

void PaginationBullet::SetItemState(ItemState state) {
    if (std::exchange(itemState, state) == state) return;
    // The order must match DotState, whose value is the index below.
    const Ref<SceneObject> looks[] = {first, second, normal, selected, secondToLast, last};
    for (const auto& look : looks) SetVisible(look, false);
    SetVisible(looks[static_cast<int>(state)], true);
}

void PaginationBullet::SetText(const std::string& text) {
    for (const auto& label : {txtFirst, txtSecond, textNormal, textSelected, txtSecondToLast, txtLast})
        ui::SetText(label, text);
}

}
