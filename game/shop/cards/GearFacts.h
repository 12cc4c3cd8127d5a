#pragma once

#include <vector>

#include "game/core/data/RewardsList.h"
#include "game/gear/GearModelInfo.h"
#include "game/ui/build/Style.h"

namespace character {
class CharacterGradesInfo;
class CharacterInfoAttributeView;
}
namespace inventory {
class CharacterGearCollection;
class GearRewardsInfo;
}

namespace shop {

/// What a piece of gear that is for sale is and does: its grade, rarity, play style, set and abilities.
class GearFacts : public Component {
public:
    using GearInfo = gear::GearModelInfo::GearInfo;

    std::vector<Ref<character::CharacterInfoAttributeView>> attributeViews;
    Ref<inventory::GearRewardsInfo> gearRewardsInfo;
    Ref<inventory::CharacterGearCollection> collection;
    Ref<character::CharacterGradesInfo> gradesInfo;

    /// A column of its own; `size` is that of its letters. A narrow one has a line more.
    static Ref<GearFacts> Make(SceneObject& parent, float size = Small, bool isNarrow = false);

    /// Hidden for gear that the game doesn't know.
    void Show(const GearInfo& info);
};

}
