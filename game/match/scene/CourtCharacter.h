#pragma once

#include "engine/scene/Component.h"
#include "game/match/scene/SceneParts.h"

namespace character {
class CharacterModel;
}

namespace match {

class DarizePlayer;

/// Stands on the court where its side of the match is, with the 3D model of its champ.
class CourtCharacter : public engine::Component, public ICharacterView {
public:
    /// The near side's, which is the local player's.
    bool isPlayer = true;

    engine::Ref<character::CharacterModel> characterModel;

    void OnStart() override;
    void OnFrame() override;

private:
    /// Null before the match has its sides.
    const DarizePlayer* Side() const;
    engine::Routine LoadModel();
};

}
