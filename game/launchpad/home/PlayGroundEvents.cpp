/*
 * Finds the lowest unlock level among the valid events when the button is enabled, and explains on
 * a tap why the button is locked.
 */
#include "game/launchpad/home/PlayGroundEvents.h"

#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/wallet_and_xp/XP.h"

namespace launchpad {

using wallet_and_xp::XP;

void PlayGroundEvents::OnEnabled() {
    button->onClick.Add(this, &PlayGroundEvents::OnClick);
    // Events at levels 5, 3 and 8 give 3; with none, NoEvents stays and locks every level below
    // it.
    minUnlockLevel_ = NoEvents;
    for (const auto& event : gameContent::StaticDataUseCase::Instance()->GetValidGameEvents())
        minUnlockLevel_ = std::min(minUnlockLevel_, event->GetUnlockLevel());
    isEventLocked_ = XP::Level() < minUnlockLevel_;
    lockIcon->SetActive(isEventLocked_);
}

void PlayGroundEvents::OnClick() {
    // The level is read anew, so a player who has levelled up since gets no tooltip.
    if (XP::Level() >= minUnlockLevel_) return;
    tooltip.toolTipText->text =
        minUnlockLevel_ == NoEvents ? "There are no events right now." : LockTooltip::LevelText(minUnlockLevel_);
    playButton ? tooltip.ShowBetween(0.47f, 0.84f) : tooltip.ShowBetween(0.32f, 0.69f);
}

}
