#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace core {

/// Facts for testers. Players don't see them: it removes itself.
class GameInfoUi : public Component {
public:
    void OnCreated() override { Destroy(&Owner()); }
};

}
