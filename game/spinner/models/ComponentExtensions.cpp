/*
 * Finds text views by their tag at or below a component, and clears a scene object's children. The
 * search gathers all the views first, then drops those with another tag and takes the first one
 * left.
 */
#include "game/spinner/models/ComponentExtensions.h"

namespace spinner::ComponentExtensions {

Ref<TaggedTextView> GetTextMeshViewInChildren(const Component& component, std::string_view tag, bool includeInactive) {
    auto views = GetTextMeshViewsByTag(component.Owner().GetAllInChildren<TaggedTextView>(includeInactive), tag);
    return views.empty() ? Ref<TaggedTextView>() : views.front();
}

std::vector<Ref<TaggedTextView>> GetTextMeshViewsByTag(std::vector<Ref<TaggedTextView>> views, std::string_view tag) {
    if (!tag.empty()) std::erase_if(views, [tag](const auto& view) { return view->Tag() != tag; });
    return views;
}

void ClearChildren(SceneObject& parent) { DestroyChildren(&parent); }

}
