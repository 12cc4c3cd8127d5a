/*
 * Lays out one action at the wheel as numbered analytics slots and sends it. The facts about the
 * wheel are given at construction and repeat in each of its events, while what the player did
 * comes with the call.
 */
#include "game/spinner/SpinnerBi.h"

#include "game/bi/BiTables.h"

namespace launchpad {

void SpinnerBi::SendSpinnerEvents(const Action& action) {
    // The wheel's start and end times are narrowed to 32 bits, which has room for present-day
    // epoch seconds but not for milliseconds.
    BiSlots slots{{{Str0, action.eventAction},
                   {Str1, action.eventValue},
                   {Str2, action.spinEntryMode},
                   {Str3, wheel_.spinId},
                   {Str4, "profile_view"},
                   {Str5, action.freeSpinStatus},
                   {Str6, action.rewardList},
                   {Str7, wheel_.isJackpot},
                   {Str8, wheel_.jackpotCurrency},
                   {Str11, action.entryCurrency},
                   {Str15, action.rewardType},
                   {Str16, ToLower(action.rewardPopText.Str())}},
                  {{Int0, action.currentSpinDay},
                   {Int1, action.currentSpin},
                   {Int2, action.currentSpinDay},
                   {Int3, wheel_.totalDays},
                   {Int4, wheel_.totalSpins},
                   {Int5, wheel_.totalRewards},
                   {Int8, action.spinExpire},
                   {Int9, static_cast<int32_t>(wheel_.spinStartTime)},
                   {Int10, static_cast<int32_t>(wheel_.spinEndTime)}},
                  {{Float1, wheel_.entryValue}, {Float5, action.spinReward}, {Float8, wheel_.jackpotRewardvalue}}};
    // The comparison ignores case, so "lootbox" matches as well. For other values the loot box
    // type is left out, even if the action has one.
    if (EqualsIgnoreCase(action.eventValue.Str(), "Lootbox")) slots.texts[Str23] = action.lootBoxType;
    SendWith(*this, slots);
}

}
