/*
 * Fills the numbered slots of the level-up events. Each sender supplies the words of its own
 * moment, and `SendWords` adds what both share, with the XP points and level as they are when it
 * sends.
 */
#include "game/rewards/levelup/AccountLevelUpBi.h"

#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/wallet_and_xp/XP.h"

namespace profile {

using wallet_and_xp::XP;

void AccountLevelUpBi::SendWelcomeScreenViewEvent(const Text& requestId, const Text& instanceId, const Text& eventId,
                                                  const Text& rewardJson) {
    SendWords({{Str0, StrellBiConstants::BI_POPUP},
               {Str1, "level_up"},
               {Str2, triggerSource_},
               {Str6, ToText(!rewardJson.IsEmpty())},
               {Str22, rewardJson}},
              requestId, instanceId, eventId);
}

void AccountLevelUpBi::SendConfirmClickEvent(const Text& buttonText, const Text& rewards, const Text& requestId,
                                             const Text& instanceId, const Text& eventId) {
    // `Str6` is false only for a rewards text that is present but empty; a text that is none
    // counts as true.
    SendWords({{Str0, StrellBiConstants::BI_CLICK},
               {Str1, buttonText},
               {Str2, "level_up"},
               {Str3, triggerSource_},
               {Str5, rewards},
               {Str6, LowerText(rewards.IsNone() || !rewards.IsEmpty())}},
              requestId, instanceId, eventId);
}

void AccountLevelUpBi::SendWords(const StrParams& words, const Text& requestId, const Text& instanceId,
                                 const Text& eventId) {
    // The shared slots 4, 8, 9 and 10 don't overlap with those the two senders fill, so it doesn't
    // matter which side wins the merge. A new slot should keep to that.
    SendWith(*this,
             {.texts = Merged(words, {{Str4, "LEVEL UP!"}, {Str8, eventId}, {Str9, requestId}, {Str10, instanceId}}),
              .floats = {{Float1, float(XP::Points())}, {Float3, float(XP::Level())}}});
}

}
