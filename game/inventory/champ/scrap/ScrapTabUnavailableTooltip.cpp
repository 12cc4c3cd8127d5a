/*
 * Composes the sentence that says which champs can't be scrapped and shows it in the tooltip. One
 * subject is chosen and filled into the same format twice, once plain and once styled.
 */
#include "game/inventory/champ/scrap/ScrapTabUnavailableTooltip.h"

#include "engine/ui/Label.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/text/StringExtensions.h"
#include "game/inventory/champ/panel/ChampTabRules.h"

namespace character {

void ScrapTabUnavailableTooltip::SetDescriptionText() {
    // The listing is tested first, so a starter champ that is also listed is explained by its
    // listing and not by its name.
    std::string subject = infoData->listed                      ? CHAMPS_LISTED_BOLD_TEXT
                          : ChampTabRules::IsStarter(*infoData) ? infoData->GetCharacterDisplayName(false).Str()
                                                                : GENESIS_CHAMPS_BOLD_TEXT;
    // Kept free of the bold and font marks that go only into the label.
    ErrorMessageDisplayedForBI = Fill(UNABLE_TO_SCRAP_TEXT_FORMAT, subject);
    descriptionText->text =
        Fill(UNABLE_TO_SCRAP_TEXT_FORMAT,
             StringExtensions::ToBold(StringExtensions::FormatUsingFont(subject, boldDescriptionFont)));
}

}
