#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/net/NetworkObject.h"
#include "engine/text/Fill.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/core/configuration/Config.h"
#include "game/gameContent/data/BattleMatch.h"
#include "game/match/network/GameMessageHandler.h"
#include "game/match/simulation/GameplayCharacterInfo.h"
#include "game/match/simulation/IMatchSession.h"

namespace common {
class CustomLogger;
class ServerLogging;
}
namespace gear {
class GearAbilityManager;
}

namespace match {

class GameInstance;
struct RoomReport;

/// Any room, nobody against.
gameInteraction::MatchInfo DefaultConnectionToken();

/// One match on the network: it owns the simulation, takes it on step by step, and carries everything that two phones
/// and the match server tell each other. The server sees the court as player 1 does; player 2's phone sees it mirrored.
/// Only the sender's id tells a server whose message it is.
class NetworkManager : public engine::NetworkObject, public IMatchSession {
public:
    static constexpr const char* templateAddress = "match/NetworkManager";
    /// Makes the session known to the app. Call it once, also on a server.
    static void Register();

    /// The session of this phone; none on a dedicated server, which has many.
    static inline engine::Global<engine::Ref<NetworkManager>> Instance;
    /// The match as the host shell described it; sent when this phone connects.
    static inline engine::Global<gameInteraction::MatchInfo> ConnectionToken{&DefaultConnectionToken};

    NetworkManager();
    ~NetworkManager() override;

    bool EnablePing = true;
    bool EnableNetworkMessaging = true;
    /// Seconds to the server and back.
    float Ping = 0;
    bool p1Disconnect = false, p2Disconnect = false;
    /// Who the phones say they are.
    std::string p1User, p2User;
    engine::NetworkVariable<uint64_t> Player1{*this};
    engine::NetworkVariable<uint64_t> Player2{*this};
    engine::NetworkVariable<std::string> p1Name{*this, "", WrittenBy(&Player1)};
    engine::NetworkVariable<std::string> p2Name{*this, "", WrittenBy(&Player2)};
    engine::NetworkVariable<int32_t> p1Config{*this, -1, WrittenBy(&Player1)};
    engine::NetworkVariable<int32_t> p2Config{*this, -1, WrittenBy(&Player2)};
    engine::NetworkVariable<int32_t> courtIndex{*this, 5, WrittenBy(&Player1)};
    std::shared_ptr<GameInstance> game;
    std::string roomName;
    std::optional<GameplayCharacterInfo> p1Data, p2Data;
    std::shared_ptr<character::CharacterModelInfoData> p1Gear, p2Gear;
    bool GameReady = false;
    bool gameOver = false;
    double pausedTime = 0;
    double syncTime = 0;
    /// When the server's answer came.
    engine::Event<double> pingReceived;

    static bool StartHost();
    static void StartClient();
    void StartGame();
    void SendPing() { CallServer("PingRpc", true); }
    /// Asks the server for everything that this client has missed.
    void SyncGame();
    void GamePaused();
    void CleanUp(bool matchMakingFailed);
    /// The app quits.
    void ClientDisconnect();
    void GameCompleted(bool firstHasWon, bool dropOut);
    /// On the match server, about the event's match: for so many points, or one of these battles, as texts.
    RoomReport Report(const engine::Json& match) const;

    // The simulation's session.

    bool FirstPlayer() const override;
    bool ServerPlay() const override;
    const gameInteraction::MatchInfo& GetConnectionToken() const override { return *ConnectionToken; }
    void SendGenericMessage(GenericGameMessageType type, const engine::Json& payload) override;
    void SendServerGenericMessage(GenericGameMessageType type, const engine::Json& payload) override;
    void ClientOfficiate(bool playerHit, BallState ballState, bool serving, bool firstServe,
                         bool lastServeTurn) override;
    void ClientCollision(engine::Vec3 collisionPosition, float hitDelta) override;
    void EndRun(engine::Vec3 endPosition, bool player, float stamina, float accuracy) override;
    void PlayerReady(bool player) override;

    std::string GetName() const;
    std::string GetOpponentName() const;
    std::string sessionId() const;
    /// The server environment that the room's name tells.
    core::Environment GetSessionEnvironment() const;
    /// From a pause until the next resync most messages are dropped.
    bool rejectCommand() const;
    static engine::Vec3 ReverseSide(engine::Vec3 position) { return {-position.x, position.y, -position.z}; }

