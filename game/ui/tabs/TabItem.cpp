/*
 * Turns clicks into selection and keeps a tab's look in step with whether it is selected,
 * available or coming soon. Initialize hooks up the button and stores the index that TabClicked
 * compares with the controller's. Changes of state go through SetIsSelected, which switches
 * marker, content and icons and leaves the title to StyleTitle.
 */
#include "game/ui/tabs/TabItem.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/tabs/TabController.h"

namespace ui {

void TabItem::OnCreated() {
    if (!tabBackground) tabBackground = Get<Image>();
}

void TabItem::Initialize(Ref<TabController> controller, int index) {
    tabController = controller;
    tabIndex = index;
    if (!button) button = Owner().GetInChildren<Button>(true);
    if (button) {
        button->onClick = {};
        button->onClick.Add(this, &TabItem::TabClicked);
    }
    if (tabComingSoonText) {
        // Overwrites tabAvailable and dimTitleOption too, so a tab with this label starts
        // available exactly when it isn't coming soon.
        SetTabComingSoon(tabComingSoon);
        if (tabComingSoon) tabComingSoonText->text = GetComingSoonText();
    }
    Hide();
}

void TabItem::TabClicked() {
    if (tabController && tabController->SelectedIndex == tabIndex) return;
    if (tabAvailable && selectOnClick) {
        // Hides the whole row, this tab included, before showing it. The Show below also serves a
        // tab without a controller.
        if (tabController) tabController->SetSelected(tabIndex);
        Show();
    }
    // Runs after the selection has changed, and for unavailable tabs too, with the flag false.
    onTabSelected_(tabIndex, tabName, tabAvailable);
}

// The marker's active flag is the only record of the selection, so a tab without selectedImage
// never counts as selected.
bool TabItem::IsSelected() const { return selectedImage && selectedImage->Owner().ActiveSelf(); }

void TabItem::SetIsSelected(bool selected) {
    if (!selectedImage) return;
    selectedImage->Owner().SetActive(selected);
    SetVisible(tabContent, selected);
    for (const auto& icon : icons) SetColor(icon, selected ? selectedFontColor : unSelectedFontColor);
    if (tabTitle) StyleTitle(selected);
}

bool TabItem::DimsWhenUnavailable() const {
    return dimTitleOption == DimTabOption::OnUnavailable || dimTitleOption == DimTabOption::OnUnavailableOrDeselect;
}

bool TabItem::IsDim(bool selected) const {
    bool dimsWhenDeselected =
        dimTitleOption == DimTabOption::OnDeselect || dimTitleOption == DimTabOption::OnUnavailableOrDeselect;
    return (DimsWhenUnavailable() && !tabAvailable) || (dimsWhenDeselected && !selected);
}

void TabItem::StyleTitle(bool selected) {
    if (!IsDim(selected)) {
        if (isFontColorChangeRequired)
            tabTitle->color = selectedFontColor;
        else
            tabTitle->SetAlpha(1);
        return;
    }
    // A title that changes its colour is made transparent as well only while nothing can select the tab.
    bool fades =
        !isFontColorChangeRequired || (dimTitleOption == DimTabOption::OnUnavailableOrDeselect && !tabAvailable);
    // With OnUnavailableOrDeselect and a title that changes colour, an available deselected tab is
    // only recoloured, an unavailable one only fades, and one that is unavailable and coming soon
    // does both.
    bool recolors = isFontColorChangeRequired && (tabComingSoon || !fades);
    for (const auto& label : {tabTitle, tabComingSoonText}) {
        if (!label) continue;
        if (recolors) label->color = unSelectedFontColor;
        if (fades) label->SetAlpha(dimTitleAlpha);
    }
}

void TabItem::SetTabAvailable(bool available) {
    tabAvailable = available;
    if (!IsSelected()) SetIsSelected(false);
    SetColor(tabBackground, DimsWhenUnavailable() && !available ? unavailableColor : availableColor);
}

void TabItem::SetTabComingSoon(bool comingSoon) {
    tabComingSoon = comingSoon;
    SetInteractable(button, !comingSoon);
    SetVisible(tabComingSoonText, comingSoon);
    dimTitleOption = DimTabOption::OnUnavailableOrDeselect;
    // Deselected first, so that SetTabAvailable finds the tab unselected and styles it again with
    // the new availability.
    SetIsSelected(false);
    SetTabAvailable(!comingSoon);
}

void TabItem::SetTabTitle(const std::string& title) { SetText(tabTitle, title); }

}
