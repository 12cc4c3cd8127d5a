#pragma once

#include <memory>

#include "game/ui/panel/Panel.h"

namespace battle {

class ConnectionStatusView;
class GamePlayTopView;
class GamePlayViewModel;
class GameStatusView;
class MatchMakingPanel;
struct GameSessionFreqUpdate;
struct GameSessionUpdate;

/// What lies over a running match, which is seen and played through it: the top bar and the strips. Until the match
/// begins it drives the matchmaking screen. It also watches the device's internet, and limits the wait for the result.
class GamePlayPanel : public Panel {
public:
    /// Seconds that the result is awaited while the channel is connected, and in any case.
    static constexpr float kWaitForResultScreenTime = 5, maxWaitForResultScreenTime = 20;

    Ref<GamePlayTopView> gamePlayTopView;
    Ref<ConnectionStatusView> connectionStatusView;
    Ref<GameStatusView> gameStatusView;
    Ref<SceneObject> resultWaitView;
    /// The end is told in the strip, instead of by the result-wait view.
    bool showEndGameWaitingScreen = true;

    /// Its template.
    static void Register();
    /// Leaves only the lobby below the match.
    static void HidePreviousPanels();

    /// Before it is shown. It lets go when it is hidden.
    void SetViewModel(std::shared_ptr<GamePlayViewModel> model) { viewModel = std::move(model); }
    void HandleConnection();
    void SetUpResultWaitView(bool isWaiting) { resultWaitView->SetActive(isWaiting); }

    void OnCreated() override;
    void Show() override;
    void Hide() override;
    void OnReturn(PanelType) override {}
    bool OnDeviceBack() override { return true; }
    void OnFrame() override;

private:
    bool IsCourtInUse() const;
    void OnUpdate(const GameSessionUpdate& update);
    void OnFrequentUpdate(const GameSessionFreqUpdate& update);
    void TellMatchMaking(MatchMakingPanel& panel, const GameSessionUpdate& update);
    void OnStartPlaying(int32_t totalTime);
    void ShowEnd(const GameSessionUpdate& update);
    void WaitForResult(GamePlayViewModel& model);
    void WatchInternet(GamePlayViewModel& model);

    std::shared_ptr<GamePlayViewModel> viewModel;
    Subscription updates_, frequentUpdates_;
    bool isDisconnected = false;
    bool waitingForResultScreen = false;
    float waitingTime = 0;
};

}
