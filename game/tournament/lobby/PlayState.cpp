/*
 * Works out what the play button says and does. `Completion::Of` reads from the standings how far
 * the tournament has come; the caller passes that on in the facts, and `PlayState::Of` goes
 * through its rules from top to bottom, where the first that fits wins. Their order therefore
 * decides what the player reads when several apply.
 */
#include "game/tournament/lobby/PlayState.h"

#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/Standings.h"

namespace tournament {

using gameContent::BattleEvent;
using enum gameContent::EventDisplayStatus;

namespace {

constexpr const char* Ended = "EVENT ENDED";

// Complete but not yet calculated shows the waiting text; with neither, the event has just ended.
PlayState AfterTheEnd(Completion completion) {
    if (completion.isCalculated) return {.caption = "CONTINUE", .isFree = true, .showsResult = true};
    return {completion.isComplete ? PlayState::RESULT_CALCULATING_FORMAT_TEXT : Ended};
}

std::string UnmetText(const BattleEvent& event) {
    // With everything owned, a change of loadout is enough, hence the different advice.
    bool ownsAll = event.IsRequiredChampAvailableInInventory() && event.AreRequiredGearsAvailableInInventory();
    return ownsAll ? "Change Loadout to\nmeet Requirements" : "Inventory does not\nmeet Requirements";
}

}

Completion Completion::Of(const BattleEvent& event, const BattleSessionResult* standings) {
    const AsyncTournamentResult* own = OwnLine(standings);
    if (!own || !event.isAsyncTournament() || !event.forcedAsyncMinPlayerCount) return {};
    // Measured against the fewest players and not the places: with a minimum of 5, four lines are
    // incomplete and five complete.
    if (std::ssize(standings->PlayerResultDataList) < *event.forcedAsyncMinPlayerCount) return {};
    using enum battle::GameResult;
    // Any other result in the player's own line means that the outcome is still open.
    return {true, own->GameResult == LOSE || own->GameResult == TIE || own->GameResult == WIN};
}

PlayState PlayState::Of(const BattleEvent& event, const Facts& facts) {
    if (facts.status == notToDisplay) return {Ended};
    if (facts.status == beforeStart) return {"STARTS IN " + event.GetRemainingTime()};
    if (facts.status == result || facts.status == resultPending) return AfterTheEnd(facts.completion);
    // Stands before the check for `concluded`, so a concluded event still names used-up attempts
    // or a full tournament first.
    if (event.MaxAttemptExpired()) return {"NO ATTEMPTS LEFT"};
    if (event.IsTournamentFull()) return {"Tournament Full"};
    if (facts.status == concluded) return {Ended};
    if (!facts.lackingLevel.empty()) return {facts.lackingLevel};
    if (!facts.requirementsMet) return {UnmetText(event)};
    // Lacking funds don't change the caption, only `isFree`. This is the one state that carries a
    // fee.
    return {.caption = "PLAY NOW", .isFree = !facts.isBlockedByFunds, .fee = event.CurrentStep()};
}

}
