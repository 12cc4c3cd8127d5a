#pragma once

#include <optional>
#include <string>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace ads {

/// Where the player is offered a video.
ENUM(ISAdLocation, spinner_ad_entry, shopitem_ad_fee, spinner_2x_reward, kinoaPopup_rw_testing, kinoa_popup_rw,
     home_widget_ad_ladder)

/// What the remote settings say of a location: the video network's name for it, and how it is offered.
struct AdsLocationInfo {
    std::string PlacementId, Title, Description, CtaText;
};
RECORD(AdsLocationInfo, PlacementId, Title, Description, CtaText)

/// None where no video is offered.
std::optional<AdsLocationInfo> FindAdLocation(ISAdLocation location);
std::optional<AdsLocationInfo> FindAdLocation(const std::string& name, bool anyCase = false);

}
