#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/Image.h"
#include "game/battle/matchmaking/MatchMakingPanel.h"
#include "game/battle/matchmaking/scripts/MatchMakingCharacters.h"
#include "game/battle/matchmaking/scripts/RotatingTips.h"
#include "game/gameContent/EventList.h"

namespace battle::scripts {

/// The game's own matchmaking screen. It chooses and reveals the opponent's champ, and holds the match back until that
/// one has shown its move.
class MatchMakingPanel : public battle::MatchMakingPanel {
public:
    /// For whoever shows the toasts of quests.
    static inline Global<Event<>> HideQuestToast;

    Ref<Label> eventNameText;
    /// Its grandparent is the whole prize block.
    Ref<HorizontalLayout> prizeLayoutGroup;
    Ref<Label> rewardText;
    Ref<Image> rewardIcon;
    /// The grounds of the usual modes, and of battles.
    Ref<SceneObject> syncContent, battleBG;
    Ref<RotatingTips> tips;
    Ref<MatchMakingCharacters> matchMakingCharacters;
    /// The faces that roll through the place which is searched for.
    Ref<SceneObject> m_ProfileScroll;

    // Where the opponent will stand.
    Ref<SceneObject> dummyCharcterImage;
    /// On it while one is searched for.
    Ref<SceneObject> passingFaces;
    Ref<Image> opponentScroller, opponentGroundShadow;
    std::vector<std::shared_ptr<Sprite>> opponentShadows;
    /// Covers the opponent of an asynchronous match.
    Ref<CanvasGroup> mysteryBotCG;
    /// More for such a match; each may be absent.
    Ref<Image> botImage;
    Ref<Label> matchedAgainstText, countDownTimer;

    /// It stays until the reveal is over, and then lets the match begin.
    void Hide() override;
    void StartMatchMaking(const Players& players, int maxPlayer) override;
    /// One second of the countdown to an asynchronous opponent; false when it is over.
    bool AsyncTimerTick();
    void OnDisabled() override;

private:
    void SetUpView() override;
    void UpdateUIOnSearchFailed() override;
    void Open();
    void ShowPrize(const gameContent::BattleEvent& event);
    void ShowSearching();
    void ShowSearchLook(bool searching);
    Routine ShowSearchingOpponents();

    void MatchStatusObservableOnOnChangedEvent(MatchStatus status);
    void ChooseOpponent();
    Routine BotGearSetup(character::Item champ);
    void EndMatchStatusChanged(const character::Item& champ);
    void RevealAsyncOpponent();
    void Reveal(const character::Item& champ);
    Routine HideWhenAnimationComplete();

    Subscription statusObserver_;
    Running silhouettes_, botSetup_, hiding_;
    int botRevealTime_ = 0;
    /// Game time from which the screen may go.
    double waitUntil_ = 0;
};

}
