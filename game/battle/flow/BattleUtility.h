#pragma once

#include "game/battle/gameplay/data/GamePlayResponse.h"
#include "game/battle/gameplay/data/PingUpdate.h"
#include "game/battle/matchmaking/MatchmakingResponse.h"
#include "game/core/data/RewardsList.h"
#include "game/gameContent/data/GameModeData.h"

namespace gameContent {
struct BattleEvent;
struct EntryFee;
struct GameData;
struct VirtualEntryFee;
}
namespace tournament {
struct BattleSessionResult;
}
namespace ui {
struct CurrencyTextSpriteData;
}
namespace wallet_and_xp {
class DeductResourceRequest;
}

namespace battle {

class BattleSession;

/// The toolbox of the battle flow: fees, the names that it shares with the servers, and the labels of fees and rewards.
class BattleUtility {
public:
    using BattleEvent = gameContent::BattleEvent;
    /// Null for labels without pictures.
    using Sprites = CurrencyTextSpriteData*;
    /// Gets what the player lacks, and the number of its currency's sprite.
    using BalancePopup = std::function<void(Decimal, const std::string&)>;

    // The ways into a battle, in BattleStart.cpp. Nothing happens while another one is under way.
    /// Nothing for a locked event. A story mission has none.
    static void StartBattle(std::shared_ptr<BattleEvent> battleEvent, bool showCustomBalancePopup = false,
                            BalancePopup OnCustomBalancePopup = nullptr);
    /// With its standings so far, if they are known.
    static void StartTournament(std::shared_ptr<tournament::BattleSessionResult> battleSessionResult,
                                std::shared_ptr<BattleEvent> tournamentEvent);

    // Fees.
    /// One for a real fee, else one for each virtual fee.
    static std::vector<std::shared_ptr<wallet_and_xp::DeductResourceRequest>> GetDeductionRequest(
        const std::shared_ptr<BattleSession>& battleSession);
    static std::vector<std::string> GetDummyRules();
    /// The first that is above 0.
    static Decimal GetEntryFeeAmount(Decimal cashFee, Decimal ticketFee, Decimal coinFee, bool isCryptoGame,
                                     Decimal cpPoint);

    // Names. The ids of game sessions and of their groups begin with the pvp game id and "-".
    /// "prod_pellmar.darize_12_darize"
    static std::string GetPvpGameId(int64_t eventId, const std::string& gameId);
    static std::string GetMatchRequestId(const std::string& gameId, int64_t eventId);
    static std::string GetMatchmakingSubscriptionItem(const std::string& pvpGameId, const std::string& userId);
    static std::string GetGamePlaySubscriptionItem(const std::string& sessionId, const std::string& userId);
    static std::string GetGameIdFrom(const std::string& sessionId);
    /// Empty when the id names no event.
    static std::string GetBattleIdFrom(const std::string& sessionId);
    /// In seconds; a retry time below 1 counts as 1.
    static int32_t GetMaxAttempts(int32_t remainingTime, int32_t retryTime);

    // Messages. All throw JsonError for one that can't be read, the first two also for one without a command.
    static MMCommandType GetMatchmakingResponseCommand(std::string_view message);
    static GPResponseCommandType GetGamePlayResponseCommand(std::string_view message);
    static PingUpdate GetPingUpdateFromMessage(std::string_view message);
    template <class T>
    static MatchmakingResponse<T> GetMatchmakingResponseFromMessage(std::string_view message) {
        return FromJson<MatchmakingResponse<T>>(message);
    }
    template <class T>
    static GamePlayResponse<T> GetGamePlayResponseFromMessage(std::string_view message) {
        return FromJson<GamePlayResponse<T>>(message);
    }

    // Look-ups; null for what isn't there.
    /// Selects the mode in the record that all share.
    static std::shared_ptr<gameContent::GameData> GetGameData(const std::string& gameID, gameContent::GameMode mode);
    /// By the event's id.
    static std::shared_ptr<BattleEvent> GetBattleData(const std::string& gameID);
    static std::shared_ptr<BattleEvent> GetLastPlayedBattleEvent();

    // How a tournament counts.
    static std::string GetWinScoreLogicBi(const BattleEvent& battleEvent);
    static std::string GetWinScoreLogicLabelText(const std::string& winScoreLogic);

    // Labels, in BattleLabels.cpp. No fee reads "FREE", no reward "-".
    static std::string GetEntryFeeText(const BattleEvent& battleEvent, Sprites currencySpriteData);
    /// As the token build writes it. The real fee may be null.
    static std::string GetEntryFeeText(const gameContent::EntryFee* realFee,
                                       const std::vector<gameContent::VirtualEntryFee>& virtualFees,
                                       Sprites currencySpriteData);
    static std::string GetEntryFeeText(Decimal cashFee, Decimal ticketFee, Decimal coinFee, bool isCryptoGame,
                                       Decimal cpPoint, Sprites currencySpriteData);
    static std::string GetRewardText(const BattleEvent& battleEvent, const std::string& separator,
                                     Sprites currencySpriteData);
    static std::string GetRewardText(const std::vector<gameContent::RewardsList>& rewardList,
                                     const std::string& separator, Sprites currencySpriteData, bool includeAbbrevation);
    static std::string GetRewardText(Decimal cashReward, Decimal ticketReward, Decimal coinReward, Decimal bonusReward,
                                     bool isCryptoGame, const std::string& separatorBtwCurrency,
                                     const std::string& separatorBtwAmount, Sprites currencySpriteData,
                                     bool includeAbbrevation);
    static std::string GetRewardIcons(const BattleEvent& battleEvent, const std::string& separator,
                                      Sprites currencySpriteData);
    static std::string GetRewardIcons(Decimal cashReward, Decimal ticketReward, Decimal coinReward, Decimal bonusReward,
                                      bool isCryptoGame, const std::string& separatorBtwCurrency,
                                      const std::string& separatorBtwAmount, Sprites currencySpriteData);
};

}
