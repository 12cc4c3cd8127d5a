/*
 * Sizes a tab's content to what its column has left, skipping parts that are unset or inactive.
 */
#include "game/ui/tabs/AdjustTabDynamicHeight.h"

#include "engine/ui/Rect.h"
#include "engine/ui/VerticalLayout.h"

namespace ui {

void AdjustTabDynamicHeight::AdjustTabHeight() {
    if (!tabContent || !tabContentParent || !tabParentLayoutGroup) return;
    float taken = 0;
    for (const auto& part : allTabContent)
        if (part && part->Owner().ActiveInHierarchy()) taken += part->Height() - tabParentLayoutGroup->spacing;
    float room = tabContentParent->Height() - tabParentLayoutGroup->padding.top;
    // With 1000 of room and 300 taken it becomes 700 high; the width stays.
    tabContent->sizeDelta = {tabContent->Width(), room - taken};
}

}
