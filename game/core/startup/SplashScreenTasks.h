#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/startup/IBackgroundTaskExecutor.h"

namespace splash {

/// What the game itself has to do while the app starts. Each call makes new tasks.
class SplashScreenTasks : public Component {
public:
    /// The start-up waits for these.
    virtual BackgroundTasks GetBlockingTasks() = 0;
    virtual BackgroundTasks GetNonBlockingTasks() = 0;
};

}
