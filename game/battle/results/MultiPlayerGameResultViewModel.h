#pragma once

#include "game/battle/results/ResultViewModelBase.h"
#include "game/common/threading/Observable.h"

namespace battle {

ENUM(RematchMode, Rematch, Waiting, Accept, Denied, RematchAccepted)
ENUM(VisibleButtons, add_funds, new_match, rematch, waiting_for_opponent, accept, collect_rewards, Continue)

/// The result of a match against others.
class MultiPlayerGameResultViewModel : public ResultViewModelBase {
public:
    using ResultViewModelBase::ResultViewModelBase;

    Observable<RematchMode> rematchButtonMode{RematchMode::Rematch};

    /// The servers know no rematch, so nothing is sent.
    void OnRematch() {}
    void UpdateAutoCompleteTimeLeft(float seconds) { autoCompleteTimeLeft = seconds; }

    // For analytics.
    void OnAutoProceed() const;
    void OnChallengeClick() const;
    std::vector<VisibleButtons> GetVisibleButtons() const;
};

}
