#pragma once

#include <memory>

#include "engine/sound/AudioClip.h"
#include "game/Namespaces.h"

namespace fue {

/// Plays a sound a moment after an event of a clip.
class AnimationEventAudioTrigger : public Component {
public:
    std::shared_ptr<AudioClip> zoomAudio;

    void TriggerAudio() { StartRoutine(EventAudio()); }

private:
    Routine EventAudio();
};

}
