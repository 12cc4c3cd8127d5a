/*
 * Keeps the shadow at height 0.01 below its parent, with size 1 for a ball on the ground and 0.5
 * at height 5.
 */
#include "game/match/scene/BallShadow.h"

namespace match {

void BallShadow::OnFrame() {
    SceneObject* ball = Owner().ParentObject();
    if (!ball) return;
    Vec3 above = ball->transform.Position();
    Place().SetRotation({1, 0, 0, 0});
    Place().SetPosition({above.x, 0.01f, above.z});
    if (auto material = shadowDecal ? shadowDecal->OwnMaterial() : nullptr)
        material->Set("_Size", Lerp(0.5f, 1.0f, 1 - above.y / 5));
}

}
