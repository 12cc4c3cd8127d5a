#pragma once

#include "game/bi/BiEvent.h"

namespace battle {
class BattleSession;
}

namespace fue {

/// What the guided steps show to a new player.
class FueBi : public BiEvent {
public:
    FueBi() : BiEvent("fue_actions") {}

    void FueCallOut(const Text& tooltipText, const Text& stepName, const Text& viewName, const Text& subViewName);
    /// Defined beside the matches. One without an event is reported as an error instead.
    void FueGameStart(const battle::BattleSession* battleSession, const Text& tooltipText, const Text& stepName);
};

}
