#pragma once

#include "game/splash/tasks/StartupTask.h"

namespace splash {

/// Loads the player's own picture.
class ProfilePicLoaderTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}
