/*
 * Each frame turns the object and puts it at its parent's position plus `bobMove`, whose height
 * swings between minus and plus `bobAmount`.
 */
#include "game/character/model/vfxCircular.h"

namespace character {

void vfxCircular::OnFrame() {
    Place().Rotate(speed * Time().FrameTime());
    bobMove.y = static_cast<float>(std::sin(bobSpeed * Time().GameTime())) * bobAmount;
    Ref<SceneObject> parent = Owner().Parent();
    Place().SetPosition((parent ? parent->transform.Position() : Vec3(0, 0, 0)) + bobMove);
}

}
