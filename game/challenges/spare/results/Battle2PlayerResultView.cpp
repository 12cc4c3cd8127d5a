/*
 * Decides which line of a result goes to which of the two views: by result after a win or a loss,
 * otherwise by whose line it is.
 */
#include "game/challenges/spare/results/Battle2PlayerResultView.h"

namespace battle {

void Battle2PlayerResultView::UpdateData(const IResultViewModelOutput& viewModel, NPlayerResultCase, int) {
    const Summaries* lines = viewModel.ResultList();
    Owner().SetActive(lines != nullptr);
    GameResult result = viewModel.MyResult();
    if (!lines || result == GameResult::SINGLEPLAYER_COMPLETED) return;
    if (result != GameResult::WIN && result != GameResult::LOSE)
        return ShowUndecided(*lines, result == GameResult::TIE);
    if (result == GameResult::WIN || !viewModel.IsResultOnlyView() || lines->size() != 1) return ShowDecided(*lines);
    // A lone lost line in a result-only view has no opponent, so it takes the first place itself.
    player2View->SetupUnknownPlayer();
    player1View->UpdatePlayerView(lines->front());
}

void Battle2PlayerResultView::ShowDecided(const Summaries& lines) {
    for (bool hasLoser = false; const UserPvpSessionSummary& line : lines) {
        // Only the first line that isn't a win goes to the second view.
        bool isFirstLoser = line.Result != GameResult::WIN && !std::exchange(hasLoser, true);
        (isFirstLoser ? player2View : player1View)->UpdatePlayerView(line);
    }
}

void Battle2PlayerResultView::ShowUndecided(const Summaries& lines, bool isTie) {
    // Both are reset first, so a player without a line keeps the look of a tie or a pending match.
    for (const auto& view : {player1View, player2View}) isTie ? view->UpdateForTie() : view->UpdateForPending();
    for (const UserPvpSessionSummary& line : lines) (line.IsSelf() ? player1View : player2View)->UpdatePlayerView(line);
}

}
