#pragma once

#include <functional>

#include "apps/phone/Options.h"

class ScriptedPhone;

// Told as text. They throw when the app doesn't do what a player waits for.

/// A new player's first day with the app.
void TellStory(const Options& options);
/// Two new players who tap the same event, and meet.
void TellOnlineStory(const Options& options);

// The same steps without words.

/// Until the code is typed.
void SignInQuietly(ScriptedPhone& phone, const std::string& number = "2025550143");
/// Starts a match server, and leaves both phones signed in and closed.
void SignInTwo(ScriptedPhone& phone);
/// From the lobby to the first serve of the free event.
void StartFreeMatch(ScriptedPhone& phone, const std::function<void()>& onTap);
/// From there through the result to the lobby.
void FinishMatch(ScriptedPhone& phone);
