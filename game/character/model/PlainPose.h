#pragma once

#include "game/character/model/PlainSkeleton.h"

namespace character {

/// Moves the bones of a plain champ by what its animator plays.
class PlainPose : public Component {
public:
    /// After the match has turned the gaze to the ball.
    static constexpr int scriptOrder = 100;

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    Transform& Bone(PlainSkeleton::Bone bone) const { return bones_[bone]->transform; }
    /// Degrees down and to the right.
    Vec3 Look() const;

    std::vector<Ref<SceneObject>> bones_;
    bool wasSad_ = false;
};

}
