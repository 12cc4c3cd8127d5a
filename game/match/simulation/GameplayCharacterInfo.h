#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace character {
struct CharacterModelInfoData;
}

namespace match {

/// A side's champ as the match knows it; a client sends it as JSON.
struct GameplayCharacterInfo {
    GameplayCharacterInfo() = default;
    /// The five match stats stay 0.
    explicit GameplayCharacterInfo(const character::CharacterModelInfoData& champ);

    engine::Text UserId;
    engine::Text Name;
    engine::Text Animation;
    engine::Text PlayStyle;
    float Mobility = 0;
    float Power = 0;
    float Accuracy = 0;
    float Crit = 0;
    float Stamina = 0;
};
RECORD(GameplayCharacterInfo, UserId, Name, Animation, PlayStyle, Mobility, Power, Accuracy, Crit, Stamina)

}
