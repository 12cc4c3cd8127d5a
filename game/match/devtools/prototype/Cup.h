#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace match {

/// Shows the cup of the current tournament.
class Cup : public Component {
public:
    std::vector<Ref<SceneObject>> cups;

    void OnCreated() override;
};

}
