/*
 * Holds the state of a player's battle from the search to the result, and turns it into match
 * requests and the `MatchInfo`. `UpdateMatchResponse` takes over ids and players, the start
 * command may narrow the players, and scores and states then change by user id in
 * `gamePlayersMap`, which seating, scoring and the checks on opponents all read. Results come from
 * a server list that takes precedence over a local one. `OnMatchRetry`, `OnRematch` and
 * `OnNewGame` each clear a different share of this, so that one session can be played again.
 */
#include "game/battle/flow/BattleSession.h"

#include "engine/text/Strings.h"
#include "game/api/AppModule.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/PackedScore.h"
#include "game/battle/matchmaking/PvpMatchRequestMessage.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace battle {

using authentication::LeanUser;
using authentication::UserService;
using namespace gameInteraction;

// The event may be null, the game may not. Members are initialised in the order the class declares
// them, so `battleEvent` and `gameData` must be declared before the members built from them here.
// Synchronous tournament mode overrides the event's asynchronous flag.
BattleSession::BattleSession(std::shared_ptr<gameContent::BattleEvent> event,
                             std::shared_ptr<gameContent::GameData> game,
                             std::shared_ptr<wallet_and_xp::UserWalletService> walletService)
    : battleEvent(std::move(event)),
      gameData(std::move(game)),
      TournamentBiData(battleEvent, nullptr, gameData),
      battleBiData(gameData, battleEvent, IsFue() ? BattleMatchType::fue : BattleMatchType::regular),
      pvpGameId(BattleUtility::GetPvpGameId(battleEvent ? battleEvent->id : 0, gameData->gameID)),
      selfUserId(UserService::GetUserId()),
      isAsyncSession(battleEvent && battleEvent->isAsyncEnabled == true && !IsSyncTournamentMode()),
      userWalletService(std::move(walletService)) {
    // Done in the body, when all members exist, because `SelfAlone` may fill `selfLeanModel`.
    matchPlayers = SelfAlone();
}

// Asked afresh at each call, so the answer can change while the session lives.
bool BattleSession::IsFue() { return !Utility::IsFueMatchCompleted(); }

bool BattleSession::IsSyncTournamentMode() const {
    return battleEvent && battleEvent->additionalParams &&
           battleEvent->additionalParams->isSyncTournamentModeEnabled == true;
}

// Null when the event, its parameters or an entry for the running game is missing. The pointer
// leads into the event's own map, so it must not be kept beyond that.
const gameContent::OverridablePlatformGameModeData* BattleSession::EventOverride() const {
    if (!battleEvent || !battleEvent->additionalParams) return nullptr;
    return battleEvent->additionalParams->gameIdToGameDataMap.Find(api::AppModule::GetGameId());
}

// Without a stored user the model stays as it was, and `SelfAlone` tries again the next time.
// Missing custom data is only logged.
void BattleSession::FetchSelfLeanModel() {
    auto user = UserService::RetrieveUser();
    if (!user) return;
    selfLeanModel.emplace(*user);
    if (selfLeanModel->CustomGameData.IsNone())
        CustomLogger::LogWarning("BattleSession", "FetchSelfLeanModel:: customGameData was null");
}

// Loads the model once and reuses it, so later changes to the stored user don't show here. The
// list is empty when there is no user.
std::vector<LeanUser> BattleSession::SelfAlone() {
    if (!selfLeanModel) FetchSelfLeanModel();
    if (!selfLeanModel) return {};
    return {*selfLeanModel};
}

std::vector<std::string> BattleSession::UserIdArray() const {
    std::vector<std::string> ids;
    for (const LeanUser& player : matchPlayers) ids.push_back(player.UserId);
    return ids;
}

