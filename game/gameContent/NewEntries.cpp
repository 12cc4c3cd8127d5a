#include "game/gameContent/NewEntries.h"

#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"

namespace gameContent {

Routine UntilNewEntries(EventList events) {
    int64_t next = Repetition::Never;
    for (const auto& event : events)
        if (event->GetStartTimeGap() > 0) next = std::min(next, event->GetNextStartTime());
    co_await Until([next] { return TimeUtility::GetServerTime() > next; });
}

}
