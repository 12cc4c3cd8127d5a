#pragma once

#include "game/launchpad/pagination/PaginationBullet.h"

namespace launchpad {

/// What a row of dots needs of the gallery that drives it.
class IPagedGallery {
public:
    virtual ~IPagedGallery() = default;
    virtual int ItemCount() const = 0;
    virtual std::string ItemName(int index) const = 0;
    virtual int GetCurrentNearestItemIndex() const = 0;
    virtual void ShowItem(int number, bool animate) = 0;
    virtual void OnNavigationButtonsClick(int value) = 0;
};

/// A row of dots that shows which page is selected, and leads to the others.
class PaginationManager : public Component {
public:
    enum class Layout { Horizontal, Vertical };

    Ref<IPagedGallery> galleryManager;
    bool hasGalleryManager = true;
    Ref<SceneObject> itemTemplate, itemsContainer;
    Layout layout = Layout::Horizontal;
    bool reverseOrder = false, isItemsClickable = true;
    float itemsWidth = 20, itemsHeight = 20, spaceBetweenItems = 5;
    /// The pages, without a gallery.
    int totalItemsCount = 10;
    /// The dots. With a gallery every page has one.
    int visibleItems = 10, minItemCount = 1;
    bool refresh = true, refreshOnStart = false;
    int firstSelectedIndex = 0;
    std::vector<Ref<PaginationBullet>> items;

    void Setup();
    virtual void SetSelectedIndex(int value);
    void OnPaginationItemsClick(int dot);
    void OnEditorForceRefresh() { refresh = true; }

    void OnStart() override;

private:
    Ref<IPagedGallery> Gallery() const { return hasGalleryManager ? galleryManager : Ref<IPagedGallery>(); }
    int PageCount() const { return Gallery() ? Gallery()->ItemCount() : totalItemsCount; }
    void Initialize();
    void MakeDots();
    void PlaceDots();
    std::string LabelOf(std::optional<int> page) const;

    PageWindow window_;
    std::vector<Subscription> clicks_;
    bool wasReversed_ = false;
    PaginationBullet::TextType itemsTextType_{};
};

}
