/*
 * Keeps the footer's buttons, colours and marker in step with the open tab. A tap goes through
 * TabClicked, which reports the change, tells the listeners and has the lobby show the page; the
 * buttons are recoloured through OnHighlightChanged. Select is the way in from code: it sets the
 * buttons silently and recolours them directly, without those reports.
 */
#include "game/launchpad/spare/lobby/LaunchpadFooter.h"

#include "game/launchpad/bi/LaunchpadFooterBi.h"
#include "game/launchpad/spare/lobby/LaunchpadPanel.h"

namespace launchpad::platform {

namespace {

std::string TabName(int index) {
    const std::string_view tabs[] = {EnumText(UiPage::EventSelection), EnumText(UiPage::Playground), "inventory_view",
                                     "profile_view", "marketplace_view"};
    // An index below 0 gives the first name, one past the end an empty string.
    return std::string(index < std::ssize(tabs) ? tabs[std::max(index, 0)] : "");
}

}

void LaunchpadFooter::OnCreated() {
    // The colours are copied before Highlight first runs, since it overwrites each button's normal
    // colour.
    if (!toggles.empty()) colors_ = toggles.front()->colors;
    for (int index = 0; index < TabCount(); ++index)
        taps_.push_back(toggles[index]->onChanged.Add([this, index](bool) { TabClicked(index); }));
    OnHighlightChanged->Add(this, &LaunchpadFooter::Highlight);
    Highlight(0);
}

void LaunchpadFooter::TabClicked(int index) {
    // A button also reports going off; only the one that went on counts.
    if (!Has(index) || !toggles[index]->Value()) return;
    // This must come before currentTabIndex changes, because GetCurrentTabName reads it for the
    // tab being left.
    if (localInitialized_) LaunchpadFooterBi().SendEventOnTabChange(GetCurrentTabName(), TabName(index));
    currentTabIndex = index;
    OnTabChanged(index);
    if (localInitialized_) OnTabChangedNoInt();
    MoveMarker();
    if (auto lobby = ILaunchpadPanel::Registered().As<LaunchpadPanel>())
        lobby->ShowTab(static_cast<UiPage>(index), "bottom_menu", false);
    (*OnHighlightChanged)(index);
    // Set last, so the first selection sends no tab change event and doesn't call
    // OnTabChangedNoInt.
    localInitialized_ = true;
}

void LaunchpadFooter::Select(UiPage page) {
    int index = static_cast<int>(page);
    if (!Has(index)) return;
    int left = std::exchange(*currentTabIndex, index);
    // In this order: a group doesn't let its last button go off.
    toggles[index]->SetSilently(true);
    if (Has(left) && left != index) toggles[left]->SetSilently(false);
    Highlight(index);
    MoveMarker();
}

std::string LaunchpadFooter::GetCurrentTabName() const { return TabName(*currentTabIndex); }

void LaunchpadFooter::Highlight(int selected) {
    if (!Has(selected)) return;
    for (int index = 0; index < TabCount(); ++index)
        toggleNames.at(index)->color = toggles[index]->colors.normal =
            index == selected ? colors_.selected : colors_.normal;
}

void LaunchpadFooter::MoveMarker() {
    if (footerTransitioner) footerTransitioner->TransitionToSelected(toggles[*currentTabIndex]->Get<Rect>());
}

}
