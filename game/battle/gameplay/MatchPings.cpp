/*
 * Pings one address on a timer and hands the measured time to a callback. Start begins a new
 * count, and Stop ends both the measurement under way and the timer.
 */
#include "game/battle/gameplay/MatchPings.h"

#include "game/battle/flow/BattleSession.h"
#include "game/battle/ping/PingUtility.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gameContent/data/BattleEvent.h"

namespace battle {

namespace {

float SecondsBetweenPings() {
    float seconds = 0;
    // When the setting can't be read, seconds stays 0. Zero and negative values become 5, so the
    // timer gets a positive interval.
    Guarded(RemoteConfig::PING_UPDATE_TIMER,
            [&] { seconds = GameServices::RemoteConfig().GetData<float>(RemoteConfig::PING_UPDATE_TIMER); });
    return seconds > 0 ? seconds : 5;
}

}

bool MatchPings::AreWanted(const BattleSession& session) {
    if (!session.battleEvent) return false;
    if (session.battleEvent->IsPvpMatch()) return true;
    // A GameLevel of 1 or more doesn't count as a person: levels 0, 0 and 3 make two people, which
    // is enough.
    auto people = std::ranges::count_if(session.matchPlayers, [](const auto& player) { return player.GameLevel < 1; });
    return session.battleEvent->isSyncTournamentModeEnabled == true && people >= 2;
}

void MatchPings::Start(std::string address, std::function<void(int)> onPing) {
    address_ = std::move(address);
    onPing_ = std::move(onPing);
    totalPingRequests = 0;
    pingTimer.Every(SecondsBetweenPings(), WhileAlive(this, &MatchPings::Measure));
    Measure();
}

void MatchPings::Measure() {
    // Counts pings begun, so one without an answer counts too.
    ++totalPingRequests;
    RoutineRunner::IStartRoutine(measurement_, PingUtility::PingRoutine(address_, 1, onPing_));
}

void MatchPings::Stop() {
    measurement_.Stop();
    pingTimer.End();
}

}
