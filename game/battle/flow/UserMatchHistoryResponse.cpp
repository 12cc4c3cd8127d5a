/*
 * Answers two questions about a past match from its summaries: whether its result is still open,
 * and which line is the player's own.
 */
#include "game/battle/flow/UserMatchHistoryResponse.h"

namespace profile {

using battle::GameResult;
using battle::UserPvpSessionSummary;

bool UserMatchHistoryResponse::IsAsyncPendingMatch() const {
    if (UserSummaries.empty()) return false;
    std::optional<GameResult> result = UserSummaries.front().Result;
    // A missing result equals neither value, so it counts as not pending.
    return result == GameResult::AWAITING_RESULT || result == GameResult::ASYNC_AWAITING;
}

const UserPvpSessionSummary* UserMatchHistoryResponse::SelfSummary() const {
    if (std::ranges::count_if(UserSummaries, &UserPvpSessionSummary::IsSelf) != 1) return nullptr;
    // Points into `UserSummaries`, so it is void once that list changes.
    return &*std::ranges::find_if(UserSummaries, &UserPvpSessionSummary::IsSelf);
}

}
