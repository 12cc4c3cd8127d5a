/*
 * Completes the step when the lobby's character spawner reports a tap, whichever champ it was on.
 */
#include "game/fue/steps/ChampTapStep.h"

#include "game/character/carousel/CharacterSpawner.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"

namespace fue {

void ChampTapStep::OnShown() {
    auto champs = launchpad::LaunchpadPanel::Registered()->characterSpawner;
    listeners_.push_back(champs->OnCharacterTap.Add([this] { Complete(); }));
}

}
