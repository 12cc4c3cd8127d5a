/*
 * Looks up picture names by placement in the first sale event whose subcategory is CUSTOM_IMAGES;
 * without such an event or placement the name comes back empty.
 */
#include "game/launchpad/home/CustomImages.h"

#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/SaleEvent.h"

namespace launchpad {

std::shared_ptr<gameContent::SaleEvent> CustomImagesEvent() {
    // Null entries and sales without additional parameters are passed over.
    for (const auto& sale : gameContent::StaticDataUseCase::Instance()->SaleEvents)
        if (sale && sale->additionalParams && sale->additionalParams->subcategory == "CUSTOM_IMAGES") return sale;
    return nullptr;
}

std::string CustomImage(std::string_view name) {
    auto sale = CustomImagesEvent();
    if (!sale) return "";
    for (const auto& image : sale->additionalParams->placements)
        if (image.name.Str() == name) return image.imageName;
    return "";
}

}
