#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "game/launchpad/arena/ArenaCardData.h"
#include "game/launchpad/arena/ArenaRewardsTooltip.h"

namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

class EventUnlockHandler;

/// One arena's card: the wins towards its current level, that level's reward, and its event with fee, prize and lock.
class ArenaItemView : public Component {
public:
    struct CurrencyIcons {
        Ref<Image> coin, ticket, crypto;
    };

    Ref<Image> background, tourIcon;
    /// The arena's name.
    Ref<Label> text;
    /// The name is tinted with the card.
    bool colorEffectOnText = false;
    Ref<SceneObject> progressBarHolder, progressCompletedPanel;
    Ref<Slider> progressBar;
    Ref<Label> progressCount, winCount, lossCount;
    /// The play button.
    Ref<Button> entryButtonParent;
    Ref<Label> entryFee, prize;
    CurrencyIcons feeIcons, prizeIcons;
    /// Has the `EventUnlockHandler`, on itself or below.
    Ref<SceneObject> lockPanel;
    std::vector<Ref<Image>> itemsForLockEffect;

    // A level's only reward: its widget, and in that its icon with a multiplier's factor.
    Ref<Rect> rewardWidget;
    Ref<Image> rewardIcon;
    Ref<Label> rewardFactor, rewardAmount;
    // Several rewards.
    Ref<SceneObject> rewardBox;
    Ref<ArenaRewardsTooltip> rewardTooltip;

    Ref<ArenaUIHandler> manager;
    /// Its event's id.
    int32_t itemId = 0;
    std::string levelName;

    void Initialize(std::shared_ptr<gameContent::BattleEvent> battleEvent, std::shared_ptr<ArenaCardData> data);
    void UpdateWidgets(std::shared_ptr<ArenaCardData> data);
    /// Tints it by its distance from the gallery's centre.
    virtual void UpdateProgress(float value, float linearValue);
    bool IsLocked() const;
    const std::shared_ptr<ArenaCardData>& GetCardData() const { return cardData_; }
    const std::shared_ptr<gameContent::BattleEvent>& GetBattleEvent() const { return battleEvent_; }

    void OnPlayButtonClicked();
    void InfoButtonPressed();

    void OnEnabled() override;

private:
    void UpdateProgressBar(bool init);
    void SetRewards();
    void ShowOnlyReward(const gameContent::RewardsList& reward);
    void UpdateEntryAndPrizeWidget();
    void UpdateLockWidgets(bool locked);

    std::shared_ptr<ArenaCardData> cardData_;
    std::shared_ptr<gameContent::BattleEvent> battleEvent_;
    Ref<EventUnlockHandler> eventUnlockHandler_;
    Color entryFeeTextColor_;
    /// The wins of the level that it showed last.
    int32_t currentTotalMatchCount_ = 0;
    Vec2 originalRewardWidgetPos_{0, 0}, originalRewardTextPos_{0, 0};
    float progress_ = 0;
};

}
