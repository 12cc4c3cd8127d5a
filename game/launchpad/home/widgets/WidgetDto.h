#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace launchpad {

ENUM(WidgetType, None, Ads, Events, Monetization)
ENUM(WidgetPlacement, None, Left, Right)

/// One of the small buttons beside the champ, as the remote settings list it.
struct WidgetDto {
    /// Store ids; the first one that is on offer shows.
    std::vector<std::string> itemIds;
    Text type, placement;
    /// On its badge.
    Text label;
    /// What hops: "WidgetImage" or "Fomobadge", in any case.
    Text animatedItem;
    std::optional<float> animationIntensity;
    /// Seconds between hops.
    std::optional<float> cooldown;

    // By exact name or by number; `None` for anything else.
    launchpad::WidgetType WidgetType() const;
    launchpad::WidgetPlacement WidgetPlacement() const;
};
RECORD(WidgetDto, itemIds, type, placement, label, animatedItem, animationIntensity, cooldown)

}
