/*
 * Plugs ads placements into the generic prefetch list through one override that picks a
 * placement's pictures.
 */
#pragma once

#include "game/core/images/IPreFetchImageUrlListCreator.h"

namespace gameContent {
struct AdsPlacementDto;
}

namespace core {

class WidgetPreFetchImageUrlListCreator : public IPreFetchImageUrlListCreator<gameContent::AdsPlacementDto> {
protected:
    void AddImagesOf(const gameContent::AdsPlacementDto& placement) override;
};

}
