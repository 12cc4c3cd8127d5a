/*
 * Turns a game result into the headline, its size and the flag that the result screen shows. `Of`
 * picks which result counts, `Describe` maps it to text, and an abandoned match then gets its own
 * headline.
 */
#include "game/battle/results/ResultOutcome.h"

namespace battle {

namespace {

constexpr const char *Pending = "Result Pending", *Abandoned = "Match Abandoned";

ResultOutcome Describe(GameResult result, bool isAsync) {
    using enum GameResult;
    constexpr auto small = ResultTextMode::Small, big = ResultTextMode::Big;
    switch (result) {
        case GAME_STARTED:
        case ASYNC_AWAITING:
        case unknown:
            return {result, Pending, small, false};
        case AWAITING_RESULT:
            return {result, Pending, small, true};
        case ASYNC_CANCELLED:
            return {result, "Match Cancelled", small, false};
        case LOSE:
            return {result, "You Lost", big, true};
        case TIE:
            return {result, ResultOutcome::TIE_TEXT, big, true};
        case WIN:
            return {result, "You Won", big, true};
        case INTERNET_DISCONNECTED:
            // Only a match that isn't async names the connection as the cause.
            return {result, isAsync ? Abandoned : ResultOutcome::INTERNET_DISCONNECTED_TEXT, big, true};
        default:
            return {result, "", small, true};
    }
}

}

ResultOutcome ResultOutcome::Of(const UserPvpSessionSummary* own, std::optional<GameResult> inStandings, bool isAsync) {
    if (!own || !own->Result) {
        if (inStandings) return Describe(*inStandings, isAsync);
        // Neither source has a result yet, so the flag stays false.
        return {GameResult::AWAITING_RESULT, Pending, ResultTextMode::Small, false};
    }
    ResultOutcome outcome = Describe(*own->Result, isAsync);
    // Only the text and its size change: an abandoned LOSE reads "Match Abandoned" in small, yet
    // `myResult` stays LOSE.
    if (own->GameAbandoned == true) {
        outcome.resultText = Abandoned;
        outcome.resultTextMode = ResultTextMode::Small;
    }
    return outcome;
}

}
