/*
 * Declares the kinds of trait, the icon and name that go with one, and the row that shows it for a
 * champ.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace character {

struct CharacterDisplayConfig;

// The names matter too: SetTraitData asks the config for a trait by its enum name.
ENUM(CharacterTraitTypes, Character, Moves, Bling, Feels, Mood)

struct CharacterTraitIcon {
    CharacterTraitTypes traitStyle{};
    std::shared_ptr<Sprite> icon;
    std::string displayName;
};

/// One of the traits that make a champ's looks.
class CharacterInfoTraitView : public Component {
public:
    CharacterTraitTypes thisTraitType{};
    /// May be absent.
    Ref<Image> traitIcon;
    Ref<Label> traitValue, traitDescription, traitHeading;
    // The first entry with the row's trait is taken, so a second one for it would not show.
    std::vector<CharacterTraitIcon> traitStyleIcons;

    static Ref<CharacterInfoTraitView> Make(SceneObject& column, CharacterTraitTypes type);

    void SetTraitData(const CharacterDisplayConfig& config);
};

}
