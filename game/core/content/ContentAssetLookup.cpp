/*
 * Refills the shared template map; the last entry of a type wins.
 */
#include "game/core/content/ContentAssetLookup.h"

namespace core {

void ContentAssetLookup::CreateLookup() const {
    assetLookup->clear();
    for (const Asset& asset : assets) (*assetLookup)[asset.assetType] = asset.assetReference;
}

}
