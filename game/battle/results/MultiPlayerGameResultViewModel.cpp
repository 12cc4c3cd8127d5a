/*
 * Reports clicks on the result screen to analytics and decides which buttons it offers.
 */
#include "game/battle/results/MultiPlayerGameResultViewModel.h"

#include "game/battle/bi/GameResultBi.h"

namespace battle {

void MultiPlayerGameResultViewModel::OnAutoProceed() const {
    if (!battleSession) return;
    // Two events in this order: the automatic click, then the change to the search it causes.
    GameResultBi().SendGameResultBi(*battleSession, "click", "auto_proceed", "");
    GameResultBi().SendGameResultBi(*battleSession, "state_change", "finding_a_match", "", "auto_proceed");
}

void MultiPlayerGameResultViewModel::OnChallengeClick() const {
    // Without a session nothing is reported, though the events below don't use it.
    if (!battleSession) return;
    GameResultBi().SendGameResultBi(
        {{Str0, "click"}, {Str1, "claim_challenge_reward"}, {Str2, "result_view"}, {Str6, "True"}}, {}, {});
    GameResultBi().SendGameResultBi({{Str0, "view_open"}, {Str2, "result_view"}, {Str6, "True"}}, {}, {});
}

std::vector<VisibleButtons> MultiPlayerGameResultViewModel::GetVisibleButtons() const {
    using enum VisibleButtons;
    bool isOpen = MyResult() == GameResult::GAME_STARTED || MyResult() == GameResult::AWAITING_RESULT;
    // A rematch needs a finished match, enough balance and at most two results. Three results, for
    // instance, leave only new_match, whatever the rematch mode; a missing list doesn't count
    // against it.
    if (InsufficientBalance() || (ResultList() && ResultList()->size() > 2) || isOpen) return {new_match};
    switch (rematchButtonMode.Value()) {
        case RematchMode::Rematch:
            return {rematch, new_match};
        case RematchMode::Waiting:
            return {waiting_for_opponent, new_match};
        case RematchMode::Accept:
            return {accept, new_match};
        case RematchMode::Denied:
            return {new_match};
        // RematchAccepted ends here: no button is offered any more.
        default:
            return {};
    }
}

}
