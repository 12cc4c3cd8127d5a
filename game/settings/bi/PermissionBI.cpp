/*
 * Turns two signals of the game into analytics events: a permission is asked for, and the player
 * answers. Register adds the handlers, and each passes its texts to the matching overload of
 * SendEvent, four for a question and five for an answer.
 */
#include "game/settings/bi/PermissionBI.h"

#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"

namespace settings {

void PermissionBI::Register() {
    // Neither handler captures anything, as Instance is static and is reached when the signal
    // fires.
    CommonPopUps::OnPermissionAsked->Add(
        +[](const std::string& reason, const std::string& trigger, const std::string& title, const std::string& text) {
            Instance->SendEvent(reason, trigger, title, text);
        });
    splash::LocationAndAgeHelper::OnPermissionAnswered->Add(
        +[](std::string action, std::string reason, std::string trigger, std::string title, std::string text) {
            // The extra text at the front selects the overload for clicks. All the arguments have
            // the same type, so the compiler won't notice if two of them are swapped.
            Instance->SendEvent(action, reason, trigger, title, text);
        });
}

void PermissionBI::SendEvent(const Text& reason, const Text& triggerSource, const Text& title, const Text& text) {
    SendWith(*this, {{{Str0, StrellBiConstants::BI_VIEW_OPEN},
                      {Str1, reason},
                      {Str3, triggerSource},
                      {Str4, title},
                      {Str5, text}}});
}

// A click holds the player's action in Str1 and the reason in Str2, while a view holds the reason
// in Str1. Whoever reads the data must look at Str0 first.
void PermissionBI::SendEvent(const Text& userAction, const Text& reason, const Text& triggerSource, const Text& title,
                             const Text& text) {
    SendWith(*this, {{{Str0, StrellBiConstants::BI_CLICK},
                      {Str1, userAction},
                      {Str2, reason},
                      {Str3, triggerSource},
                      {Str4, title},
                      {Str5, text}}});
}

}