    // What the local player does.

    void SwipeStarted(bool player);
    void HitBallNew(engine::Vec3 playerPosition, engine::Vec3 ballPosition,
                    const std::vector<engine::Vec3>& dragPositions, float dragTime, float dragInches, bool player,
                    float hitDelta, float accuracy, bool hitBackhand);
    /// The form of older phones.
    void HitBall(engine::Vec3 playerPosition, engine::Vec3 ballPosition, const std::vector<engine::Vec3>& dragPositions,
                 float dragTime, float dragInches, bool player, float hitDelta, float accuracy);
    void SetManualTarget(engine::Vec3 playerTarget, bool player, float stamina);
    void SetGameValues(int pointsToWin, uint8_t maxServeTimeouts);
    void SetName(const std::string& name);
    void SetCourtIndex(int index);
    void SetConfig(const GameplayCharacterInfo& playerData);
    void SetGear(character::CharacterModelInfoData& characterModelInfo);

    void OnCreated() override;
    void OnFixedStep() override;
    void OnDestroyed() override;

protected:
    void OnSpawned() override;
    void OnViewerLeft(engine::PeerId client) override;

private:
    struct Verdict {
        bool playerHit;
        BallState ballState;
        bool serving, firstServe, lastServeTurn;
        bool operator==(const Verdict&) const = default;
    };
    struct ServerVerdict {
        Verdict verdict;
        int playerScore, opponentScore;
    };
    struct HitRequest {
        bool near;
        bool backhand;
        float hitDelta;
        engine::Vec3 playerPosition, ballPosition;
        float dragTime, dragInches, accuracy;
        std::vector<engine::Vec3> dragPositions;
    };

    /// What a dedicated server has heard from one phone. The terms of a match take both phones' word.
    struct Heard {
        std::optional<std::pair<int32_t, uint8_t>> gameValues;
        std::optional<gameContent::BattleMatch> battle;
        /// Its arrival counts as the first one.
        std::optional<double> lastPing;
    };

    Heard& HeardFrom(engine::PeerId player) { return player == Player1 ? p1Heard_ : p2Heard_; }
    /// This phone is still on the network on which the session began, not on that of a later match.
    bool OwnsNetwork() const;
    engine::NetworkVariableBase::MayWrite WrittenBy(const engine::NetworkVariable<uint64_t>* player) const;
    bool IsPlayer(engine::PeerId sender) const { return sender == Player1 || sender == Player2; }
    bool IsDedicated() const;
    /// The match's side that a sender stands for. None for strangers and before the match is prepared.
    std::optional<bool> SideOf(engine::PeerId sender, bool sentSide) const;
    engine::Vec3 ToServerView(engine::Vec3 place, bool near) const;
    engine::Vec3 ToLocalView(engine::Vec3 place) const { return FirstPlayer() ? place : ReverseSide(place); }

    // Calls from clients.

    void PingRpc(engine::PeerId sender, bool);
    void RequestSyncRpc(engine::PeerId sender);
    void SwipeStartedRpc(engine::PeerId sender, bool side);
    void HitBallRpcNew(engine::PeerId sender, bool side, bool backhand, float hitDelta, engine::Vec3 playerPosition,
                       engine::Vec3 ballPosition, float dragTime, float dragInches, float accuracy,
                       std::vector<engine::Vec3> dragPositions);
    void HitBallRpc(engine::PeerId sender, bool side, float hitDelta, engine::Vec3 playerPosition,
                    engine::Vec3 ballPosition, float dragTime, float dragInches, float accuracy,
                    std::vector<engine::Vec3> dragPositions);
    void ClientCollisionRpc(engine::PeerId sender, engine::Vec3 collisionPoint, float hitDelta);
    void SetManualTargetRpc(engine::PeerId sender, bool side, engine::Vec3 target, float stamina);
    void EndRunRpc(engine::PeerId sender, bool side, engine::Vec3 endPosition, float stamina, float accuracy);
    void PlayerReadyRpc(engine::PeerId sender, bool side);
    void SetGameValuesRpc(engine::PeerId sender, int32_t pointsToWin, uint8_t maxServeTimeouts);
    void SetConfigRpc(engine::PeerId sender, std::string json);
    void SetGearRpc(engine::PeerId sender, std::string json);
    void SendGenericMessageRPC(engine::PeerId sender, std::string json);

