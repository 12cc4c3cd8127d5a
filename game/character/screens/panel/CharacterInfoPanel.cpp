/*
 * Opens and closes the champ's screen and reports the closing to its opener. The opener's
 * subscription lasts for one closing: `Hide` raises the event first and drops the subscription
 * afterwards.
 */
#include "game/character/screens/panel/CharacterInfoPanel.h"

namespace character {

void CharacterInfoPanel::SetInfoPanelData(launchpad::CharacterInfoInit init) {
    onHideCallback_ = init.OnHide ? OnHide->Add(init.OnHide) : Subscription();
    TriggerSource = init.TriggerSource;
    pageToOpenOnHide_ = init.PageToOpen;
}

void CharacterInfoPanel::Show() {
    Owner().SetActive(true);
    // The panel is used again, so an earlier way back must not be reported for this showing.
    isBackPressed_ = false;
    RegisterBackButtonListener();
}

void CharacterInfoPanel::Hide() {
    UnregisterBackButtonListener();
    Owner().SetActive(false);
    (*OnHide)(pageToOpenOnHide_, isBackPressed_);
    onHideCallback_ = {};
}

}
