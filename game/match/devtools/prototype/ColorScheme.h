#pragma once

#include "engine/math/Color.h"

namespace match {

/// Colours of a court.
struct ColorScheme {
    engine::Color floor, background, court;
};

}
