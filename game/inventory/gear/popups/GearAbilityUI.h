#pragma once

#include <vector>

#include "game/character/ItemList.h"
#include "game/inventory/gear/GearReward.h"

namespace inventory {

/// One ability of a piece of gear, with duration and charges when the player starts it himself.
class GearAbilityUI : public Component {
public:
    Ref<GearReward> gearAbilityStat;
    /// Behind an ability that is always on, in a colour for buffs and one for curses.
    Ref<Image> passiveBG;
    Color playerColor, opponentColor;
    /// What only an ability that the player starts has.
    Ref<SceneObject> activeParent;
    Ref<Image> boosterIcon, boosterIconBG;
    Ref<SceneObject> durationParent, cooldownParent;
    Ref<Label> durationText, cooldownText;

    static Ref<GearAbilityUI> Make(SceneObject& parent);

    /// The position is that in the piece's full list.
    void UpdateGearAbilityUI(const character::Item& gear, size_t position);

private:
    void UpdateActiveGearAbilityUI(const character::CharacterModelInfoData& gear,
                                   const gear::GearAbilities& definition);
};

}
