/*
 * Reports the steps of the invite-code flow as analytics events. The constructor gives the base
 * event the name of the flow, and each public method then fills the parameters for one step and
 * sends them.
 */
#pragma once

#include "game/bi/BiEvent.h"

namespace onboarding {

/// What players do where an invite code is asked for.
class AccessCodeBi : public BiEvent {
public:
    // These words go into the reports as they stand, so changing one changes what the reports
    // contain.
    static constexpr const char* ACCESS_CODE_FLOW = "access_code_flow";
    static constexpr const char* ENTER_ACCESS_CODE = "enter_access_code";
    static constexpr const char* REGISTRATION = "registration";
    static constexpr const char* SUCCESS = "success";
    static constexpr const char* SUBMIT = "submit";
    static constexpr const char* WAITLIST = "waitlist";
    static constexpr const char* ERROR = "error";
    static constexpr const char* TRY_AGAIN = "try_again";
    static constexpr const char* OKAY = "okay";
    static constexpr const char* ACCESS_CODE = "access_code";

    AccessCodeBi() : BiEvent(ACCESS_CODE_FLOW) {}

    void SendViewOpenBi();
    // A submit is a click with the value SUBMIT. REGISTRATION goes where other clicks name their
    // popup, in Str3.
    void SendClickSubmitBi(const Text& accessCode) { SendClickAgainBi(accessCode, SUBMIT, REGISTRATION); }
    void SendClickAgainBi(const Text& accessCode, const Text& eventValue, const Text& popupName);
    void SendStateChangeBi(const Text& accessCode);
    void SendPopupBi(const Text& eventType, const Text& accessCode, const Text& eventValue, const Text& title,
                     const Text& description);

private:
    // Takes in more what an event has beyond the type, value, screen and code.
    void SendAbout(const Text& accessCode, const Text& eventType, const Text& eventValue, StrParams more);
};

}
