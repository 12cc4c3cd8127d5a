/*
 * Sends the analytics events of a tournament match: loading, start, end, the exit warning and a
 * lost connection. Each method names the event in its text slots, takes numbers from EntryIntegers
 * where it has some, and leaves it to SendAbout to add what the match and the tournament say.
 * Nothing is remembered between the calls, so they need no order here.
 */
#include "game/battle/bi/TournamentGamePlayBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/data/BattleEvent.h"

namespace battle {

namespace {

using Action = StrellBiConstants;
constexpr const char* ExitWarning = "exit_warning";
constexpr const char* Disconnected = "internet_disconnected";

}

TournamentGamePlayBi TournamentGamePlayBi::For(const gameContent::BattleEvent& event) {
    // The plain class will do for both forms, since the flag alone sets them apart.
    return TournamentGamePlayBi(event.IsMultiEntryTournament());
}

void TournamentGamePlayBi::SendViewOpenBi(const TournamentBiData& data) {
    SendAbout(data, {{{Str0, Action::BI_VIEW_OPEN}, {Str1, "game_loader_view"}}, EntryIntegers(data)});
}

void TournamentGamePlayBi::SendGameStartBi(const TournamentBiData& data) {
    SendAbout(data, {{{Str0, Action::BI_STATUS_CHANGE}, {Str1, "game_start"}, {Str2, data.TriggerSource}},
                     EntryIntegers(data)});
}

void TournamentGamePlayBi::SendGameOverBi(const TournamentBiData& data, const std::string& gameOverReason) {
    IntParams integers = EntryIntegers(data);
    // Written after EntryIntegers, so it replaces whatever Int1 held. It is -1 when the standings
    // have no line or no score for the player.
    if (isMultiEntry_) integers[Int1] = data.UserGamePlayHighScore();
    SendAbout(data, {{{Str0, Action::BI_STATUS_CHANGE}, {Str1, "game_over"}, {Str4, gameOverReason}}, integers});
}

void TournamentGamePlayBi::SendGameExitPopUpBi(const TournamentBiData& data) {
    SendAbout(data, {{{Str0, Action::BI_POPUP}, {Str1, ExitWarning}}, EntryIntegers(data)});
}

void TournamentGamePlayBi::SendGameExitClickBi(const TournamentBiData& data, const std::string& buttonName) {
    SendAbout(data, {{{Str0, Action::BI_CLICK}, {Str1, buttonName}, {Str2, ExitWarning}}, EntryIntegers(data)});
}

void TournamentGamePlayBi::SendInternetDisconnectedBi(const TournamentBiData& data) {
    // The two connection events bring no numbers of their own, also with several entries.
    SendAbout(data, {.texts = {{Str0, Action::BI_POPUP}, {Str1, Disconnected}, {Str2, "reconnecting"}}});
}

void TournamentGamePlayBi::SendInternetConnectedBi(const TournamentBiData& data, const std::string& connectionState) {
    SendAbout(data, {.texts = {{Str0, Action::BI_STATUS_CHANGE}, {Str1, Disconnected}, {Str2, connectionState}}});
}

IntParams TournamentGamePlayBi::EntryIntegers(const TournamentBiData& data) const {
    // The player's own score goes beside the standings.
    return isMultiEntry_ ? Merged(Standings(data), {{Int3, data.UserGamePlayHighScore()}}) : IntParams();
}

}
