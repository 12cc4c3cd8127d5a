#pragma once

#include <vector>

#include "engine/math/Color.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Graphic;
class Toggle;
}

namespace ui {

/// Colours graphics by the state of a toggle, and switches one component with it.
class ToggleUpdater : public Component {
public:
    /// The object's own when the scene sets none.
    Ref<Toggle> toggle;
    std::vector<Ref<Graphic>> graphics;
    Color selectedColor;
    Color unselectedColor;
    Ref<Component> selectObject;

    void OnToggleChanged(bool status);

    void OnCreated() override;
    void OnEnabled() override;
};

}
