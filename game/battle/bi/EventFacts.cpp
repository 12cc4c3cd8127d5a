/*
 * Derives single values about an event or the build for the lobby's reports. The event helpers
 * work on the event passed in, while the build helpers read global configuration.
 */
#include "game/battle/bi/EventFacts.h"

#include "game/battle/bi/BiSlots.h"
#include "game/core/configuration/Config.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/data/BattleEvent.h"

namespace launchpad::EventFacts {

using gameContent::BattleEvent;

IntParams ScheduleAndPriority(const BattleEvent& event) {
    IntParams times = battle::ScheduleTimes(event);
    // ScheduleTimes answers in Int13 and Int14; both move down one slot to free Int14 for the
    // priority. Start 100, end 200 and priority 3 give Int12 = 100, Int13 = 200 and Int14 = 3.
    // Without a placement Int14 is absent.
    IntParams integers{{Int12, times[Int13]}, {Int13, times[Int14]}};
    if (!event.placementDataList.empty()) integers[Int14] = event.placementDataList.front().placementPriority;
    return integers;
}

int32_t UnlockLevelIfLocked(BattleEvent& event) { return event.IsEventLocked() ? event.GetUnlockLevel() : -1; }

bool HasGenesisLock(BattleEvent& event) { return event.GetUnlockDataByLockType(gameContent::LockType::GENESIS_NFT); }

// The comparison converts to 1 in the QA environment and 0 elsewhere.
int32_t QaFlag() { return Config::GetEnvironment() == Environment::EnvTypeQa; }

std::string AppName() { return GameConfigManager::Instance->configData->BiAppName; }

}
