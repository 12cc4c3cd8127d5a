/*
 * Keeps one subscription to the match's item on the real-time channel and turns what happens in
 * the match into messages for the session's server. Update builds the common part of a message,
 * and the public methods add their own fields. Plain updates go straight to the channel through
 * Send, while the ready message and the game ends go through two retrying senders. A caller
 * subscribes first and sets gameSessionConnected once the item is confirmed, because SendReady and
 * the retries depend on that flag. Game ends are also kept in the session, where another link on
 * the same session can find and repeat them.
 */
#include "game/battle/gameplay/GameSessionLink.h"

#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/gameplay/data/PlayerReadyUpdate.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/utilities/Reporter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/messaging/SubscriptionFactory.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using authentication::UserService;
using messaging::SubscriptionFactory;
using enum GPSessionCommandType;

GameSessionLink::GameSessionLink(std::shared_ptr<BattleSession> session, Ref<messaging::IMessageService> channel)
    : session_(std::move(session)), channel_(channel) {
    // Read anew before each retry, not before a first try, so Unsubscribe also stops a retry that
    // is still waiting.
    auto isConnected = [this] { return gameSessionConnected; };
    // A sender has one count and one timer. With a single sender for both, a bot's failed end
    // could take the place of the player's own waiting retry.
    ownSender_ = std::make_shared<RetryingSender>(channel, isConnected);
    botSender_ = std::make_shared<RetryingSender>(channel, isConnected);
}

void GameSessionLink::Subscribe(Ref<messaging::IMessageReceiver> receiver) {
    Text userId = UserService::GetUserId();
    // With an id missing no item can be named, and an earlier subscription stays as it was.
    if (userId.IsNone() || session_->gameSessionId.IsNone()) return;
    std::string item = BattleUtility::GetGamePlaySubscriptionItem(session_->gameSessionId, userId);
    // Another item means giving up the old one and its confirmation first. Subscribing to the same
    // item again leaves the flag as it is.
    if (item != item_) Unsubscribe();
    item_ = item;
    channel_->SubscribeToItem(SubscriptionFactory::GetGameSessionSubscription(item_), receiver);
}

void GameSessionLink::Unsubscribe() {
    // Falls even when no item is subscribed, so that nothing more counts as confirmed.
    gameSessionConnected = false;
    if (item_.empty() || !channel_) return;
    // The exchange empties item_ before the channel is called: a second call returns early, and
    // IsItem no longer matches late news.
    channel_->UnsubscribeFromItem(SubscriptionFactory::GetGameSessionSubscription(std::exchange(item_, "")));
}

void GameSessionLink::UnsubscribeMatchmaking() {
    // Matchmaking has an item of its own, so item_ and the flag for the match stay untouched.
    std::string item = BattleUtility::GetMatchmakingSubscriptionItem(session_->pvpGameId, session_->selfUserId);
    channel_->UnsubscribeFromItem(SubscriptionFactory::GetMatchmakingSubscription(item));
}

void GameSessionLink::SendReady() {
    if (!gameSessionConnected) return;
    const gameContent::GameData& game = *session_->gameData;
    auto ready = std::make_shared<PlayerReadyUpdate>();
    ready->userId = session_->selfUserId;
    ready->gameSessionId = session_->gameSessionId;
    ready->battleId = session_->battleEvent ? static_cast<int32_t>(session_->battleEvent->id) : 0;
    ready->gameId = game.gameID;
    ready->playerPreference = game.PlayerCountPreferences();
    ready->disconnectionBufferTime = game.DisconnectionBufferTime();
    ready->pvpUserEntryInfo = session_->GetUserEntryInfo();
    ready->platform = DeviceUtils::GetPlatformCode();
    if (const auto& xp = wallet_and_xp::XP::Instance()->Get()) ready->level = xp->level;
    // The callback runs after each failed try, not just the last: up to four times, for the first
    // try and three retries.
    ownSender_->Send({ready, "  GAME_READY LS msg failed after multiple Tries",
                      [] { Reporter::SaveAutoLogs(Reporter::GAME_READY_FAILED); }});
}

