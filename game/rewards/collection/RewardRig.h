#pragma once

#include "game/rewards/collection/RewardCollectionManager.h"

namespace rewards {

/// Registers the rig in which collected rewards fly, with its icon and its sparkle.
void RegisterRewardRig();
/// Gives a popup that fills the screen a manager that uses them.
Ref<RewardCollectionManager> AddRewardCollection(SceneObject& popup, Ref<Rect> collectButton);

}
