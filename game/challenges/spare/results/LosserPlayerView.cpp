/*
 * Fills one line of a result with a player's name, picture and score; a controller looked up on
 * creation decides whether an abandoned game may be named in place of the score.
 */
#include "game/challenges/spare/results/LosserPlayerView.h"

#include "game/battle/results/views/PlayerCard.h"

namespace battle {

void LosserPlayerView::UpdatePlayerView(const UserPvpSessionSummary& summary) {
    const authentication::LeanUser* user = summary.UserModel ? &*summary.UserModel : nullptr;
    nameText->text = user ? StripTags(user->UserName.Str()) : "";
    // A picture that already shows this user is left as it is.
    if (profilePicUpdater && !profilePicUpdater->Shows(user)) profilePicUpdater->SetPic(user, nullptr);
    scoreLabel->text = ScoreText(summary);
}

std::string LosserPlayerView::ScoreText(const UserPvpSessionSummary& summary) const {
    if (summary.Result == GameResult::GAME_STARTED || summary.Result == GameResult::AWAITING_RESULT) return "-";
    // Without a controller the abandoned text is allowed.
    bool maySaySo = !losserPlayerViewController || losserPlayerViewController->CanShowAbandonedInScoreLabel();
    if (summary.GameAbandoned == true && maySaySo) return PlayerCard::ABANDONED_TEXT;
    return summary.FinalScore ? ToText(*summary.FinalScore) : "";
}

}
