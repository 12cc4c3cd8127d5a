#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/match/abilities/ActiveGearStatsData.h"
#include "game/match/scene/Part.h"
#include "game/match/scene/RalvantoGameSpecificData.h"
#include "game/match/scene/SceneParts.h"
#include "game/match/simulation/MatchView.h"

namespace match {

class AdaptiveBot;
class BotAbilityHelper;
class BotPlay;
class EnvironmentManager;
class FingerTrail;
class GameInstance;
class LoadCharacters;
class NetworkManager;
class Player;
class PlayerMoveAcceptor;
class ServiceCourt;
class TrajectoryDisplay;

/// The hub of the match scene: it starts a match, shows what the simulation reports, leads from one serve to the next,
/// and ends the match with the report to the host. Every part of the scene is found through its references.
class GameManager : public engine::Component, public MatchView {
public:
    static inline engine::Global<engine::Ref<GameManager>> Instance;

    // The scene's parts.

    engine::Ref<LoadCharacters> loadCharacters;
    engine::Ref<EnvironmentManager> environmentManager;
    engine::Ref<ServiceCourt> serviceCourt;
    engine::Ref<PlayerMoveAcceptor> playerMoveAcceptor;
    engine::Ref<TrajectoryDisplay> trajectoryDisplay;
    engine::Ref<FingerTrail> fingerTrail;
    /// The template of the ball's view.
    std::string ball;
    engine::Ref<engine::SceneObject> canvas;
    engine::Ref<engine::Animator> hudAnimator, countDown, countDownTimeout;
    engine::Ref<engine::Label> countdownServeText, speedometer;
    engine::Ref<engine::CanvasGroup> waitingForOpponentMessage;
    engine::Color splatColor{1, 1, 1, 0};

    Part<IPlayerHud> playerHud, opponentHud;
    Part<IBannerMessage> bannerMessage;
    Part<IAnnouncer> announcerSfx;
    Part<IPointScreen> pointScreen;
    Part<IResultSign> resultSign;
    Part<IBattleMode> battleMode;
    Part<IVisitors> visitors;
    Part<IReferees> referees;
    Part<IConfetti> confetti;
    Part<IEnvironmentSfx> environmentSfx;
    Part<ICameraMovement> cameraMovement;
    Part<IGearAbilityUi> gearAbilityUi;
    Part<IAbilityUnlocks> abilityUnlocks;
    Part<IPowerUpFeeds> powerUpFeeds;
    Part<IPractice> practice;
    Part<IBullseyeTraining> bullseyeTraining;
    Part<ITutorial> tutorial;
    Part<IStoryDialog> storyDialog;
    Part<ICheatHud> cheatHud;
    Part<IHarnessMenu> characterSelector;

    /// The two characters, while they are loaded.
    engine::Ref<Player> player;
    engine::Ref<BotPlay> opponent;
    Part<ICharacterView> playerView, opponentView;
    engine::Ref<BotAbilityHelper> botAbilities;
    engine::Ref<AdaptiveBot> adaptiveBot;

    // The match.

    std::string userName;
    std::string gameServerAddress;
    /// The settings that the next bot plays with; -1: by the match's level. It holds for one match.
    int botID = -1;
    /// While it is off, a networked match doesn't begin: a lesson gets ready.
    bool fuePracticeReadyToStart = true;
    /// Between a point and the next serve.
    bool resetting = false;
    bool storyModeMatch = false;
    /// The opponent wasn't ready when the player's serve began.
    bool opponentWaitForServeTimeout = false;
    /// The host has started play.
    bool matchCanStart = false;
    /// The ball splashes at its next bounces: an ace.
    bool playerSplatBounce = false;
    /// No serve follows a point.
    bool playerServeOnly = false;
    /// Adaptive bots that the match has used.
    std::vector<std::string> roundWiseAdaptiveBotId;
    /// In this match, by gear item.
    std::vector<ActiveGearStatsData> activeGearStatsData;
    AnnounceType announceType = AnnounceType::NoAnnouncement;
    std::optional<MessageItem> officiationMessage;

    /// A start routine has loaded the characters.
    engine::Event<> GameReady;
    /// A session exists.
    engine::Event<> OnStartMatch;
    /// An ability works: does it target the player, and did the opponent use it.
    engine::Event<const gear::GearAbilities&, bool, bool> OnStatModificationsStarted;
    engine::Event<const gear::GearAbilities&, bool> OnStatModificationsEnded;

