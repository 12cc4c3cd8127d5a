/*
 * Shows the loading screen's blocker for some seconds, in a persistent routine that then hides it.
 */
#include "game/ui/widgets/BlockScreen.h"

#include "game/ui/widgets/LoadingScreen.h"

namespace ui {

namespace {

Routine Block(double seconds) {
    LoadingScreen::ShowScreenBlocker();
    co_await Seconds(seconds);
    LoadingScreen::HideBlocker();
}

}

void BlockScreen(double seconds) { StartPersistent(Block(seconds)); }

}
