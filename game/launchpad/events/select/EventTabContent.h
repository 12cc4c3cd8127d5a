#pragma once

#include "game/launchpad/events/select/EventListContent.h"
#include "game/ui/badges/INotification.h"
#include "game/ui/tabs/ITabInfoChanger.h"

namespace launchpad {

/// Base of the lists that show one placement on a tab, on cards with moving icons. No shipped screen has them.
class EventTabContent : public EventListContent, public ITabInfo, public INotification {
public:
    static constexpr const char* CardTemplate = "EventModeCardBase";

    Event<Chosen> OnShowTournamentPanel;
    /// One for each mode.
    std::vector<EventIconAnimator> eventScreenIconAnimator;

    /// Also clears the tab's badge.
    void Initialize() override;
    gameContent::EventList GetEvents() const override { return Displayable(PlacedEvents()); }
    void Reset() override { StopListeningToCards(); }
    /// The player has come from the other tab.
    virtual void OnTabChange() = 0;

protected:
    virtual NewNotificationId Badge() const = 0;
    void OnLaidOut(const TweenHandle* popIn) override;

private:
    std::string TemplateFor(gameContent::BattleEvent&) const override { return CardTemplate; }
    void Draw(EventModeSelectCard& card, const EventPtr& event) override;
    void TellChoice(Chosen data, bool) override { OnShowTournamentPanel(data); }

    bool refreshShownCards_ = true;
};

}
