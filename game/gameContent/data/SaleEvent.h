#pragma once

#include <string>
#include <vector>

#include "game/gameContent/data/Repetition.h"

namespace gameContent {

struct ExtraVCPercent {
    Text KEY;
};
RECORD(ExtraVCPercent, KEY)

struct CenterGraphicDimension {
    int32_t w = 0, h = 0;
};
RECORD(CenterGraphicDimension, w, h)

/// How a sale is shown, and how often the player is nudged.
struct AdditionalParams {
    /// A picture's role, and its path.
    struct ImageData {
        Text name, imageName;
    };

    Text subcategory;
    std::vector<std::string> productIds;
    std::optional<ExtraVCPercent> extraVCPercent;
    Text extraRCPercent;
    int32_t nudgeCountOnSessionChange = 0, nudgeDisplayCount = 0, nudgeCooldownDay = 0, nudgeCooldownHours = 0;
    std::vector<std::string> bgGradient;
    Text title;
    std::optional<CenterGraphicDimension> centerGraphicDimension;
    std::vector<std::string> centerGraphicTexts;
    std::vector<ImageData> placements;
};
RECORD(AdditionalParams::ImageData, name, imageName)
RECORD(AdditionalParams, subcategory, productIds, extraVCPercent, extraRCPercent, nudgeCountOnSessionChange,
       nudgeDisplayCount, nudgeCooldownDay, nudgeCooldownHours, bgGradient, title, centerGraphicDimension,
       centerGraphicTexts, placements)

/// A timed sale of cash products or, as "CUSTOM_IMAGES", a season's pictures for the lobby.
struct SaleEvent {
    Text eventCategory;
    int32_t id = 0;
    Text description;
    int32_t extraTimeBeforeStart = 0, extraTimeAfterEnd = 0;
    std::vector<std::string> enabledCountryCodes;
    Text jsonLogicFilters;
    Text unlockLogic;
    std::optional<AdditionalParams> additionalParams;
    bool forceInvisible = false;
    Text appId;
    std::vector<Repetition> repetitions;
    Text subcategory;
    std::vector<std::string> productIds;
    std::optional<ExtraVCPercent> extraVCPercent;
    int32_t extraRCPercent = 0;
    bool isLiveOrVisible = false;

    /// By the first repetition; without one it is over. Unless it is live, what the device keeps under its id goes.
    EventDisplayStatus GetSaleEventStatus() const;
};
RECORD(SaleEvent, eventCategory, id, description, extraTimeBeforeStart, extraTimeAfterEnd, enabledCountryCodes,
       jsonLogicFilters, unlockLogic, additionalParams, forceInvisible, appId, repetitions, subcategory, productIds,
       extraVCPercent, extraRCPercent, isLiveOrVisible)

}
