#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
}

namespace ui {

/// Shows the name of the signed-in user, and follows its changes.
class UsernameUpdater : public Component {
public:
    Ref<Label> userNameText;
    /// Stands before the name.
    std::string prestring;

    void OnCreated() override;
    void OnEnabled() override;

private:
    void ShowName();
};

}
