/*
 * Overrides the one hook through which the tooltip of an unavailable tab gets its description, and
 * holds the wording, where {0} takes the subject.
 */
#pragma once

#include "game/ui/popup/TabUnavailableTooltip.h"

namespace character {

/// Why a champ can't be scrapped.
class ScrapTabUnavailableTooltip : public TabUnavailableTooltip {
public:
    static constexpr const char* GENESIS_CHAMPS_BOLD_TEXT = "Duvodev Orudiv";
    static constexpr const char* CHAMPS_LISTED_BOLD_TEXT = "Champs listed on the marketplace";
    static constexpr const char* UNABLE_TO_SCRAP_TEXT_FORMAT = "{0} cannot be scrapped";

protected:
    void SetDescriptionText() override;
};

}
