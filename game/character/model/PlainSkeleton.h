#pragma once

#include <string>
#include <vector>

#include "game/Namespaces.h"

namespace character {

/// The bones that all plain champs have. They stand on the ground and look along z.
class PlainSkeleton {
public:
    /// The match turns `Gaze` towards the ball wherever that is; the head follows as far as a neck can.
    enum Bone {
        Root,
        Hips,
        Spine,
        Head,
        Gaze,
        Hat,
        Accessory,
        LeftArm,
        LeftProp,
        RightArm,
        RightProp,
        LeftLeg,
        LeftFoot,
        RightLeg,
        RightFoot
    };

    /// How a hand holds a racket, in degrees.
    static constexpr Vec3 grip{75, 25, 0};

    static void Make(SceneObject& body);
    static Ref<SceneObject> Find(const SceneObject& body, Bone bone) { return body.Find(Paths()[bone]); }
    /// From the body, in the order of `Bone`.
    static const std::vector<std::string>& Paths();
};

}
