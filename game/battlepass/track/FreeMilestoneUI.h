#pragma once

#include "game/battlepass/track/MilestoneUIBase.h"

namespace battlepass {

/// The cell of a reward that everybody gets.
class FreeMilestoneUI : public MilestoneUIBase {
protected:
    void SetUnlockedButPremiumLockedUI() override {}
};

}
