#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Glides to where a layout has put its placeholder, which is switched on and off with it.
class LerpToPlaceholder : public Component {
public:
    Ref<SceneObject> placeholderTransform;

    void SetPlaceHolder(Ref<SceneObject> placeholder) { placeholderTransform = std::move(placeholder); }

    void OnFrame() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

}
