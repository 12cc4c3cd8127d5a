#pragma once

#include "game/rewards/flight/FlyIcons.h"
#include "game/rewards/flight/IconMotion.h"

namespace ui {

/// The card from which a reward is collected.
class IRewardCard {
public:
    virtual ~IRewardCard() = default;
    virtual void playAudio() = 0;
};

/// Bursts icons out of the reward card on its object and flies them to a counter. When it is disabled, those in the air
/// end at once, with their callbacks.
class UI_Reward : public Component, public FlyIconsConfig, public IconMotion {
public:
    /// Sounds at the end of each burst; may be absent.
    Ref<IRewardCard> reward_UI;
    Ease easeTypeMovingToDestination = Ease::InCirc;
    /// Since the last flight began.
    int32_t completedRewards = 0;

    void SetParent(Ref<SceneObject> newParent) { parent = newParent; }
    /// Without a template nothing happens and nobody is called.
    void Animate(const std::string& iconTemplate, std::function<void()> onSingleRewardFinished,
                 std::function<void()> onAllRewardsFinished);
    void animate(std::function<void()> onSingleRewardFinished = nullptr,
                 std::function<void()> onAllRewardsFinished = nullptr);

    void OnCreated() override { reward_UI = Get<IRewardCard>(); }
    void OnDisabled() override;

private:
    void Travel(const FlyingIcon& icon) const;

    std::vector<TweenHandle> sequences_;
};

}
