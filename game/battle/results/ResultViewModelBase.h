#pragma once

#include "game/battle/flow/IGameResultClosure.h"
#include "game/battle/results/IResultViewModel.h"

namespace gameContent {
struct BattleEvent;
}
namespace messaging {
class IMessageService;
}
namespace tournament {
struct AsyncTournamentResult;
struct BattleSessionResult;
}
namespace wallet_and_xp {
class IUserWalletService;
}

namespace battle {

class BattleSession;

/// One display of one result: what is known of the finished match, and the ways on from it.
class ResultViewModelBase : public IResultViewModelInput, public IResultViewModelOutput {
public:
    /// Null for a result from the history.
    const std::shared_ptr<BattleSession> battleSession;
    /// Only of an asynchronous tournament.
    const std::shared_ptr<tournament::BattleSessionResult> battleSessionResult;
    const Ref<messaging::IMessageService> messageService;
    const std::shared_ptr<wallet_and_xp::IUserWalletService> userResourceService;
    /// The event's id; its maker sets it.
    std::string BattleId;
    /// Seconds; -1 until a screen counts down to the next match.
    float autoCompleteTimeLeft = -1;

    /// Without a list it takes the session's.
    ResultViewModelBase(std::shared_ptr<gameContent::GameData> gameData, std::shared_ptr<BattleSession> session,
                        std::optional<Summaries> resultList,
                        std::shared_ptr<tournament::BattleSessionResult> sessionResult,
                        Ref<messaging::IMessageService> messageService,
                        std::shared_ptr<wallet_and_xp::IUserWalletService> walletService,
                        Ref<IGameResultClosure> resultClosure);

    GameResult MyResult() const override { return outcome_.myResult; }
    const Summaries* ResultList() const override { return resultList_ ? &*resultList_ : nullptr; }
    std::shared_ptr<const wallet_and_xp::UserXPResponse> MyXpResponse() const override;
    std::shared_ptr<gameContent::GameData> GameData() const override { return gameData_; }
    const std::string& ResultText() const override { return outcome_.resultText; }
    battle::ResultTextMode ResultTextMode() const override { return outcome_.resultTextMode; }
    bool InsufficientBalance() const override;
    bool IsResultOnlyView() const override { return !battleSession; }
    bool HasOpponentAbandoned() const override;
    bool HasLevelChanged() const override;
    bool GotResultSuccessfully() const { return outcome_.GotResultSuccessfully; }
    bool IsAsyncMatch() const;
    bool IsStoryMode() const;
    bool WillNextLevelPopupBeShown() const;
    /// As analytics calls the outcome: "won", "pending".
    std::string ResultState() const { return ResultState(MyResult()); }
    static std::string ResultState(std::optional<GameResult> result);

    // Null for what isn't there.
    /// The session's.
    std::shared_ptr<gameContent::BattleEvent> PlayedEvent() const;
    /// The same; for a past result the one that `BattleId` names, while it is offered.
    std::shared_ptr<gameContent::BattleEvent> FindEvent() const;
    const UserPvpSessionSummary* OwnSummary() const;
    tournament::AsyncTournamentResult* OwnStanding() const;

    void OnViewDidLoad() override;
    void CloseClicked() override { Cleanup(); }
    void OnNewGame() override;
    void OnAddFund() override;
    void OnVisitShop() override;
    int GetAutoProceedNewGameAbTestVariant() const override;
    int GetAutoProceedNewGameTime() const override;
    /// Closes the battle.
    void Cleanup();

private:
    void SetupResultData();

    std::shared_ptr<gameContent::GameData> gameData_;
    std::optional<Summaries> resultList_;
    Ref<IGameResultClosure> resultClosure_;
    ResultOutcome outcome_;
};

}
