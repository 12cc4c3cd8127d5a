/*
 * Ranks copies of the session's players by their current points, best first, and turns each into a
 * summary row. The session itself isn't changed.
 */
#include "game/battle/gameplay/LocalResults.h"

#include "game/battle/flow/BattleSession.h"

namespace battle {

std::vector<UserPvpSessionSummary> LocalResults(const BattleSession& session, GameResult result) {
    std::vector<GameSessionPlayer> players;
    for (const auto& [id, player] : session.gamePlayersMap)
        players.emplace_back(player).score = session.PointsOf(player);
    bool isOn = std::ranges::any_of(players, [](const GameSessionPlayer& player) {
        return player.playerState == PlayerState::MATCHED || player.playerState == PlayerState::PLAYING;
    });
    if (!isOn && !(session.isAsyncSession && players.size() == 1)) return {};

    std::ranges::stable_sort(players, [](const auto& one, const auto& other) { return one.CompareTo(other) > 0; });
    // Apart from a lost connection, whatever the caller passes becomes a wait for the server's
    // result.
    if (result != GameResult::INTERNET_DISCONNECTED) result = GameResult::AWAITING_RESULT;
    std::vector<UserPvpSessionSummary> results;
    for (const GameSessionPlayer& player : players) {
        // Ranks count rows, so ended players with 50 and 50 and a third still playing with 30 get
        // 1, 1 and 3. Somebody who hasn't ended doesn't share a rank, even with equal points.
        bool isTied =
            !results.empty() && results.back().FinalScore == player.score && player.playerState == PlayerState::ENDED;
        int32_t rank = isTied ? *results.back().Rank : static_cast<int32_t>(results.size()) + 1;
        bool hasLeft = player.playerState == PlayerState::ABANDONED || player.abandonedTime > 0;
        results.emplace_back(player.userId, rank, player.score, hasLeft, result, player.userModel);
    }
    return results;
}

}
