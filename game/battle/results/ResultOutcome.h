#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/battle/flow/UserPvpSessionSummary.h"

namespace battle {

using Summaries = std::vector<UserPvpSessionSummary>;

/// `Small` is a status line, `Big` an outcome.
ENUM(ResultTextMode, Small, Big)

/// How a match ended for the player, and its headline.
struct ResultOutcome {
    static constexpr const char* TIE_TEXT = "Match Tied!";
    static constexpr const char* INTERNET_DISCONNECTED_TEXT =
        "<size=60>Match Abandoned \n<size=50>due to Internet Connection";

    GameResult myResult = GameResult::AWAITING_RESULT;
    std::string resultText;
    ResultTextMode resultTextMode = ResultTextMode::Small;
    /// A final result has come.
    bool GotResultSuccessfully = true;

    /// The player's own line, which may be null, holds over what the standings of a tournament say.
    static ResultOutcome Of(const UserPvpSessionSummary* own, std::optional<GameResult> inStandings, bool isAsync);
    bool operator==(const ResultOutcome&) const = default;
};

}
