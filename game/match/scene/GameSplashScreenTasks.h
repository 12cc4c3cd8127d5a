#pragma once

#include "game/core/startup/SplashScreenTasks.h"

namespace match {

/// What matches need from the app's start-up.
class GameSplashScreenTasks : public splash::SplashScreenTasks {
public:
    splash::BackgroundTasks GetBlockingTasks() override;
    splash::BackgroundTasks GetNonBlockingTasks() override;
};

}
