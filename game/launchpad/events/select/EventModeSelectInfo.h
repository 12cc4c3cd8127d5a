#pragma once

#include "game/launchpad/events/select/EventListContent.h"

namespace launchpad {

/// The list of the event selection: the next mission and the daily and seasonal events, in the server's order.
class EventModeSelectInfo : public EventListContent {
public:
    using OnCard = std::function<void(Ref<EventModeSelectCard>)>;

    /// A card was chosen; true when the screen before the match is to open in any case.
    Event<Chosen, bool> OnShowTournamentPanel;
    std::vector<EventIcon> eventScreenIcon;

    void Initialize() override;
    gameContent::EventList GetEvents() const override;
    gameContent::EventList GetSeasonalAndDailyEvents() const { return Displayable(PlacedEvents()); }
    /// Scrolls to the event and lifts its card, or puts it back. Gives up when the card isn't drawn within a second.
    Routine BringEventToFront(EventPtr battleEvent, bool bringToFront, OnCard onCardDrawn);
    void Reset();
    void ResetCards();
    void OnDisabled() override;

    /// By the length of the title and the number of requirements.
    static std::string GetEventCardTemplateName(const gameContent::BattleEvent& eventData);
    static std::string CardTemplateName(bool hasLongTitle, int requirementCount);
    /// "Mission 3/5"
    static std::string GetMissionEventsProgressText();

private:
    gameContent::EventList PlacedEvents() const override;
    std::string TemplateFor(gameContent::BattleEvent& event) const override;
    void OnFilled(const gameContent::EventList& events) override;
    void Draw(EventModeSelectCard& card, const EventPtr& event) override;
    const char* SectionOf(const gameContent::BattleEvent& event) const override;
    void TellChoice(Chosen data, bool forceOpenPretourney) override {
        OnShowTournamentPanel(data, forceOpenPretourney);
    }

    EventPtr recommended_;
};

}
