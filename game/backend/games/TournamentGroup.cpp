#include "game/backend/games/TournamentGroup.h"

namespace backend {

using tournament::AsyncTournamentResult;

namespace {

int64_t WithEntry(int64_t score, const PlayedEntry& entry, std::string_view logic) {
    if (logic == "BEST") return std::max(score, entry.Score);
    if (logic == "TOTAL") return score + entry.Score;
    if (logic == "RECENT") return entry.Score;
    return score + (entry.result == GameResult::WIN);
}

AsyncTournamentResult LineOf(const Entrant& entrant, std::string_view logic) {
    AsyncTournamentResult line{
        .UserModel = entrant.user, .GameResult = GameResult::ASYNC_AWAITING, .VirtualRewards = entrant.paid};
    line.State = entrant.entries.empty() ? PlayerState::PLAYING : PlayerState::ENDED;
    // The champ's two records have the same keys.
    if (entrant.user.CharacterModel)
        line.UserCharacter = FromJson<tournament::UserCharacter>(ToJson(entrant.user.CharacterModel));
    for (const PlayedEntry& entry : entrant.entries) {
        line.LatestEntryFeeIndex = static_cast<int32_t>(entry.EntryFeeIndex);
        line.UnderlyingGameStatsList.push_back({std::string(EnumName(entry.result))});
        if (entry.GameAbandoned) continue;
        line.Score =
            static_cast<int32_t>(std::min<int64_t>(WithEntry(line.Score.value_or(0), entry, logic), INT32_MAX));
    }
    return line;
}

}

Entrant* TournamentGroup::Find(std::string_view userId) {
    auto found = std::ranges::find_if(entrants, [&](const Entrant& one) { return one.user.UserId.Str() == userId; });
    return found == entrants.end() ? nullptr : &*found;
}

std::vector<AsyncTournamentResult> TournamentGroup::Standings(const BattleEvent& event) const {
    std::vector<AsyncTournamentResult> lines;
    for (const Entrant& entrant : entrants) lines.push_back(LineOf(entrant, event.winScoreLogic.Str()));
    for (AsyncTournamentResult& line : lines) {
        auto better = std::ranges::count_if(lines, [&](const auto& other) { return other.Score > line.Score; });
        line.Rank = line.Score ? 1 + static_cast<int32_t>(better) : AsyncTournamentResult::NoRank;
        if (!isSettled) continue; // a result shows what stands here as won
        const gameContent::RangedReward* prize = PrizeFor(event, line.Rank);
        line.GameResult = prize ? GameResult::WIN : GameResult::LOSE;
        if (!prize) continue;
        line.RealReward = prize->realReward;
        if (line.VirtualRewards.empty()) line.VirtualRewards = prize->virtualRewards;
    }
    return lines;
}

}
