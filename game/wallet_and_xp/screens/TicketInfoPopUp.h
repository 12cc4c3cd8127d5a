#pragma once

#include "engine/event/Query.h"
#include "engine/ui/Label.h"
#include "game/ui/panel/Panel.h"

namespace wallet_and_xp {

/// Explains tickets, and counts down until those of this season expire. It counts on while it is hidden.
class TicketInfoPopUp : public Panel {
public:
    static inline Global<Event<>> OnTimerComplete;
    /// Answered by whoever keeps the season, in seconds; without one no time is left.
    static inline Global<Query<int>> GetTicketExpiryBufferTime;

    Ref<Label> timer;

    void Show() override;
    void Hide() override;

private:
    Routine Count(int seconds);

    Running timerRoutine_;
};

}
