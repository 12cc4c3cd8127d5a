/*
 * Raises OnFetched from a posted job, after Fetch has returned.
 */
#include "game/common/remoteconfig/EngineSettings.h"

namespace common {

void EngineSettings::Fetch() {
    App::Current().jobs.Post([] { Current->OnFetched(Current->origin); });
}

}
