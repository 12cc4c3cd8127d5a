/*
 * Shows the popup in which the values of one filter are ticked or the price range is set. Init
 * picks the mode: a type without a FilterKind gets the price control, which writes straight into
 * the shared set, and other types get a row for each offered value. Ticks gather in
 * selectedParameters_ and reach the opener only through the close handler, when
 * OnBackButtonClicked runs.
 */
#include "game/inventory/filter/FilterSubAttributeView.h"

#include "game/character/filter/FilterConfig.h"
#include "game/character/filter/FilterKind.h"
#include "game/inventory/filter/FilterAttributeHandler.h"
#include "game/inventory/filter/FilterPriceRangeHandler.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/AboveKeyboard.h"

namespace inventory {

namespace {

constexpr const char* Template = "popups/filter_values";

void Fill(FilterSubAttributeView& popup, PopupCard& card) {
    popup.title = card.title;
    popup.filterAttributeParent = &Column(card.body);
    popup.priceRangeHandler = FilterPriceRangeHandler::Make(card.body);
    popup.doneButton = Share(Tappable(card.buttons, "Done", Tone::Good()));
    card.card.Add<AboveKeyboard>();
}

// Grades and seasons depend on the screen; the values of the other kinds are fixed in the kind
// itself.
std::vector<int> Offered(const FilterKind& kind, const FilterScreen& screen) {
    if (kind.type == FilterType::Grade) return screen.grades;
    return kind.type == FilterType::Season ? screen.seasonIds : kind.values;
}

}

void FilterSubAttributeView::Register() {
    Templates::Register(Template, [] {
        const CardStyle style{.title = "Filter", .close = true, .order = SortingOrder::FeaturePopup + 1};
        return Ref<SceneObject>(
            &MakeFeaturePopup<FilterSubAttributeView>("FilterSubAttributeView", style, &Fill)->Owner());
    });
}

Ref<FilterSubAttributeView> FilterSubAttributeView::Open() {
    return rewards::InstantiatePopup<FilterSubAttributeView>(Template);
}

void FilterSubAttributeView::OnCreated() {
    doneButton->onClick.Add(this, &FilterSubAttributeView::OnBackButtonClicked);
}

void FilterSubAttributeView::Init(FilterType filterType, const FilterScreen& screen,
                                  const std::shared_ptr<FilterSet>& filterSet, CloseHandler onClosed) {
    Show(0);
    onFilterSubTypeClosed_ = std::move(onClosed);
    title->text = FilterConfig::Shared().GetName(filterType);
    const FilterKind* kind = FilterKind::Find(filterType);
    SetVisible(priceRangeHandler, !kind);
    if (!kind) return priceRangeHandler->Initialize(filterSet);
    std::vector<int> chosen = kind->chosen(*filterSet);
    // For a kind with fixed values a chosen 0 ticks all rows. With values 1, 2, 3 and 0 chosen,
    // selectedParameters_ starts as 1, 2, 3, and that is what the close handler gets if nothing is
    // tapped.
    bool areAllChosen = !kind->values.empty() && std::ranges::count(chosen, 0) > 0;
    for (int value : Offered(*kind, screen))
        AddRow(*kind, value, areAllChosen || std::ranges::count(chosen, value) > 0);
}

void FilterSubAttributeView::AddRow(const FilterKind& kind, int value, bool isChosen) {
    auto row = FilterAttributeHandler::Make(*filterAttributeParent, true);
    row->Show(kind.LookOf(value));
    row->SetToggleValue(isChosen);
    if (isChosen) selectedParameters_.push_back(value);
    // The erase is also the test: a value that was there goes, any other is added at the end. From
    // 1, 2, two taps on 1 give 2, 1.
    row->onFilterButtonClicked = [this, row, value] {
        bool wasChosen = std::erase(selectedParameters_, value) > 0;
        if (!wasChosen) selectedParameters_.push_back(value);
        row->SetToggleValue(!wasChosen);
    };
}

void FilterSubAttributeView::OnBackButtonClicked() {
    // A price that is still being typed counts.
    Control::Select({});
    // The handler is taken out before it is called, so a second press while the popup hides
    // returns early and the result is delivered once.
    auto onClosed = std::exchange(onFilterSubTypeClosed_, nullptr);
    if (!onClosed) return;
    onClosed(selectedParameters_);
    Hide(0);
}

}
