#pragma once

#include <string_view>
#include <vector>

#include "game/ui/widgets/TaggedTextView.h"

namespace spinner::ComponentExtensions {

/// The first one at or below the component that has the tag; may be none.
Ref<TaggedTextView> GetTextMeshViewInChildren(const Component& component, std::string_view tag, bool includeInactive);
/// An empty tag keeps all.
std::vector<Ref<TaggedTextView>> GetTextMeshViewsByTag(std::vector<Ref<TaggedTextView>> views, std::string_view tag);
void ClearChildren(SceneObject& parent);

}
