#pragma once

#include "game/challenges/data/ChallengeCalls.h"

namespace challenges {

/// What the server calls need of whoever joins the player's progress to the seasons.
class IChallengeCoordinator {
public:
    using Progress = std::shared_ptr<UserChallengesResponseData>;

    /// Null in an app without seasons.
    static inline Global<std::shared_ptr<IChallengeCoordinator>> Current;

    virtual ~IChallengeCoordinator() = default;

    virtual bool HasActiveSeason() const = 0;
    virtual Progress CurrentProgress() const = 0;
    /// The record is null until one has been received.
    virtual void SetUserChallengeData(Progress data, bool cache) = 0;
    virtual void OnClaimedRewards(const RewardRedeemDto& request, const RewardsResultDto& result) = 0;
};

/// The quests panel.
class IChallengeLobbyPanel {
public:
    virtual ~IChallengeLobbyPanel() = default;
    virtual void Initialize() = 0;
    virtual void RefreshUI() = 0;
};

}
