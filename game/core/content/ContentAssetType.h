#pragma once

#include "engine/data/Enum.h"

namespace core {

/// Templates, other than panels, that code asks for when it needs them.
ENUM(ContentAssetType, CharacterRenderer)

}
