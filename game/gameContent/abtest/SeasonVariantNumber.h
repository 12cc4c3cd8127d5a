#pragma once

#include <string>

#include "game/Namespaces.h"

namespace core {

/// Which variant of the seasons the player gets: the economy test's, else that of the challenges' own test. Empty
/// outside both.
std::string SeasonVariantNumber();

}
