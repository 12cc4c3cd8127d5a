#include "game/launchpad/guide/ChampTapStep.h"

#include "game/character/carousel/CharacterSpawner.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"

namespace fue {

// The lobby may go, and the guide with it, before this hears of the tap: it then still does.

void ChampTapStep::OnShown() {
    champs_ = launchpad::LaunchpadPanel::Registered()->characterSpawner;
    champs_->OnCharacterTap.Add(this, &ChampTapStep::Complete);
}

void ChampTapStep::OnHidden() {
    if (champs_) champs_->OnCharacterTap.Remove(this, &ChampTapStep::Complete);
}

}
