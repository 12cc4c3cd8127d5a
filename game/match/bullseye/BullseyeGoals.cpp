/*
 * Asks for the current event, then for its goals, and sorts them by score, equal ones keeping
 * their order.
 */
#include "game/match/bullseye/BullseyeGoals.h"

namespace match {

std::vector<BullseyeGoal> BullseyeGoals::Current() {
    std::optional<int> event = (*CurrentEvent)();
    if (!event) return {};
    auto goals = (*LevelsOfEvent)(ToText(*event)).value_or(std::vector<BullseyeGoal>());
    std::ranges::stable_sort(goals, {}, &BullseyeGoal::parameter);
    return goals;
}

}
