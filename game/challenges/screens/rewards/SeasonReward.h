#pragma once

#include <functional>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/challenges/data/ChallengeCalls.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"

namespace challenges {

/// One tile of a season's track on which milestones are claimed in their order.
class SeasonReward : public Component {
public:
    using Callback = std::function<void()>;

    static constexpr const char* TRIGGER_RESET = "Reset";
    static constexpr const char* TRIGGER_PULSE = "Pulse";

    /// Each carries a button.
    Ref<SceneObject> regularMilestoneBG, currentMilestoneBG;
    Ref<Button> claimButton;
    Ref<SceneObject> tickIcon, m_rewardHolder;
    /// Leads to the next tile.
    Ref<Slider> slider;
    Ref<CanvasGroup> canvasGroup;
    /// What the rewards' views are copied from.
    Ref<ChallengeRewardView> challengeRewardView;
    Ref<Label> milestoneLevelLabel;
    // These may be absent.
    Ref<SceneObject> toggleOnIcon, toggleOffIcon;
    Ref<Toggle> nudgeIcon;

    bool useAlphaOnMilestoneComplete = false;
    float milestoneCompleteAlpha = 0.5f;

    bool IsFirstReward = false, IsLastReward = false;
    std::vector<Ref<ChallengeRewardView>> rewardViews;
    /// Of the background in use.
    Ref<Button> rewardBgClaimButton;

    /// For a row; inactive until it is initialised.
    static Ref<SeasonReward> Make(SceneObject& parent);

    /// `redeemCallback` follows every answer to a claim, `milestoneUpdateCallback` comes before the tile's new look.
    void Initialize(const gameContent::MilestoneData& milestoneData, bool isRedeemed, bool isClaimable,
                    bool isFirstUnredeemed, bool isCurrentMilestone, bool isFirstItem, bool isLastItem,
                    Callback redeemCallback, Callback milestoneUpdateCallback);
    void UpdateCurrentMilestone(bool isCurrent);
    void RedeemedReward();
    void UpdateClaimableStatus();
    void UpdateRewardViews(bool pulse) { UpdateRewardViewAnimation(pulse ? TRIGGER_PULSE : TRIGGER_RESET); }
    void UpdateRewardViewAnimation(const std::string& trigger);
    bool IsClaimable() const { return claimButton->Owner().ActiveSelf(); }
    float GetMilestoneCompleteAlpha() const { return useAlphaOnMilestoneComplete ? milestoneCompleteAlpha : 1; }

    void CollectReward();
    void OnRedeemCallback(const std::optional<RewardsResultDto>& result);
    void OnRewardCollected(const std::optional<RewardsResultDto>& result);

    void OnCreated() override { claimButton->onClick.Add(this, &SeasonReward::CollectReward); }

private:
    void ListRewards(bool pulse, bool isCurrentMilestone);
    void ShowCollected();
    void ShowOpen();
    void SetToggles(bool on);
    void ReportItemReward() const;

    gameContent::MilestoneData milestoneData_;
    Callback redeemCallback_, milestoneUpdateCallback_;
    /// The record whose counter was raised for the claim under way; another one may have taken its place since.
    std::shared_ptr<UserChallengesResponseData> raisedRecord_;
};

}
