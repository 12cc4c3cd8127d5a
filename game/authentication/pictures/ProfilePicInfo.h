#pragma once

#include "game/Namespaces.h"
#include "game/common/images/Gliffo.h"

namespace profile {

/// A player's picture: one frame, or several.
struct ProfilePicInfo {
    std::vector<Gliffo::GifTexture> gifTexList;
    /// 0 for a still picture.
    int loopCount = 0, width = 0, height = 0;

    bool IsGif() const { return gifTexList.size() > 1; }
};

}
