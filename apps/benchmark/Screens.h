#pragma once

/// Prints what the frames of the most used screens cost the main thread, with painting them in a window.
void MeasureScreens();
