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
    if (gameResultViewModel->IsStoryMode() || !IsOpponentPending() || resultPlayerCards.size() < 2) return;
    auto event = gameResultViewModel->FindEvent();
    resultPlayerCards[1]->UpdateForPending(event && event->isAsyncEnabled == true);
}

bool PvpResultScreenPanel::IsOpponentPending() const {
    const ResultViewModelBase& model = *gameResultViewModel;
    if (model.MyResult() == GameResult::LOSE)
        return model.IsResultOnlyView() && model.ResultList() && model.ResultList()->size() == 1;
    return model.MyResult() != GameResult::WIN && model.MyResult() != GameResult::SINGLEPLAYER_COMPLETED;
}

void PvpResultScreenPanel::NewGameClick() {
    bool isStory = gameResultViewModel->IsStoryMode(), hasWon = gameResultViewModel->MyResult() == GameResult::WIN;
    SendNewGameBi(isStory);
    if (Ref<IStoryMission> story = *ResultNeighbours::Story; story && isStory) {
        story->SetRematch(!hasWon);
        if (hasWon) story->SetOpenStoryPanel(true);
    }
    if (isStory && hasWon) return ResultScreenPanelBase::OnContinue();
    GameResultScreenPanel::NewGameClick();
}

void PvpResultScreenPanel::OnContinue() {
    bool isStory = gameResultViewModel->IsStoryMode();
    if (Ref<IStoryMission> story = *ResultNeighbours::Story; story && !gameResultViewModel->IsResultOnlyView()) {
        if (isStory) story->SetRematch(false);
        story->SetOpenStoryPanel(false);
    }
    GoOn(isStory);
}

}
