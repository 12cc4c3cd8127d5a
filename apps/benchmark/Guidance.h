#pragma once

/// Prints what a new player's first steps cost in each frame while they wait for their moment in the lobby.
void MeasureGuidance();
