/*
 * Sends one kind of event for both moments of a system permission question. The flag isClick
 * decides whether Str0 reports a click or a popup shown, and the overload without the flag
 * forwards to the other as shown.
 */
#pragma once

#include "engine/app/Global.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"

namespace settings {

/// The phone's own question for a permission is shown, or answered.
class SystemPopupBI : public BiEvent {
public:
    SystemPopupBI() : BiEvent("system_popup") {}
    static inline Global<SystemPopupBI> Instance;

    // Only the context is optional: when it is empty, NonEmpty drops it and Str2 is left out.
    void SendEvent(bool isClick, const Text& reason, const Text& triggerSource, const Text& title, const Text& text,
                   const Text& context) {
        SendWith(*this,
                 {Merged(NonEmpty({{Str2, context}}), {{Str0, isClick ? StrellBiConstants::BI_CLICK : "popup_shown"},
                                                       {Str1, reason},
                                                       {Str3, triggerSource},
                                                       {Str4, title},
                                                       {Str5, text}})});
    }
    // The overloads differ in the number of arguments, five here and six with the flag, so a text
    // can't end up as the flag by mistake.
    void SendEvent(const Text& reason, const Text& triggerSource, const Text& title, const Text& text,
                   const Text& context) {
        SendEvent(false, reason, triggerSource, title, text, context);
    }
};

}
