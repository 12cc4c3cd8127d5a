#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "game/marketplace/Listing.h"

namespace marketplace {

/// Writes what an item costs on the button that buys it, in red when the player can't pay it. What has no price reads
/// "N/A" and can't be tapped.
void ShowPrice(const Ref<Button>& button, const character::CharacterModelInfoData& item,
               std::string (*write)(const Decimal&) = PriceText);

}
