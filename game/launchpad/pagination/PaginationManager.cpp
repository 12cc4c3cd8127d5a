/*
 * Creates a row of dots from a template, places it and keeps it in step with the selected page.
 * Initialize settles the counts, rebuilds the dots if needed, places them and then selects a page.
 * SetSelectedIndex passes the page to the PageWindow and paints each dot from its answers. A click
 * goes to the gallery if there is one, otherwise straight to SetSelectedIndex.
 */
#include "game/launchpad/pagination/PaginationManager.h"

#include "engine/ui/Button.h"

namespace launchpad {

using TextType = PaginationBullet::TextType;

void PaginationManager::OnStart() {
    if (refreshOnStart) Initialize();
}

void PaginationManager::Setup() {
    refresh = true;
    Initialize();
}

void PaginationManager::Initialize() {
    if (!itemTemplate) return CustomLogger::LogError("The pagination's dot template is missing.");
    totalItemsCount = std::max(totalItemsCount, 0);
    if (Gallery())
        minItemCount = PageCount();
    else if (hasGalleryManager)
        CustomLogger::LogError("You need to assign the GalleryLevelSelection.");
    // With a gallery the minimum equals the page count, so every page gets a dot. Without one, 10
    // wanted dots for 4 pages become 4, and no pages give no dots.
    visibleItems = std::clamp(std::max(visibleItems, minItemCount), 0, PageCount());
    if (std::exchange(refresh, false) || visibleItems != window_.dots) MakeDots();
    PlaceDots();
    if (!Gallery()) firstSelectedIndex = std::clamp(firstSelectedIndex, 0, std::max(visibleItems - 1, 0));
    SetSelectedIndex(Gallery() ? Gallery()->GetCurrentNearestItemIndex() : firstSelectedIndex);
}

void PaginationManager::MakeDots() {
    // The fresh window has page -1, so the next selection isn't skipped as unchanged and paints
    // the new dots.
    window_ = {.dots = visibleItems};
    // The subscriptions go before the buttons they belong to are destroyed.
    clicks_.clear();
    for (const auto& old : std::exchange(items, {}))
        if (old) DestroyNow(&old->Owner());
    itemsTextType_ = itemTemplate->Get<PaginationBullet>()->textType;
    for (int dot = 0; dot < visibleItems; ++dot) {
        Ref<SceneObject> copy = Clone(itemTemplate, itemsContainer);
        if (auto button = copy->Get<Button>(); button && isItemsClickable)
            clicks_.push_back(button->onClick.Add([this, dot] { OnPaginationItemsClick(dot); }));
        items.push_back(copy->Get<PaginationBullet>());
        // A bullet starts out as Selected, so setting Normal counts as a change and hides the
        // template's other looks.
        items.back()->SetItemState(DotState::Normal);
        copy->SetActive(true);
    }
}

void PaginationManager::PlaceDots() {
    bool isVertical = layout == Layout::Vertical;
    float pitch = ((isVertical ? itemsHeight : itemsWidth) + spaceBetweenItems) * (reverseOrder ? -1.f : 1.f);
    Vec3 step = isVertical ? Vec3(0, pitch, 0) : Vec3(pitch, 0, 0);
    for (float place = 0; const auto& item : items) item->Place().SetLocalPosition(step * place++);
    // Shifts the container back by half the row's length to centre it: 10 dots at a pitch of 25
    // span 225, so it moves by -112.5, or +112.5 in reverse order.
    itemsContainer->transform.SetLocalPosition(step * float(visibleItems - 1) * -0.5f);
}

void PaginationManager::SetSelectedIndex(int value) {
    if (items.empty()) return;
    // The same page must still be repainted when the page count or the direction has changed,
    // since both alter the looks.
    if (value == window_.page && PageCount() == window_.pages && reverseOrder == wasReversed_) return;
    window_.pages = PageCount();
    wasReversed_ = reverseOrder;
    window_.Select(value);
    for (int dot = 0; dot < window_.dots; ++dot) {
        items[dot]->SetItemState(window_.StateOf(dot, reverseOrder));
        if (itemsTextType_ != TextType::None) items[dot]->SetText(LabelOf(window_.PageOf(dot)));
        // Positions were set through items, so changing the sibling order doesn't move a dot.
        if (dot == window_.dot) items[dot]->Owner().SetAsLastSibling();
    }
}

std::string PaginationManager::LabelOf(std::optional<int> page) const {
    if (!page) return "...";
    if (itemsTextType_ == TextType::Numeric) return ToText(*page + 1);
    return Gallery() ? Gallery()->ItemName(*page) : "title";
}

// An ellipsis leads to the page that would stand in its place.
void PaginationManager::OnPaginationItemsClick(int dot) {
    // With 20 pages, 7 dots and page 10 on dot 4, the ellipsis on dot 1 leads to page 7.
    int page = window_.PageOf(dot).value_or(window_.page + dot - window_.dot);
    if (auto gallery = Gallery()) {
        // When there are more or fewer pages than dots, an inner dot asks the gallery for a
        // relative step; the outer dots and a full row name the page itself.
        bool isStep = PageCount() != window_.dots && dot != 0 && dot != window_.dots - 1;
        return isStep ? gallery->OnNavigationButtonsClick(dot - window_.dot) : gallery->ShowItem(page, true);
    }
    SetSelectedIndex(page);
    CustomLogger::Log("Pagination", Fill("item {0} clicked.", page));
}

}
