#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/app/Global.h"
#include "engine/date/DateTime.h"
#include "engine/event/Event.h"
#include "engine/event/Query.h"
#include "engine/routine/Routine.h"
#include "engine/text/Fill.h"
#include "game/gameContent/data/BattleMatch.h"
#include "game/match/simulation/MatchTypes.h"

namespace character {
struct CharacterModelInfoData;
}
namespace common {
class CustomLogger;
}
namespace gear {
class GearAbilityManager;
struct GearStatModHolder;
}

namespace messaging {
enum class LSConnStatus;
}

namespace match {

class BallStatus;
class CourtOption;
class DarizePlayer;
class IMatchOfficiator;
class IMatchSession;
class MatchView;
struct BattleRoundUpdate;
struct GameplayCharacterInfo;
struct GameSyncData;

/// A place as texts show it.
std::string Show(engine::Vec3 place);

/// One darize match: its rules, its score and its two sides. The same class runs on the match server, on a phone that
/// plays alone, and on each phone of a networked match. `player` is the near side (z > 0): player 1 on the server,
/// always the local user on a phone.
class GameInstance : public engine::Object {
public:
    using Champ = std::shared_ptr<character::CharacterModelInfoData>;

    GameInstance();
    ~GameInstance() override;

    // What the match works with, set by its session.

    MatchRole role;
    IMatchSession* session = nullptr;
    gear::GearAbilityManager* gearAbilities = nullptr;
    engine::Ref<common::CustomLogger> logger;
    /// Never null.
    MatchView* view;
    /// None: a court with plain values.
    const CourtOption* court = nullptr;

    static constexpr float maxClosePlayerDistance = 8;
    static constexpr float maxSlowMo = 0.02f;
    static constexpr float normalSpeed = 1;
    static constexpr float waitForPlayersReadyTimeout = 15;

    std::unique_ptr<BallStatus> ball;
    std::unique_ptr<DarizePlayer> player;
    std::unique_ptr<DarizePlayer> opponent;

    engine::Vec3 clientCollisionPoint{0, 0, 0};
    /// 0: no contact was reported.
    float clientCollisionTime = 0;
    bool firstServe = false;
    GameMode gameMode = GameMode::Normal;
    /// The server serves its last point of the turn.
    bool lastServeTurn = false;
    bool matchInProgress = false;
    bool IsOver() const { return hasStarted_ && !matchInProgress; }
    uint8_t maxServeTimeouts = 4;
    double opponentSwipeStartedTime = 0;
    bool paused = false;
    bool p1Disconnected = false;
    bool opponentDisconnected = false;
    bool playerLastServed = true;
    bool playerRightPosition = true;
    int pointsToWin = 7;
    /// A contact was reported, and the server's verdict is awaited.
    bool processCollisionInProgress = false;
    bool serving = false;
    double slowPlayerTime = 0;
    int Rounds = 0;
    double nextServeTimeout = 0;
    double waitingForPlayersToHomeTimeout = 0;
    double waitingForPlayersToStartMatch = 0;
    bool networkConnected = true;
    /// A match that no server follows goes on without a network.
    bool needsNetwork = true;
    std::optional<gameContent::BattleMatch> BattleMatch;
    double missedPingTimeout = 3;
    double p1LastPingReceived = -1, p2LastPingReceived = -1;
    double lastPingRecovered = 0;
    bool isPlayerFirstServed = false;

    /// A side gave up its serve too often: true when the player did.
    engine::Event<bool> OnClientDroppedOut;
    /// The player has won; a side has left.
    engine::Event<bool, bool> OnGameCompleted;
    /// On servers, for every verdict: the hit's side, the ball, serving, first serve, last turn, both sides' points.
    engine::Event<bool, BallState, bool, bool, bool, int, int> OnOfficiate;

    // Statistics.

    int ServeVolleyWin = 0, LongRallyCount = 0, RiskyAffairCount = 0, ServiceAceCount = 0, CritShotCount = 0,
        SlamShotCount = 0;
    bool IsDeuceMatch = false;
    int BaselineCount = 0, BullseyeCenterHitCount = 0, LobWinnerCount = 0;
    std::map<std::string, int> GearUsageCountMap;
    std::vector<int> BullsEyeScore;
    std::vector<double> BullsEyeEachRoundTime;

    // Derived values.

    bool practiceGame() const;
    bool tutorialGame() const { return gameMode == GameMode::Tutorial; }
    bool isAsync() const;
    bool PlayersResponsive() const;
    float MaxSlowTime() const;
    bool AllowOpponentScoring() const;
    bool AllowPlayerFault() const;
    bool ShowPracticeTips() const;
    float timeScale() const { return timeScale_; }
    void SetTimeScale(float scale) { timeScale_ = std::abs(scale); }
    /// The near side for true.
    DarizePlayer& Side(bool near) const { return near ? *player : *opponent; }
    const CourtOption& Court() const;
    uint8_t playerServeTimeouts() const { return playerServeTimeouts_; }
    uint8_t opponentServeTimeouts() const { return opponentServeTimeouts_; }
    void SetServeTimeouts(bool ofPlayer, int count);

    // The match's course.

    void PrepareMatch(IMatchSession& networkManager, const GameplayCharacterInfo& playerConfigData,
                      const GameplayCharacterInfo& opponentConfigData, Champ playerInfoData, Champ opponentInfoData);
    void StartMatch();
    void EndMatch();
    /// One fixed step.
    void Tick();
    /// For matches whose time stands still without a network.
    void NoticeNetworkReturn();

