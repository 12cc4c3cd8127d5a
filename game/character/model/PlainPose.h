#pragma once

#include "game/character/model/CharacterModel.h"
#include "game/character/model/PlainSkeleton.h"
#include "game/character/model/PlainWardrobe.h"

namespace character {

/// Moves the bones of a plain champ by what its animator plays, and gives him the face that his model asks for.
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
    void ShowMood(Mood mood);

    std::vector<Ref<SceneObject>> bones_;
    Ref<CharacterModel> model_;
    Ref<Renderer> face_;
    Mood mood_ = Mood::Happy;
};

}
