#pragma once

#include <string>

#include "engine/content/ContentReference.h"
#include "game/Namespaces.h"

namespace character {

/// A face that a champ model can show.
struct FaceOption {
    /// Ends with the expression.
    std::string name;
    ContentReference<Bitmap> assetReference;
};

}
