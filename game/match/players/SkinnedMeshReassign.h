#pragma once

#include <vector>

#include "game/character/model/CharacterPiece.h"

namespace match {

/// Dresses a figure with pieces in place of its own parts.
class SkinnedMeshReassign : public engine::Component {
public:
    using Piece = engine::Ref<character::CharacterPiece>;

    /// The pieces are placed below it.
    engine::Ref<engine::SceneObject> meshes;
    std::vector<Piece> characterPieces;
    std::vector<engine::Ref<engine::SceneObject>> baseParts;
    /// The pieces have changed: they are placed anew in the next frame.
    bool updateParts = false;

    void AssignParts();
    void ClearAdded();
    void Assign(Piece newPart);

    void OnEnabled() override;
    void OnFrame() override;

private:
    std::vector<Piece> addedPieces_;
};

}
