#pragma once

/// The whole app against its back end: the way into a match, the memory over twenty of them, and flying rewards.
void MeasureBattles();
