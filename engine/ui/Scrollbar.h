#pragma once

#include "engine/ui/Fraction.h"
#include "engine/ui/Slider.h"

namespace engine {

/// A slider from 0 to 1 that also shows how much of the whole is in sight.
class Scrollbar : public Slider {
public:
    Fraction size = 0.2f;
};

}
