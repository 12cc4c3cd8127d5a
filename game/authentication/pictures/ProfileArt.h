#pragma once

#include "engine/render/Texture.h"
#include "game/Namespaces.h"

namespace profile {

/// The built-in pictures for players who have none.
class ProfileArt {
public:
    static std::shared_ptr<Texture> Default();
    static std::shared_ptr<Texture> UnknownPlayer();
    static std::shared_ptr<Texture> UnknownNft();
};

}
