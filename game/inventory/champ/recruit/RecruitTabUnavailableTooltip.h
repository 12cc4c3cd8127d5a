#pragma once

#include "engine/ui/Label.h"
#include "game/ui/popup/TabUnavailableTooltip.h"

namespace character {

/// Above the tab of a champ who doesn't recruit.
class RecruitTabUnavailableTooltip : public TabUnavailableTooltip {
protected:
    void SetDescriptionText() override {
        descriptionText->text = ErrorMessageDisplayedForBI = "Recruits are coming soon";
    }
};

}
