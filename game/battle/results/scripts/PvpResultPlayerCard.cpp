/*
 * Both cards let PlayerCard fill in the player and then adjust what it has drawn, so the base call
 * comes first in the overrides that extend it. The plain card writes the winner's text at the two
 * moments when a winner can be named: at once, or later in the intro. The single player's card
 * swaps the name's background for a highlight when the old season best is beaten, and otherwise
 * shows the season's best score.
 */
#include "game/battle/results/scripts/PvpResultPlayerCard.h"

#include "game/character/CharacterDataHandler.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/OptionalParts.h"

namespace battle {

void PvpResultPlayerCard::SetWinnerDisplayedImmediately(bool displayImmediately) {
    PlayerCard::SetWinnerDisplayedImmediately(displayImmediately);
    // ShowPlayer calls this before it sets isPlayerWinner, so the text can depend on the flag
    // alone.
    if (displayImmediately) SetText(winnerText, WINNER);
}

void PvpResultPlayerCard::SetWinnerTextEnabled() {
    PlayerCard::SetWinnerTextEnabled();
    if (isPlayerWinner) SetText(winnerText, WINNER);
}

void SinglePlayPvpResultPlayerCard::UpdatePlayerCardView(const std::string& characterImageURL,
                                                         const UserPvpSessionSummary& summary,
                                                         const std::string& battleId, bool showWinnerImmediately) {
    PlayerCard::UpdatePlayerCardView(characterImageURL, summary, battleId, showWinnerImmediately);
    // An absent FinalScore compares as less than any number, so it is no new best. With an old
    // best of 300, a score of 300 isn't one either, but 301 is.
    bool isNewBest = summary.FinalScore > ReaderWriter::GetInt(Constant::TEMP_OLD_SEASON_HIGHSCORE);
    SetHighscoreBgVisibility(isNewBest);
    SetVisible(seasonHighscoreText, !isNewBest);
    // ShowPlayer has just switched this background on, so it can only be taken away after the base
    // call.
    SetUserNameBG(!isNewBest);
    SetText(seasonHighscoreText,
            Fill("Your season HIGH SCORE: {0}", ReaderWriter::GetInt(Constant::TEMP_CURRENT_SEASON_HIGHSCORE)));
}

void SinglePlayPvpResultPlayerCard::LoadNftProfilePic(const authentication::LeanUser* user) {
    // Without a user, or without custom game data for him, the picture is that of the champ now
    // selected.
    if (user && !user->CustomGameData.IsNone()) return PlayerCard::LoadNftProfilePic(user);
    if (nftProfilePicUpdater)
        nftProfilePicUpdater->SetPic(character::CharacterDataHandler::GetSelectedCharacterProfilePic(), false);
}

void SinglePlayPvpResultPlayerCard::SetHighscoreBgVisibility(bool enabled) { SetVisible(highscoreBG, enabled); }

void SinglePlayPvpResultPlayerCard::CleanUp() {
    PlayerCard::CleanUp();
    SetHighscoreBgVisibility(false);
    SetVisible(seasonHighscoreText, false);
}

}
