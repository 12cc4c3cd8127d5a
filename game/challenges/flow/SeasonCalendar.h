#pragma once

#include "game/challenges/IChallengeCoordinator.h"
#include "game/challenges/ISeasonCalendar.h"

namespace challenges {

/// The coordinator as the lobby and the server calls see it. It outlives it: a relaunch makes a new coordinator.
class SeasonCalendar : public ISeasonCalendar, public IChallengeCoordinator {
public:
    /// Joins the coordinator to the static data, the lobby, its deep links and the results.
    static void Register();

    Season ActiveSeason() const override;
    Season NextSeason() const override;
    std::optional<ISeasonCalendar::Progress> UserProgress() const override;
    int GetSeasonRemainingTime() const override;
    int GetPreSeasonBufferTime() const override;
    int GetBufferRemainingTime() const override;
    std::string GetSeasonTitle() const override;
    std::string GetUpcomingSeasonTitle() const override;
    std::string GetChallengeCardType() const override;
    std::string GetSeasonState() const override;
    int GetDailyChallengeIndex() const override;
    void CheckForNewChallenges() override;
    void CheckQuestNotification() override;
    void ShowChallengeViewScreen(const std::string& triggerSource) override;

    bool HasActiveSeason() const override { return ActiveSeason() != nullptr; }
    IChallengeCoordinator::Progress CurrentProgress() const override;
    void SetUserChallengeData(IChallengeCoordinator::Progress data, bool cache) override;
    void OnClaimedRewards(const RewardRedeemDto& request, const RewardsResultDto& result) override;
};

}
