/*
 * Reports the screens in front of a match or a tournament. The PvP methods merge words, event
 * texts and money flags themselves, and the confirm method is a click passed on to the general
 * one. The three tournament methods each choose their own integers and leave the rest to
 * TournamentSlots, which adds what TournamentBi knows of the event. The object's name is set once
 * at construction and does not follow the method called, so the caller must pair the two.
 */
#include "game/battle/bi/PreTourneyBi.h"

#include "game/battle/bi/BattleBi.h"
#include "game/battle/bi/TournamentBi.h"
#include "game/bi/StrellBiConstants.h"
#include "game/character/EnumExtensions.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/UiPage.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using gameContent::BattleEvent;

namespace {

// Only the context and the displayed info go through NonEmpty; the other words are listed whatever
// they hold.
StrParams Words(const Text& action, const Text& name, const Text& trigger, const Text& section, const Text& context,
                const BattleEvent& event, const Text& displayedInfo) {
    return Merged(NonEmpty({{Str4, context}, {Str23, displayedInfo}}),
                  {{Str0, action}, {Str1, name}, {Str2, trigger}, {Str3, section}, {Str13, event.GetGameMode()}});
}

// The caller's integers win over the common ones. With no forced player count, the common Int6 is
// 0: the loadout and pre-tourney reports replace it with -1, while the entry report gives no Int6
// and keeps the 0.
BiSlots TournamentSlots(const StrParams& words, BattleEvent& event, const IntParams& integers) {
    BiSlots slots{Merged(Merged(words, TournamentBi::TournamentTexts(event)),
                         {{Str15, event.displayName.Str()}, {Str22, ToText(event.TypeOfNftRequired())}}),
                  Merged(TournamentBi::GetCommonIntParams(event), integers), TournamentBi::GetCommonFloatParams(event)};
    if (event.IsMultiEntryTournament()) slots.texts[Str14] = TournamentBi::PlayWord(event);
    // Without rewards by player count, the number of rank ranges and the two reward totals are
    // taken out again, so they are missing instead of 0. This has to follow the merge, which is
    // what puts them in.
    if (event.playerCountToRewardList.Size() > 0) return slots;
    slots.integers.Erase(Int12);
    slots.floats.Erase(Float10);
    slots.floats.Erase(Float11);
    return slots;
}

}

void PreTourneyBi::SendPvPPreTourneyBi(const Text& actionType, const Text& actionName, const Text& triggerSource,
                                       const Text& sectionName, const Text& eventContext, const BattleEvent& event,
                                       const Text& displayedInfoJson) {
    // The event's texts are merged over the caller's words, so they win a shared slot; the display
    // name then takes Str15 over both.
    StrParams texts =
        Merged(Words(actionType, actionName, triggerSource, sectionName, eventContext, event, displayedInfoJson),
               EventTexts(event));
    SendWith(*this,
             {Merged(texts, {{Str15, event.displayName.Str()}}),
              Merged(MoneyFlags(event), {{Int2, wallet_and_xp::XP::Level()}}), BattleBi::GetCommonFloatParams(event)});
}

void PreTourneyBi::SendPvPPreTourneyConfirmBi(const Text& actionName, const BattleEvent& event,
                                              const Text& triggerSource, const Text& displayedInfoJson) {
    // No section is given, and the empty context is dropped by Words.
    SendPvPPreTourneyBi(StrellBiConstants::BI_CLICK, actionName, triggerSource, Text::None(), {}, event,
                        displayedInfoJson);
}

void PreTourneyBi::SendTournamentPreTourneyLoadoutBi(const Text& actionType, const Text& actionName,
                                                     const Text& triggerSource, const Text& sectionName,
                                                     const Text& eventContext, BattleEvent& event,
                                                     const Text& displayedInfoJson) {
    const auto* levelLock = event.GetUnlockDataByLockType(gameContent::LockType::XP);
    // Int4 is the level of the XP lock, or 0 without one. Int5 tells here whether the event is
    // locked by an NFT, whereas the other two tournament reports put the entry fee index there.
    SendWith(*this, TournamentSlots(Words(actionType, actionName, triggerSource, sectionName, eventContext, event,
                                          displayedInfoJson),
                                    event,
                                    {{Int4, levelLock ? levelLock->UnlockLevel : 0},
                                     {Int5, event.isNFTLockedEvent()},
                                     {Int6, event.forcedAsyncPlayerCount.value_or(-1)}}));
}

void PreTourneyBi::SendTournamentEntryBi(BattleEvent& event) {
    // Built without the Words helper, so section, context, displayed info and game mode are not
    // among these words.
    StrParams words{{Str0, StrellBiConstants::BI_CLICK},
                    {Str1, "tournament_entry"},
                    {Str2, EnumExtensions::ToBiString(UiPage::EventSelection)}};
    SendWith(*this, TournamentSlots(words, event,
                                    {{Int4, event.GetUnlockLevel()},
                                     {Int5, event.entryFeeIndex},
                                     {Int8, event.forcedAsyncMinPlayerCount.value_or(0)}}));
}

void PreTourneyBi::SendTournamentPreTourneyBi(const Text& actionType, const Text& actionName, const Text& triggerSource,
                                              const Text& sectionName, const TournamentBiData& data,
                                              const Text& displayedInfoJson, const Text& context) {
    // data.Battle must be set, as it is dereferenced without a test.
    BattleEvent& event = *data.Battle;
    // Words gets an empty context on purpose, since it would drop an empty text. Str4 is merged in
    // afterwards, which lets an empty context through.
    StrParams words = Merged(Words(actionType, actionName, triggerSource, sectionName, {}, event, displayedInfoJson),
                             {{Str4, context}});
    // Int4 is the player's rank here, not an unlock level, and Int8 the slots still required, not
    // the forced minimum. Whoever reads these slots has to know which report they came from.
    SendWith(*this, TournamentSlots(words, event,
                                    {{Int3, data.UserGamePlayHighScore()},
                                     {Int4, data.UserRank()},
                                     {Int5, event.entryFeeIndex},
                                     {Int6, event.forcedAsyncPlayerCount.value_or(-1)},
                                     {Int7, data.SlotFilled()},
                                     {Int8, data.SlotRequiredToComplete()}}));
}

}
