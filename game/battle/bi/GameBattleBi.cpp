/*
 * Reports the steps around choosing an event: the click, the info popup, and the popups that
 * refuse entry. Each method builds its words, merges in slots taken from the match data where it
 * has them, and hands the result to SendWith. The methods that take match data need its Battle to
 * be set, while the region and age refusals use only their arguments and fixed texts.
 */
#include "game/battle/bi/GameBattleBi.h"

#include "game/bi/DepositsBi.h"
#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/data/BattleEvent.h"

namespace battle {

namespace {

constexpr const char* GameSettings = "game_settings";

}

void GameBattleBi::SendGameSelectedClick(const std::string& triggerSource, const BattleBiData& data) {
    // Words is called without context and trigger, so it leaves out Str3 and Str4; Str4 is then
    // filled here, even when the trigger is empty.
    StrParams words = Merged(Words(StrellBiConstants::BI_CLICK, "game_selected", GameSettings),
                             {{Str4, triggerSource}, {Str5, GameSettings}});
    SendWith(*this, {Merged(words, GetCommonStringParams(data)), GetCommonIntParams(*data.Battle),
                     GetCommonFloatParams(*data.Battle)});
}

void GameBattleBi::SendBattlePopUpShown(const std::string&, const BattleBiData* data) {
    // Only the data itself may be null; its Battle is read right after.
    if (!data) return;
    StrParams words = Words(StrellBiConstants::BI_POPUP, "battle_info", "result_view");
    // The game mode is set by hand because just EventTexts is merged here, not
    // GetCommonStringParams. The game id, match type and NFT slots are therefore missing from this
    // popup.
    words[Str13] = data->Battle->GetGameMode();
    SendWith(*this,
             {Merged(words, EventTexts(*data->Battle)), PlayerIntegers(*data), GetCommonFloatParams(*data->Battle)});
}

void GameBattleBi::SendInsufficientBalance(const std::string& triggerSource, const BattleBiData& data) {
    // A non-const reference, as GetCommonIntParams does not accept a const event.
    gameContent::BattleEvent& event = *data.Battle;
    StrParams words{{Str0, StrellBiConstants::BI_POPUP},
                    {Str1, "insufficient_balance"},
                    {Str4, triggerSource},
                    {Str5, GameSettings}};
    IntParams schedule = ScheduleTimes(event);
    // ScheduleTimes fills Int13 and Int14 from the first repetition; the slot after them tells how
    // many there are, 0 when the times are 0 for want of any.
    schedule[Int15] = static_cast<int32_t>(event.repetitions.size());
    // If the query yields nothing, the report goes out with the event's fee and reward but no
    // wallet figures.
    FloatParams wallet = (*DepositsBi::WalletFigures)().value_or(FloatParams());
    SendWith(*this, {Merged(words, GetCommonStringParams(data)), Merged(schedule, GetCommonIntParams(event)),
                     Merged(wallet, GetCommonFloatParams(event))});
}

void GameBattleBi::SendRestrictedRegion(const std::string& triggerSource) {
    SendWith(*this, {Merged(Words(StrellBiConstants::BI_POPUP, StrellBiConstants::NOT_ELIGIBLE, GameSettings),
                            {{Str4, triggerSource},
                             {Str5, "location_restriction"},
                             {Str6, "Error"},
                             {Str7, "Cash Games are currently unavailable in your location."}})});
}

void GameBattleBi::SendAgeRequirementEvent(const std::string& triggerSource, const std::string& title,
                                           const std::string& message) {
    // The trigger is sent twice, as the section in Str2 and as the trigger in Str4; the region
    // popup has a fixed section instead.
    SendWith(*this, {Merged(Words(StrellBiConstants::BI_POPUP, StrellBiConstants::NOT_ELIGIBLE, triggerSource),
                            {{Str4, triggerSource}, {Str5, "age_restriction"}, {Str6, title}, {Str7, message}})});
}

}
