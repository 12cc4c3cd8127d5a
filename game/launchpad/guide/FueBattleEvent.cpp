/*
 * Accepts events that IsRacketBattle recognises, and marks FUE_PVP_EVENT completed on being shown,
 * without waiting for the tap that ends the step.
 */
#include "game/launchpad/guide/FueBattleEvent.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/ModeOf.h"

namespace fue {

bool FueBattleEvent::IsMeant(gameContent::BattleEvent& event) const { return launchpad::IsRacketBattle(event); }

void FueBattleEvent::OnShown() { FueManager::Instance()->MarkStepCompleted(Constant::FUE_PVP_EVENT); }

}
