#pragma once

#include "engine/picture/Bitmap.h"

namespace engine {

/// A picture of the screen at this moment, without a window.
Bitmap Capture(int width, int height);

}