PlayerUpdate GameSessionLink::Update(GPSessionCommandType command, const Text& userId) const {
    PlayerUpdate update;
    update.gameSessionId = session_->gameSessionId;
    update.command = EnumName(command);
    update.userId = userId;
    return update;
}

// The one check of the session id for plain updates. Scores and expected scores ask the channel to
// retry while it reconnects; the timeout, events and custom data don't.
void GameSessionLink::Send(const PlayerUpdate& update, bool retryIfReconnecting) {
    if (!update.gameSessionId.IsNone()) channel_->SendMessage(update, retryIfReconnecting);
}

void GameSessionLink::SendReadyTimeout() { Send(Update(GAME_READY_TIMEOUT, session_->selfUserId), false); }

void GameSessionLink::SendScore(const std::string& userId, int32_t score, const PlayerStats& stats) {
    PlayerUpdate update = Update(SCORE_CHANGE, userId);
    update.score = score;
    update.gamePlayStats = stats;
    Send(update, true);
}

void GameSessionLink::SendEvent(const Text& userId, const Text& data, const PlayerStats& stats) {
    PlayerUpdate update = Update(GAME_EVENT, userId);
    update.gamePlayEventData = data;
    update.gamePlayStats = stats;
    Send(update, false);
}

void GameSessionLink::SendCustomData(const std::string& payload) {
    CustomLogger::Log("updating match custom data:: " + payload);
    PlayerUpdate update = Update(SET_CUSTOM_DATA, session_->selfUserId);
    // Shares its field with the data of SendEvent; the command tells the two apart.
    update.gamePlayEventData = payload;
    Send(update, false);
}

void GameSessionLink::SendExpectedScore(const gameInteraction::EmbeddedGameBattleUser& bot, const PlayerStats& stats) {
    PlayerUpdate update = Update(EXP_SCORE, bot.userId);
    update.expScore = bot.expScore;
    update.expTime = bot.expTime;
    update.gamePlayStats = stats;
    Send(update, true);
}

void GameSessionLink::SendGameEnd(const std::string& userId, int32_t score, const PlayerStats& stats,
                                  const AdaptiveBotIds& botIds, bool hasWon) {
    // A random percentage of the score, for the near win and near loss below. A score of 250 and a
    // draw of 12 give 30, so 280 and 220. The product is taken in 64 bits because a large score
    // times 20 can exceed 32 bits. Division drops the fraction, so scores from 0 to 4 give no
    // margin.
    int64_t delta = int64_t(Chance().Range(5, 20)) * score / 100;
    if (session_->gameSessionId.IsNone()) return;
    auto end = std::make_shared<PlayerUpdate>(Update(GAME_END, userId));
    end->score = score;
    end->hasWon = hasWon;
    end->gamePlayStats = stats;
    end->roundWiseAdaptiveBotConfig = botIds;
    end->nearWin = static_cast<int32_t>(score + delta);
    end->nearLoss = static_cast<int32_t>(score - delta);
    // Set for bots alone; the player's own end leaves the field at its default.
    if (userId != session_->selfUserId) end->updateTrueSkill = BotsAreRated();
    // Stored before sending, so HasSentGameEnd means that the end was handed over, not that it
    // arrived. A second end for the same user replaces the first.
    session_->gameEnds[userId] = end;
    SendUntilDelivered(end);
}

/// Not those that the event has picked by name.
bool GameSessionLink::BotsAreRated() const {
    const auto* event = session_->EventOverride();
    // Without an overriding event or its bot config, bots aren't rated either.
    return event && event->botConfig && !event->botConfig->fixedBotConfigRequestList;
}

bool GameSessionLink::HasSentGameEnd(const std::string& userId) const { return session_->gameEnds.Contains(userId); }

void GameSessionLink::SendGameEndsAgain() {
    // The stored messages go out unchanged, with the margins drawn the first time.
    for (const auto& [userId, end] : session_->gameEnds) SendUntilDelivered(end);
}

void GameSessionLink::SendUntilDelivered(const std::shared_ptr<const PlayerUpdate>& end) {
    if (end->userId == session_->selfUserId)
        ownSender_->Send({end, "  GAME_END LS msg failed after multiple Tries"});
    else
        botSender_->Send({end, "BOT GAME_END LS msg failed after multiple Tries"});
}

}
