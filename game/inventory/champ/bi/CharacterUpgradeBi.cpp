/*
 * Reports upgrade steps along two routes. Those of the champ's screen go out as CharacterInfoBi
 * events, built from its common texts. Those of a match's result all pass through SendResult,
 * which chooses the tournament or the match layout, adds the caller's words and sends them under
 * the matching event name. The layouts give some field numbers different contents, so a value has
 * to be placed separately in each.
 */
#include "game/inventory/champ/bi/CharacterUpgradeBi.h"

#include "game/battle/bi/GameResultBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/results/ResultViewModelBase.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/bi/ItemFacts.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/wallet_and_xp/currency/GetDisplayName.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace character {

using battle::BattleSession;
using battle::GameResultBi;
using gameContent::BattleEvent;
using wallet_and_xp::GetDisplayName;

namespace {

// Shared by both result layouts and the reward pop-up of the champ's screen. The tournament layout
// sends the grade a second time, as number 12.
FloatParams Grades(const CharacterModelInfoData& champ) {
    return {{Float0, float(champ.currentLevelXp)}, {Float2, float(champ.level)}, {Float13, float(champ.grade)}};
}

/// What the champ costs and brings, and his number.
struct ChampTexts {
    Text fee, rewards, index;

    // Takes the values from the common builder so that its fallbacks hold here too: an index of
    // "0" arrives as "-1" and a missing fee as "null". They are kept apart from their field
    // numbers because the result events file them elsewhere; the fee moves from 16 to 21 in a
    // match and to 18 in a tournament.
    explicit ChampTexts(const Item& champ) {
        StrParams all = CharacterInfoBi::GetCommonCharacterInfoStringBi(champ, false);
        fee = all.Get(Str16), rewards = all.Get(Str17), index = all.Get(Str23);
    }
};

StrParams EventTexts(const BattleEvent& event) {
    return {{Str8, ToText(event.id)},
            {Str13, event.GetGameMode()},
            {Str15, event.displayName.IsNone() ? Text("") : event.displayName},
            {Str19, event.GetBiEntryCurrency()},
            {Str20, event.GetBiRewardCurrency()}};
}

IntParams MatchIntegers(const BattleSession& session, const Item& champ) {
    return {{Int1, session.GetMyScore()},
            {Int2, session.userXpChange ? session.userXpChange->level : 0},
            {Int15, CharacterModelUtility::GetRarityAsInt(*champ)}};
}

/// The story tells more of its mission than is asked here.
BiSlots MissionSlots() {
    // StorySlots may give nothing, and empty slots then stand in. In that case the result holds
    // just text 17 as "-1" and the integers 17 and 18 as 0.
    BiSlots mission = (*battle::BattleBi::StorySlots)("").value_or(BiSlots()), slots;
    // Copies a field only if the mission has it, so absent ones stay absent instead of going out
    // empty.
    for (StrField field : {Str8, Str9, Str10, Str12, Str13, Str15, Str16, Str19, Str20})
        if (const Text* text = mission.texts.Find(field)) slots.texts[field] = *text;
    slots.texts[Str17] = "-1";
    // The mission's mode is sent twice, in 13 and again in 18, where BattleSlots puts the battle's
    // game type.
    if (const Text* mode = mission.texts.Find(Str13)) slots.texts[Str18] = *mode;
    const int32_t* prize = mission.integers.Find(Int18);
    slots.integers = {{Int17, 0}, {Int18, prize ? *prize : 0}};
    return slots;
}

BiSlots BattleSlots(const BattleSession& session) {
    const battle::BattleBiData& data = session.battleBiData;
    BiSlots slots{.texts = {{Str9, data.MatchRequestId},
                            {Str10, session.gameSessionId},
                            {Str12, session.matchId},
                            {Str16, data.EventType},
                            {Str17, data.AsyncMode},
                            {Str18, data.GetBattleGameType()}}};
    // Without an event the integers 17 and 18 are left out, whereas a story mission sends them as
    // 0.
    if (!session.battleEvent) return slots;
    // The event's texts use 8, 13, 15, 19 and 20, none of which is set above, so the merge
    // replaces nothing.
    slots.texts = Merged(slots.texts, EventTexts(*session.battleEvent));
    slots.integers = {{Int17, session.battleEvent->GetEntryFlag()}, {Int18, session.battleEvent->GetBiRewardFlag()}};
    return slots;
}

BiSlots MatchSlots(const BattleSession& session, const Item& champ) {
    // Both sources leave texts 7, 14 and 21 to 23 free for the champ and the kind of player, which
    // are added next. A new field in either source must keep clear of them.
    BiSlots slots = session.IsStoryMode ? MissionSlots() : BattleSlots(session);
    ChampTexts own(champ);
    slots.texts = Merged(slots.texts, {{Str7, champ->GetNftId()},
                                       {Str14, BattleSession::IsFue() ? "fue" : "regular"},
                                       {Str21, own.fee},
                                       {Str22, own.rewards},
                                       {Str23, own.index}});
    slots.integers = Merged(MatchIntegers(session, champ), slots.integers);
    slots.floats = Grades(*champ);
    return slots;
}

// The session must have a battle event, as its texts and flags are read throughout.
BiSlots TournamentSlots(const BattleSession& session, const Item& champ) {
    const battle::TournamentBiData& data = session.TournamentBiData;
    const BattleEvent& event = *session.battleEvent;
    ChampTexts own(champ);
    StrParams texts = Merged(EventTexts(event), {{Str7, champ->GetNftId()},
                                                 {Str9, data.RequestId},
                                                 {Str10, data.InstanceId},
                                                 {Str16, event.GetBattleType()},
                                                 {Str18, own.fee},
                                                 {Str21, event.GetSecondaryRewardCode()},
                                                 {Str22, own.rewards},
                                                 {Str23, own.index}});
    // Field 14 is sent only for tournaments with several entries. In a match the same field tells
    // "fue" from "regular".
    if (event.IsMultiEntryTournament()) texts[Str14] = session.IsSyncTournamentMode() ? "battle" : "async";
    IntParams integers = Merged(MatchIntegers(session, champ), {{Int0, data.HighestScore()},
                                                                {Int1, data.CurrentScore},
                                                                {Int4, data.UserRank()},
                                                                {Int7, data.SlotFilled()},
                                                                {Int16, data.IsTestMatch},
                                                                {Int17, event.GetEntryFlag()},
                                                                {Int18, event.GetBiRewardFlag()}});
    return {texts, integers, Merged(Grades(*champ), {{Float12, float(champ->grade)}})};
}

// Story mode is ruled out first, so a story session takes the match layout whatever
// IsAsyncTournament says.
bool IsTournament(const BattleSession& session) { return !session.IsStoryMode && session.IsAsyncTournament(); }

void SendSlots(bool isTournament, const BiSlots& slots) {
    GameResultBi(isTournament ? "tournament_result" : "pvp_result")
        .SendGameResultBi(slots.texts, slots.integers, slots.floats);
}

void SendResult(const BattleSession& session, const Item& champ, const StrParams& words) {
    bool isTournament = IsTournament(session);
    BiSlots slots = isTournament ? TournamentSlots(session, champ) : MatchSlots(session, champ);
    // The callers' words use fields 0 to 5 and 24, the layouts 7 to 23, so neither side can
    // replace the other's values. New words should stay out of 7 to 23.
    slots.texts = Merged(words, slots.texts);
    SendSlots(isTournament, slots);
}

Text ResultOf(const BattleSession& session) {
    auto result = session.GetCurrentResult();
    // A session without a result yet gives an empty text.
    return result ? Text(battle::ResultViewModelBase::ResultState(result)) : Text();
}

}

