#pragma once

#include "engine/picture/Bitmap.h"

namespace engine {

/// Half as wide and high: each pixel is the mean of four. Many times faster than `Bitmap::Scaled`.
Bitmap Halved(const Bitmap& picture);

}
