#pragma once

#include "game/fue/steps/LobbyStep.h"
#include "game/ui/tabs/TabController.h"

namespace fue {

/// Introduces the tab of daily events, in a list of events that has one.
class FueDailyEvents : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_daily_events";

    Ref<TabController> eventModeTabController;

    FueDailyEvents() : LobbyStep(StepName, {.endsWithAnyTap = true}) {}

protected:
    bool IsWanted() override { return static_cast<bool>(eventModeTabController); }
};

}
