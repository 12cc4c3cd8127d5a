#pragma once

#include "game/character/model/CharacterModel.h"

namespace character {

/// Stands beside the animator of a champ, a child of its model, and passes on what the clips call.
class CharacterAnimationHelper : public Component {
public:
    Ref<CharacterModel> characterModel;

    void SetFace(const std::string& faceType);
    void NFTAnimComplete();

    void OnCreated() override;
};

}
