#pragma once

#include "engine/data/Enum.h"

namespace gear {

/// The gear slots of a champ; the names are what the server calls them.
ENUM(GearSubType, Headwear, Outfit, Feet, Racket)

/// The gear lists of the inventory.
ENUM(GearCategory, HEAD, BODY, HAND, RACKET)

/// Where gear is attached to the 3D champ.
ENUM(GearLocation, Head, Feet, Body, HeadAccessories, Racket)

}
