/*
 * Finds the sale event marked as carrier of custom images and looks up picture paths by name among
 * its placements.
 */
#include "game/gameContent/images/CustomImages.h"

#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/SaleEvent.h"

namespace launchpad {

namespace {

// The mark may stand on the sale itself or in its additional parameters; either is enough.
bool IsCustomImages(const gameContent::SaleEvent& sale) {
    constexpr const char* Kind = "CUSTOM_IMAGES";
    return sale.subcategory == Kind || (sale.additionalParams && sale.additionalParams->subcategory == Kind);
}

}

std::shared_ptr<gameContent::SaleEvent> CustomImagesEvent() {
    // The first match in list order wins.
    for (const auto& sale : gameContent::StaticDataUseCase::Instance()->SaleEvents)
        if (sale && IsCustomImages(*sale)) return sale;
    return nullptr;
}

std::string CustomImage(std::string_view name) {
    auto sale = CustomImagesEvent();
    if (!sale || !sale->additionalParams) return "";
    for (const auto& image : sale->additionalParams->placements)
        if (image.name.Str() == name) return image.imageName;
    return "";
}

}
