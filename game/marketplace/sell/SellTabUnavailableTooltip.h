/*
 * Adds the sale's own wording to the general tooltip for unavailable tabs.
 */
#pragma once

#include "game/ui/popup/TabUnavailableTooltip.h"

namespace marketplace {

/// Why a champ can't be sold.
class SellTabUnavailableTooltip : public TabUnavailableTooltip {
public:
    // SellState puts this into its header too and runs it through Fill, so a {0} here would be
    // replaced there.
    static constexpr const char* ONLY_NFT_CHAMPS_TEXT_FORMAT = "Only Legendary Champs can be sold in the marketplace";
    static constexpr const char* CANT_BE_SOLD_TEXT_FORMAT = "Your {0} cannot be sold in the marketplace";
    static constexpr const char* GENESIS_CHAMPS = "Duvodev Orudiv";

protected:
    void SetDescriptionText() override;
};

}