// Without a fee the entry goes out with the app's own currency and no amounts set. With one, the
// event's currency replaces it.
PvpUserEntryInfo BattleSession::GetUserEntryInfo() const {
    const GameConfigManager& config = **GameConfigManager::Instance;
    PvpUserEntryInfo entry{.userId = selfUserId,
                           .currency = config.IsCryptoApp() ? config.GetRealCurrencyCode() : "USD",
                           .transactionId = GetTransactionId(),
                           .purpose = "",
                           .realMoneyFlag = battleEvent ? battleEvent->GetEntryFlag() : 0,
                           .platform = DeviceUtils::GetPlatformCode()};
    const gameContent::EntryFee* fee = battleEvent ? battleEvent->entryFee() : nullptr;
    if (!fee) return entry;
    // Splits the fee among the three wallets; a cap that isn't set counts as 0 percent. `amount`
    // below is therefore the deposit part alone, not the whole fee.
    auto parts = wallet_and_xp::UserWalletService::GetRealWalletBreakdownForDeduction(
        fee->AmountValue(), fee->MaxBonusCutPercentage.value_or(0), fee->MaxWinningsCutPercentage.value_or(0));
    entry.currency = fee->Currency.Str();
    entry.amount = parts.depositWallet;
    entry.bonusAmount = parts.bonusWallet;
    entry.winningsAmount = parts.winningWallet;
    return entry;
}

// Keeps the request's id in `battleBiData`, so each call replaces the id of the one before.
PvpMatchRequestMessage BattleSession::GetMatchRequest(int32_t maxAttemptCount, int32_t boostCount) {
    PvpMatchRequestMessage request(*this, maxAttemptCount, boostCount);
    battleBiData.MatchRequestId = request.requestId;
    return request;
}

MatchInfo BattleSession::GetUserSummaryInfo() const {
    MatchInfo info;
    info.duration = gameData->Duration();
    info.serverRegion = "";
    info.isDebugMode = Config::IsDebugEnabled();
    info.roundCount = gameData->RoundCount();
    // The group id wins once it is known; until then the session's own id names the room.
    info.roomName = gameSessionGroupId.IsNone() ? gameSessionId : gameSessionGroupId;
    // Story mode comes first, then an asynchronous tournament. The dereference needs
    // `IsAsyncTournament` to hold only for an event whose count is set.
    info.maxPlayer = IsStoryMode ? 2 : IsAsyncTournament() ? *battleEvent->forcedAsyncPlayerCount : 3;
    info.userCountryCode = UserService::GetUserCountryCode();
    info.isFue = IsFue();
    info.difficultyLevel = difficultyLevel.value_or(0);
    info.gameServerAddress = gameServerAddress;
    info.gameplayMode = isAsyncSession ? GameplayMode::AsyncMultiPlayer : GameplayMode::SyncMultiPlayer;
    // Comes before the check for an event, so a session without one still gets its players.
    SeatPlayers(info);
    if (!battleEvent) return info;

    // Overrides the mode chosen above from `isAsyncSession`.
    if (battleEvent->IsSinglePlayerBattleEvent()) info.gameplayMode = GameplayMode::SinglePlayer;
    info.rewardFlag = IsStoryMode ? 0 : battleEvent->GetRewardFlag();
    info.entryFlag = IsStoryMode ? 0 : battleEvent->GetEntryFlag();
    if (const auto* mode = battleEvent->gameIdToGameDataMap.Find(api::AppModule::GetGameId()))
        info.gameSpecificConfigJson = mode->gameSpecificParams;
    return info;
}

// Numbers the seats by sorted user id, so they don't depend on the order of the map or on who is
// looking. Lower case decides first and the exact id breaks ties: "b7", "A3" and "c1" get A3 seat
// 0, b7 seat 1 and c1 seat 2. If b7 is the own player, `myInfo` gets 1 and the opponents 0 and 2.
void BattleSession::SeatPlayers(MatchInfo& info) const {
    std::vector<const GameSessionPlayer*> seated;
    for (const auto& [id, player] : gamePlayersMap) seated.push_back(&player);
    std::ranges::sort(seated, {},
                      [](const auto* player) { return std::pair(ToLower(player->userId), player->userId); });

    if (selfLeanModel) info.myInfo = selfLeanModel->GetUserInfo();
    info.opponentArray.emplace();
    for (int seat = 0; const GameSessionPlayer* player : seated) {
        bool isSelf = info.myInfo && player->userId == selfUserId;
        // The reference is used up within this pass, before the next `emplace_back` can move the
        // elements.
        UserInfo& user = isSelf ? *info.myInfo : info.opponentArray->emplace_back(player->userModel.GetUserInfo());
        user.position = seat++;
    }
    // Joins after the seating, so the story's opponent keeps the position it brings along.
    if (auto opponent = IsStoryMode ? (*StoryOpponent)() : std::nullopt) info.opponentArray->push_back(*opponent);
}

