/*
 * Draws one player of a result and keeps track of whether he has won and whether that may be shown
 * at once. Both forms of UpdatePlayerCardView store the battle, set the score and meet in
 * ShowPlayer, which handles name, portrait, picture and winner's label. Several of these steps are
 * virtual, so a derived card can change them without repeating the rest. If the winner isn't shown
 * at once, SetWinnerTextEnabled reveals him later from the stored flags. CleanUp resets the card
 * between matches.
 */
#include "game/battle/results/views/PlayerCard.h"

#include "game/character/portrait/CharacterRenderer.h"
#include "game/common/images/AddressOf.h"
#include "game/common/images/Pixvane.h"
#include "game/ui/OptionalParts.h"

namespace battle {

using authentication::LeanUser;

std::string PlayerCard::NameOf(const std::optional<LeanUser>& user, bool isSelf, std::optional<GameResult> result) {
    // This comes before the user is looked at, so it holds even without one; otherwise a missing
    // user gives an empty name.
    if (isSelf && result == GameResult::INTERNET_DISCONNECTED) return ABANDONED_TEXT;
    return user ? StripTags(user->UserName.Str()) : "";
}

void PlayerCard::UpdatePlayerCardView(const std::string& characterImageURL, const UserPvpSessionSummary& summary,
                                      const std::string& battleId, bool showWinnerImmediately) {
    this->battleId = battleId;
    SetScore(summary.FinalScore);
    ShowPlayer(characterImageURL, summary.UserModel, summary.IsSelf(), summary.Result, showWinnerImmediately);
}

void PlayerCard::UpdatePlayerCardView(const std::string& characterImageURL,
                                      const tournament::AsyncTournamentResult& tournamentResult,
                                      const std::string& battleId, const EntryResults&, bool showWinnerImmediately) {
    const std::optional<LeanUser>& user = tournamentResult.UserModel;
    this->battleId = battleId;
    SetScore(tournamentResult.Score);
    ShowPlayer(characterImageURL, user, user && user->IsSelf(), tournamentResult.GameResult, showWinnerImmediately);
    CustomLogger::Log(fmt::format("isPlayerWinner: {} showWinnerImmediately: {}", EnumName(tournamentResult.GameResult),
                                  ToText(showWinnerImmediately)));
}

void PlayerCard::ShowPlayer(const std::string& imageUrl, const std::optional<LeanUser>& user, bool isSelf,
                            std::optional<GameResult> result, bool showWinnerImmediately) {
    SetUsername(NameOf(user, isSelf, result));
    SetUserNameBG(true);
    // Only a definite LOSE brings the beaten portrait and the grey-blue tint. A tie, a cancelled
    // match or no result at all looks the same as a win here.
    bool hasLost = result == GameResult::LOSE;
    LoadCharacterImage(hasLost ? character::CharacterRenderer::BeatenUrl(imageUrl) : imageUrl);
    characterBG->color = hasLost ? Color(0.62f, 0.66f, 0.76f) : Color();
    LoadNftProfilePic(user ? &*user : nullptr);
    SetWinnerDisplayedImmediately(showWinnerImmediately);
    // Set after SetWinnerDisplayedImmediately, so an override of that method still sees the
    // previous player's value. The label needs both flags: a winner who may not be shown yet stays
    // unnamed.
    isPlayerWinner = result == GameResult::WIN;
    SetVisible(winnerLabel, showWinnerImmediately && isPlayerWinner);
}

void PlayerCard::SetUsername(const std::string& username) { userName->text = username; }
void PlayerCard::SetUserNameBG(bool active) { SetVisible(userNameBG, active); }
void PlayerCard::SetScore(std::optional<int32_t> score) { scoreText->text = score ? ToText(*score) : "?"; }

void PlayerCard::SetWinnerDisplayedImmediately(bool displayImmediately) {
    isWinnerDisplayedImmediately = displayImmediately;
}

// A portrait is made anew under the same name when the champ's gear changes.
void PlayerCard::LoadCharacterImage(const std::string& characterImageURL) {
    // The old loader and sprite go before the new load begins. The image stays disabled until the
    // loaded action runs, so no blank frame shows in between.
    ClearImage();
    Pixvane& loader = Pixvane::Get();
    // Kept so that ClearImage can destroy the loader's object later.
    imageLoader_ = &loader.Owner();
    loader.load(AddressOf(characterImageURL))
        .into(characterBG)
        .setCached(!Contains(characterImageURL, "CharRender"))
        .withLoadedAction(WhileAlive(this, [this] { characterBG->SetEnabled(true); }))
        .start();
}

void PlayerCard::ClearImage() {
    Destroy(imageLoader_);
    characterBG->sprite = nullptr;
    characterBG->SetEnabled(false);
}

void PlayerCard::LoadNftProfilePic(const LeanUser* user) {
    // The picture is set only if the updater doesn't show this user already, which spares a
    // needless reload.
    if (nftProfilePicUpdater && !nftProfilePicUpdater->Shows(user)) nftProfilePicUpdater->SetPic(user, nullptr);
}

// Overwrites a card that has already been filled. Clearing isPlayerWinner matters as much as
// hiding the label, because SetWinnerTextEnabled would otherwise bring it back.
void PlayerCard::UpdateForPending(bool isAsync) {
    SetUsername(isAsync ? SEARCHING_OPPONENT : WAITING_FOR_RESULT);
    SetUserNameBG(true);
    SetScore(0);
    isPlayerWinner = false;
    SetVisible(winnerLabel, false);
}

void PlayerCard::SetWinnerTextEnabled() {
    // A winner shown at once was already handled in ShowPlayer, so nothing is left to do.
    if (!isWinnerDisplayedImmediately) SetVisible(winnerLabel, isPlayerWinner);
}

// Exactly one of the two indicators is switched on here. The tournament variant sets only the one
// for a win and leaves the other untouched.
void PlayerCard::ShowBattleResultsLabel() {
    ShowSyncTournamentResultsLabel();
    SetVisible(battlePlayerLoseIndicator, !isPlayerWinner);
}

void PlayerCard::ShowSyncTournamentResultsLabel() {
    SetVisible(winnerLabel, false);
    SetVisible(battlePlayerWinIndicator, isPlayerWinner);
}

void PlayerCard::CleanUp() {
    ClearImage();
    SetUsername("");
    // Written directly because SetScore is virtual and a tournament card's version does nothing,
    // so the old score would stay.
    scoreText->text = "?";
    isPlayerWinner = isWinnerDisplayedImmediately = false;
    for (const auto& part : {userNameBG, winnerLabel, battlePlayerWinIndicator, battlePlayerLoseIndicator})
        SetVisible(part, false);
    if (nftProfilePicUpdater) nftProfilePicUpdater->SetUnknownPic();
}

}