    /// Empty before a session exists and after its end.
    engine::Ref<GameInstance> game() const;
    /// The same for whoever doesn't know the scene; empty without one.
    static engine::Ref<GameInstance> CurrentGame();
    bool InBattle() const;

    // Starting a match: GameManagerStart.cpp.

    void StartBotMatch(std::string botName, GameMode gameMode, std::optional<RalvantoGameSpecificData> data);
    void StartPractice(ITutorial::Callbacks callbacks);
    void StartFTUE(ITutorial::Callbacks callbacks);
    void StartBullseyeMatch(BullseyeMatch settings, bool soloMode);
    void PlayersReady(GameMode gameMode, std::optional<RalvantoGameSpecificData> data);

    // Serves and what follows a point: GameManagerServe.cpp.

    void PrepareForServe();
    void GoToServePositions();

    // The end: GameManagerEnd.cpp.

    void OnGameCompleted(bool wonMatch, bool dropOut);

    // For the developers' overlay, in matches on this phone alone: ends the match (won, lost, won as it stands), and
    // counts one of `DarizeStatsEnum` up.

    void OnDebugMatchStateChanged(int val);
    void OnDebugQuestProgress(int val);

    // In between.

    void AddAdaptiveBotId(const std::string& id);
    void UpdateOpponentBotId(const std::string& id) { cheatHud->ShowBotId(id); }
    void OnPingValueRecieved(int pingValue, bool isLocalPlayerPing);
    /// Of the own connection, in this match.
    int TotalPingRequests = 0;
    int TotalTimesPingWasHigh() const { return static_cast<int>(highPingValues_.size()); }
    int GetMedianPingValue();
    void StatModificationStarted(const gear::GearAbilities& ability, const std::string& target, bool triggerMessage,
                                 bool opponentRequested);
    void StatModificationEnded(const gear::GearAbilities& ability, const std::string& target, bool triggerMessage);
    void onPlayerAbandoned();
    void ShowMenu();
    void DestroyBall();
    void CleanUp(bool matchMakingFailed);

    void OnCreated() override;
    void OnStart() override;
    void OnFrame() override;
    void OnFixedStep() override;
    void OnAppPaused(bool paused) override;
    void OnAppQuit() override;
    void OnDestroyed() override;

    // What the simulation shows.

    bool HasBall() const override;
    void CreateBall(engine::Vec3 position, bool playerCreated) override;
    void BallHit(const Hit& hit) override;
    void BallMissed(bool playerHit, engine::Vec3 velocity, engine::Vec3 position) override;
    void BallBounce(engine::Vec3 position, bool crit, bool slam) override;
    void StartEnginePhysics(engine::Vec3 velocity, bool netHit) override;
    void ClearBallTrail() override;
    void SetServeSpeedometer(float speed) override;
    void HideServiceCourt() override;
    void ShowOpponentBounds(float seconds) override;
    void BallHitNet() override { playerView->NetHit(); }
    void PlayerBoundsHit() override;
    void EndPlay() override;
    void OfficiateBanner(const std::string& message, bool playerCall, bool goodForPlayer1) override;
    void BallOOB(bool playerHit) override;
    void AnnounceBallHitNet(bool playerHit) override;
    void DoubleFault() override { announcerSfx->Announce(AnnounceType::DoubleFault); }
    void ServeFault() override { StartRoutine(AfterFault()); }
    void ResetAnnouncement() override;
    void OnServiceAce(bool byOpponent) override;
    void OnRiskyAffair() override { environmentSfx->RiskyAffair(); }
    void OnLongRally(bool start) override;
    void UpdateDamage(bool player, bool opponent) override { battleMode->UpdateDamage(player, opponent); }
    void ResetShot() override { StartRoutine(ResetShotOnceLoaded()); }
    void SetScores(bool playerHasAdvantage, bool opponentHasAdvantage) override;
    void ShowBattleWinBanner(bool won) override { bannerMessage->ShowBattleWinBanner(won); }
    void PlayChromeConfetti() override { confetti->PlayConfetti(ConfettiType::Chrome); }
    void PointOver(bool won, bool playConfetti, bool decided) override;
    void SyncBattle() override { battleMode->SyncData(); }
    void UpdateBotConfig(int pointDifference) override;
    bool MatchCanStart() const override { return matchCanStart; }
    void SetServer(bool player) override { StartRoutine(player ? PlayerServe() : OpponentServe()); }
    void ShowEncouragingText(const std::string& text, float seconds) override {
        playerView->ShowText(text, {0, 0, 1, 1}, seconds);
    }
    void SetQuestInfoText(const std::string& text) override { playerHud->SetQuestInfoText(text); }
    void SetBadPingVisible(bool visible, bool localPlayer) override;
    void ShowWaitingForOpponentMessage(bool show) override;
    bool MissedLastShot() const override;
    bool PlayerWasInRange() const override;
    bool AllowSlowdown() const override;
    void OpponentCritShot() override { opponentView->CritShot(); }
    void OpponentSlamShot() override { opponentView->SlamShot(); }
    void StatModificationStarted(const gear::GearStatModHolder& ability, const std::string& target) override;
    void StatModificationEnded(const gear::GearAbilities& ability, const std::string& target) override {
        StatModificationEnded(ability, target, false);
    }

private:
    /// How the score stands, as far as it changes what is shown and called.
    struct Standing {
        bool playerMatchPoint = false, opponentMatchPoint = false;
        bool playerHasAdvantage = false, opponentHasAdvantage = false;
        bool deuce = false, all = false;
        /// Nobody can lose the lead any more, or it takes a point to equal it.
        bool complete = false;

