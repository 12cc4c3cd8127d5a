#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace rewards {

class GearSlotUnlockAnimation;

/// Registers the popups for recruit passes and new gear slots.
void RegisterRewardPopupTemplates();
/// Over the whole parent, unseen until it plays.
Ref<GearSlotUnlockAnimation> MakeGearSlotUnlockAnimation(SceneObject& parent);

}
