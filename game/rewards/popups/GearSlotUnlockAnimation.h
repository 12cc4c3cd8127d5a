#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/common/lifetime/Once.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/BackKeyBlock.h"

namespace rewards {

/// Celebrates a gear slot that was unlocked: a copy of it flies to the middle of this object, grows before rays and a
/// message, and returns. Touches and the back key are blocked meanwhile.
class GearSlotUnlockAnimation : public Component {
public:
    /// One runs somewhere.
    static inline Global<bool> IsAnimatingStatic;

    Ref<SceneObject> blocker;
    Ref<Label> unlockText;
    Ref<Image> sunBurstImage;
    Ref<SceneObject> confetti;

    /// One that still runs jumps to its end first.
    void PlayUnlockAnimation(Ref<SceneObject> objectToInstantiate, std::function<void()> onUnlockAnimationComplete,
                             const std::string& gearSubType);
    bool IsAnimating() const { return blocker->ActiveSelf(); }
    void ActivateBlocker(bool active);

    void OnCreated() override;
    void OnDestroyed() override;

private:
    std::string MessageFor(const std::string& gearSubType) const;
    void CopySlot(Ref<SceneObject> slot, Vec3 startPosition);
    void Finish(const Once& done);

    Ref<SceneObject> gearSlot;
    std::vector<RemoteConfig::SlotUnlockMessage> slotUnlockMessages;
    std::optional<BackKeyBlock> backKeyBlock_;
};

}
