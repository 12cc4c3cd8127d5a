/*
 * Calls the registration of the log-in screens one after the other, the overlay first.
 */
#include "game/onboarding/Register.h"

#include "game/onboarding/screens/Screens.h"

namespace onboarding {

void RegisterPanels() {
    RegisterOverlay();
    RegisterWelcomeScreen();
    RegisterNumberScreen();
    RegisterCodeScreens();
    RegisterProfileScreens();
}

}
