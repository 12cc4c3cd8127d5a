/*
 * Joins the profile page to the lobby's panel and gives way to the character screen. OnCreated
 * lets the base class subscribe first, then takes the panel's header, from which the base reads
 * the ticket counter. After that the hub's two events hide the page and bring it back.
 */
#include "game/profile/tab/DarizeProfileTab.h"

#include "game/character/EnumExtensions.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"

namespace profile {

using launchpad::LaunchpadHandler;

void DarizeProfileTab::OnCreated() {
    MyProfileTab::OnCreated();
    if (!launchpadPanel) launchpadPanel = launchpad::LaunchpadPanel::Registered();
    launchpadHeader = launchpadPanel->Header;
    LaunchpadHandler& hub = **LaunchpadHandler::Instance;
    hub.OnCharacterInfoPanelShow.Add(this, &DarizeProfileTab::HandleCharacterInfoPanelShow);
    hub.OnCharacterInfoPanelHide.Add(this, &DarizeProfileTab::HandleCharacterInfoPanelHide);
}

void DarizeProfileTab::ShowHeaderFooter(bool enable) {
    enable ? launchpadPanel->ShowHeader() : launchpadPanel->HideHeader();
    enable ? launchpadPanel->ShowFooter(true) : launchpadPanel->HideFooter(true);
}

void DarizeProfileTab::HandleCharacterInfoPanelShow() {
    Owner().SetActive(false);
    HideTab();
}

void DarizeProfileTab::HandleCharacterInfoPanelHide(UiPage uiPage, bool gotoHome) {
    // A return to Profile brings back both the bars and the tab. On the way home the bars return
    // too, but the tab does so only if the panel's current page is Profile.
    if (uiPage != UiPage::Profile && !gotoHome) return;
    ShowHeaderFooter(true);
    // Who goes back to another page isn't on this one.
    if (uiPage == UiPage::Profile || launchpadPanel->CurrentPage() == UiPage::Profile)
        ShowTab(EnumExtensions::ToBiString(UiPage::CharacterInfo));
}

}
