#pragma once

#include "apps/phone/ScriptedPhone.h"

/// The story's map with six champs: its frames, and the memory over twenty visits.
void MeasureStoryMap();
/// Prints the memory after the list of events, the map and the leaderboard have been opened again and again.
void MeasureTour();

/// The player has come so far, and has seen what is shown once.
void GoToLastStage(ScriptedPhone& phone);
