/*
 * Flies icons from the source's position on a straight or a bent way, using the shared flight code
 * for burst, arrival and clean-up. The sequences' handles aren't kept, so nothing here can cut
 * such a flight short.
 */
#include "game/rewards/flight/RewardFlyEffect.h"

#include "engine/render/SpriteRenderer.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"
#include "game/ui/OptionalParts.h"

namespace ui {

namespace {

/// On a bent path each such group travels a second longer than the one before.
constexpr int IconsInAWave = 6;
constexpr float ImageScale = 0.7f;

void ChoosePicture(SceneObject& icon, bool useImage) {
    SetPartEnabled(icon.Get<SpriteRenderer>(), !useImage);
    SetPartEnabled(icon.Get<Image>(), useImage);
    if (useImage) icon.transform.SetLocalScale(icon.transform.LocalScale() * ImageScale);
}

TweenHandle Way(const FlyingIcon& icon, bool isBent) {
    if (!isBent) return Tween::Move(icon.object, icon.to, icon.travelDuration);
    // Whole-number division: icons 0 to 5 add nothing and 6 to 11 add one second, so icon 7 with a
    // travel time of 0.4 takes 1.4.
    int wave = icon.index / IconsInAWave;
    return Tween::Path(icon.object, RewardFlyEffect::BentPath(icon.from, icon.to), icon.travelDuration + wave);
}

}

void RewardFlyEffect::Animate(const EffectConfigs& effectConfig, Ref<SceneObject> source,
                              std::function<void()> callback, bool shouldMoveInCurve, bool useImage) {
    if (effectConfig.rewardTemplate.empty()) {
        if (callback) callback();
        return;
    }
    auto travel = [&](const FlyingIcon& icon) {
        ChoosePicture(*icon.object, useImage);
        icon.sequence.Append(Way(icon, shouldMoveInCurve).Ease(Ease::Linear));
    };
    FlyIcons(effectConfig, {.source = source, .start = source->transform.Position(), .travel = travel}, nullptr,
             std::move(callback));
}

std::vector<Vec3> RewardFlyEffect::BentPath(Vec3 from, Vec3 to) {
    // `along` scales x and z, `up` scales y. From (0, 0) to (100, 100) the points between are (25,
    // 56.25), (50, 75) and (75, 93.75).
    auto at = [&](float along, float up) { return from + Vec3(along, up, along) * (to - from); };
    return {from, at(0.25f, 9 / 16.0f), at(0.5f, 0.75f), at(0.75f, 15 / 16.0f), to};
}

}
