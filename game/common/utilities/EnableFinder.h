#pragma once

#include "engine/scene/SceneObject.h"
#include "game/common/logging/CustomLogger.h"

namespace common {

/// For finding out who switches an object on and off.
class EnableFinder : public engine::Component {
public:
    void OnEnabled() override { CustomLogger::Log(Owner().name + " is enabled"); }
    void OnDisabled() override { CustomLogger::Log(Owner().name + " is disabled"); }
};

}
