#pragma once

#include "game/character/screens/panel/CharacterInfoPanel.h"

namespace character {

/// The champ's screen of this game. The lobby's bars make room for it.
class DarizeCharacterInfoPanel : public CharacterInfoPanel {
public:
    /// Its template.
    static void Register();
};

}
