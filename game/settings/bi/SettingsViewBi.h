#pragma once

#include "engine/app/Global.h"
#include "game/bi/BiEvent.h"

namespace settings {

/// What a player does in the settings, and with the buttons of his cash page.
class SettingsViewBi : public BiEvent {
public:
    SettingsViewBi() : BiEvent("settings") {}
    static inline Global<SettingsViewBi> Instance;

    void SendViewOpenEvent(const Text& viewName);
    void SendViewGoneEvent(const Text& viewname);
    void SendSettingOptionClicked(const Text& buttonName);
    void SendPopupReceived(const Text& popupName);
    void SendSettingReferralClicked(const Text& buttonName);
    void SendReferralEvents(const Text& action, const Text& viewname, const Text& codeStatus, const Text& codeValue);

    // These carry the money of the event before them.
    void SendAccessCodeInactivePopupBi(const Text& title, const Text& description);
    void SendShareClickOnInactivePopupBi();
};

}
