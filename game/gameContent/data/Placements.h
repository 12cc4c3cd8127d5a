/*
 * Describes how shop and event sections are named and ranked. Each RECORD gives its keys
 * explicitly, so renaming a member needn't change the data's format.
 */
#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

/// A section of the shop.
struct ShopPlacementDto {
    Text Placement;
    Text DisplayName;
    int32_t PlacementRank = 0;
    Text Category;
};
RECORD(ShopPlacementDto, (Placement, "placement"), (DisplayName, "display_name"), (PlacementRank, "placement_rank"),
       (Category, "category"))

/// A section of the events.
struct EventPlacementDto {
    Text Placement;
    int32_t PlacementRank = 0;
};
RECORD(EventPlacementDto, (Placement, "placement"), (PlacementRank, "placement_rank"))

}