// Ids and players are taken over from any response with data. The player map follows only for a
// match that was found or is played asynchronously, and the bots, server address and opponent only
// for a synchronous one.
void BattleSession::UpdateMatchResponse(const MatchmakingResponse<MatchFoundResponse>& response) {
    if (!response.data) return;
    const MatchFoundResponse& match = *response.data;
    matchId = match.matchId;
    // The two ids are mirrored in `TournamentBiData`, so they must be set together.
    gameSessionId = TournamentBiData.InstanceId = match.gameSessionId;
    gameSessionGroupId = TournamentBiData.RequestId = match.gameSessionGroupId;
    tgtServerAddress = match.tgtServerAddress;
    gameDifficultyLevel = match.gameDifficultyLevel;
    matchPlayers = GetPlayersOrderedList(match.players);

    using enum MMCommandType;
    bool isAsync = response.command == ASYNC_MATCH_FOUND || response.command == PLAY_ASYNC;
    if (!isAsync && response.command != MATCH_FOUND) return;
    PopulateGamePlayersMap();
    // Reads the second player as the server lists them, not as `matchPlayers` orders them. With
    // fewer than two, the former level stays.
    if (match.players.size() > 1) difficultyLevel = match.players[1].GameLevel;
    if (isAsync) {
        isAsyncSession = true;
        return;
    }
    BotOutcome = match.botOutcome;
    BotProfiles = match.botProfiles;
    gameServerAddress = match.gameServerAddress;
    // The first player who isn't the own one; when there is none, an opponent from an earlier
    // match is cleared.
    auto opponent = std::ranges::find_if_not(match.players, &LeanUser::IsSelf);
    opponentPlayerInfo = opponent == match.players.end() ? std::nullopt : std::optional(*opponent);
}

// Puts the own player first, from the local model, and the others behind in the server's order:
// for own id u2, the list u1, u2, u3 becomes u2, u1, u3. A single player is returned just as the
// server sent it.
std::vector<LeanUser> BattleSession::GetPlayersOrderedList(const std::vector<LeanUser>& players) {
    if (players.size() == 1) return players;
    std::vector<LeanUser> ordered = SelfAlone();
    for (const LeanUser& player : players)
        if (player.UserId != selfUserId) ordered.push_back(player);
    return ordered;
}

// Starts every player afresh, so scores and states are lost. An empty list leaves the old map
// alone.
void BattleSession::PopulateGamePlayersMap() {
    if (matchPlayers.empty()) return;
    gamePlayersMap = {};
    for (const LeanUser& player : matchPlayers) gamePlayersMap[player.UserId.Str()] = GameSessionPlayer(player);
}

// Drops the failed match but leaves `gamePlayersMap` and the results as they are.
void BattleSession::OnMatchRetry() {
    matchId = gameSessionId = tgtServerAddress = Text::None();
    matchPlayers = SelfAlone();
}

void BattleSession::OnRematch() {
    // Must come before the next line, which clears the id.
    lastSessionId = gameSessionId;
    matchId = gameSessionId = Text::None();
    // With both lists gone, `GetMyScore` reads the live score again. The players stay, since the
    // rematch is between the same ones.
    localResultList_ = serverResultList_ = std::nullopt;
    isRematch = true;
}

// Forgets the players and the last opponent too. `matchPlayers` ends up empty, not with the own
// player as after the constructor, and the session counts as synchronous until a response says
// otherwise.
void BattleSession::OnNewGame() {
    isRematch = isAsyncSession = false;
    matchPlayers.clear();
    gamePlayersMap = {};
    gameEnds = {};
    matchId = lastSessionId = gameSessionId = tgtServerAddress = lastOpponentId = Text::None();
    localResultList_ = serverResultList_ = std::nullopt;
    battleBiData.ResetOnNewGame();
}

