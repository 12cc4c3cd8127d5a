/*
 * Sways an object on sine waves about the pose that OnCreated records. Each frame is worked out
 * from that pose and the game time, so nothing drifts.
 */
#include "game/match/stage/SimpleFloating.h"

namespace match {

void SimpleFloating::OnCreated() {
    origPos = Place().LocalPosition();
    origRot = Place().LocalEuler();
    origScale = Place().LocalScale();
}

void SimpleFloating::OnFrame() {
    auto sway = [this, time = static_cast<float>(Time().GameTime())](Vec3 amplitude, Vec3 speed) {
        return amplitude * glm::sin(speed * time + startAnimOffset);
    };
    if (animPos) Place().SetLocalPosition(origPos + sway(posAmplitude, posSpeed));
    if (animRot) Place().SetLocalEuler(origRot + sway(rotAmplitude, rotSpeed));
    // An amplitude of 0.1 gives 0.9 to 1.1 times the original scale.
    if (animScale) Place().SetLocalScale(origScale * (1.0f + sway(scaleAmplitude, scaleSpeed)));
}

}
