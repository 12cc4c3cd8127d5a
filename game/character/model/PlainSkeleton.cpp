/*
 * Builds the bones of a plain champ from one table of paths and places, and hands out the same
 * paths as a list that the `Bone` enum can index.
 */
#include "game/character/model/PlainSkeleton.h"

namespace character {

namespace {

struct Joint {
    const char* path;
    /// As seen from the bone above.
    Vec3 place;
    Vec3 turn{0, 0, 0};
};

const Vec3 hand{0, -0.47f, 0}, foot{0, -0.66f, 0}, grip = PlainSkeleton::grip;

// The order matters twice: it has to be that of `Bone`, whose values index `Paths()`, and a bone
// has to come after the one above it, which `Make` looks up by path.
const Joint joints[] = {
    {"Root", {0, 0, 0}},
    {"Root/Hips", {0, 0.72f, 0}},
    {"Root/Hips/Spine", {0, 0.05f, 0}},
    {"Root/Hips/Spine/Head", {0, 0.8f, 0}},
    {"Root/Hips/Spine/Gaze", {0, 0.8f, 0}},
    {"Root/Hips/Spine/Head/Hat", {0, 0.33f, 0}},
    {"Root/Hips/Spine/Head/Accessory", {0, 0, 0}},
    {"Root/Hips/Spine/LeftArm", {-0.28f, 0.42f, 0}},
    {"Root/Hips/Spine/LeftArm/Prop", hand, grip},
    {"Root/Hips/Spine/RightArm", {0.28f, 0.42f, 0}},
    {"Root/Hips/Spine/RightArm/Prop", hand, grip},
    {"Root/Hips/LeftLeg", {-0.125f, 0, 0}},
    {"Root/Hips/LeftLeg/Foot", foot},
    {"Root/Hips/RightLeg", {0.125f, 0, 0}},
    {"Root/Hips/RightLeg/Foot", foot},
};

}

void PlainSkeleton::Make(SceneObject& body) {
    for (const Joint& joint : joints) {
        std::string path = joint.path;
        size_t cut = path.rfind('/');
        // `Root` has no slash, so it goes right under the body; `npos + 1` then wraps to 0 and its
        // name is the whole path.
        Ref<SceneObject> parent = cut == std::string::npos ? Ref(&body) : body.Find(path.substr(0, cut));
        Transform& bone = SceneObject::Make(path.substr(cut + 1), parent)->transform;
        bone.SetLocalPosition(joint.place);
        bone.SetLocalEuler(joint.turn);
    }
}

const std::vector<std::string>& PlainSkeleton::Paths() {
    static const auto paths = [] {
        std::vector<std::string> all;
        for (const Joint& joint : joints) all.emplace_back(joint.path);
        return all;
    }();
    return paths;
}

}
