#pragma once

/// Prints what a frame of a match costs: the game's step, and painting it in a window of 540 x 1080 and without one.
void MeasureFrames();
