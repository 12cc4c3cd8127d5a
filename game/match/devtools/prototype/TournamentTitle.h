#pragma once

#include <string>

#include "engine/math/Color.h"

namespace match {

/// How a tournament of the old game is announced.
struct TournamentTitle {
    std::string name;
    engine::Color textColor;
};

}
