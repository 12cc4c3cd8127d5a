#include "game/match/scene/MatchStatistics.h"

#include <array>

#include "game/core/remoteconfig/GameServices.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

std::vector<int> MatchStatistics::Of(const GameInstance& game) {
    auto uses = [&](const char* location) {
        auto found = game.GearUsageCountMap.find(location);
        return found == game.GearUsageCountMap.end() ? 0 : found->second;
    };
    bool isClean = game.opponentScore() <= GameServices::RemoteConfig().GetInt("clean_win_points", 0);
    bool wonDeuce = game.IsDeuceMatch && game.player->points() > game.opponent->points();
    return {
        isClean,
        game.ServeVolleyWin,
        game.LongRallyCount,
        game.RiskyAffairCount,
        game.ServiceAceCount,
        game.CritShotCount,
        game.SlamShotCount,
        wonDeuce,
        game.BaselineCount,
        game.player->BallHitCount,
        game.LobWinnerCount,
        game.BullseyeCenterHitCount,
        uses("Racket"),
        uses("Feet"),
        uses("Body"),
        uses("HeadAccessories"),
    };
}

std::string MatchStatistics::ToText(const std::vector<int>& statistics) {
    using enum DarizeStatsEnum;
    static constexpr std::array<std::pair<const char*, DarizeStatsEnum>, 12> lines{{
        {"Clean win: ", CleanWin},
        {"Serve and Volley: ", ServeVolleyWin},
        {"Long Rally: ", LongRallyCount},
        {"Risky Affair: ", RiskyAffairCount},
        {"Service Aces: ", ServiceAceCount},
        {"Crit Shots: ", CritShotCount},
        {"Slam Shots: ", SlamShotCount},
        {"Win Deuces: ", WinDeuce},
        {"Baseline Wins: ", BaselineWinCount},
        {"Ball HIt Count: ", BallHitCount},
        {"Bullseye Center Hit Count: ", BullseyeCenterHitCount},
        {"Lob Shot Winner Count: ", LobShotWinnerCount},
    }};
    std::string text;
    for (auto [label, which] : lines) text += label + std::to_string(statistics.at(static_cast<size_t>(which))) + "\n";
    return text;
}

}
