/*
 * Each constructor shows its loader and stores the matching hide function for the destructor to
 * call.
 */
#include "game/ui/widgets/LoaderWithExit.h"

#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace ui {

LoaderWithExit::LoaderWithExit(const std::string& message) : hide_(&LoadingScreen::HideGenericLoading) {
    LoadingScreen::ShowGenericLoading(message);
    // Comes after the show call, because that one hides the exit.
    if (auto screen = *LoadingScreen::Instance) SetVisible(screen->genericExit, true);
}

LoaderWithExit::LoaderWithExit() : hide_(&LoadingScreen::HideUnicornLoading) {
    LoadingScreen::ShowUnicornLoading();
    if (auto screen = *LoadingScreen::Instance) SetVisible(screen->unicornExit, true);
}

}
