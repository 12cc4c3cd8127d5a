/*
 * Derives the button's look anew in each late frame from what GearAbilityUIButton has left in its
 * material, flags and label.
 */
#include "game/match/abilities/AbilityButtonLook.h"

#include "game/match/abilities/GearAbilityUIButton.h"

namespace match {

void AbilityButtonLook::OnLateFrame() {
    constexpr float dimmed = 0.35f;
    const GearAbilityUIButton& button = *Get<GearAbilityUIButton>();
    bool isGrey = !button.IsInitialized() || button.backgroundImg->material == button.greyscaleMat;
    button.backgroundImg->SetAlpha(isGrey ? dimmed : 1);
    // Otherwise the icon keeps the alpha that EnableButton or DisableButton gave it.
    if (isGrey) button.icon->SetAlpha(dimmed);
    button.remainingShotsTxt->SetEnabled(button.IsInitialized());
    button.ammocountCountBGImg->SetEnabled(button.remainingShotsTxt->ActiveAndEnabled());
}

}
