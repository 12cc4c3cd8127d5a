#pragma once

#include "engine/data/Enum.h"
#include "game/gear/StatModifiers.h"

namespace character {

/// The five strengths of a champ, in the order in which screens show them.
ENUM(CharacterStatType, Stamina, Mobility, Accuracy, Power, Crit)

inline gear::StatModifiers ModifierOf(CharacterStatType type) {
    switch (type) {
        case CharacterStatType::Mobility:
            return gear::StatModifiers::Mobility;
        case CharacterStatType::Accuracy:
            return gear::StatModifiers::Accuracy;
        case CharacterStatType::Power:
            return gear::StatModifiers::Power;
        case CharacterStatType::Crit:
            return gear::StatModifiers::Crit;
        default:
            return gear::StatModifiers::Stamina;
    }
}

/// Its name in content/pictures.json.
inline const char* PictureOf(CharacterStatType type) {
    constexpr const char* Pictures[] = {"fire", "bolt", "target", "muscle", "sparkles"};
    return Pictures[static_cast<int>(type)];
}

}