void CharacterUpgradeBi::SendLootBoxBi(const Item& champ, const BoxTap& tap) {
    StrParams texts{{Str0, "click"},
                    {Str3, tap.triggerSource},
                    {Str4, tap.section},
                    {Str24, GetDisplayName::GetLootBoxDisplayNameFromString(tap.lootBoxType)}};
    // Context and message are dropped when empty; "lootbox" is never empty and so stays.
    texts = Merged(texts, NonEmpty({{Str1, "lootbox"}, {Str2, tap.context}, {Str5, tap.message}}));
    CharacterInfoBi event;
    SendWith(event, {.texts = Merged(
                         texts, CharacterInfoBi::GetCommonCharacterInfoStringBi(champ, ItemFacts::IsSelected(champ))),
                     .integers = ItemFacts::Rarity(*champ),
                     .floats = CharacterInfoBi::GetCommonCharacterInfoFloatBi(champ)});
}

void CharacterUpgradeBi::SendInventoryUpgradeRewardBI(const std::string& triggerSource, const Item& champ,
                                                      const std::string& popupText) {
    StrParams texts = CharacterInfoBi::GetCommonCharacterInfoStringBi(champ, false);
    // The builder was given a fixed false instead of the champ's real state, so field 15, where
    // the pass info click sends the active text, is taken out.
    texts.Erase(Str15);
    std::string id = champ->GetNftId();
    texts = Merged(texts, {{Str0, "popup"},
                           {Str1, "upgrade_reward_popup"},
                           {Str2, popupText},
                           {Str3, triggerSource},
                           {Str4, "info"},
                           {Str5, "COLLECT"},
                           {Str10, id.empty() ? champ->characterId : Text(id)},
                           {Str11, champ->characterType}});
    CharacterInfoBi event;
    SendWith(event, {.texts = texts,
                     .integers = {{Int15, CharacterModelUtility::GetRarityAsInt(*champ)}},
                     .floats = Grades(*champ)});
}

