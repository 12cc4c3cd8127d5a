#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/gear/GearSubType.h"
#include "game/match/scene/SceneParts.h"

namespace match {

class PowerAbilityUnlockAnimation;

/// Where on the screen the ability of a gear slot has its place.
struct AbilityDestinationTarget {
    gear::GearSubType gearSubType = gear::GearSubType::Headwear;
    engine::Ref<engine::Rect> destination;
};

/// Presents each kind of gear ability the first time that it comes into a match on this device, one after another.
class PowerAbilityUnlockHandler : public common::ComponentSingleton<PowerAbilityUnlockHandler>, public IAbilityUnlocks {
public:
    static constexpr const char* Tag = "POWER_ABILITY_UNLOCK";

    engine::Ref<engine::Label> unlockText;
    engine::Ref<engine::Image> sunBurstImage;
    std::vector<AbilityDestinationTarget> destinationTarget;
    /// Shown last.
    std::string unlockMessage;

    /// Hides the button until its presentation, if there is to be one.
    void AddAnimation(engine::Ref<PowerAbilityUnlockAnimation> animation, const std::string& gearSubType);
    void PlayAnimations() override { PlayAnimations(nullptr); }
    void PlayAnimations(std::function<void()> onComplete);
    bool AllAnimationsComplete() const override { return allAnimationsComplete_; }
    engine::Vec2 GetDestination(const std::string& gearSubType) const;

    void OnStart() override;

private:
    void PlayCommonAnimation(const std::string& gearSubType);
    void ResetAnim();

    bool allAnimationsComplete_ = false;
    std::deque<engine::Ref<PowerAbilityUnlockAnimation>> animationQueue_;
    std::vector<common::RemoteConfig::SlotUnlockMessage> slotUnlockMessages_;
};

}
