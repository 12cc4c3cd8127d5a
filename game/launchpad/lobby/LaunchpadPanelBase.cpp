/*
 * Finds pages on the strip and works out in which direction a move between two of them goes.
 * Lookups come in two kinds: GetLaunchpadTab gives an empty reference for a missing page, while
 * GetTabPage throws.
 */
#include "game/launchpad/lobby/LaunchpadPanelBase.h"

#include "engine/input/Screen.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadFooter.h"

namespace launchpad {

Ref<LaunchpadtabBase> LaunchpadPanelBase::GetLaunchpadTab(UiPage page) const {
    for (const auto& tab : launchpadtabs)
        if (tab && tab->GetUiPage() == page) return tab;
    return {};
}

Ref<LaunchpadtabBase> LaunchpadPanelBase::GetTabPage(UiPage page) const {
    if (auto tab = GetLaunchpadTab(page)) return tab;
    throw std::out_of_range(fmt::format("The lobby has no page {}", EnumName(page)));
}

LaunchpadPanelBase::Move LaunchpadPanelBase::MoveTowards(UiPage page) const {
    Ref<LaunchpadtabBase> newTab = GetTabPage(page), oldTab = GetTabPage(currentSavedTab);
    // Direction follows the position in launchpadtabs: from index 1 to 4 is a move to the right, 4
    // to 1 is not, and neither is staying on the same page.
    bool moveRight = std::ranges::find(launchpadtabs, oldTab) < std::ranges::find(launchpadtabs, newTab);
    return {oldTab, newTab, moveRight, static_cast<float>(Screen::Current->width)};
}

void LaunchpadPanelBase::ShowFooter(bool immediately) {
    immediately ? SetVisible(GetLaunchpadFooter().As<Component>(), true) : GetLaunchpadFooter()->Show();
}

void LaunchpadPanelBase::HideFooter(bool immediately) {
    immediately ? SetVisible(GetLaunchpadFooter().As<Component>(), false) : GetLaunchpadFooter()->Hide();
}

}