void CharacterUpgradeBi::SendXPBarClickBI(const std::string& triggerSource, const Session& session, const Item& champ) {
    SendResult(session, champ,
               {{Str0, "click"}, {Str1, "nft_xp_progress_bar"}, {Str3, ResultOf(session)}, {Str4, triggerSource}});
}

void CharacterUpgradeBi::SendChampUpgradeClickBI(const std::string& triggerSource, const Session& session,
                                                 const Item& champ) {
    SendResult(session, champ, {{Str0, "click"}, {Str1, "upgrade"}, {Str3, ResultOf(session)}, {Str4, triggerSource}});
}

void CharacterUpgradeBi::SendUpgradeInsufficientFundsPopupBI(const std::string& triggerSource, const Session& session,
                                                             const Item& champ) {
    // The pop-up differs from a confirm click just in its words: field 0 becomes "popup" and field
    // 2 "insufficient_balance", while field 1 stays "upgrade".
    SendUpgradeConfirmClickBI(triggerSource, session, champ, "popup", "insufficient_balance");
}

void CharacterUpgradeBi::SendUpgradeConfirmClickBI(const std::string& triggerSource, const Session& session,
                                                   const Item& champ, const std::string& type,
                                                   const std::string& context) {
    SendResult(session, champ,
               {{Str0, type}, {Str1, "upgrade"}, {Str2, context}, {Str3, ResultOf(session)}, {Str4, triggerSource}});
}

/// Of a tournament it tells no box.
void CharacterUpgradeBi::SendResultsUpgradeRewardBI(const std::string& triggerSource, const Session& session,
                                                    const Item& champ, const RewardStep& step) {
    // Field 3 holds the pop-up's second text here. The other result events send the state of the
    // match in it.
    StrParams words{{Str0, step.type},         {Str1, step.value},    {Str2, step.popupText},
                    {Str3, step.popupSubText}, {Str4, triggerSource}, {Str5, step.message}};
    // SendResult asks IsTournament again for the same session, so the box is left out exactly when
    // the tournament layout is used.
    if (!IsTournament(session) && !step.lootBoxType.empty())
        words[Str24] = GetDisplayName::GetLootBoxDisplayNameFromString(step.lootBoxType);
    SendResult(session, champ, words);
}

}
