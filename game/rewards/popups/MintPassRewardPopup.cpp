/*
 * Writes the title, label and amount of recruit passes into the popup, through helpers for parts a
 * template may lack.
 */
#include "game/rewards/popups/MintPassRewardPopup.h"

#include "game/ui/OptionalParts.h"

namespace rewards {

void MintPassRewardPopup::Initialize(const gameContent::RewardsList& rewardsList, const std::string& popupTitle,
                                     const std::string& labelText, bool hidePopupHeader) {
    if (!labelText.empty()) SetPopupLabelText(labelText);
    // The header is only ever hidden here; otherwise it stays as the template has it.
    if (hidePopupHeader) HideHeader();
    SetTitleText(popupTitle);
    SetText(amountText, Fill(MINT_PASS_AMOUNT_TEXT, rewardsList.amount));
}

void MintPassRewardPopup::SetPopupLabelText(std::string labelText) { SetText(popupLabelText, std::move(labelText)); }

void MintPassRewardPopup::HideHeader() { SetVisible(popupHeader, false); }

}
