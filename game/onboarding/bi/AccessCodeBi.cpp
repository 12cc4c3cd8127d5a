/*
 * Fills the numbered parameters of an analytics event and sends it. Clicks, changes of state and
 * popups go through SendAbout, which adds the values they share to their own. Each event replaces
 * strParams as a whole, so nothing is carried over from the one before.
 */
#include "game/onboarding/bi/AccessCodeBi.h"

#include "game/bi/StrellBiConstants.h"

namespace onboarding {

void AccessCodeBi::SendViewOpenBi() {
    // The screen's name stands in Str1 here, not in Str2 as in SendAbout, and there is no code to
    // report yet.
    strParams = {{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, ENTER_ACCESS_CODE}, {Str3, REGISTRATION}};
    Send();
}

void AccessCodeBi::SendClickAgainBi(const Text& accessCode, const Text& eventValue, const Text& popupName) {
    SendAbout(accessCode, StrellBiConstants::BI_CLICK, eventValue, {{Str3, popupName}});
}

void AccessCodeBi::SendStateChangeBi(const Text& accessCode) {
    SendAbout(accessCode, StrellBiConstants::BI_STATUS_CHANGE, SUCCESS, {{Str3, REGISTRATION}});
}

void AccessCodeBi::SendPopupBi(const Text& eventType, const Text& accessCode, const Text& eventValue, const Text& title,
                               const Text& description) {
    SendAbout(accessCode, eventType, eventValue, {{Str5, title}, {Str6, description}});
}

void AccessCodeBi::SendAbout(const Text& accessCode, const Text& eventType, const Text& eventValue, StrParams more) {
    // Comes first, so the shared values win if more also holds Str0, Str1, Str2 or Str7.
    strParams = std::move(more);
    strParams[Str0] = eventType;
    strParams[Str1] = eventValue;
    strParams[Str2] = ENTER_ACCESS_CODE;
    strParams[Str7] = accessCode;
    Send();
}

}
