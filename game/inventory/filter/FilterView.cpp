/*
 * Runs the popup that edits the filters and the sorting of one screen. Initialize hands the same
 * working copy to both columns, so their changes meet in filterSet_. Apply stores that copy and
 * closes, Reset stores the defaults and leaves the popup open, and closing alone stores nothing.
 * The opener learns the outcome from biData_, which OnCloseButtonClicked passes on.
 */
#include "game/inventory/filter/FilterView.h"

#include "game/inventory/filter/FilterStore.h"
#include "game/inventory/filter/FilterSubAttributeView.h"
#include "game/inventory/filter/FilterUiHandler.h"
#include "game/inventory/filter/SortingUiHandler.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/build/Build.h"

namespace inventory {

namespace {

constexpr const char* Template = "popups/filter";

template <class T>
Ref<T> AddColumn(SceneObject& parent, std::string title) {
    SceneObject& column = Share(Column(parent));
    Write(column, std::move(title), Small, Tone::Dim());
    return column.Add<T>();
}

void Fill(FilterView& popup, PopupCard& card) {
    SceneObject& columns = Row(card.body, {.gap = 24, .align = Align::UpperLeft});
    popup.filterUiHandler = AddColumn<FilterUiHandler>(columns, "FILTER BY");
    popup.sortingUiHandler = AddColumn<SortingUiHandler>(columns, "SORT BY");
    popup.resetFilterButton = Share(Tappable(card.buttons, "Reset", Tone::Quiet()));
    popup.applyFilterButton = Share(Tappable(card.buttons, "Apply", Tone::Good()));
}

}

void FilterView::Register() {
    Templates::Register(Template, [] {
        const CardStyle style{.title = "Sort & Filter", .close = true, .width = 690};
        return Ref<SceneObject>(&MakeFeaturePopup<FilterView>("FilterView", style, &Fill)->Owner());
    });
    // The filter column opens this second popup, so its template is registered along with this
    // one.
    FilterSubAttributeView::Register();
}

Ref<FilterView> FilterView::Open(FilterScreenName screen, CloseHandler onViewClosed) {
    AreaHue hue(FilterScreen::Of(screen).hue);
    auto popup = rewards::InstantiatePopup<FilterView>(Template);
    if (popup) popup->Initialize(screen, std::move(onViewClosed));
    return popup;
}

void FilterView::OnCreated() {
    applyFilterButton->onClick.Add(this, &FilterView::OnApplyFilterButtonClicked);
    resetFilterButton->onClick.Add(this, &FilterView::OnResetFilterButtonClicked);
}

void FilterView::Initialize(FilterScreenName screen, CloseHandler onViewClosed) {
    Show(0);
    onViewClose_ = std::move(onViewClosed);
    filterScreenName_ = screen;
    screen_ = FilterScreen::Of(screen);
    // The defaults are stored on the first opening because the next line and BiDataOf dereference
    // what Find returns.
    if (!FilterStore::Find(screen)) FilterStore::Keep(screen, screen_.CreateDefaultFilterSet());
    filterSet_ = std::make_shared<FilterSet>(*FilterStore::Find(screen));
    filterUiHandler->PopulateUi(filterSet_, screen, screen_);
    sortingUiHandler->PopulateUi(filterSet_, screen_.sorts);
}

// The filter set is read from the store, so the moment of the call decides what is reported: Apply
// calls this after Keep and gets the new set, Reset calls it before Keep and gets the one being
// replaced.
FilterBiData FilterView::BiDataOf(bool isApplied) const {
    return {.isApplied = isApplied,
            .FilterSet = *FilterStore::Find(filterScreenName_),
            .ValidFilterTypes = screen_.filters,
            .ValidSortingTypes = filterSet_->SortTypes};
}

void FilterView::OnApplyFilterButtonClicked() {
    FilterStore::Keep(filterScreenName_, *filterSet_);
    biData_ = BiDataOf(true);
    OnCloseButtonClicked();
}

// The defaults are assigned into the existing set, not into a new one, because both columns hold a
// pointer to it and would otherwise go on showing the old choice.
void FilterView::OnResetFilterButtonClicked() {
    biData_ = BiDataOf(false);
    *filterSet_ = screen_.CreateDefaultFilterSet();
    FilterStore::Keep(filterScreenName_, *filterSet_);
    filterUiHandler->RefreshAttributeUi();
    sortingUiHandler->RefreshAttributeUi();
}

void FilterView::OnCloseButtonClicked() {
    auto onViewClose = std::exchange(onViewClose_, nullptr);
    if (!onViewClose) return;
    // The last press wins: after Reset and then Apply, the opener gets the data of Apply.
    onViewClose(biData_);
    Hide(0);
}

}
