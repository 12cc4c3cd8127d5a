/*
 * Holds the countries and builds list rows from them on demand. The rows share one context,
 * through which they learn the selected index and report clicks.
 */
#include "game/onboarding/ui/countrySelection/ScrollView.h"

#include "game/onboarding/ui/countrySelection/Cell.h"

namespace onboarding::countrySelection {

void ScrollView::UpdateData(std::vector<ItemData> items) {
    items_ = std::move(items);
    list->Init(DataCount(), WhileAlive(this, &ScrollView::CellAt));
}

Ref<ListItem> ScrollView::CellAt(int index) {
    Ref<ListItem> item = list->NewItem(list->templates.front()->name);
    item->Get<Cell>()->UpdateContent(items_[static_cast<size_t>(index)], index, context_);
    return item;
}

void ScrollView::ScrollTo(int index, double duration, Ease easing, Alignment alignment) {
    Select(index, alignment);
    list->ScrollTo(index, duration, easing);
}

void ScrollView::JumpTo(int index, Alignment alignment) {
    Select(index, alignment);
    list->MoveTo(index);
}

void ScrollView::Select(int index, Alignment alignment) {
    // The enum counts 0, 1, 2, so Upper gives 0, Middle 0.5 and Lower 1.
    list->alignment = static_cast<float>(alignment) / 2;
    // Stores the new index and compares the old one, so the list is refreshed only when the tick
    // has to move.
    if (std::exchange(context_->SelectedIndex, index) != index) list->Refresh();
}

}
