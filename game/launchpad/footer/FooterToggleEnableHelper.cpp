/*
 * Switches the button off at the start, waits in a routine until WaitUntil answers true, and
 * switches it on again. It works through the FooterToggleHelper, which must be on the same object.
 */
#include "game/launchpad/footer/FooterToggleEnableHelper.h"

#include "game/character/CharacterDataHandler.h"
#include "game/launchpad/footer/FooterToggleHelper.h"

namespace launchpad {

void FooterToggleEnableHelper::OnStart() {
    Initialize();
    StartPersistent(EnableWhenReady());
}

Routine FooterToggleEnableHelper::EnableWhenReady() {
    Get<FooterToggleHelper>()->SetToggleEnabled(false);
    co_await Until([this] { return WaitUntil(); });
    Get<FooterToggleHelper>()->SetToggleEnabled(true);
}

bool CharactersLoadingToggleEnableHelper::WaitUntil() {
    return *character::CharacterDataHandler::AreAllCharactersLoaded;
}

}
