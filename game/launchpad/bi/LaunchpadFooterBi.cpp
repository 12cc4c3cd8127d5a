/*
 * Reports a page change in the lobby as one click event with the pages left and entered, on top of
 * the wallet snapshot.
 */
#include "game/launchpad/bi/LaunchpadFooterBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/character/EnumExtensions.h"
#include "game/launchpad/bi/WalletSnapshot.h"
#include "game/ui/panel/UiPage.h"

namespace launchpad {

namespace {

// Matches any tab whose text contains "inventory", so "inventory_gear" is swapped too, while
// "shop" passes through unchanged.
Text Reported(const Text& tab) {
    return tab.Str().find("inventory") == std::string::npos ? tab : EnumExtensions::ToBiString(UiPage::CharacterInfo);
}

}

void LaunchpadFooterBi::SendEventOnTabChange(const Text& fromTab, const Text& toTab) {
    BiSlots slots = WalletSnapshot();
    slots.texts = Merged(slots.texts, {{Str0, StrellBiConstants::BI_CLICK},
                                       {Str1, "change_tab"},
                                       {Str2, Reported(fromTab)},
                                       {Str4, Reported(toTab)}});
    SendWith(*this, slots);
}

}
