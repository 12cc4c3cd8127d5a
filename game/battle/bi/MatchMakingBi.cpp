/*
 * Reports the search for an opponent: the view opening, changes of state and clicks. Each of the
 * three general methods first asks TurnsToTournament and passes an asynchronous tournament on to
 * its tournament counterpart; otherwise it goes through SendSearch. The two paths fill different
 * slots from the same session and view model, and both end in SendWith. Where merged slots
 * collide, the later set wins, so the order of the Merged arguments matters.
 */
#include "game/battle/bi/MatchMakingBi.h"

#include "game/battle/bi/TournamentBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/matchmaking/VoMatchMakingViewModel.h"
#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"

namespace battle {

namespace {

constexpr const char* View = "matchmaking_view";
constexpr const char* Start = "start_matchmaking";
// Stands in for both the forced player count and the forced minimum when the event sets neither.
constexpr int32_t UsualTournamentSize = 3;

}

void MatchMakingBi::SendViewOpenBi(const VoMatchMakingViewModel& search) {
    if (TurnsToTournament(search)) return SendTournamentViewOpenBi(search);
    SendSearch(search, Words(StrellBiConstants::BI_VIEW_OPEN, Start, View));
}

void MatchMakingBi::SendStateChangeBi(const VoMatchMakingViewModel& search, const std::string& state) {
    if (TurnsToTournament(search)) return SendTournamentStateChangeBi(search, state);
    SendSearch(search, Words(StrellBiConstants::BI_STATUS_CHANGE, state, View));
}

void MatchMakingBi::SendClickBi(const VoMatchMakingViewModel& search, const std::string& action,
                                const std::string& state) {
    if (TurnsToTournament(search)) return SendTournamentClickBi(search, action, state);
    // The state of a click goes into Str3 here, but into Str4 for a tournament, where Str3 holds
    // the view.
    SendSearch(search, Merged(Words(StrellBiConstants::BI_CLICK, action, View), {{Str3, state}}));
}

void MatchMakingBi::SendTournamentViewOpenBi(const VoMatchMakingViewModel& search) {
    SendTournamentSearch(search, {{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, Start}});
}

void MatchMakingBi::SendTournamentStateChangeBi(const VoMatchMakingViewModel& search, const std::string& state) {
    StrParams words{{Str0, StrellBiConstants::BI_STATUS_CHANGE}, {Str1, state}};
    // Only this state adds the session id and the "player_joined" word; other states leave both
    // out of the words.
    if (state == "match_found")
        words = Merged(words, {{Str4, "player_joined"}, {Str10, search.battleSession->gameSessionId}});
    SendTournamentSearch(search, words);
}

void MatchMakingBi::SendTournamentClickBi(const VoMatchMakingViewModel& search, const std::string& action,
                                          const std::string& state) {
    SendTournamentSearch(search, {{Str0, StrellBiConstants::BI_CLICK}, {Str1, action}, {Str4, state}});
}

// A test with a side effect: it renames this object, and nothing here sets the old name back.
// Calling a SendTournament method directly skips the renaming, so the report then goes out under
// the name the object already has.
bool MatchMakingBi::TurnsToTournament(const VoMatchMakingViewModel& search) {
    const auto& event = search.battleSession->battleEvent;
    if (!event || !event->isAsyncTournament()) return false;
    eventName = "tournament_battle";
    return true;
}

void MatchMakingBi::SendSearch(const VoMatchMakingViewModel& search, const StrParams& words) {
    const BattleSession& session = *search.battleSession;
    // Stored before SendWith is handed this object, so that GetVisibleButtons already answers
    // "retry" for the report of a failed search. The tournament path does not touch it and keeps
    // the last value.
    hasFailed_ = search.MatchStatusObservable.Value() == MatchStatus::Failed;
    SendWith(*this, {Merged(words, GetBattleCommonStrings(session)), GetMatchMakingIntParams(search),
                     GetBattleCommonFloat(session.battleBiData)});
}

void MatchMakingBi::SendTournamentSearch(const VoMatchMakingViewModel& search, const StrParams& words) {
    const BattleSession& session = *search.battleSession;
    // The tournament texts are merged over the words and win a shared slot. A word put into Str2
    // or Str3 would therefore be lost to the fixed view names.
    SendWith(*this, {Merged(words, GetTournamentMatchMakingStringParams(session)),
                     GetTournamentMatchMakingIntParams(search), GetBattleCommonFloat(session.battleBiData)});
}

IntParams MatchMakingBi::GetMatchMakingIntParams(const VoMatchMakingViewModel& search) {
    const BattleBiData& data = search.battleSession->battleBiData;
    // Int7 counts the players found so far, whereas a tournament puts the event's own player count
    // there. The duration and the search time are in Int13 and Int14 here, but in Int15 and Int16
    // for a tournament.
    return Merged(PlayerIntegers(data), {{Int0, search.RemainingTime.Value()},
                                         {Int7, static_cast<int32_t>(search.PlayersArray.Value().size())},
                                         {Int9, data.RequestTime},
                                         {Int10, data.MatchedTime},
                                         {Int13, data.GameData->Duration()},
                                         {Int14, search.MatchmakingTime()}});
}

StrParams MatchMakingBi::GetTournamentMatchMakingStringParams(const BattleSession& session) {
    gameContent::BattleEvent& event = *session.battleEvent;
    return Merged(TournamentBi::TournamentTexts(event), {{Str2, "event_selection_view"},
                                                         {Str3, View},
                                                         {Str9, session.battleBiData.MatchRequestId},
                                                         {Str11, session.matchId},
                                                         {Str14, TournamentBi::PlayWord(event)},
                                                         {Str15, event.displayName.Str()},
                                                         {Str22, ToText(event.TypeOfNftRequired())}});
}

IntParams MatchMakingBi::GetTournamentMatchMakingIntParams(const VoMatchMakingViewModel& search) {
    const BattleBiData& data = search.battleSession->battleBiData;
    // The event comes from data.Battle here, while the texts and TurnsToTournament read it from
    // the session's battleEvent. Both have to be set for a tournament report.
    gameContent::BattleEvent& event = *data.Battle;
    const gameContent::EventLockData* levelLock = event.GetUnlockDataByLockType(gameContent::LockType::XP);
    // These values replace the common ones. With no forced player count, GetCommonIntParams gives
    // Int6 as 0, and the 3 of UsualTournamentSize takes its place. Int2 likewise drops the XP
    // level for the one in PlayerIntegers.
    return Merged(TournamentBi::GetCommonIntParams(event),
                  {{Int0, search.RemainingTime.Value()},
                   {Int2, PlayerIntegers(data).At(Int2)},
                   {Int4, levelLock ? levelLock->UnlockLevel : 0},
                   {Int5, event.entryFeeIndex},
                   {Int6, event.forcedAsyncPlayerCount.value_or(UsualTournamentSize)},
                   {Int7, event.PlayerCount ? static_cast<int32_t>(event.PlayerCount->Count) : 0},
                   {Int8, event.forcedAsyncMinPlayerCount.value_or(UsualTournamentSize)},
                   {Int9, data.RequestTime},
                   {Int10, data.MatchedTime},
                   {Int15, data.GameData ? data.GameData->Duration() : 0},
                   {Int16, search.MatchmakingTime()}});
}

}
