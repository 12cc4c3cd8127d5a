#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/gear/StatMods.h"

namespace gear {

/// What a player reads and sees of an ability.
struct Metadata {
    std::string Name;
    std::string Description;
    std::string IconId;
    std::string ActivationEffectId;
    std::string PersistantEffectId;
    std::string TriggerEffectId;
};
RECORD(Metadata, Name, Description, IconId, ActivationEffectId, PersistantEffectId, TriggerEffectId)

/// The definition of one gear ability.
class GearAbilities {
public:
    std::string Id;
    gear::StatMods StatMods;
    /// "PLAYER": a buff for its owner; "OPPONENT": a curse on the other side.
    std::string Target;
    /// In seconds, by grade from 0.
    std::vector<float> DurationByGrade;
    std::vector<float> CooldownByGrade;
    gear::Metadata Metadata;
    /// "CONSTANT" for an ability that is always on.
    engine::Text Type;

    /// How long an activated ability runs. Grades beyond the table count as its nearest one.
    float GetDuration(int grade) const;
    /// What the charges of an activated ability are multiplied by.
    float GetAmmoModifier() const;
};
RECORD(GearAbilities, Id, StatMods, Target, DurationByGrade, CooldownByGrade, Metadata, Type)

}
