#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace character {

/// One ability of the gear that the champ's screen shows. Its ground tells what can be activated, what helps the player
/// and what curses the opponent.
class CharacterGearStats : public Component {
public:
    static constexpr const char *DEFAULT_EFFECT = "DEFAULT EFFECT",
                                *DEFAULT_GEAR_DESCRIPTION =
                                    "This item is part of the Champ and is displayed if no other item is equipped in "
                                    "this gear slot.";

    Ref<Image> statTypeImage, playStyleBG;
    Ref<Label> statLabel, statValueText, abilityDescription;
    /// What only a piece without an effect shows; may be absent.
    Ref<SceneObject> descriptionParent;
    Ref<SceneObject> iconParent;
    Color opponentColor, playerColor, activeAbilityColor;

    static Ref<CharacterGearStats> Make(SceneObject& parent);

    void Initialize(const std::string& gearAbilityId, int level);
    void SetDefaultData();
};

}
