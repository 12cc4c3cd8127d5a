/*
 * Picks the sentence that tells why a champ can't be sold, for the label and for
 * ErrorMessageDisplayedForBI.
 */
#include "game/marketplace/sell/SellTabUnavailableTooltip.h"

#include "engine/ui/Label.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/text/StringExtensions.h"

namespace marketplace {

void SellTabUnavailableTooltip::SetDescriptionText() {
    if (!infoData->IsGenesis()) {
        descriptionText->text = ErrorMessageDisplayedForBI = ONLY_NFT_CHAMPS_TEXT_FORMAT;
        return;
    }
    // Analytics get the plain name, without the bold and font markup of the label.
    ErrorMessageDisplayedForBI = Fill(CANT_BE_SOLD_TEXT_FORMAT, GENESIS_CHAMPS);
    descriptionText->text =
        Fill(CANT_BE_SOLD_TEXT_FORMAT,
             "<b>" + StringExtensions::FormatUsingFont(GENESIS_CHAMPS, boldDescriptionFont) + "</b>");
}

}
