#pragma once

#include "game/rewards/flight/FlyIcons.h"

namespace ui {

/// Flies rewards to their counter from screens that have no reward card.
class RewardFlyEffect {
public:
    using EffectConfigs = FlyIconsConfig;

    /// The callback comes when the last icon has arrived; at once without an icon template. With `useImage` an icon
    /// shows its image, somewhat smaller, else its sprite renderer.
    static void Animate(const EffectConfigs& effectConfig, Ref<SceneObject> source, std::function<void()> callback,
                        bool shouldMoveInCurve, bool useImage);
    /// It rises sooner than it moves sideways.
    static std::vector<Vec3> BentPath(Vec3 from, Vec3 to);
};

}
