/*
 * Extends the common result screen for a match of two with reports, own rewards, a pending
 * opponent and the story's rules for what comes next. Show needs a view model; the other steps
 * read it without asking. The card update lets the base fill both cards and then overwrites the
 * second while the opponent's result is still open. The two ways out set flags on the shared story
 * mission before they hand over to the base, because the next screen may depend on them.
 */
#include "game/battle/results/scripts/PvpResultScreenPanel.h"

#include "game/battle/bi/DarizeGameStats.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/results/ResultNeighbours.h"

namespace battle {

void PvpResultScreenPanel::Show() {
    if (!gameResultViewModel) return;
    GameResultScreenPanel::Show();
    const ResultViewModelBase& model = *gameResultViewModel;
    SendViewOpenBi(model.IsStoryMode());
    // The score is tested for presence, not for its value, so a score of 0 is reported too.
    if (const UserPvpSessionSummary* own = model.OwnSummary(); model.battleSession && own && own->FinalScore)
        DarizeGameStats().SetDarizeGameMetrics(*model.battleSession, *own->FinalScore);
    UpdateProgressOfMissionEvent();
}

void PvpResultScreenPanel::CreateRewardValues() {
    CreateOwnRewards();
    GameResultScreenPanel::CreateRewardValues();
}

void PvpResultScreenPanel::UpdatePlayerCard() {
    GameResultScreenPanel::UpdatePlayerCard();
    if (gameResultViewModel->IsStoryMode() || resultPlayerCards.size() < 2) return;
    auto event = gameResultViewModel->FindEvent();
    // Only an explicit true counts; an unset flag or a missing event means the match isn't async.
    bool isAsync = event && event->isAsyncEnabled == true;
    if (IsOpponentPending(isAsync)) resultPlayerCards[1]->UpdateForPending(isAsync);
}

// Decides from the player's own result whether the opponent's is still to come. A win or a
// completed solo game settles it. A loss is pending only in the result-only view when the list
// holds exactly one result. A cancelled async match is pending only if the event is async, and a
// result not named here counts as pending.
bool PvpResultScreenPanel::IsOpponentPending(bool isAsync) const {
    const ResultViewModelBase& model = *gameResultViewModel;
    const UserPvpSessionSummary* own = model.OwnSummary();
    switch (model.MyResult()) {
        case GameResult::WIN:
        case GameResult::SINGLEPLAYER_COMPLETED:
            return false;
        case GameResult::LOSE:
            return model.IsResultOnlyView() && model.ResultList() && model.ResultList()->size() == 1;
        case GameResult::TIE:
            return !own || own->GameAbandoned != true; // nothing more comes when both have left
        case GameResult::ASYNC_CANCELLED:
            return isAsync;
        default:
            return true;
    }
}

void PvpResultScreenPanel::NewGameClick() {
    bool isStory = gameResultViewModel->IsStoryMode(), hasWon = gameResultViewModel->MyResult() == GameResult::WIN;
    SendNewGameBi(isStory);
    if (Ref<IStoryMission> story = *ResultNeighbours::Story; story && isStory) {
        // A lost mission is marked for a rematch; a won one clears the mark and asks for the story
        // panel instead.
        story->SetRematch(!hasWon);
        if (hasWon) story->SetOpenStoryPanel(true);
    }
    // This goes straight to ResultScreenPanelBase, past this class's own OnContinue, which would
    // set the open-panel flag back to false.
    if (isStory && hasWon) return ResultScreenPanelBase::OnContinue();
    // This one pays nothing more. The next one stands first in the list of events.
    if (auto event = gameResultViewModel->PlayedEvent(); hasWon && event && event->IsMissionEvent())
        return OnContinue();
    GameResultScreenPanel::NewGameClick();
}

void PvpResultScreenPanel::OnContinue() {
    bool isStory = gameResultViewModel->IsStoryMode();
    // A result that is only being looked at leaves the story's flags as they are.
    if (Ref<IStoryMission> story = *ResultNeighbours::Story; story && !gameResultViewModel->IsResultOnlyView()) {
        if (isStory) story->SetRematch(false);
        story->SetOpenStoryPanel(false);
    }
    GoOn(isStory);
}

}
