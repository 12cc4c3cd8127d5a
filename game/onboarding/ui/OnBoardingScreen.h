#pragma once

#include "game/onboarding/controller/OnBoardingController.h"
#include "game/onboarding/ui/OnBoardingOverlay.h"
#include "game/ui/panel/Panel.h"

namespace onboarding {

/// Base of the screens that the onboarding controller leads through, under its overlay.
class OnBoardingScreen : public Panel {
protected:
    static OnBoardingController& Controller() { return *OnBoardingController::Instance(); }
    static OnBoardingOverlay& Overlay() { return *Controller().onBoardingOverlay; }
};

}