        bool IsMatchPoint() const { return playerMatchPoint || opponentMatchPoint; }
        bool HasAdvantage() const { return playerHasAdvantage || opponentHasAdvantage; }
    };
    struct Names {
        std::string player, opponent;
        std::string playerPicture, opponentPicture;
    };

    NetworkManager* Session() const;
    /// What shows this side's score in this kind of match.
    Part<IPlayerHud> Hud(bool ofPlayer) const;

    engine::Routine CheckAndReset(bool wonPoint, bool playConfetti);
    Standing GetStanding() const;
    engine::Routine AnnounceStanding(Standing standing);
    engine::Routine ShowPoint(bool wonPoint, Standing standing, int pointAudio);
    engine::Routine NextRound();
    bool IsPlayed() const;
    engine::Routine PlayerServe();
    engine::Routine OpponentServe();
    engine::Routine ServeTimeout();
    engine::Routine AfterFault();
    engine::Routine DelayedServiceAce(bool byOpponent);
    engine::Routine ShowServeSpeed(float speed);
    engine::Routine ResetShotOnceLoaded();
    /// Shows the waiting banner, if this match shows such ones.
    bool ShowOfficiationMessage();

    void StopLastMatch();
    void ListenToCheats(bool listen);
    void StartLocal(std::string botName, GameMode gameMode, std::optional<RalvantoGameSpecificData> data,
                    ITutorial::Callbacks callbacks);
    engine::Routine StartLocalMatch(std::string botName, GameMode gameMode,
                                    std::optional<RalvantoGameSpecificData> data, ITutorial::Callbacks callbacks);
    engine::Routine StartNetworkedMatch(GameMode gameMode, std::optional<RalvantoGameSpecificData> data);
    engine::Routine StartLocalBullseye(BullseyeMatch settings, bool soloMode);
    void EndBullseye(bool wonMatch, bool soloMode);
    void BeginSession(GameMode gameMode);
    void ShowSides(const Names& names, const std::optional<RalvantoGameSpecificData>& data);
    void PrepareBattleMode(const RalvantoGameSpecificData& data, const Names& names);
    engine::Routine ShowIntro();
    engine::Routine CountDown(bool playerServes, float seconds);
    void StopFingerTrail();

    engine::Routine End(bool wonMatch, bool dropOut);
    engine::Routine SwitchCameraToWinner(bool wonMatch);
    engine::Routine Celebrate(bool wonMatch);
    /// By who puts his phone away for long.
    bool MayBeAbandoned() const;
    /// To the host, once.
    void TellEnd(std::vector<int> statistics, std::vector<int> bullseyeScores);

    static engine::Routine DestroyCharacters(engine::Ref<engine::SceneObject> player,
                                             engine::Ref<engine::SceneObject> opponent);

    std::vector<int> highPingValues_;
    double nextSyncTime_ = 0;
    bool showingWaitingForOpponentMessage_ = false;
    /// False while the screen between two rounds of a battle is shown.
    bool battleCanProceed_ = true;
    /// Of the match that was started last: without it no routine goes on.
    engine::Ref<NetworkManager> session_;
    /// The match is over, and the host hasn't heard of it.
    bool owesEnd_ = false;
    /// A touch while no match is played: the celebration may end.
    bool continueToSubmit_ = false;
};

}
