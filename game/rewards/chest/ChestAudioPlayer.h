#pragma once

#include <memory>

#include "game/core/audio/AudioManager.h"

namespace rewards {

/// The sounds of a chest. One that the scene didn't set is left out.
class ChestAudioPlayer : public Component {
public:
    std::shared_ptr<AudioClip> chestDropSfx, chestCloseSfx, chestOpeningSfx, chestWaitingSfx, chestFallAwaySfx;

    void PlayChestDropSfx() { Play(chestDropSfx); }
    void PlayChestCloseSfx() { Play(chestCloseSfx); }
    void PlayChestOpeningSfx() { Play(chestOpeningSfx); }
    void PlayChestWaitingSfx() { Play(chestWaitingSfx); }
    void PlayChestFallAwaySfx() { Play(chestFallAwaySfx); }

private:
    static void Play(const std::shared_ptr<AudioClip>& clip) {
        if (clip) AudioManager::Instance()->PlaySFX(clip);
    }
};

}
