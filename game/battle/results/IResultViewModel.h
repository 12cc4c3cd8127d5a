#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/battle/results/ResultOutcome.h"

namespace gameContent {
struct GameData;
}
namespace wallet_and_xp {
struct UserXPResponse;
}

namespace battle {

/// What a result screen may ask for.
class IResultViewModelInput {
public:
    virtual ~IResultViewModelInput() = default;
    virtual void OnViewDidLoad() = 0;
    virtual void CloseClicked() = 0;
    virtual void OnNewGame() = 0;
    virtual void OnAddFund() = 0;
    virtual void OnVisitShop() = 0;
    /// 0 for a player who isn't in the test.
    virtual int GetAutoProceedNewGameAbTestVariant() const = 0;
    /// In seconds; -1 for none.
    virtual int GetAutoProceedNewGameTime() const = 0;
};

/// What it shows.
class IResultViewModelOutput {
public:
    virtual ~IResultViewModelOutput() = default;
    virtual GameResult MyResult() const = 0;
    /// Null without one.
    virtual const Summaries* ResultList() const = 0;
    virtual std::shared_ptr<const wallet_and_xp::UserXPResponse> MyXpResponse() const = 0;
    virtual std::shared_ptr<gameContent::GameData> GameData() const = 0;
    virtual const std::string& ResultText() const = 0;
    virtual battle::ResultTextMode ResultTextMode() const = 0;
    /// The player couldn't pay for the same event again.
    virtual bool InsufficientBalance() const = 0;
    /// A past result, from the history.
    virtual bool IsResultOnlyView() const = 0;
    /// As the player's own line says.
    virtual bool HasOpponentAbandoned() const = 0;
    virtual bool HasLevelChanged() const = 0;
};

}
