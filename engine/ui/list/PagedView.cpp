/*
 * Turns ListView into a horizontal wheel whose items are the caller's own page objects, not copies
 * of templates. AddPage installs PageAt as the provider once and then raises the count, which
 * makes the update ask for the new page; pages_ has to hold it by then.
 */
#include "engine/ui/list/PagedView.h"

#include <limits>

#include "engine/event/WhileAlive.h"
#include "engine/ui/Toggle.h"

namespace engine {

PagedView::PagedView() {
    horizontal = true;
    snaps = true;
    // Every page lies within this distance, so all are built at once and scrolling recycles none.
    buildDistance = std::numeric_limits<float>::infinity();
}

void PagedView::AddPage(Ref<SceneObject> page) {
    page->SetParent(&scroll->content->Owner());
    pages_.push_back(page);
    if (!Initialized()) Init(0, WhileAlive(this, &PagedView::PageAt));
    SetCount(static_cast<int>(pages_.size()));
}

std::vector<Ref<SceneObject>> PagedView::RemoveAll() {
    auto pages = std::exchange(pages_, {});
    SetCount(0);
    for (auto& page : pages)
        if (page) page->SetParent({});
    return pages;
}

Ref<ListItem> PagedView::PageAt(int index) {
    const auto& page = pages_[static_cast<size_t>(index)];
    if (!page) return {};
    auto item = page->GetOrAdd<ListItem>();
    page->SetActive(true);
    item->GetRect().SetSize(scroll->ViewSize());
    return item;
}

void PagedView::OnLateFrame() {
    ListView::OnLateFrame();
    if (!pagination) return;
    for (int page = 0; page < pagination->ChildCount(); ++page)
        if (auto toggle = pagination->Child(page)->Get<Toggle>()) toggle->SetSilently(page == Selected());
}

}
