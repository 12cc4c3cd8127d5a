#pragma once

#include "engine/ui/Widget.h"

namespace engine {

/// Shows what lies below it only inside its rectangle; outside, that takes no touches either.
class Mask : public Widget {
public:
    /// Its own image is seen too.
    bool showImage = true;
};

}
