#pragma once

#include "game/common/gameInteraction/GameServiceInitializer.h"

namespace splash {

/// The platform layer's service hook. It has no services to register this way.
class PellmarSDKInitializer : public gameInteraction::GameServiceInitializer {
public:
    void RegisterServices() override {}
    void UnregisterServices() override {}
};

}
