#pragma once

#include "game/bi/BiEvent.h"

namespace fue {

/// What the guided steps show to a new player.
class FueBi : public BiEvent {
public:
    FueBi() : BiEvent("fue_actions") {}

    void FueCallOut(const Text& tooltipText, const Text& stepName, const Text& viewName, const Text& subViewName);
};

}
