#pragma once

#include <memory>

#include "game/fue/steps/LobbyStep.h"

namespace gameContent {
struct BattleEvent;
}
namespace launchpad {
class EventModeSelectInfo;
}
namespace ui {
class TabController;
}

namespace fue {

/// Base of the steps that point at one event's button in the list. Any tap ends them.
class EventStep : public LobbyStep {
public:
    Ref<launchpad::EventModeSelectInfo> eventModeSelectInfo;
    /// Set for a step that introduces a tab of the list instead; then it needs no event.
    Ref<TabController> eventModeTabController;

    void OnDisabled() override;

protected:
    explicit EventStep(const char* name)
        : LobbyStep(
              name,
              {.page = UiPage::EventSelection, .view = UiPage::PreTourney, .endsWithAnyTap = true, .deafSeconds = 1}) {}

    virtual bool IsMeant(gameContent::BattleEvent& event) const = 0;

    bool IsWanted() override { return eventModeTabController || IsEventUnlocked(); }
    Ref<Rect> Target() override;

private:
    bool IsEventUnlocked();

    std::shared_ptr<gameContent::BattleEvent> battleEvent_;
    /// Once for each time that the list opens.
    bool hasScrolled_ = false;
};

}
