/*
 * Shows a line naming the required play style in bold and, on hiding, passes the flag from the
 * latest `Show` to the callback, if one is set.
 */
#include "game/launchpad/home/selector/CharacterFilterHeaderController.h"

#include "game/core/text/StringExtensions.h"

namespace launchpad {

void CharacterFilterHeaderController::Show(const std::string& style, bool triggeredFromQuickPlayButton) {
    triggeredFromQuickPlayButton_ = triggeredFromQuickPlayButton;
    Owner().SetActive(true);
    infoText->text = Fill(INFO_TEXT, StringExtensions::ToBold(style));
}

void CharacterFilterHeaderController::Hide() {
    Owner().SetActive(false);
    if (onHide_) onHide_(triggeredFromQuickPlayButton_);
}

}
