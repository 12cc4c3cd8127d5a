/*
 * Fills a tournament card in two ways: the player's own shows his latest entry's score and the
 * score that counts, while another player's shows the score of his standing. PlayerCard does the
 * common part first and stores the battleId, by which the event's counting rule is then looked up.
 * The SetScore override does nothing, so the base can't write a score that this class would have
 * to replace.
 */
#include "game/battle/results/scripts/TournamentResultPlayerCard.h"

#include <numeric>

#include "game/battle/flow/BattleUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"

namespace battle {

using tournament::EntryResultData;

namespace {

// For entries of 100, 340 and 200, BEST gives 340, RECENT 200 and TOTAL 640, summed in 64 bits.
// The names must match exactly; another rule takes the standing's score, or 0 without one. No
// entries give 0 under every rule, even if the standing has a score.
int64_t CountingScore(const std::string& logic, const EntryResults& entries, std::optional<int32_t> standingScore) {
    if (entries.empty()) return 0;
    if (logic == "BEST") return std::ranges::max(entries, {}, &EntryResultData::Score).Score;
    if (logic == "RECENT") return entries.back().Score;
    if (logic != "TOTAL") return standingScore.value_or(0);
    return std::accumulate(entries.begin(), entries.end(), int64_t(),
                           [](int64_t sum, const EntryResultData& entry) { return sum + entry.Score; });
}

}

std::string TournamentResultPlayerCard::CountingScoreText(const std::string& winScoreLogic, const EntryResults& entries,
                                                          std::optional<int32_t> standingScore) {
    if (winScoreLogic.empty()) return "";
    // Only the label changes case: "BEST" becomes "Best", while the rule is still compared as it
    // came.
    return Fill("{0} score: {1}", ToUpper(winScoreLogic.substr(0, 1)) + ToLower(winScoreLogic.substr(1)),
                static_cast<int32_t>(CountingScore(winScoreLogic, entries, standingScore)));
}

void TournamentResultPlayerCard::UpdatePlayerCardView(const std::string& characterImageURL,
                                                      const tournament::AsyncTournamentResult& result,
                                                      const std::string& battleId, const EntryResults& entryResults,
                                                      bool showWinnerImmediately) {
    PlayerCard::UpdatePlayerCardView(characterImageURL, result, battleId, entryResults, showWinnerImmediately);
    if (tournamentRank) tournamentRank->SetRank(result.Rank, battleId);
    if (result.UserModel && result.UserModel->IsSelf()) return UpdateCurrentScore(entryResults, result);
    // The call names PlayerCard because the virtual SetScore is empty here and would leave the
    // score unwritten.
    PlayerCard::SetScore(result.Score);
}

void TournamentResultPlayerCard::UpdateCurrentScore(const EntryResults& entryResults,
                                                    const tournament::AsyncTournamentResult& result) {
    // The last entry in the list is taken as the latest; an empty list shows 0.
    scoreText->text = ToText(entryResults.empty() ? 0 : entryResults.back().Score);
    auto event = BattleUtility::GetBattleData(battleId);
    SetText(highScoreText, CountingScoreText(event ? event->winScoreLogic.Str() : "", entryResults, result.Score));
}

void TournamentResultPlayerCard::CleanUp() {
    PlayerCard::CleanUp();
    SetVisible(tournamentRank, false);
    SetText(highScoreText, "");
}

}
