/*
 * Fills in a medium, centred notice with an "Okay" button and hands it to the popup system to
 * show.
 */
#include "game/battle/flow/BattlePopUps.h"

#include "game/ui/popup/PopUp.h"

namespace battle {

void ShowBattleNotice(std::string title, std::string message, std::function<void()> onOkay) {
    PopUpConfig notice;
    notice.type = PopUpTypes::YES;
    notice.size = PopUpSize::Medium;
    notice.popupTextAlignment = PopupTextAlignment::Center;
    notice.textSize = 36;
    notice.title = std::move(title);
    notice.message = std::move(message);
    notice.yesString = "Okay";
    notice.yesCallBack = std::move(onOkay);
    // The lambda holds its own copy, so the notice outlives this call if it is shown later.
    PopUp::WhenFree([notice] { PopUp::Show(notice); });
}

void ShowEntryFailed() { ShowBattleNotice("Entry Failed!", "Wallet debit failed. Please try again later."); }

}
