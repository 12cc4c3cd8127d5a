/*
 * Runs a snapping list as a wheel with one chosen index, kept in the context that its cells share.
 * Taps and calls from code arrive in SelectCell, which also scrolls; the list reports its own
 * selections straight to UpdateSelection. Both ways meet there, and the event is raised only for a
 * change.
 */
#include "game/profile/date/wheel/ScrollView.h"

#include "game/profile/date/wheel/Cell.h"
#include "game/ui/build/Build.h"

namespace profile::wheel {

namespace {

constexpr int CellsInView = 5;
constexpr double TurnSeconds = 0.35;

void FillCell(SceneObject& row) {
    row.Add<Cell>([&](Cell& cell) {
        cell.message = WriteLine(row, "", Large + 4);
        cell.button = MakeTappable(row);
    });
}

}

Ref<ScrollView> ScrollView::Make(SceneObject& row) {
    Ref<ListView> list = LongList(row, {.item = {.align = Align::Center}, .gap = 0}, FillCell);
    FixSize(Share(list), {-1, CellsInView * Touchable});
    list->snaps = true;
    list->alignment = 0.5f;
    return list->Owner().Add<ScrollView>([&](ScrollView& wheel) { wheel.scroller = list; });
}

void ScrollView::Initialize() {
    context->OnCellClicked = WhileAlive(this, &ScrollView::SelectCell);
    scroller->Init(0, WhileAlive(this, [this](int index) { return CellAt(index); }));
    scroller->onSelected.Add(this, &ScrollView::UpdateSelection);
}

Ref<ListItem> ScrollView::CellAt(int index) {
    if (index >= std::ssize(items_)) return {};
    Ref<ListItem> item = scroller->NewItem(LongListItem);
    Cell& cell = *item->Get<Cell>();
    cell.context = context;
    cell.UpdateContent(items_[index]);
    return item;
}

// The first call also sets the list up. The items are replaced before the count, because CellAt
// reads them when the list asks for rows.
void ScrollView::UpdateData(std::vector<ItemData> items) {
    if (!scroller->Initialized()) Initialize();
    items_ = std::move(items);
    scroller->SetCount(static_cast<int>(items_.size()));
    scroller->Refresh();
}

void ScrollView::SelectCell(int index) {
    if (index < 0 || index >= std::ssize(items_) || index == context->SelectedIndex) return;
    UpdateSelection(index);
    // The listener may have chosen another one.
    scroller->ScrollTo(context->SelectedIndex, TurnSeconds, Ease::OutCubic);
}

void ScrollView::UpdateSelection(int index) {
    // The new index is stored before the event, so a listener that calls SelectCell from within it
    // is compared against the new choice.
    if (std::exchange(context->SelectedIndex, index) != index) OnSelectionChanged(index);
}

}
