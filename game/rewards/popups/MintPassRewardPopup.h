/*
 * Adds a label, an amount line and a header that can be hidden to the collect popup; Initialize
 * fills them before the popup is shown.
 */
#pragma once

#include "game/core/data/RewardsList.h"
#include "game/rewards/popups/CollectPopup.h"

namespace rewards {

/// Announces recruit passes.
class MintPassRewardPopup : public CollectPopup {
public:
    static constexpr const char* Template = "popups/mint_pass_reward";
    // The amount replaces the placeholder, so 3 reads "3 RECRUIT PASS".
    static constexpr const char* MINT_PASS_AMOUNT_TEXT = "{0} RECRUIT PASS";

    Ref<Label> popupLabelText, amountText;
    Ref<SceneObject> popupHeader;

    /// An empty label leaves the template's.
    void Initialize(const gameContent::RewardsList& rewardsList, const std::string& popupTitle,
                    const std::string& labelText, bool hidePopupHeader);
    void SetPopupLabelText(std::string labelText);
    void HideHeader();
};

}
