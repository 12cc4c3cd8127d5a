#pragma once

/// What it costs to fill a tournament's list of 100 players, and to scroll through it.
void MeasureStandings();
