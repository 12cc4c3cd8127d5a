#pragma once

#include "game/battle/gameplay/bridge/IEmbeddedGameStateListener.h"
#include "game/battle/matchmaking/IMatchmakingClosure.h"
#include "game/battle/matchmaking/MatchmakingResponse.h"
#include "game/battle/matchmaking/PvpMatchRequestMessage.h"
#include "game/common/threading/Observable.h"
#include "game/common/threading/Timer.h"
#include "game/messaging/IMessageService.h"

namespace gameContent {
struct GameData;
}

namespace battle {

ENUM(MatchStatus, Running, Found, StartAsync, Failed, LimitReached)
ENUM(GameLoadingStatus, NOT_LOADED, LOADING, LOADED)

/// One search for an opponent. It loads the game, pings the regions and asks the server again and again, all side by
/// side, and moves the flow on when the match is settled and its game is there. Its closure hears of it once.
class VoMatchMakingViewModel : public Object,
                               public messaging::IConnectionStatusHandler,
                               public messaging::IMessageReceiver,
                               public IEmbeddedGameStateListener {
public:
    using Players = std::vector<authentication::LeanUser>;

    std::string GameBackgroundImage;
    std::string GameBannerUrlString;
    /// The seconds of this search so far. While the players get ready the screen counts it down.
    Observable<int32_t> RemainingTime{0};
    Observable<MatchStatus> MatchStatusObservable{MatchStatus::Running};
    Observable<Players> PlayersArray;
    std::shared_ptr<gameContent::GameData> GameData;
    battle::GameLoadingStatus GameLoadingStatus = battle::GameLoadingStatus::NOT_LOADED;
    std::shared_ptr<BattleSession> battleSession;

    VoMatchMakingViewModel(std::shared_ptr<gameContent::GameData> gameData, std::shared_ptr<BattleSession> session,
                           Ref<messaging::IMessageService> messageService, Ref<IMatchmakingClosure> closure);
    ~VoMatchMakingViewModel() override;

    /// In seconds.
    int32_t MatchmakingTime() const;
    /// Between two requests, in milliseconds.
    int64_t RetryTime() const;

    // From the screen.
    void ViewDidLoad() {}
    void OnViewDidAppear();
    void RetryClicked();
    void CloseClicked();

    void SetGameStatus(battle::GameLoadingStatus status);

    void OnStreamConnectionTimeOut() override;
    void OnStreamDisconnected() override;
    void OnStreamConnected() override;
    void OnSubscribedToItemName(const std::string& itemName) override;
    void OnUnSubscribedFromItemName(const std::string& itemName) override;
    void OnMessageReceived(const std::string& message) override;
    void OnGameStateUpdated(const GamePlayUpdate& playUpdate) override;

private:
    using Answer = MatchmakingResponse<MatchFoundResponse>;
    static constexpr int32_t UsualBuffer = 3;

    void LoadGame();
    void StartPingingServer();
    Routine IdentifyServersForMatchmaking();
    Routine PingRegions();
    void StartMatchmaking(bool force);
    void StopMatchmaking();
    std::string ItemName() const;
    void Subscribe();

    void StartTimer();
    void TimerFired();
    void SendMatchRequestIfDue();
    void Fail();

    void OnAnswer(const Answer& answer);
    void OnPartialMatch(const Answer& answer);
    void OnMatch(const Answer& answer);
    void RevealAsyncBot();
    void CheckAndGoToBattle();
    bool IsOver() const { return isCloseClicked_ || hasMovedOn_; }

    Ref<messaging::IMessageService> messageService_;
    Ref<IMatchmakingClosure> matchMakingClosure_;
    std::shared_ptr<EmbeddedGameHandler> embeddedGameHandler_;
    const std::shared_ptr<Timer> timer_ = Timer::Get(), botRevealTimer_ = Timer::Get();
    /// Ends a search whose first request never gets out.
    const std::shared_ptr<Timer> silenceTimer_ = Timer::Get();

    std::optional<PvpMatchRequestMessage> matchRequestMessage_;
    int32_t currAttemptCount_ = 0;
    /// Device milliseconds.
    int64_t lastRequestTime_ = 0;
    int32_t matchmakingTimeoutBuffer_ = UsualBuffer;
    int32_t revealTime_ = 0;
    bool isLSConnected_ = false, subscribedToLSCalled_ = false, subscribedToLSSuccess_ = false;
    bool matched_ = false, hasLoadFailed_ = false, hasMovedOn_ = false, isCloseClicked_ = false;

    std::optional<Regions> availableRegions_;
    bool isPinging_ = false;
    Running startPingRoutine_;
    std::vector<Running> pingRoutineList_;
};

}
