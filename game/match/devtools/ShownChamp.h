#pragma once

#include "game/Namespaces.h"
#include "game/character/ItemList.h"

namespace character {
class CharacterModel;
}

namespace match {

/// Shows a champ where no match is played.
class ShownChamp : public Component {
public:
    character::Item champ;
    /// Empty for one that can't be shown.
    Ref<character::CharacterModel> model;
    /// Also when that failed.
    bool characterLoaded = false;

    void OnStart() override { StartRoutine(Load()); }

private:
    Routine Load();
};

}
