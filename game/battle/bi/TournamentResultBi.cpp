/*
 * Sends the analytics events of the tournament result screen. Showing the screen and clicking on
 * it differ in their words and in the score they tell; both end in SendResult, which adds
 * standings, rewards and season points and hands it all to SendAbout.
 */
#include "game/battle/bi/TournamentResultBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/gameContent/data/BattleEvent.h"

namespace battle {

TournamentResultBi TournamentResultBi::For(const gameContent::BattleEvent& event) {
    return TournamentResultBi(event.IsMultiEntryTournament());
}

void TournamentResultBi::SendViewOpenBi(const TournamentBiData& data, const std::string& resultState) {
    // Only the form for several entries shortens this state, in whatever case it is written; other
    // states go out as they came.
    bool isPending = isMultiEntry_ && EqualsIgnoreCase(resultState, "Result Pending");
    SendResult(data, {{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, isPending ? "pending" : resultState}},
               data.CurrentScore);
}

void TournamentResultBi::SendClickBi(const std::string& action, const TournamentBiData& data,
                                     const std::string& resultState, const std::string& buttonName) {
    SendResult(data, {{Str0, action}, {Str1, buttonName}, {Str3, resultState}},
               isMultiEntry_ ? data.CurrentScore : data.UserGamePlayHighScore());
}

void TournamentResultBi::SendResult(const TournamentBiData& data, StrParams words, int32_t score) {
    words[Str2] = "result_view";
    if (!data.MatchAbandoned.IsEmpty()) words[Str4] = "match_abandoned";
    IntParams integers = Standings(data);
    // Set after Standings, so that this score is the one that stays in Int1.
    integers[Int1] = score;
    if (isMultiEntry_) integers[Int3] = data.UserResultHighestScore();
    // Without points the slot is left out and not sent as 0.
    if (int32_t points = data.GetSeasonPoints(); points > 0) integers[Int19] = points;
    SendAbout(data, {words, integers, {{Float0, data.UserFirstReward()}, {Float1, data.UserSecondReward()}}});
}

}
