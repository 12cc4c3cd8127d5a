#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace leaderboard {

/// Where the popup of a finished round shows the player's prizes: one in a line, several in a gift box.
class LastRoundReward : public Component {
public:
    Ref<Label> giftBoxReward, singleReward, claimButton;
    Ref<SceneObject> rewardPanel, giftBox;
    Color separatorColor{0, 0, 0, 1};

    /// Nothing stays of the round before.
    void Clear();
    /// One prize. An empty text changes nothing.
    void SetRewardPanel(const std::string& reward);
    void CheckRewardCount(const std::string& realReward, const std::string& virtualCurrReward,
                          const std::string& virtualTktReward, int noOfRewards);
    void SetRewardValues(const Ref<Label>& rewards, const std::string& realReward, const std::string& virtualCurrReward,
                         const std::string& virtualTktReward, int noOfRewards) const;
    void NoRewards();
    void SetClaimButtonText(const std::string& text) { claimButton->text = text; }
    /// The panel stands in its place.
    void DisableGiftBox(bool isOn);
};

}
