#pragma once

#include "game/tournament/prizes/TournamentLobbyPrizeRewardItem.h"
#include "game/ui/popup/PopupBase.h"

namespace battle {
struct UserPvpSessionSummary;
}
namespace gameContent {
struct BattleEvent;
}
namespace profile {
struct UserMatchHistoryResponse;
}

namespace tournament {

struct AsyncTournamentResult;
struct TournamentSessionResponse;

/// How a finished tournament ended for the player: his place, his score and what he won.
///
///     TournamentCompleteInfoPopup::Make()->Initialise(standings, *event);
class TournamentCompleteInfoPopup : public PopupBase {
public:
    Ref<Label> eventName, playerName, rank, score, scoreHeader;
    Ref<TournamentLobbyPrizeRewardItem> rewardItemTemplate;
    Ref<SceneObject> rewardItemRoot, emptyRewardItem;

    /// A new one among the common popups. It shows when it is initialised, and destroys itself when it has hidden.
    static Ref<TournamentCompleteInfoPopup> Make();

    /// With what was paid.
    void Initialise(const battle::UserPvpSessionSummary& userSummary,
                    const profile::UserMatchHistoryResponse& userMatchHistoryResponse);
    /// With what was paid, or if the standings don't tell it, with what the event's table promises.
    void Initialise(const TournamentSessionResponse& sessionResponse, const gameContent::BattleEvent& battleEvent);

    void SetUserName(const std::string& userName) { playerName->text = userName; }
    /// "-" for what is no place.
    void SetRank(int32_t userRank);
    void SetScore(const std::string& userScore) { score->text = userScore; }
    void SetEventName(const std::string& eventDisplayName) { eventName->text = eventDisplayName; }
    void SetScoreHeaderText(const std::string& winScoreLogic);
    void AddRewardItem(const std::string& rewardValue, gameContent::RewardType type, const std::string& currencyType,
                       const std::string& lootBoxName);

    void OnOkayClicked() { Hide(0); }
    void OnHideCompleted() override;

private:
    /// Nothing for an amount of 0.
    void AddPrize(Decimal amount, gameContent::RewardType type, const std::string& currency);
    void AddPrizesOf(const AsyncTournamentResult& own, const gameContent::BattleEvent& battleEvent);
    void Present(const std::string& name, const std::string& winScoreLogic);

    std::vector<Ref<TournamentLobbyPrizeRewardItem>> prizeRewardItems;
};

}
