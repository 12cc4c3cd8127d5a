/*
 * Fills the tournament result in two stages: it asks the server for the player's entries, and
 * draws the cards once they arrive. The reply updates the player's standing, draws his card and,
 * for a live match, builds a standing for the opponent from the battle session. It also stores the
 * entries and score in the session's TournamentBiData, which the later click reports read. Rewards
 * come from the standing and don't wait for the reply.
 */
#include "game/battle/results/scripts/TournamentResultsPanel.h"

#include "engine/text/Parse.h"
#include "game/authentication/CharacterMicroData.h"
#include "game/battle/bi/TournamentResultBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/tournament/TournamentSessionUseCase.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/ui/OptionalParts.h"

namespace battle {

using authentication::LeanUser;
using tournament::AsyncTournamentResult;

namespace {

// A live match is judged by its own game, not by the whole standing. An index beyond the list
// gives LOSE, and so does a negative one, because the cast makes it huge.
GameResult ResultOfLatestGame(const AsyncTournamentResult& standing) {
    const auto& games = standing.UnderlyingGameStatsList;
    auto latest = static_cast<size_t>(standing.LatestEntryFeeIndex);
    return latest < games.size() ? games[latest].GameResult() : GameResult::LOSE;
}

// Copies the champ and each piece of gear from the player's data into the form that a tournament
// standing holds.
tournament::UserCharacter EnteredChamp(const character::CharacterMicroData& champ) {
    tournament::UserCharacter entered{.CharacterId = champ.characterId,
                                      .CharacterType = champ.characterType,
                                      .PlayStyle = champ.playStyle,
                                      .Rarity = champ.rarity};
    for (const character::MicroGearModel& gear : champ.gears)
        entered.Gears.push_back({gear.templateName, gear.grade, gear.setId, gear.gearSlot, gear.rarity});
    return entered;
}

}

void TournamentResultsPanel::UpdatePlayerCard() {
    // The opponent stays hidden until the reply shows that there is one to display.
    ShowOpponentContainer(false);
    // The reply may come late. It is dropped if the panel no longer takes taps or has another view
    // model by then. The weak pointer remembers who asked without keeping that model alive, and
    // WhileAlive covers the panel itself.
    auto fill = [this, asker = std::weak_ptr(gameResultViewModel)](const EntryResults& entries) {
        if (TakesTaps() && asker.lock() == gameResultViewModel) UpdateCards(entries);
    };
    // A BattleId that isn't a number starts no request, so the cards aren't filled.
    if (auto eventId = Parse<int64_t>(gameResultViewModel->BattleId))
        tournament::TournamentSessionUseCase::Instance()->GetEventEntryResult(*eventId, WhileAlive(this, fill));
}

void TournamentResultsPanel::UpdateCards(const EntryResults& entryResults) {
    // The base update waits for the reply too, which is why it is called here and not in
    // UpdatePlayerCard.
    GameResultScreenPanel::UpdatePlayerCard();
    const ResultViewModelBase& model = *gameResultViewModel;
    AsyncTournamentResult* own = model.OwnStanding();
    if (!own) return;
    auto event = model.FindEvent();
    bool hasMetLive = event && event->IsMultiEntryTournament() && event->isSyncTournamentModeEnabled == true;
    if (model.battleSession && event) model.battleSession->NoteEntry(own->LatestEntryFeeIndex);
    // This writes to the standing itself, and must come before the card and ShowOpponent read the
    // result from it.
    if (hasMetLive) own->GameResult = ResultOfLatestGame(*own);
    Text champId = own->UserCharacter ? own->UserCharacter->CharacterId : Text::None();
    resultPlayerCards[0]->UpdatePlayerCardView(GetCardBackgroundUrl(champId, false), *own, model.BattleId, entryResults,
                                               model.IsResultOnlyView());
    // A result that is only being looked at ends here, with no opponent, no view report and no
    // change to the buttons.
    if (model.IsResultOnlyView() || !event) return;

    // A reference, so what is set here stays in the session for NewGameClick and OnLeaving.
    TournamentBiData& bi = model.battleSession->TournamentBiData;
    bi.EntryResult = entryResults;
    bi.CurrentScore = own->Score.value_or(0);
    if (hasMetLive) ShowOpponent(entryResults, own->GameResult == GameResult::WIN);
    TournamentResultBi::For(*event).SendViewOpenBi(bi, model.ResultText());
    // With a slow server the buttons stand already, and know nothing of this entry.
    if (buttonsContainer && buttonsContainer->ActiveInHierarchy()) SetUpActionButtons();
}

// The opponent is the first player of the session who isn't the user. His result mirrors the
// player's: LOSE if the player has won, and WIN in every other case.
void TournamentResultsPanel::ShowOpponent(const EntryResults& entryResults, bool hasPlayerWon) {
    const BattleSession& session = *gameResultViewModel->battleSession;
    auto opponent = std::ranges::find_if_not(session.matchPlayers, &LeanUser::IsSelf);
    // Checked before the container is shown, so that no empty card appears.
    if (opponent == session.matchPlayers.end() || resultPlayerCards.size() < 2) return;
    ShowOpponentContainer(true);
    AsyncTournamentResult result{.UserModel = *opponent,
                                 .GameResult = hasPlayerWon ? GameResult::LOSE : GameResult::WIN};
    // If the session has no record of his play, the score stays unset and the card shows "?".
    if (const GameSessionPlayer* played = session.gamePlayersMap.Find(opponent->UserId.Str()))
        result.Score = played->score;
    if (opponent->CharacterModel) result.UserCharacter = EnteredChamp(*opponent->CharacterModel);
    if (opponent->CustomGameData.IsEmpty()) CustomLogger::Log("opponent CustomGameData data not found");
    resultPlayerCards[1]->UpdatePlayerCardView(GetOpponentBackgroundUrl(*opponent), result,
                                               gameResultViewModel->BattleId, entryResults, false);
    // Runs after both cards are filled, because it hides the winner's label and sets the win
    // indicator from isPlayerWinner.
    for (const auto& card : resultPlayerCards) card->ShowSyncTournamentResultsLabel();
}

void TournamentResultsPanel::ShowOpponentContainer(bool show) {
    if (resultPlayerCards.size() > 1) SetVisible(resultPlayerCards[1]->Owner().Parent()->Parent(), show);
}

void TournamentResultsPanel::CreateRewardValues() {
    if (const AsyncTournamentResult* own = gameResultViewModel->OwnStanding()) {
        // Cash and bonus are added into one real-money reward: 2 in cash and 1 in bonus show as 3.
        auto won = tournament::PrizeSums::Of(own->RealReward, {});
        CreateRealCurrencyReward(won.cash + won.bonus);
        CreateVirtualCurrencyReward(own->VirtualRewards);
    }
    GameResultScreenPanel::CreateRewardValues();
}

void TournamentResultsPanel::NewGameClick() {
    const ResultViewModelBase& model = *gameResultViewModel;
    // A player who can't pay is reported as having met a popup, not as having started a new match.
    // The report goes out before the base acts on the click.
    bool cannotPay = model.InsufficientBalance();
    if (auto event = model.PlayedEvent())
        TournamentResultBi::For(*event).SendClickBi(cannotPay ? "popup" : "click",
                                                    model.battleSession->TournamentBiData, model.ResultState(),
                                                    cannotPay ? "insufficient_balance" : "new_match");
    GameResultScreenPanel::NewGameClick();
}

void TournamentResultsPanel::OnLeaving() {
    const ResultViewModelBase& model = *gameResultViewModel;
    if (auto event = model.PlayedEvent())
        TournamentResultBi::For(*event).SendClickBi("click", model.battleSession->TournamentBiData, model.ResultText(),
                                                    "continue");
    GameResultScreenPanel::OnLeaving();
}

}
