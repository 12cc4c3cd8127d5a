/*
 * Tells a player that funds are short and, on confirm, follows a link to the seasonal shop's
 * offers. The source of the shortfall is first turned into a trigger text, which travels with the
 * link. The popup waits for PopUp to let it through.
 */
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/ui/lobby/DeeplinkHooks.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace wallet_and_xp {

void InsufficiencyHelper::CheckAndStartFlow(const std::optional<InsufficientData>& insufficientData, Callback onConfirm,
                                            Callback onClose) {
    std::string trigger = GetTriggerSource(insufficientData.value_or(InsufficientData()).source);
    // Everything is captured by value, since the popup may come after this call has returned.
    PopUp::WhenFree([=, this] { ShowNavigateToShopPopup(trigger, onConfirm, onClose); });
}

void InsufficiencyHelper::ShowNavigateToShopPopup(const std::string& triggerSource, Callback onConfirm,
                                                  Callback onClose) {
    auto confirm = [=, this] {
        OnInsufficientPopupConfirm();
        if (onConfirm) onConfirm();
        (*launchpad::DeeplinkHooks::OnLink)({"/SeasonalShop/Offers", {}, triggerSource});
    };
    // Here the caller's callback runs before the event; on confirm the event comes first, then the
    // callback, then the link.
    auto close = [=, this] {
        if (onClose) onClose();
        OnInsufficientPopupClose();
    };
    CommonPopUps::ShowGenericPopup(Constant::INSUFFICIENCY_POPUP_TITLE, Constant::INSUFFICIENCY_POPUP_SUBTITLE,
                                   Constant::INSUFFICIENCY_POPUP_YES_BTN, confirm, PopUpSize::Medium,
                                   PopupTextAlignment::Center, 32, false, true, close);
}

std::string InsufficiencyHelper::GetTriggerSource(InsufficiencySource source) {
    using enum InsufficiencySource;
    // GEAR_UPGRADE gives "gear_upgrade_" before the constant, while SHOP gives the constant alone.
    bool isNamed = source == GEAR_UPGRADE || source == CHAMP_UPGRADE || source == PLAYGROUND_MERCHANDISE;
    return (isNamed ? ToLower(EnumName(source)) + "_" : "") + Constant::BI_INSUFFICIENT_FUNDS;
}

}
