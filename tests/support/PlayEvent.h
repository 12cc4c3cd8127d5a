#pragma once

#include <string>

#include "tests/support/TestPhone.h"

// A player's way through an event. Matches need a phone whose channel reaches the back end.

/// In the lobby: opens the contests, scrolls to the event of this name, and taps it.
void TapEvent(TestPhone& phone, const std::string& name);
/// Until the search has made room for the match.
void WaitForCourt(TestPhone& phone);
/// The same, then lets the `AutoPlayer` play until the result shows.
void PlayUntilResult(TestPhone& phone);
/// Until its intro is over.
void WaitForResult(TestPhone& phone);
/// From the result back to the lobby.
void LeaveResult(TestPhone& phone);