    // Calls from the server.

    void PingRpcC(bool);
    void RequestSyncRpcC(engine::BitReader& in);
    void SwipeStartRpcC(bool firstPlayer);
    void HitBallRpcCNew(bool firstPlayer, bool backhand, float hitDelta, engine::Vec3 playerPosition,
                        engine::Vec3 ballPosition, engine::Vec3 velocity, float gravity, bool crit,
                        BallState serverState);
    void HitBallRpcC(bool firstPlayer, float hitDelta, engine::Vec3 playerPosition, engine::Vec3 ballPosition,
                     engine::Vec3 velocity, float gravity, bool crit, BallState serverState);
    void ReplayHit(bool firstPlayer, std::optional<bool> backhand, float hitDelta, engine::Vec3 playerPosition,
                   engine::Vec3 ballPosition, engine::Vec3 velocity, float gravity, bool crit, BallState serverState);
    void MissBallRpcC(bool firstPlayer, engine::Vec3 playerPosition, engine::Vec3 ballPosition, BallState state);
    void OfficiateRpc(bool playerHit, BallState ballState, bool serving, bool firstServe, bool lastServeTurn,
                      int32_t player1Score, int32_t player2Score);
    void SetManualTargetRpcC(bool firstPlayer, engine::Vec3 target, float stamina);
    void EndRunRpcC(bool firstPlayer, engine::Vec3 endPosition, float stamina, float accuracy);
    void PlayerReadyRpcC(bool firstPlayer);
    void PlayerDisconnectedRpcC(bool firstPlayer);
    void OpponentDroppedOutRpcC(bool firstPlayer);
    void ReceiveGenericMessageRPC(std::string json);

    void TakeHit(engine::PeerId sender, HitRequest request, bool newClient);
    void ProcessHit(const HitRequest& request, bool newClient);
    void Officiate(bool playerHit, BallState ballState, bool serving, bool firstServe, bool lastServeTurn,
                   int player1Score, int player2Score);
    void OpponentDroppedOut(bool player1);
    engine::Routine AwaitClientOfficiation();
    void ApplyVerdict();

    void PrepareOnClient();
    void PrepareOnServer();
    void PrepareForOldClients();
    void AddMessageHandlers();
    void TakeBattle(engine::PeerId sender, const gameContent::BattleMatch& battle);
    void CountRally();
    void DropSilentPlayers();
    bool MaySay(engine::PeerId sender, const GenericGameMessage& message) const;
    void OnConnectionLost(engine::PeerId self);
    engine::Routine PingLoop();
    engine::Routine StopNetworking(bool matchMakingFailed);
    engine::Routine DestroyInstance();
    void EndLog();

    template <class... Args>
    void Log(std::string_view tag, std::string_view text, const Args&... args) const {
        WriteLine(tag, engine::Fill(text, args...), false);
    }
    template <class... Args>
    void LogWarning(std::string_view tag, std::string_view text, const Args&... args) const {
        WriteLine(tag, engine::Fill(text, args...), true);
    }
    void WriteLine(std::string_view tag, const std::string& text, bool isWarning) const;

    engine::Ref<common::CustomLogger> logger_;
    std::shared_ptr<common::ServerLogging> serverLogging_;
    /// A dedicated server's matches have an engine and a court of their own.
    std::unique_ptr<gear::GearAbilityManager> ownGear_;
    GameMessageHandler messages_;
    std::optional<Verdict> clientOfficiate_;
    /// It waits until the ball has landed here too.
    std::optional<ServerVerdict> serverVerdict_;
    engine::Running officiation_;
    /// The count of the rally and of the battle follows a resync; the server sends it to both phones.
    bool awaitsBattle_ = false;
    Heard p1Heard_, p2Heard_;
    std::optional<bool> firstHasWon_;
    bool isPlayedOut_ = false;
    std::optional<int> networkRun_;
    double answered_ = 0;
    int stepsWithoutGear_ = 0;
};

}
