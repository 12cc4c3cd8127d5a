/*
 * Turns an event into slot tables that callers merge into their own reports. The slot numbers are
 * fixed here, so a caller that needs them elsewhere has to move the values itself.
 */
#include "game/battle/bi/BiSlots.h"

#include "game/gameContent/data/BattleEvent.h"

namespace battle {

using gameContent::BattleEvent;

StrParams EventTexts(const BattleEvent& event) {
    return {{Str8, ToText(event.id)},
            {Str15, event.displayName},
            {Str16, event.GetBattleType()},
            {Str19, event.GetBiEntryCurrency()},
            {Str20, event.GetBiRewardCurrency()}};
}

IntParams MoneyFlags(const BattleEvent& event) {
    return {{Int17, event.GetEntryFlag()}, {Int18, event.GetBiRewardFlag()}};
}

IntParams ScheduleTimes(const BattleEvent& event) {
    // Without repetitions both times are 0, not absent, so callers can read the two slots either
    // way.
    if (event.repetitions.empty()) return {{Int13, 0}, {Int14, 0}};
    const auto& first = event.repetitions.front().repetitionKeyValueMap;
    return {{Int13, static_cast<int32_t>(first.GetStartTime())}, {Int14, static_cast<int32_t>(first.GetEndTime())}};
}

}
