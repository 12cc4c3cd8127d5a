#pragma once

#include <string>

#include "game/core/audio/AudioManager.h"

namespace character {

/// How a champ sounds who comes in with a new grade.
class CharacterUpgradeAudioPlayer : public Component {
public:
    std::string champEntrySfx = "champ_entry", champDropSfx = "champ_drop";

    void PlayChampEntrySfx() { AudioManager::Instance()->PlaySFX(champEntrySfx); }
    void PlayChampDropSfx() { AudioManager::Instance()->PlaySFX(champDropSfx); }
};

}
