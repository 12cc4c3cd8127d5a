#pragma once

#include <functional>
#include <memory>

#include "engine/scene/SceneObject.h"
#include "game/api/NetworkResponse.h"
#include "game/leaderboard/data/ChallengeLeaderBoardEventDto.h"

namespace leaderboard {

/// Fetches the leaderboard's event and keeps it as long as the lobby lives. Of two, the later one destroys its object.
class LeaderboardRewardsManager : public Component {
public:
    static constexpr const char* MIN_XP_LEVEL = "minXpLevel";
    static constexpr const char* TOKEN = "token";
    static constexpr const char* CASH = "cash";

    static inline Global<Ref<LeaderboardRewardsManager>> Instance;

    /// Null until it has come.
    std::shared_ptr<const ChallengeLeaderBoardEventDto> LeaderboardData;
    /// As `CheckLockStatus` has last found it; 0 is no lock.
    int32_t UnlockLevel = 0;

    /// Null also without a manager.
    static std::shared_ptr<const ChallengeLeaderBoardEventDto> LoadedEvent();

    void GetDataFromAPI(std::function<void(const api::NetworkResponse&)> OnCompleted = nullptr);
    /// True when the player meets the event's rule.
    bool CheckLockStatus();
    /// The word for the kind of contest that counts.
    std::string GetCashFlag() const;

    void OnCreated() override;

private:
    void FetchIfMissing();
    void Keep(const std::string& document);
};

}