void BattleSession::OnGameStartCommandReceived(const GamePlayResponse<SessionStartResponse>& command) {
    if (!command.data) return;
    const SessionStartResponse& start = *command.data;
    if (!start.gameSessionGroupId.IsNone()) gameSessionGroupId = start.gameSessionGroupId;
    // Equal counts are taken to mean the same players, and the map is left alone.
    if (!isAsyncSession || !start.playerIdsArray || start.playerIdsArray->size() == gamePlayersMap.Size()) return;

    OrderedMap<std::string, GameSessionPlayer> playing;
    // Ids that aren't known yet are skipped, so the map can lose players here but not gain any.
    // From u1, u2, u3 and a start with u1 and u3, those two remain, with their scores, as playing.
    for (const std::string& id : *start.playerIdsArray)
        if (const GameSessionPlayer* known = gamePlayersMap.Find(id))
            (playing[id] = *known).playerState = PlayerState::PLAYING;
    gamePlayersMap = std::move(playing);
}

void BattleSession::UpdateUserScore(const std::string& userId, int32_t score) {
    if (GameSessionPlayer* player = gamePlayersMap.Find(userId)) player->score = score;
}

// The score is unpacked only for the own player, in an asynchronous session of several players
// that is no tournament and whose game has no "battleMatchData" among its parameters. In all other
// cases it is returned as stored.
int32_t BattleSession::PointsOf(const GameSessionPlayer& player) const {
    const auto* game = EventOverride();
    bool isForHealth = game && !Json(game->gameSpecificParams).AsJson()["battleMatchData"].IsNull();
    bool isPacked = isAsyncSession && !IsAsyncTournament() && gamePlayersMap.Size() > 1 && !isForHealth;
    return isPacked && player.userId == selfUserId ? PointsIn(player.score) : player.score;
}

void BattleSession::UpdatePlayerState(PlayerState state, const std::string& userId) {
    GameSessionPlayer* player = gamePlayersMap.Find(userId);
    if (!player) return;
    player->playerState = state;
    // Stamped only on abandoning; a later change of state leaves the time in place.
    if (state == PlayerState::ABANDONED) player->abandonedTime = static_cast<float>(Time().realTime);
}

// Changes values but adds and removes no entry, so the loop over the same map stays valid.
void BattleSession::UpdateAllPlayerState(PlayerState state) {
    for (const auto& [id, player] : gamePlayersMap) UpdatePlayerState(state, id);
}

// Also true when there is nobody else in the map.
bool BattleSession::HasAllOtherPlayerDisconnected() const {
    for (const auto& [id, player] : gamePlayersMap)
        if (id != selfUserId && player.playerState != PlayerState::ABANDONED) return false;
    return true;
}

// Gives whether all others have ended, and the best score among those who have. Scores of 40 and
// 70, both ended, give true and 70; if the 70 is still playing, false and 40. Somebody who
// abandoned hasn't ended, and with no opponents at all the answer is false and 0.
std::pair<bool, int32_t> BattleSession::HasAllOtherPlayerFinished() const {
    bool allEnded = true;
    std::optional<int32_t> best;
    for (const auto& [id, player] : gamePlayersMap) {
        if (id == selfUserId) continue;
        if (player.playerState == PlayerState::ENDED)
            best = std::max(best, std::optional(player.score));
        else
            allEnded = false;
    }
    return {allEnded && best, best.value_or(0)};
}

// The pointer leads into the session, so it is good only until the lists are next replaced or
// cleared.
const BattleSession::Results* BattleSession::ResultList() const {
    return serverResultList_ ? &*serverResultList_ : localResultList_ ? &*localResultList_ : nullptr;
}

