/*
 * Sizes and turns a bounce mark, shows it for showTime, then shrinks it to half and fades it
 * during fadeTime before its object is destroyed.
 */
#include "game/match/scene/BallBounceEffect.h"

#include "engine/tween/Tween.h"

namespace match {

void BallBounceEffect::Initialize(Vec3 velocity) {
    if (decal) {
        Transform& place = decal->transform;
        Vec3 scale = place.LocalScale();
        // A speed along the mark of up to 13 leaves the length as it is, 19.5 gives 1.5 times, and
        // 26 or more gives double.
        scale.z *= std::clamp(std::abs(glm::dot(velocity, place.Forward())) / 13, 1.0f, 2.0f);
        place.SetLocalScale(scale);
        place.LookAt(velocity);
        place.SetEuler({0, place.Euler().y, place.Euler().z});
    }
    StartRoutine(Hide());
}

Routine BallBounceEffect::Hide() {
    co_await Seconds(showTime);
    if (decal) Tween::Scale(decal, decal->transform.LocalScale() / 2.0f, fadeTime);
    if (auto material = decalRenderer ? decalRenderer->OwnMaterial() : nullptr)
        Tween::To(material, "_OpacityBackground", 0.0f, fadeTime);
    co_await Seconds(fadeTime);
    Destroy(Ref(&Owner()));
}

}
