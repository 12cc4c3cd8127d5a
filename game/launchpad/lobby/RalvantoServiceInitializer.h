#pragma once

#include "game/Namespaces.h"
#include "game/common/gameInteraction/GameServiceInitializer.h"

namespace launchpad {

/// The game has no services of its own.
class RalvantoServiceInitializer : public gameInteraction::GameServiceInitializer {
public:
    void RegisterServices() override {}
    void UnregisterServices() override {}
};

}
