#pragma once

#include "game/Namespaces.h"

namespace match {

/// Reserved for outfits made by chance.
class OutfitGenerator : public Component {};

}
