#pragma once

#include "engine/scene/Component.h"

namespace gameInteraction {

/// A module places one in its scene to register its services.
class GameServiceInitializer : public engine::Component {
public:
    virtual void RegisterServices() = 0;
    virtual void UnregisterServices() = 0;

    void OnCreated() override { RegisterServices(); }
    void OnAppQuit() override { UnregisterServices(); }
};

}
