/*
 * Works out the analytics figures of one tournament match. The rank, the rewards and the player's
 * own score come from the line that SelfTournamentResult finds in SessionResult, the combined
 * score from EntryResult. Nothing is cached, so a figure tells what those two fields hold at the
 * moment an event is sent.
 */
#include "game/battle/bi/TournamentBiData.h"

#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/data/BattleSessionResult.h"

namespace battle {

using tournament::AsyncTournamentResult;

TournamentBiData::TournamentBiData(std::shared_ptr<gameContent::BattleEvent> battle,
                                   std::shared_ptr<tournament::BattleSessionResult> sessionResult,
                                   const std::shared_ptr<gameContent::GameData>& gameData)
    : RequestTime(TimeUtility::GetServerTime()),
      Battle(std::move(battle)),
      SessionResult(std::move(sessionResult)),
      IsTestMatch(BattleBiData::IsTestGame(gameData.get())) {}

// The pointer leads into the list of SessionResult, so it holds only until that list is changed or
// replaced.
const AsyncTournamentResult* TournamentBiData::SelfTournamentResult() const {
    if (!SessionResult) return nullptr;
    for (const AsyncTournamentResult& line : SessionResult->PlayerResultDataList)
        if (line.UserModel && line.UserModel->IsSelf()) return &line;
    return nullptr;
}

int32_t TournamentBiData::HighestScore() const {
    if (!SessionResult) return -1;
    // An empty optional is less than any number: a line without a score never wins, and the first
    // real score does, even 0. Scores of none, 0 and 7 give 7.
    std::optional<int32_t> highest;
    for (const AsyncTournamentResult& line : SessionResult->PlayerResultDataList)
        if (line.Score > highest) highest = line.Score;
    return highest.value_or(-1);
}

int32_t TournamentBiData::UserGamePlayHighScore() const {
    const AsyncTournamentResult* own = SelfTournamentResult();
    return own ? own->Score.value_or(-1) : -1;
}

int32_t TournamentBiData::UserResultHighestScore() const {
    if (EntryResult.empty()) return -1;
    // Starts from the first entry and not from 0, so that negative scores come out right.
    int64_t best = EntryResult.front().Score, sum = 0;
    for (const tournament::EntryResultData& entry : EntryResult) {
        best = std::max(best, entry.Score);
        sum += static_cast<int32_t>(entry.Score);
    }
    // Entries of 40 and 70 give 70 under "BEST" and 110 under any other logic.
    return static_cast<int32_t>(Battle->winScoreLogic == "BEST" ? best : sum);
}

int32_t TournamentBiData::UserRank() const {
    const AsyncTournamentResult* own = SelfTournamentResult();
    return own ? own->Rank : -1;
}

int32_t TournamentBiData::SlotFilled() const {
    return SessionResult ? static_cast<int32_t>(SessionResult->PlayerResultDataList.size()) : 0;
}

int32_t TournamentBiData::SlotRequiredToComplete() const { return Battle->forcedAsyncMinPlayerCount.value_or(-1); }

float TournamentBiData::UserReward(size_t index) const {
    const AsyncTournamentResult* own = SelfTournamentResult();
    if (!own) return -1;
    // A real reward takes a place even without an amount, as 0, and so keeps the virtual ones
    // behind it. Real 5 and virtual 100 give 5 and 100; virtual 100 alone gives 100 and then 0.
    std::vector<float> amounts;
    if (const auto& real = own->RealReward)
        amounts.push_back(real->winningAmount ? real->winningAmount->AmountNoDecimal() : 0);
    for (const gameContent::VirtualEntryFee& reward : own->VirtualRewards) amounts.push_back(reward.AmountNoDecimal());
    return index < amounts.size() ? amounts[index] : 0;
}

}
