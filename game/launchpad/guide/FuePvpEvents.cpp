/*
 * Narrows the event step to events that aren't racket battles, and completes it as soon as the
 * chosen event changes, whichever event that is.
 */
#include "game/launchpad/guide/FuePvpEvents.h"

#include "game/core/remoteconfig/GameServices.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/ModeOf.h"
#include "game/launchpad/events/select/EventModeSelectInfo.h"

namespace fue {

void FuePvpEvents::OnCreated() {
    if (eventModeSelectInfo) eventModeSelectInfo->OnEventChanged.Add(this, &FuePvpEvents::OnStepComplete);
}

bool FuePvpEvents::IsMeant(gameContent::BattleEvent& event) const { return !launchpad::IsRacketBattle(event); }

size_t FuePvpEvents::Dialog() const {
    // Picks the set of words: 1 with quick play, 0 without.
    return GameServices::RemoteConfig().GetBool(Constant::ENABLE_QUICK_PLAY) ? 1 : 0;
}

}
