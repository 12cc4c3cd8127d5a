/*
 * Builds a one-line summary from up to three reward texts, skipping those that are empty or "0" as
 * the stated count demands.
 */
#include "game/rewards/flight/DisplayReward.h"

namespace ui {

void DisplayReward::SetRewardValues(const std::string& reward1, const std::string& reward2, const std::string& reward3,
                                    int noOfRewards) {
    auto isEmpty = [](const std::string& reward) { return reward.empty() || reward == "0"; };
    std::vector all{reward1, reward2, reward3};
    if (noOfRewards == 1) {
        // The search ends before the third text, which is the fallback, so the result can be
        // dereferenced even when all are empty: "0", "" and "5" give "5 in Rewards".
        rewards->text = *std::find_if_not(all.begin(), all.end() - 1, isEmpty) + " in Rewards";
    } else if (noOfRewards == 2) {
        auto missing = std::ranges::find_if(all, isEmpty);
        if (missing == all.end()) return;
        all.erase(missing);
        rewards->text = Join(all, " | ") + " in Rewards";
    } else if (noOfRewards == 3 && !reward1.empty() && !reward2.empty()) {
        rewards->text = reward1 + " | " + reward2 + " & more";
    }
}

}