void BattleSession::UpdateGameResult(const GamePlayResponse<SessionEndResponse>& response) {
    if (!response.data || !response.data->sessionSummaries) return;
    serverResultList_ = response.data->sessionSummaries;
    for (UserPvpSessionSummary& summary : *serverResultList_) {
        const GameSessionPlayer* player = gamePlayersMap.Find(summary.UserId.Str());
        // The server's own model is kept; the known player's only fills a gap.
        if (player && !summary.UserModel) summary.SetUserModel(player->userModel);
    }
    // Must follow the assignment above, because `GetMyResult` then reads the server's list.
    if (GetMyResult() == GameResult::ASYNC_CANCELLED) ListAllAsCancelled();
}

/// The server may not know any more who has played.
void BattleSession::ListAllAsCancelled() {
    // Clearing keeps the list itself present, so it goes on hiding the local one while it is
    // rebuilt from `gamePlayersMap`.
    serverResultList_->clear();
    for (const auto& [id, player] : gamePlayersMap)
        serverResultList_->emplace_back(id, 0, PointsOf(player), false, GameResult::ASYNC_CANCELLED, player.userModel);
}

void BattleSession::UpdateResultForTournament(const GamePlayResponse<tournament::Tournament>& response) {
    if (response.data) AsyncPlayerResultDataList = response.data->AsyncPlayerResultDataList;
}

// One that lasts beyond midnight uses up none of the new day's.
void BattleSession::NoteEntry(int32_t feeIndex) const {
    // Needs an event, and changes it although the method is const, since the session only points
    // to it.
    gameContent::BattleEvent& event = *battleEvent;
    // The present occurrence begins one gap before the next start: with the next at 2000 and a gap
    // of 1000, that is 1000. A match begun at 900 belongs to the one before, so the fees are
    // fetched anew and the index stays. A start time of 0 isn't compared.
    int64_t begin = battleBiData.GameStartTime, occurrence = event.GetNextStartTime() - event.GetStartTimeGap();
    if (begin > 0 && begin < occurrence) return gameContent::StaticDataUseCase::Instance()->FetchEntryFeeData();
    // Makes a repeated call harmless: index 2 moves the event from 2 to 3, and a second 2 is then
    // below 3. The largest value is refused because adding 1 would overflow.
    if (feeIndex < event.entryFeeIndex || feeIndex == INT32_MAX) return;
    event.entryFeeIndex = feeIndex + 1;
    event.OnEntryFeeIndexChanged();
}

void BattleSession::SetLocalResultList(Results results) {
    // An empty list is ignored and the former one stays.
    if (!results.empty()) localResultList_ = std::move(results);
}

// Null both without any results and when the own player isn't among them.
const UserPvpSessionSummary* BattleSession::GetMyResultSummary() const {
    if (!ResultList()) return nullptr;
    for (const UserPvpSessionSummary& summary : *ResultList())
        if (summary.UserId == selfUserId) return &summary;
    return nullptr;
}

std::optional<GameResult> BattleSession::GetMyResult() const {
    const auto* own = GetMyResultSummary();
    return own ? own->Result : std::nullopt;
}

std::optional<int32_t> BattleSession::GetMyRank() const {
    const auto* own = GetMyResultSummary();
    return own ? own->Rank : std::nullopt;
}

// Once there are results only they count, and a missing own entry or score gives 0. Before that
// the live score is used, or -1 when the own player isn't in the map.
int32_t BattleSession::GetMyScore() const {
    if (ResultList()) {
        const auto* own = GetMyResultSummary();
        return own ? own->FinalScore.value_or(0) : 0;
    }
    const GameSessionPlayer* self = gamePlayersMap.Find(selfUserId);
    return self ? self->score : -1;
}

// Only for a result of exactly two. The id itself comes from the player map, not from the results.
Text BattleSession::GetLastOpponentId() const {
    if (!ResultList() || ResultList()->size() != 2) return Text::None();
    for (const auto& [id, player] : gamePlayersMap)
        if (id != selfUserId) return id;
    return Text::None();
}

void BattleSession::StoreUserLatestXP(const wallet_and_xp::UserXPResponse& xp) {
    // Makes a new object each time, so whoever still holds the former one sees no change in it.
    userXpChange = std::make_shared<wallet_and_xp::UserXPResponse>(xp);
}

}
