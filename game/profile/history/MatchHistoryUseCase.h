#pragma once

#include "game/api/UserCall.h"
#include "game/battle/flow/UserMatchHistoryResponse.h"
#include "game/common/lifetime/GetterBase.h"

namespace profile {

/// Fetches the player's past matches, page by page.
class MatchHistoryUseCase : public GetterBase<MatchHistoryUseCase> {
public:
    /// The first page as it came last, of whatever size. It is renewed after the callback.
    static inline Global<std::optional<MatchHistory>> PageZeroMatchHistoryData;

    /// Tells the match how many entries that page has. Once in an app.
    static void Register();

    /// Pages count from 0. The callback may be none.
    MatchHistoryUseCase& GetUserMatchHistory(api::UserCall::Callback onResponse, int numPage, int entriesPerPage);

    /// None for a failed call, and for an answer that is no list of matches.
    static std::optional<MatchHistory> Read(const api::NetworkResponse& response);
};

}
