/*
 * Guards Show and Hide with one flag, so that the back button's listener is added and removed in
 * pairs. Without sliding the base class is bypassed, and the listener is handled here.
 */
#include "game/settings/AccountPanel.h"

namespace settings {

void AccountPanel::Show() {
    if (!std::exchange(isOpen_, true)) slides ? Panel::Show() : RegisterBackButtonListener();
    Owner().SetActive(true);
}

void AccountPanel::Hide() {
    if (std::exchange(isOpen_, false)) slides ? Panel::Hide() : UnregisterBackButtonListener();
    if (!slides) Owner().SetActive(false);
}

}
