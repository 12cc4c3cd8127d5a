#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Loads all sounds and songs.
class AudioLoaderTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}
