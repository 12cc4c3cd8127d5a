#pragma once

#include "tests/support/TestPhone.h"

// Somebody who plays without an account.

/// On a phone on which nobody has signed in.
void LaunchAsGuest(TestPhone& phone);
/// He signs in to an account that was there before, and comes back to the lobby as its player.
void SwitchToAccount(TestPhone& phone);
