/*
 * Hides a figure's own parts when enabled and dresses it with clones of the listed pieces.
 * AssignParts first destroys the clones made before, so it can run again at will; addedPieces_
 * holds clones, not the pieces they came from.
 */
#include "game/match/players/SkinnedMeshReassign.h"

#include "engine/scene/Clone.h"
#include "game/ui/OptionalParts.h"

namespace match {

void SkinnedMeshReassign::OnEnabled() {
    for (const auto& part : baseParts) SetVisible(part, false);
    AssignParts();
}

void SkinnedMeshReassign::OnFrame() {
    // The flag is cleared as it is read, so several changes before a frame cost one rebuild.
    if (std::exchange(updateParts, false)) AssignParts();
}

void SkinnedMeshReassign::AssignParts() {
    ClearAdded();
    for (const Piece& piece : characterPieces) Assign(piece);
}

void SkinnedMeshReassign::ClearAdded() {
    for (const Piece& piece : std::exchange(addedPieces_, {}))
        if (piece) Destroy(Ref(&piece->Owner()));
}

void SkinnedMeshReassign::Assign(Piece newPart) {
    if (!newPart) return;
    Piece piece = Clone(newPart, meshes);
    piece->Owner().SetActive(true);
    piece->Initialize("0001", character::CharacterPiece::NoColor, true);
    addedPieces_.push_back(piece);
}

}
