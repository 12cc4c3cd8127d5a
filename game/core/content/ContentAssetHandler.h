#pragma once

#include "game/core/content/ContentAssetLookup.h"

namespace core {

/// Brings the asset lookup of its scene into use.
class ContentAssetHandler : public Component {
public:
    ContentAssetLookup contentAssetLookup;

    void OnCreated() override { contentAssetLookup.CreateLookup(); }
};

}
