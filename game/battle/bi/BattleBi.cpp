/*
 * Builds the text, integer and float tables that the match events send. SessionSlots gathers all
 * three from a session, while MissionSlots gets a story mission's tables from the StorySlots
 * query; both merge in the caller's words. The smaller builders branch on data.Battle and add the
 * event's currencies, money flags and fees when there is one. GameData has no such branch, so it
 * has to be set before a session's slots are built.
 */
#include "game/battle/bi/BattleBi.h"

#include "game/battle/flow/BattleSession.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/wallet_and_xp/TrueSkill.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using gameContent::BattleEvent;

StrParams BattleBi::GetBattleCommonStrings(const BattleSession& session) const {
    const BattleBiData& data = session.battleBiData;
    StrParams texts{{Str6, GetVisibleButtons()},
                    {Str9, data.MatchRequestId},
                    {Str12, session.matchId},
                    {Str17, data.AsyncMode},
                    {Str18, data.GetBattleGameType()}};
    // Str10 is absent, not blank, while the session has no id.
    if (!session.gameSessionId.IsEmpty()) texts[Str10] = session.gameSessionId;
    return Merged(texts, GetCommonStringParams(data));
}

StrParams BattleBi::GetCommonStringParams(const BattleBiData& data) {
    StrParams texts{{Str11, data.GameData->gameID}, {Str14, EnumName(data.matchType)}};
    // Without an event only the game id and the match type are told, since everything below reads
    // the event.
    if (!data.Battle) return texts;
    texts[Str13] = data.Battle->GetGameMode();
    texts[Str22] = ToText(data.Battle->TypeOfNftRequired());
    return Merged(texts, EventTexts(*data.Battle));
}

IntParams BattleBi::PlayerIntegers(const BattleBiData& data) {
    IntParams integers{{Int2, wallet_and_xp::XP::Points()}, {Int3, data.IsTestMatch}};
    return data.Battle ? Merged(integers, MoneyFlags(*data.Battle)) : integers;
}

IntParams BattleBi::GetBattleIntParams(const BattleSession& session) {
    const BattleBiData& data = session.battleBiData;
    int32_t duration = data.GameData->Duration();
    // Int0 and Int13 both carry the duration, but Int0 turns anything below 1 into -1: a duration
    // of 0 gives Int0 = -1 and Int13 = 0, while 90 gives 90 in both.
    IntParams integers{{Int0, duration < 1 ? -1 : duration},
                       {Int1, session.GetMyScore()},
                       {Int7, static_cast<int32_t>(session.UserIdArray().size())},
                       {Int9, data.RequestTime},
                       {Int10, data.MatchedTime},
                       {Int13, duration}};
    // A start time still at -1 leaves Int11 out, whereas Int9 and Int10 are sent even when they
    // are -1.
    if (data.GameStartTime > 0) integers[Int11] = data.GameStartTime;
    if (int32_t points = data.GetSeasonPoints(); points > 0) integers[Int19] = points;
    return Merged(integers, PlayerIntegers(data));
}

IntParams BattleBi::GetCommonIntParams(BattleEvent& event) {
    return Merged(MoneyFlags(event), {{Int4, event.GetUnlockLevel()}, {Int5, event.isNFTLockedEvent()}});
}

BattleBi::Skill BattleBi::SkillFor(const BattleBiData& data) {
    auto rating = wallet_and_xp::TrueSkill::Get(data.GameData->gameID);
    // Chosen once for both figures, so that mean and deviation come from the same rating. No event
    // counts as non-cash.
    bool isCash = data.Battle && data.Battle->IsCashEntryBattle();
    return {static_cast<float>(isCash ? rating.cashMeanSkill : rating.nonCashMeanSkill),
            static_cast<float>(isCash ? rating.cashStandardDeviation : rating.nonCashStandardDeviation)};
}

FloatParams BattleBi::GetBattleCommonFloat(const BattleBiData& data) {
    FloatParams floats{{Float0, SkillFor(data).mean}};
    return data.Battle ? Merged(floats, GetCommonFloatParams(*data.Battle)) : floats;
}

FloatParams BattleBi::GetCommonFloatParams(const BattleEvent& event) {
    return {{Float9, event.GetFeeValue().ToFloat()}, {Float10, event.GetRewardValue(2).ToFloat()}};
}

StrParams BattleBi::Words(Text action, Text state, Text section, Text context, Text trigger) {
    StrParams words{{Str0, action}, {Str1, state}, {Str2, section}};
    if (!context.IsEmpty()) words[Str3] = context;
    if (!trigger.IsEmpty()) words[Str4] = trigger;
    return words;
}

// Not static, because the common strings call the virtual GetVisibleButtons; whatever that
// override reads has to be set before this runs.
BiSlots BattleBi::SessionSlots(const StrParams& words, const BattleSession& session) const {
    return {Merged(words, GetBattleCommonStrings(session)), GetBattleIntParams(session),
            GetBattleCommonFloat(session.battleBiData)};
}

BiSlots BattleBi::MissionSlots(const StrParams& words, Text visibleButtons) {
    // A query that yields no value gives empty slots, so the report then carries just the words.
    BiSlots slots = (*StorySlots)(std::move(visibleButtons)).value_or(BiSlots());
    slots.texts = Merged(words, slots.texts);
    return slots;
}

}
