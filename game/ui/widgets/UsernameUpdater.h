#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
}

namespace ui {

/// Shows the name of the signed-in user, as it is when the component is enabled.
class UsernameUpdater : public Component {
public:
    Ref<Label> userNameText;
    /// Stands before the name.
    std::string prestring;

    void OnEnabled() override;
};

}
