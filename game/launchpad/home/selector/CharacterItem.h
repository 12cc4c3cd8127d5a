#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace launchpad {

/// A champ's name in a list. The selected one is larger.
class CharacterItem : public Component {
public:
    Ref<Label> name;
    float selectedScale = 1.9f, unselectedScale = 1;

    bool isSelected = false;
    character::Item CharacterConfig;
    Event<const character::Item&> CharacterSelected;

    void Initialize(const character::Item& champ, bool selected);
    /// It was tapped.
    void Selected() { CharacterSelected(CharacterConfig); }
    /// Grows or shrinks to what `isSelected` says.
    void SelectedUpdated();
};

}
