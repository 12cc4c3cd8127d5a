/*
 * Saves the old page before overwriting it, then tells the listeners; setting the current page
 * again raises no event.
 */
#include "game/ui/panel/UiManager.h"

namespace ui {

void UiManager::SetUiPage(UiPage pageId) {
    if (pageId == *CurrentUiPage) return;
    PreviousUiPage = *CurrentUiPage;
    CurrentUiPage = pageId;
    CustomLogger::Log("UiManager", fmt::format("Current UI view: {}/{}", EnumName(pageId), EnumText(pageId)));
    (*OnCurrentPageChangedEvent)(*CurrentUiPage, *PreviousUiPage);
}

}
