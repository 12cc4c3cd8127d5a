#pragma once

#include "engine/ui/Button.h"
#include "game/match/stage/ButtonBase.h"

namespace match {

/// Lets the button that collects a reward sound.
class RewardBtn : public ButtonBase {
public:
    std::shared_ptr<engine::AudioClip> rewardclip;
    engine::Ref<engine::Button> button;
    float sfxdelay = 0.1f;

    using ButtonBase::PlayClickSound;
    void PlayClickSound();

    void OnStart() override;
    void OnDisabled() override;
};

}
