/*
 * Enabling a receiver dereferences the current dispatcher and drops the result.
 */
#include "engine/ui/TouchReceiver.h"

#include "engine/ui/TouchDispatcher.h"

namespace engine {

void TouchReceiver::OnEnabled() { *TouchDispatcher::Current; }

}
