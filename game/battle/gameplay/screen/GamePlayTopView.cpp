/*
 * Fills the top bar from a battle session, then changes single parts of it as scores, time and
 * leavers come in. Two players get the fixed cards; three or more get cloned tiles, kept in
 * scoreViews and found by user id through scoreViewsMap. UpdateBattleInfo has to run first, since
 * a score goes to a card whenever the map has no tile for its user.
 */
#include "game/battle/gameplay/screen/GamePlayTopView.h"

#include "engine/text/Strings.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleSession.h"
#include "game/core/text/IntExtensions.h"
#include "game/gameContent/data/GameData.h"

namespace battle {

using authentication::LeanUser;

void ProfileView::Show(const LeanUser& player) {
    // Labels read tags as markup, so those in a name are taken out.
    nameText->text = StripTags(player.UserName.Str());
    scoreText->text = "0";
    othersProfilePicUpdater->SetPic(&player, nullptr);
}

void ScoreView::Show(const LeanUser& player) {
    // A reused tile may still be dimmed by ShowLeft.
    canvasGroup->alpha = 1;
    scoreText->text = "0";
    othersProfilePicUpdater->SetPic(&player, nullptr);
}

void ScoreView::ShowLeft() {
    canvasGroup->alpha = 0.5f;
    scoreText->text = "Left";
}

void GamePlayTopView::UpdateBattleInfo(const BattleSession& session) {
    scoreViewsMap.clear();
    const gameContent::GameData& game = *session.gameData;
    bool isShown = !game.gameControlParams.shouldHidePlayerInfoInNativeCode;
    Owner().SetActive(isShown);
    if (!isShown) return;
    ShowPlayers(session.matchPlayers);
    // A negative duration marks a game counted in rounds; zero still counts as timed.
    bool isTimed = game.Duration() >= 0;
    timerHolder->SetActive(isTimed);
    roundHolder->SetActive(!isTimed);
    if (isTimed) {
        UpdateRemainingTime(game.Duration());
        timerFill->fillAmount = 1;
    } else if (game.RoundCount() >= 2) {
        UpdateRoundLabel(game.RoundCount());
    }
}

void GamePlayTopView::ShowPlayers(const std::vector<LeanUser>& players) {
    if (players.size() < 2) return;
    twoUserViewHolder->SetActive(players.size() == 2);
    multipleUserViewHolder->SetActive(players.size() > 2);
    if (players.size() > 2) return ShowTiles(players);
    for (const LeanUser& player : players) (player.IsSelf() ? myProfile : opponentProfile)->Show(player);
}

void GamePlayTopView::ShowTiles(const std::vector<LeanUser>& players) {
    // Tiles are added but not removed. After a match of five, a match of three reuses the first
    // three and hides the other two.
    while (scoreViews.size() < players.size())
        scoreViews.push_back(Clone(scoreViewTemplate, multipleUserViewHolder)->Get<ScoreView>());
    for (size_t i = 0; i < scoreViews.size(); ++i) {
        scoreViews[i]->Owner().SetActive(i < players.size());
        if (i >= players.size()) continue;
        scoreViews[i]->Show(players[i]);
        scoreViewsMap[players[i].UserId] = scoreViews[i];
    }
}

void GamePlayTopView::UpdatePlayerScore(const std::string& userId, int32_t score) {
    std::string text = IntExtensions::FormatUsingAbbrevation(score, 10000);
    if (auto tile = scoreViewsMap.find(userId); tile != scoreViewsMap.end())
        tile->second->scoreText->text = text;
    else
        (authentication::UserService::GetUserId() == userId ? myProfile : opponentProfile)->scoreText->text = text;
}

void GamePlayTopView::UpdatePlayerLeft(const std::string& userId) {
    // With two players the map is empty, so nothing changes.
    if (auto tile = scoreViewsMap.find(userId); tile != scoreViewsMap.end()) tile->second->ShowLeft();
}

}
