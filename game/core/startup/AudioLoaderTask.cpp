/*
 * Starts preloading the audio clips and reports success from the preload's callback. The routine
 * itself ends at once, usually before the completion is called.
 */
#include "game/core/startup/AudioLoaderTask.h"

#include "game/core/audio/AudioManager.h"

namespace splash {

Routine AudioLoaderTask::Execute(Completion OnComplete) {
    AudioManager::Instance()->PreloadAllClips([done = Timed(OnComplete)] { done(true); });
    co_return;
}

}
