#pragma once

#include "game/core/startup/StartupTask.h"

namespace splash {

/// Prepares the main menu when the app starts over: loads the sign-in unless the user may play.
class MainMenuAdvancedloadTask : public StartupTask {
public:
    Routine Execute(Completion OnComplete) override;
};

}
