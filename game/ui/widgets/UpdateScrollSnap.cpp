/*
 * Keeps a paged view and its toggles in step: each added page brings a cloned toggle, and clearing
 * destroys both.
 */
#include "game/ui/widgets/UpdateScrollSnap.h"

#include "engine/scene/Clone.h"

namespace ui {

void UpdateScrollSnap::AddElement(Ref<SceneObject> page) {
    scrollSnap->AddPage(page);
    Ref<SceneObject> toggle = Clone(toggleTemplate, scrollSnap->pagination);
    // The clone is a child by now, so its name is its index from zero.
    toggle->name = std::to_string(scrollSnap->pagination->ChildCount() - 1);
    toggle->SetActive(true);
}

void UpdateScrollSnap::GoToScreen(int index) {
    if (index < scrollSnap->Count()) scrollSnap->GoTo(index);
}

void UpdateScrollSnap::RemoveAll() {
    for (const Ref<SceneObject>& page : scrollSnap->RemoveAll()) Destroy(page);
    DestroyChildren(scrollSnap->pagination);
}

}
