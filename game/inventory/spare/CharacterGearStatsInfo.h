#pragma once

#include <vector>

#include "engine/ui/Label.h"
#include "game/inventory/champ/stats/CharacterStatType.h"

namespace character {

/// One strength of a champ, and what he gains there.
class CharacterGearStat : public Component {
public:
    Ref<Label> statLabel, statLevelUpTotal;

    void Initialize(CharacterStatType statType);
    void SetLevelUpValue(float value, const std::string& prefix);
};

/// The strengths that a piece of gear from an upgrade adds to: each by ten.
class CharacterGearStatsInfo : public Component {
public:
    /// Switched off, to be copied.
    Ref<CharacterGearStat> gearStatTemplate;
    std::vector<CharacterStatType> statTypes;

    static Ref<CharacterGearStatsInfo> Make(SceneObject& parent);

    void Initialize();

private:
    std::vector<Ref<CharacterGearStat>> stats_;
};

}
