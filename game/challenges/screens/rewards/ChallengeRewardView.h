#pragma once

#include <functional>

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gameContent/data/MilestoneData.h"

namespace ui {
class RewardAnimDestinationSelector;
}

namespace challenges {

class ChallengeRewardToolTip;

/// One reward of a quest or a milestone, or a closed gift box.
class ChallengeRewardView : public Component {
public:
    /// How the rewards of one level stand beside each other.
    struct Listing {
        size_t most = SIZE_MAX;
        bool showDurationInFooter = false, enlargesSingle = false;
    };

    Ref<Image> rewardIcon;
    Ref<Label> rewardAmountLabel, rewardDurationLabel;
    Ref<SceneObject> rewardAmountParent;
    std::string rewardAmountSecondaryFont;
    Vec2 singleRewardIconSize{0, 0};
    int defaultRewardFontSize = 24;
    // These may be absent.
    Ref<Label> depositAmountLabel, rewardDurationFooter;
    Ref<SceneObject> separator, rewardAmountBg, rewardAmountText;
    Ref<Button> giftIconBtn;
    Ref<Animator> animator;
    Ref<ChallengeRewardToolTip> toolTip;
    Ref<RewardAnimDestinationSelector> rewardAnimDestinationSelector;

    /// When the count-down of `CollectReward` has ended.
    std::function<void()> OnRewardCollectAnimFinished;
    float rewardAmount = 0;
    gameContent::RewardType rewardType{};
    Text CurrencyType;

    /// A square with the amount below the icon; inactive until it is initialised. Its animator knows "Pulse" and
    /// "Reset".
    static Ref<ChallengeRewardView> Make(SceneObject& parent, float size = 100);
    /// Adds copies of this view to the holder: one for a gift box, else one for each reward.
    std::vector<Ref<ChallengeRewardView>> List(const Ref<SceneObject>& holder, gameContent::GiftBoxType giftbox,
                                               const std::vector<gameContent::RewardsList>& rewards,
                                               const Listing& listing);

    /// The two positions change nothing.
    void Initialize(const gameContent::RewardsList& rewardsList, float xValue = 0, bool bonusImageToUse = true,
                    float yValue = 0, const std::string& animationToPlay = "", bool showDurationInFooter = false);
    void InitializeGiftView(const gameContent::MilestoneData& milestone);
    void InitializeGiftView(const gameContent::ChallengeLevelsList& level);
    void ShowGiftIcon(gameContent::GiftBoxType boxType);
    void ShowGiftRewards();

    void SetRewardAmount(float amount);
    void UpdateAmountLabelVisibility(bool state);
    void RebuildLayouts();
    void TriggerAnimation(const std::string& trigger);
    void ResetTrigger(const std::string& trigger);
    void ToggleSeparator(bool show);
    void AdjustScaleForSingleReward();
    /// Icons fly to the reward's counter if that is shown, and the amount counts down.
    void CollectReward();

    void OnCreated() override;

private:
    void ShowMoney(const gameContent::RewardsList& reward, bool bonusImageToUse);
    void ShowMultiplier(const gameContent::RewardsList& reward, bool showDurationInFooter);
    void ShowAmount(const gameContent::RewardsList& reward);
    void ShowNoReward();
    void SetAmountFontSize(float size);
    void SetGiftTappable(bool tappable);
};

}