    // What remote players do.

    bool SetPlayerTarget(engine::Vec3 playerTarget, bool player1, float playerStamina);
    bool PlayerEndRun(engine::Vec3 endPosition, bool player1, float expectedPlayerStamina, float playerAccuracy,
                      float& playerStamina);
    bool PlayerStartSwipe(bool player1);
    void ClientCollision(bool player1, float ballTime, engine::Vec3 collisionPoint);
    void ClientDisconnected(bool player1);
    void ClientDropped(bool player1);
    void BallServed(bool player1) { SetServeTimeouts(player1, 0); }
    void HitReset();
    void PingReceived(bool player1);
    void OnMissedPingTimeout(float time, const std::string& player1Val);
    void OnPingRecovered(float time, const std::string& player1Val);
    /// The phone's real-time channel tells whether there is a network.
    void OnLsConnectionStateChanged(messaging::LSConnStatus status);

    // Officiating.

    void Officiate(bool playerHit, BallState ballState, bool serving, bool firstServe, bool lastServeTurn);
    /// A change takes effect at the next verdict, which it swallows; the first referee starts at once. A referee
    /// that was destroyed is none.
    void SetMatchOfficiator(engine::Ref<IMatchOfficiator> officiator);
    engine::Ref<IMatchOfficiator> MatchOfficiator() const { return matchOfficiator_; }
    void SetServer(bool player1, bool fault, bool allowMovement, bool resync, bool setStartTime);
    void ServeFault();
    void BannerMessage(const std::string& message, bool playerCall, bool goodForPlayer1);
    void OnServiceAce(bool byOpponent);
    void OnRiskyAffair();
    void OnLongRally(bool start);

    // Scoring.

    void WinPoint(bool playConfetti);
    void LosePoint();
    /// As reported to the host and shown; both scores in one number for a match that isn't played at the same time.
    int clientScore() const;
    int opponentScore() const;
    void ForcePlayerWin() { ForceResult(true); }
    void ForcePlayerLoss() { ForceResult(false); }
    void InitializeBattlePlayerPoints();
    void SendBattleRoundUpdate();
    void SyncBattleData(const BattleRoundUpdate& syncData);
    void SyncGame(const GameSyncData& syncData, bool firstPlayer);

    // The other side's gear and shots. A server also hears of the gear of player 1 (`ofPlayer`).

    void OpponentGearActivated(float time, const std::string& gearId, bool ofPlayer = false);
    void OpponentGearDeactivated(float time, const std::string& gearId, bool ofPlayer = false);
    void OpponentHitModifier(float time, const std::string& modifierType);

    /// How many matches the user's kept history page holds; answered by the profile.
    static inline engine::Global<engine::Query<int>> KeptMatchCount;

    /// Runs on the match and ends with it.
    engine::Running StartRoutine(engine::Routine routine);
    void StopAllRoutines();

    template <class... Args>
    void Log(std::string_view tag, std::string_view text, const Args&... args) const {
        if (logger) WriteLine(tag, engine::Fill(text, args...), false);
    }
    template <class... Args>
    void LogWarning(std::string_view tag, std::string_view text, const Args&... args) const {
        if (logger) WriteLine(tag, engine::Fill(text, args...), true);
    }

private:
    /// Whether a point of the opponent's and a fault of the player's count; none in a lesson, whose settings say it.
    std::optional<bool> AllowedWithoutSetting() const;
    void WriteLine(std::string_view tag, const std::string& text, bool isWarning) const;
    void PrepareSide(DarizePlayer& side, bool isPlayer, const GameplayCharacterInfo& info, const Champ& champ);

    void AdvanceBallOnClient(double now);
    void SlowDown(double now);
    void AdvanceBallOnServer();
    void ForfeitByServeTimeouts();
    void NoticeMissingPings(double now);
    bool BecomeReady(double now);
    bool WaitForReady(double now);
    bool WaitForHome(double now);
    bool TimeOutServe(double now);
    bool SideAtFault() const;

    /// Gives the point or the serve away; tells what follows.
    struct Verdict {
        bool isPointOver;
        bool isFault;
    };
    Verdict ApplyRules(bool playerHit, BallState state, bool serving, bool firstServe);
    Verdict ApplyRallyRules(bool playerHit, BallState state);
    void TestMatchEnd();

    void PointOver(bool won, bool playConfetti);
    bool IsDecided() const;
    void ForceResult(bool playerWins);
    void CaptureRound(bool won);
    void CaptureRoundLostReason(bool won);
    void SetResponsive(bool local, bool responsive);
    void StopWaitingFor(bool player1);
    void ApplyGear(const gear::GearStatModHolder& holder, bool onPlayer, bool ended);

    bool hasStarted_ = false;
    float timeScale_ = 1;
    /// Who has turned `networkConnected` off.
    bool deviceOffline_ = false, channelDisconnected_ = false;
    /// The abilities that messages have started: whether of the player, and the name.
    std::multiset<std::pair<bool, std::string>> activeAbilities_;
    uint8_t playerServeTimeouts_ = 0, opponentServeTimeouts_ = 0;
    engine::Ref<IMatchOfficiator> matchOfficiator_, currentMatchOfficiator_;
    double lastMatchNotInProgress_ = 0;
    /// By a phone that was away.
    int lastRoundHeldUp_ = -1;
    engine::DateTime lastRoundTime_;
    std::vector<engine::Running> routines_;
    /// What an ended match was made of, until the step that ended it is over.
    std::vector<std::shared_ptr<void>> ended_;
};

}
