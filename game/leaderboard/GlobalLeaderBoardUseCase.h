#pragma once

#include <functional>

#include "game/api/NetworkResponse.h"
#include "game/common/lifetime/GetterBase.h"
#include "game/leaderboard/data/Leaderboard.h"

namespace leaderboard {

/// Fetches the standings of the running round, or of the last one.
class GlobalLeaderBoardUseCase : public GetterBase<GlobalLeaderBoardUseCase> {
public:
    static constexpr const char* CHALLENGE_LEADERBOARD_QELWINNINGS_KEY = "winning_coin_all_all_all";
    static constexpr const char* SEND_LAST_LEADERBOARD = "sendLastLeaderBoard";

    /// The latest answer of either kind; null before the first.
    static const std::shared_ptr<SocialLeaderboardResponse>& LastLeaderBoardData() { return *lastLeaderBoardData_; }

    /// While nobody is signed in, the callback gets null at once.
    GlobalLeaderBoardUseCase& GetGlobalLeaderBoard(std::function<void(const api::NetworkResponse*)> OnResponse,
                                                   bool sendLastLeaderBoard);

private:
    static void Keep(const std::string& answer);

    static inline Global<std::shared_ptr<SocialLeaderboardResponse>> lastLeaderBoardData_;
    std::string challengeKey;
};

}
