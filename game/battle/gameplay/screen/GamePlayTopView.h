#pragma once

#include <map>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/authentication/LeanUser.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"

namespace battle {

class BattleSession;

/// One of two players in the top bar.
class ProfileView : public Component {
public:
    Ref<profile::OthersProfilePicUpdater> othersProfilePicUpdater;
    Ref<Label> nameText, scoreText;

    void Show(const authentication::LeanUser& player);
};

/// One of three or more.
class ScoreView : public Component {
public:
    Ref<CanvasGroup> canvasGroup;
    Ref<profile::OthersProfilePicUpdater> othersProfilePicUpdater;
    Ref<Label> scoreText;

    void Show(const authentication::LeanUser& player);
    void ShowLeft();
};

/// The bar above a game that doesn't show its players itself: who plays, the scores, and the time or the rounds left.
class GamePlayTopView : public Component {
public:
    Ref<ProfileView> myProfile, opponentProfile;
    Ref<SceneObject> timerHolder, roundHolder, multipleUserViewHolder, twoUserViewHolder, scoreViewTemplate;
    Ref<Image> timerFill;
    Ref<Label> timerText, roundText;
    /// Seconds.
    int32_t totalDuration = 0;

    void UpdateBattleInfo(const BattleSession& session);
    void UpdatePlayerScore(const std::string& userId, int32_t score);
    void UpdatePlayerLeft(const std::string& userId);
    void UpdateRoundLabel(int32_t rounds) { roundText->text = ToText(rounds); }
    void UpdateRemainingTime(int32_t seconds) { timerText->text = ToText(seconds); }
    void StartTimerAnimation(int32_t duration) { totalDuration = duration; }

private:
    void ShowPlayers(const std::vector<authentication::LeanUser>& players);
    void ShowTiles(const std::vector<authentication::LeanUser>& players);

    std::map<std::string, Ref<ScoreView>> scoreViewsMap;
    std::vector<Ref<ScoreView>> scoreViews;
};

}
