#pragma once

#include "engine/ui/list/ListView.h"

namespace engine {

/// Pages side by side, each as large as the view, of which one is seen. A drag goes on to the nearest page;
/// `onSelected` tells the page.
class PagedView : public ListView {
public:
    PagedView();

    /// Holds a toggle for each page; the current page's is on.
    Ref<SceneObject> pagination;

    /// As the last one.
    void AddPage(Ref<SceneObject> page);
    /// Hands the pages back, switched off and at the top of the scene.
    std::vector<Ref<SceneObject>> RemoveAll();
    void GoTo(int page) { ScrollTo(page, static_cast<double>(snapSeconds)); }

    void OnRectChanged() override { Refresh(); }
    void OnLateFrame() override;

private:
    Ref<ListItem> PageAt(int index);

    std::vector<Ref<SceneObject>> pages_;
};

}
