#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Loads the player's own picture.
class ProfilePicLoaderTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}
