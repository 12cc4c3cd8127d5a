#pragma once

#include "engine/ui/list/PagedView.h"
#include "game/Namespaces.h"

namespace ui {

/// Fills a paged view, with one toggle for each page.
class UpdateScrollSnap : public Component {
public:
    Ref<SceneObject> toggleTemplate;
    Ref<PagedView> scrollSnap;
    Event<int> OnPageNumberChanged;

    void AddElement(Ref<SceneObject> page);
    void GoToScreen(int index);
    void PageChange(int page) { OnPageNumberChanged(page); }
    /// Destroys the pages and their toggles.
    void RemoveAll();

    void OnCreated() override { scrollSnap->onSelected.Add(this, &UpdateScrollSnap::PageChange); }
};

}
