#pragma once

#include <memory>

#include "engine/sound/AudioSource.h"

namespace match {

/// Base of buttons that play a clip of their own a moment after the tap.
class ButtonBase : public engine::Component {
public:
    /// The audio manager's first.
    engine::Ref<engine::AudioSource> audioSource;

    virtual void PlayClickSound(std::shared_ptr<engine::AudioClip> clipToPlay, float soundDelay);

    void OnCreated() override;

private:
    engine::Routine PlayLater(std::shared_ptr<engine::AudioClip> clip, float delay);
};

}
