#pragma once

#include <cstdint>

#include "game/Namespaces.h"
#include "game/common/remoteconfig/FueExperienceData.h"

namespace onboarding {

/// What the log-in screens and the sign-in behind them both need.
class OnBoardingUtil {
public:
    /// Without entries when the remote setting is missing or can't be read.
    static FueExperienceData GetFueExperience();
    /// By the status of the sign-in: the ban, or the apology.
    static void ShowSignInRefused(int64_t code);
    /// The overlay and the screens of the sign-in.
    static void UnloadPanels();
};

}
