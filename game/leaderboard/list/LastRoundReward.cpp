/*
 * Shows what a finished round brought: one prize as plain text, several as a joined line in the
 * gift box, none as the bare panel. Clear has to come first, because an empty reward or a line
 * that can't be joined leaves the label's text as it was.
 */
#include "game/leaderboard/list/LastRoundReward.h"

#include "game/leaderboard/list/LeaderboardEntryReward.h"
#include "game/leaderboard/list/Prizes.h"
#include "game/ui/OptionalParts.h"

namespace leaderboard {

void LastRoundReward::Clear() {
    singleReward->text = giftBoxReward->text = "";
    SetVisible(singleReward, false);
    giftBox->SetActive(false);
    rewardPanel->SetActive(false);
    SetClaimButtonText(LeaderboardEntryReward::NO_REWARDS);
}

void LastRoundReward::SetRewardPanel(const std::string& reward) {
    if (reward.empty()) return;
    giftBox->SetActive(false);
    rewardPanel->SetActive(false);
    SetVisible(singleReward, true);
    singleReward->text = reward;
}

void LastRoundReward::CheckRewardCount(const std::string& realReward, const std::string& virtualCurrReward,
                                       const std::string& virtualTktReward, int noOfRewards) {
    // Only a count of exactly 1 opens the panel; 0, 2 and 3 open the gift box.
    DisableGiftBox(noOfRewards == 1);
    SetRewardValues(noOfRewards == 1 ? singleReward : giftBoxReward, realReward, virtualCurrReward, virtualTktReward,
                    noOfRewards);
}

void LastRoundReward::SetRewardValues(const Ref<Label>& rewards, const std::string& realReward,
                                      const std::string& virtualCurrReward, const std::string& virtualTktReward,
                                      int noOfRewards) const {
    // For a count of 3 JoinPrizes looks at the first two texts only, so the third is checked here.
    // Without this the line could end in a bare separator.
    if (noOfRewards == 3 && virtualTktReward.empty()) return;
    if (auto line = JoinPrizes({realReward, virtualCurrReward, virtualTktReward}, noOfRewards, separatorColor))
        rewards->text = *line;
}

void LastRoundReward::NoRewards() {
    SetVisible(singleReward, true);
    DisableGiftBox(true);
}

void LastRoundReward::DisableGiftBox(bool isOn) {
    rewardPanel->SetActive(isOn);
    giftBox->SetActive(!isOn);
}

}
