#pragma once

#include "game/battle/bi/TournamentBiData.h"
#include "game/battle/flow/PvpUserEntryInfo.h"
#include "game/battle/gameplay/data/SessionEndResponse.h"
#include "game/battle/matchmaking/MatchmakingResponse.h"
#include "game/battle/ping/PingUtility.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/tournament/data/AsyncTournamentResult.h"

namespace wallet_and_xp {
class UserWalletService;
struct UserXPResponse;
}

namespace battle {

struct PlayerUpdate;
struct PvpMatchRequestMessage;

/// The record of one match, which all steps of the battle flow share: what is played, by whom, and how it ended.
class BattleSession {
public:
    using LeanUser = authentication::LeanUser;
    using Results = std::vector<UserPvpSessionSummary>;

    /// The opponent of the story's current stage.
    static inline Global<Query<gameInteraction::UserInfo>> StoryOpponent;

    bool IsStoryMode = false;
    /// Null for a story stage.
    std::shared_ptr<gameContent::BattleEvent> battleEvent;
    std::shared_ptr<gameContent::GameData> gameData;
    battle::TournamentBiData TournamentBiData;
    BattleBiData battleBiData;
    /// The signed-in player first.
    std::vector<LeanUser> matchPlayers;
    /// By user id.
    OrderedMap<std::string, GameSessionPlayer> gamePlayersMap;
    std::string pvpGameId;
    Text matchId;
    int32_t gameDifficultyLevel = 0;
    Text gameSessionId, gameSessionGroupId, lastSessionId;
    std::optional<LeanUser> selfLeanModel;
    /// The real-time server of the game session.
    Text tgtServerAddress;
    /// The game level of the second player in the server's list, which is where a bot stands.
    std::optional<int32_t> difficultyLevel;
    std::string selfUserId;
    Text lastOpponentId;
    std::optional<LeanUser> opponentPlayerInfo;
    bool isRematch = false;
    bool isAsyncSession = false;
    std::shared_ptr<const wallet_and_xp::UserXPResponse> userXpChange;
    std::vector<tournament::AsyncTournamentResult> AsyncPlayerResultDataList;
    /// The regions that are near enough.
    std::shared_ptr<PingTimes> pingMap = std::make_shared<PingTimes>();
    std::shared_ptr<wallet_and_xp::UserWalletService> userWalletService;
    /// The match server.
    Text gameServerAddress;
    std::vector<int64_t> BotProfiles;
    Text BotOutcome;
    /// What the server was told last of each player's end.
    OrderedMap<std::string, std::shared_ptr<const PlayerUpdate>> gameEnds;

    BattleSession(std::shared_ptr<gameContent::BattleEvent> event, std::shared_ptr<gameContent::GameData> game,
                  std::shared_ptr<wallet_and_xp::UserWalletService> walletService);

    /// Every match is the player's first until a result screen has said otherwise.
    static bool IsFue();
    /// The event's further parameters have the players of its tournament meet live.
    bool IsSyncTournamentMode() const;
    bool IsAsyncTournament() const { return battleEvent && battleEvent->isAsyncTournament(); }
    /// What those parameters say about bots and difficulty in this game; null when nothing.
    const gameContent::OverridablePlatformGameModeData* EventOverride() const;

    void FetchSelfLeanModel();
    std::vector<std::string> UserIdArray() const;
    std::string GetTransactionId() const { return ""; }
    PvpUserEntryInfo GetUserEntryInfo() const;
    PvpMatchRequestMessage GetMatchRequest(int32_t maxAttemptCount, int32_t boostCount);
    /// For the embedded game. Seats follow the user ids, so that all phones agree on them.
    gameInteraction::MatchInfo GetUserSummaryInfo() const;

    // The search. An answer without data changes nothing.
    void UpdateMatchResponse(const MatchmakingResponse<MatchFoundResponse>& response);
    std::vector<LeanUser> GetPlayersOrderedList(const std::vector<LeanUser>& players);
    void PopulateGamePlayersMap();
    void OnMatchRetry();
    void OnRematch();
    void OnNewGame();

    // The running match. User ids that nobody knows are ignored.
    void OnGameStartCommandReceived(const GamePlayResponse<SessionStartResponse>& command);
    void UpdateUserScore(const std::string& userId, int32_t score);
    void UpdatePlayerState(PlayerState state, const std::string& userId);
    void UpdateAllPlayerState(PlayerState state);
    /// As results show it.
    int32_t PointsOf(const GameSessionPlayer& player) const;
    /// Null when the player isn't in the match.
    GameSessionPlayer* getMyGameState() { return gamePlayersMap.Find(selfUserId); }
    bool HasAllOtherPlayerDisconnected() const;
    /// Whether there are others and all have played to the end, and the best score of those who have.
    std::pair<bool, int32_t> HasAllOtherPlayerFinished() const;

    // Results.
    /// The server's, else the device's own; null without either.
    const Results* ResultList() const;
    void UpdateGameResult(const GamePlayResponse<SessionEndResponse>& response);
    void UpdateSinglePlayerGameResult(Results results) { serverResultList_ = std::move(results); }
    void UpdateResultForTournament(const GamePlayResponse<tournament::Tournament>& response);
    /// For the fee of the next one: the server may not have counted it yet.
    void NoteEntry(int32_t feeIndex) const;
    /// An empty list is ignored.
    void SetLocalResultList(Results results);
    const UserPvpSessionSummary* GetMyResultSummary() const;
    std::optional<GameResult> GetMyResult() const;
    std::optional<GameResult> GetCurrentResult() const { return GetMyResult(); }
    std::optional<int32_t> GetMyRank() const;
    /// The final one; before any result the live one, or -1.
    int32_t GetMyScore() const;
    /// Only after a match of two.
    Text GetLastOpponentId() const;
    void StoreUserLatestXP(const wallet_and_xp::UserXPResponse& xp);

private:
    std::vector<LeanUser> SelfAlone();
    void SeatPlayers(gameInteraction::MatchInfo& info) const;
    void ListAllAsCancelled();

    std::optional<Results> localResultList_, serverResultList_;
};

}
