#pragma once

#include <functional>
#include <optional>

#include "game/common/lifetime/Singleton.h"
#include "game/wallet_and_xp/data/UserStats.h"

namespace wallet_and_xp {

/// Fetches the player's level and statistics. Without a signed-in user nothing is sent, and nobody is called back.
class UserXpSummaryUseCase : public Singleton<UserXpSummaryUseCase> {
public:
    static constexpr const char* getWinCount = "games/apps/{0}/user/{1}/stats";

    /// The last that were fetched.
    std::optional<UserStats> UserStatistics;

    void FetchUserXpSummary(std::function<void(int64_t)> callback = nullptr);
    /// Calls back only on success.
    void FetchUserStats(std::function<void(const UserStats&)> OnResponse = nullptr);
};

}
