#pragma once

#include "game/launchpad/contest/ContestTabEvent.h"

namespace launchpad {

/// The card of a tournament, which leads to its lobby. It promises what all ranks win together.
class TournamentEvent : public ContestTabEvent {
public:
    /// The contest page lays itself out anew.
    static inline Global<Event<>> refreshLayout;

    void OnClick() override { Select(eventData); }

private:
    void UpdatePlayerCount() override;
    void SetPriceAndBonusPool() override;
};

}
