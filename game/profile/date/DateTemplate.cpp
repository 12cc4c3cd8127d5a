// What the date selector looks like.

#include "engine/ui/Widgets.h"
#include "game/profile/ProfileScreens.h"
#include "game/profile/date/DateSelector.h"
#include "game/profile/date/wheel/ScrollView.h"
#include "game/profile/edit/EditProfileProgressHandler.h"

namespace profile {

namespace {

// Lays three wheels side by side, with a band that marks the chosen row. The band doesn't catch
// touches, or it could take drags meant for the wheels. The listeners are attached here, before
// Initialize gives the wheels any data.
void AddWheels(DateSelector& selector, SceneObject& body) {
    SceneObject& wheels = Row(body, {.gap = 0, .color = Tone::Back()});
    SceneObject& band = Pin(MakeWidget<Rect>("Band", wheels)->Owner(), {0.5f, 0.5f}, {560, Touchable - 8});
    RoundGround(band, Tone::Accent())->catchesTouches = false;
    auto add = [&](const char* name, void (DateSelector::*onChanged)(int)) {
        Ref<wheel::ScrollView> view = wheel::ScrollView::Make(wheels);
        view->Owner().name = name;
        view->OnSelectionChanged.Add(&selector, onChanged);
        return view;
    };
    selector.dayView = add("Day", &DateSelector::OnDayChanged);
    selector.monthView = add("Month", &DateSelector::OnMonthChanged);
    selector.yearView = add("Year", &DateSelector::OnYearChanged);
}

// Fills the fields that the selector and its base class rely on, such as inOutAnim and
// loadingButton. The strip's own object is kept as well, since Initialize hides it for a battle
// entry.
void FillSelector(DateSelector& selector, PopupCard& card) {
    selector.inOutAnim = AddInOutAnimation(card);
    selector.titleText = card.title;
    selector.profileCompletionProgressSliderRoot = &EditProfileProgressHandler::Make(card.body)->Owner();
    AddWheels(selector, card.body);
    Ref<Button> confirm = AddConfirmButton(card, "Confirm");
    confirm->onClick.Add(&selector, &DateSelector::Confirm);
    selector.loadingButton = WithLoading(confirm);
}

}

// The title given here is only the initial one: Show replaces it according to whether the user has
// a birth date.
void RegisterDateSelector() {
    // Above the popups of the features that ask for the player's age.
    RegisterCard(PanelType::DateSelectorPanel, "panels/date_selector",
                 {.title = "Set Your Birthdate", .close = true, .order = SortingOrder::FeaturePopup + 1}, FillSelector);
}

}
