#pragma once

#include "engine/ui/Label.h"
#include "game/profile/ProfilePanel.h"
#include "game/rewards/flight/RewardFlyEffect.h"

namespace engine {
class Animator;
}

namespace profile {

/// Shows what a complete profile brings, over the home page. The server books it.
class ProfileRewardPopup : public ProfilePanel {
public:
    Ref<Animator> anim;
    RewardFlyEffect::EffectConfigs rewardFlyConfig;
    Ref<SceneObject> collectButton;
    Ref<Label> rewardAmountText;

    /// None when the remote settings name no reward.
    static std::optional<int32_t> Amount();

    void OnRewardCollect();

    void Show() override;
    void Hide() override {}

private:
    void DelayedClose();
    static Routine PlayAnimation(Ref<ProfileRewardPopup> popup, std::string animation, bool stays);

    bool isCollected_ = false;
};

}
