/*
 * Logs a stat change and appends it to a side's feed as a name, a signed text and a curse flag.
 */
#include "game/match/hud/GearAbilityFxHandler.h"

namespace match {

void GearAbilityFxHandler::Add(const Ref<PowerUpFeed>& feed, const char* tag, const std::string& name, float points,
                               bool isCurse) {
    CustomLogger::Log(tag, Fill(" powerUpName: {0} powerUpPoints: {1} isCurseAbility: {2}", name, points, isCurse));
    // A plus is added above zero only, as negative numbers bring their own sign. A loss counts as
    // a curse even if isCurse is false.
    if (feed) feed->PowerUpEntries.push_back({name, (points > 0 ? "+" : "") + ToText(points), isCurse || points < 0});
}

}
