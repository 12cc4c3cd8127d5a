#pragma once

#include "game/battle/gameplay/RetryingSender.h"
#include "game/battle/gameplay/data/PlayerUpdate.h"
#include "game/common/gameInteraction/EmbeddedGameSummary.h"

namespace battle {

class BattleSession;

/// A match's item on the real-time channel, and all that the phone says to the session's server. Without a session id
/// nothing is sent.
class GameSessionLink {
public:
    GameSessionLink(std::shared_ptr<BattleSession> session, Ref<messaging::IMessageService> channel);
    GameSessionLink(const GameSessionLink&) = delete;

    void Subscribe(Ref<messaging::IMessageReceiver> receiver);
    void Unsubscribe();
    void UnsubscribeMatchmaking();
    bool IsItem(const std::string& itemName) const { return !item_.empty() && itemName == item_; }
    /// The server has confirmed the item.
    bool gameSessionConnected = false;

    /// Only on a confirmed item.
    void SendReady();
    void SendReadyTimeout();
    void SendScore(const std::string& userId, int32_t score, const PlayerStats& stats);
    void SendEvent(const Text& userId, const Text& data, const PlayerStats& stats = {});
    void SendCustomData(const std::string& payload);
    void SendExpectedScore(const gameInteraction::EmbeddedGameBattleUser& bot, const PlayerStats& stats);
    /// The player's own, or that of a bot that this phone plays.
    void SendGameEnd(const std::string& userId, int32_t score, const PlayerStats& stats, const AdaptiveBotIds& botIds,
                     bool hasWon);
    bool HasSentGameEnd(const std::string& userId) const;
    /// For a new connection, which can't tell what the last one has delivered.
    void SendGameEndsAgain();

private:
    PlayerUpdate Update(GPSessionCommandType command, const Text& userId) const;
    void Send(const PlayerUpdate& update, bool retryIfReconnecting);
    void SendUntilDelivered(const std::shared_ptr<const PlayerUpdate>& end);
    bool BotsAreRated() const;

    std::shared_ptr<BattleSession> session_;
    Ref<messaging::IMessageService> channel_;
    /// Empty while none is subscribed.
    std::string item_;
    std::shared_ptr<RetryingSender> ownSender_, botSender_;
};

}
