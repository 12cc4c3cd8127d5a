#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Button.h"
#include "game/battle/matchmaking/PlayersUIUpdater.h"
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"
#include "game/ui/panel/Panel.h"

namespace battle {

/// The screen of a search, and of the wait until all players are ready. One panel serves match after match.
class MatchMakingPanel : public Panel {
public:
    using Players = VoMatchMakingViewModel::Players;

    static inline Global<Event<>> OnMatchMakingScreenOpen;

    Ref<SceneObject> matchMakingHolder;
    /// Holds the button that tries again.
    Ref<SceneObject> errorHolder;
    Ref<Button> closeBtn;
    std::vector<Ref<MatchProfileEntity>> matchProfileEntities;
    LayoutGroupData twoPlayerProfileGroupInfo, nPlayerProfileGroupInfo;
    Ref<GridLayout> gridLayoutGroup;
    Ref<Rect> playersScrollRT, playerContainer;
    std::shared_ptr<Texture> bannerPlaceholderTexture;
    Ref<Label> timerText, titleText, statusText;
    Ref<RawImage> gameBanner;
    /// When a match is found the first leaps up, and the countdown takes its place.
    Ref<SceneObject> centerContent, countDown;
    Ref<Graphic> centerContentGlow, countDownGlow;
    Ref<Rect> titleTextParent;

    /// Begins the search.
    void SetViewModel(std::shared_ptr<VoMatchMakingViewModel> search);
    const std::shared_ptr<VoMatchMakingViewModel>& GetViewModel() const { return viewModel; }
    bool IsBattleSessionAnAsyncTournament() const;

    void Show() override;
    void Hide() override;
    /// Closes the search, if the close button shows.
    void OnBack() override;
    bool OnDeviceBack() override;
    void TryAgain();

    // While the players get ready.
    void UpdateToWaitingMessage();
    void UpdateWaitCountDown();
    void StopWaitCountDown();
    void UpdateInternetDisconnected();
    void OnGameStart();
    void ShowOpponentFailedToConnect();
    /// A new search after a lost opponent.
    virtual void StartMatchMaking(const Players& players, int maxPlayer);
    void UpdatePlayers(const Players& players, int maxPlayer, bool matchFound);
    static void FadeOut(Ref<Label> text);

    void OnCreated() override;
    void OnDisabled() override;

protected:
    virtual void SetUpView();
    virtual void UpdateUIOnSearchFailed() {}
    void SetUpPlayers();
    void ListenToBackKey(bool listen);

    std::shared_ptr<VoMatchMakingViewModel> viewModel;
    std::optional<PlayersUIUpdater> playersUIUpdater;

private:
    void BindView();
    void ShowStatus(MatchStatus status);
    void ShowSearchFailed(MatchStatus status);
    void UpdatePlayersView(const Players& players);
    /// Null hides a text.
    void Say(const char* title, const char* status);
    void SayStatus(const char* status, bool isTimerDisplays);
    void UpdateTitleTextLayout(bool isTimerDisplays);
    void AllowClosing(bool allowed);
    void MatchFound();
    void FadeInCountDownBG();
    void ResetMatchFound();

    std::vector<Subscription> bindings_;
    Running delayedDisplayWaitMesage_, hidingLoader_;
    std::vector<TweenHandle> foundTweens_;
    Vec3 centerContentOriginalPosition_;
    Color centerGlowOriginalColor_;
    bool listensToBackKey_ = false;
};

}
