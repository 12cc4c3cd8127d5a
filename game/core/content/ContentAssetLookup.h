#pragma once

#include <map>
#include <vector>

#include "engine/content/ContentReference.h"
#include "game/Namespaces.h"
#include "game/core/content/ContentAssetType.h"

namespace core {

/// Which template stands for which `ContentAssetType`.
class ContentAssetLookup {
public:
    struct Asset {
        ContentAssetType assetType{};
        ContentReference<> assetReference;
    };
    std::vector<Asset> assets;

    /// The lookup in use.
    static inline Global<std::map<ContentAssetType, ContentReference<>>> assetLookup;

    /// Puts this list in its place.
    void CreateLookup() const;
};

}
