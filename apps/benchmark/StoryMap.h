#pragma once

/// The story's map with six champs: its frames, and the memory over twenty visits.
void MeasureStoryMap();
