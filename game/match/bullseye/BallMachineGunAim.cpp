/*
 * Turns the barrel toward given angles over several frames, with one routine at a time, as a new
 * target stops the turn before it.
 */
#include "game/match/bullseye/BallMachineGunAim.h"

#include "game/common/threading/RoutineRunner.h"

namespace match {

void BallMachineGunAim::UpdateRotation(Vec3 target) {
    RoutineRunner::IStopRoutine(rotationRoutine_);
    RoutineRunner::IStartRoutine(rotationRoutine_, Turn(target));
}

Routine BallMachineGunAim::Turn(Vec3 target) {
    const Quat goal = FromEuler(target);
    // The absolute value is needed because a quaternion and its negative are the same rotation.
    while (std::abs(glm::dot(Place().LocalRotation(), goal)) < 0.9999999f) {
        Place().SetLocalRotation(Slerp(Place().LocalRotation(), goal, Time().FrameTime() * ROTATION_SPEED));
        co_await NextFrame();
    }
    // Slerp only comes close, so the exact angles are set last.
    Place().SetLocalEuler(target);
}

Vec3 BallMachineGunAim::GetCannonDirection() const {
    return _cannonDirection ? _cannonDirection->transform.Forward() : Place().Forward();
}

}
