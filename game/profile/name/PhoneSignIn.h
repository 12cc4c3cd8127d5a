#pragma once

#include "game/profile/name/LoginTriggerInfo.h"

// A guest signs in with his phone number from a screen that isn't one of the log-in's own.

namespace profile {

/// Opens the number's screen in the place of the top panel. The end is told by `GlobalEvents::OnRegistrationCompleted`.
void BeginPhoneSignIn(const LoginTriggerInfo& info);
/// Takes the log-in's screens and loaders away.
void EndPhoneSignIn();

}
