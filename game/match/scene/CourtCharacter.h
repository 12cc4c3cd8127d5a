#pragma once

#include "engine/scene/Component.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// Stands on the court where its side of the match is.
class CourtCharacter : public engine::Component, public ICharacterView {
public:
    /// The near side's, which is the local player's.
    bool isPlayer = true;

    void OnFrame() override;
};

}
