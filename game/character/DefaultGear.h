#pragma once

#include <string>
#include <string_view>

#include "engine/data/Record.h"

namespace character {

/// The templates of the gear that a champ has in empty slots, from the remote settings.
struct DefaultGear {
    std::string Headwear;
    std::string Outfit;
    std::string Feet;
    std::string Racket;

    /// For "Headwear", "Outfit", "Feet" or "Racket"; empty for anything else.
    static std::string TemplateFor(std::string_view subType);
};
RECORD(DefaultGear, Headwear, Outfit, Feet, Racket)

}
