/*
 * Turns the entrants of a tournament into ranked result lines. LinesOf sorts everybody's scores
 * once, has LineOf fill in each entrant's part, with his score by the event's logic, and finds his
 * rank among the sorted ones. Prizes are added only when the group is settled; until then a line
 * awaits its result.
 */
#include "game/backend/games/TournamentGroup.h"

namespace backend {

using tournament::AsyncTournamentResult;

namespace {

// Entries of 30, 50 and 20 make 50 by BEST, 100 by TOTAL and 20 by RECENT. By other names the won
// entries are counted.
int64_t WithEntry(int64_t score, const PlayedEntry& entry, std::string_view logic) {
    if (logic == "BEST") return std::max(score, entry.Score);
    if (logic == "TOTAL") return score + entry.Score;
    if (logic == "RECENT") return entry.Score;
    return score + (entry.result == GameResult::WIN);
}

AsyncTournamentResult LineOf(const Entrant& entrant, std::string_view logic) {
    AsyncTournamentResult line{.UserModel = entrant.user,
                               .Score = entrant.Score(logic),
                               .GameResult = GameResult::ASYNC_AWAITING,
                               .VirtualRewards = entrant.paid};
    line.State = entrant.entries.empty() ? PlayerState::PLAYING : PlayerState::ENDED;
    // The champ's two records have the same keys.
    if (entrant.user.CharacterModel)
        line.UserCharacter = FromJson<tournament::UserCharacter>(ToJson(entrant.user.CharacterModel));
    // Abandoned entries are listed here too, though they add nothing to the score.
    for (const PlayedEntry& entry : entrant.entries) {
        line.LatestEntryFeeIndex = static_cast<int32_t>(entry.EntryFeeIndex);
        line.UnderlyingGameStatsList.push_back({std::string(EnumName(entry.result))});
    }
    return line;
}

}

std::optional<int32_t> Entrant::Score(std::string_view logic) const {
    std::optional<int32_t> score;
    for (const PlayedEntry& entry : entries)
        if (!entry.GameAbandoned)
            score = static_cast<int32_t>(std::min<int64_t>(WithEntry(score.value_or(0), entry, logic), INT32_MAX));
    return score;
}

std::vector<AsyncTournamentResult> TournamentGroup::LinesOf(const std::vector<Entrant>& entrants, Scores scores,
                                                            const BattleEvent& event) const {
    std::ranges::sort(scores, std::greater());
    std::vector<AsyncTournamentResult> lines;
    lines.reserve(entrants.size());
    for (const Entrant& entrant : entrants) {
        AsyncTournamentResult& line = lines.emplace_back(LineOf(entrant, event.winScoreLogic.Str()));
        // Counts the strictly better scores: among 90, 70, 70 and 50, both 70s get rank 2 and the
        // 50 gets rank 4. Missing scores sort behind all others.
        auto better = std::ranges::lower_bound(scores, line.Score, std::greater()) - scores.begin();
        line.Rank = line.Score ? 1 + static_cast<int32_t>(better) : AsyncTournamentResult::NoRank;
        if (!isSettled) continue; // a result shows what stands here as won
        const gameContent::RangedReward* prize = PrizeFor(event, line.Rank);
        line.GameResult = prize ? GameResult::WIN : GameResult::LOSE;
        if (!prize) continue;
        line.RealReward = prize->realReward;
        // What was recorded as paid goes first, as a booster may have raised it.
        if (line.VirtualRewards.empty()) line.VirtualRewards = prize->virtualRewards;
    }
    return lines;
}

}
