#pragma once

#include "game/launchpad/contest/ContestTabEvent.h"

namespace launchpad {

/// The card of a run that is played alone: a fee and a countdown below its template's own title.
class SinglePlayEvent : public ContestTabEvent {
public:
    void OnClick() override { Select(nullptr); }

private:
    void PopulateData() override {
        Owner().name = ShortName();
        UpdateUIEntryFee();
        SetTimer();
    }
};

}
