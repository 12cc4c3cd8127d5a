/*
 * Broadcasts the profile's badge to the menu buttons, with the result count from storage.
 */
#include "game/launchpad/badges/MenuNotificationHandler.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace launchpad {

void MenuNotificationHandler::HideProfileHud() {
    (*OnNotificationReceived)(UiPage::Profile, "", false);
    SetResultCount(0);
}

void MenuNotificationHandler::OnPendingMatchesStored() {
    int32_t count = ReaderWriter::GetInt(Constant::GAME_RESULT_COUNT);
    // A count of 0 sends nothing; hiding is left to HideProfileHud.
    if (count >= 1) (*OnNotificationReceived)(UiPage::Profile, ToText(count), true);
}

}
