/*
 * Sends the analytics of the screen before a match, with one public method for each thing the
 * player does there. Most calls branch on isAsyncTournament and end in SendTournament or
 * SendMatch, which add the fields their kind needs. A report is a snapshot whose event must not be
 * null.
 */
#include "game/tournament/pre/PreTourneyReport.h"

#include "game/battle/bi/PreTourneyBi.h"
#include "game/battle/bi/TournamentBiData.h"
#include "game/bi/BiConstants.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/UiManager.h"

namespace tournament {

namespace {

constexpr const char* TournamentInfo = "tournament_info";
constexpr const char* TournamentPopup = "tournament_info_popup";
constexpr const char* BattlePopup = "battle_info_popup";

battle::PreTourneyBi BiFor(const gameContent::BattleEvent& event) {
    return battle::PreTourneyBi(event.isAsyncTournament() ? "tournament_battle" : "pvp_battle");
}

}

void PreTourneyReport::Shown() const {
    event->isAsyncTournament() ? SendTournament("popup", TournamentInfo) : SendMatch("popup", "battle_info");
}

void PreTourneyReport::TabChanged() const {
    if (!event->isAsyncTournament()) return SendMatch("state_change", section);
    // The tab that was left goes where the other calls pass the trigger source.
    BiFor(*event).SendTournamentPreTourneyBi("click", section, TournamentInfo, otherSection,
                                             {event, standings, nullptr}, displayedInfo);
}

// Too low a balance is sent through SendTournament for a plain match too; the context and the mode
// from BiFor tell them apart.
void PreTourneyReport::Started(bool cannotPay) const {
    if (!cannotPay) return Decided("click", "confirm");
    SendTournament("popup", BiConstants::LOW_BALANCE, event->isAsyncTournament() ? TournamentPopup : BattlePopup);
}

void PreTourneyReport::LoadoutClicked() const {
    if (!event->isAsyncTournament()) return SendMatch("click", "inventory");
    BiFor(*event).SendTournamentPreTourneyLoadoutBi("click", "inventory", *UiManager::TriggerSource, section,
                                                    TournamentPopup, *event, displayedInfo);
}

// A match is told by its action alone, "confirm" or "cancel". A tournament uses "click" or
// "cancel" with one fixed name.
void PreTourneyReport::Decided(const char* tournamentAction, const char* matchAction) const {
    if (event->isAsyncTournament()) return SendTournament(tournamentAction, "confirm");
    BiFor(*event).SendPvPPreTourneyConfirmBi(matchAction, *event, *UiManager::TriggerSource, displayedInfo);
}

// A null context is sent as Text::None(), not as an empty text.
void PreTourneyReport::SendTournament(const char* action, const std::string& name, const char* context) const {
    BiFor(*event).SendTournamentPreTourneyBi(action, name, *UiManager::TriggerSource, section,
                                             {event, standings, nullptr}, displayedInfo,
                                             context ? Text(context) : Text::None());
}

void PreTourneyReport::SendMatch(const char* action, const std::string& name) const {
    BiFor(*event).SendPvPPreTourneyBi(action, name, *UiManager::TriggerSource, section, BattlePopup, *event,
                                      displayedInfo);
}

}
