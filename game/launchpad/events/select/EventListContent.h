#pragma once

#include <map>

#include "engine/ui/list/ListView.h"
#include "game/launchpad/events/select/EventModeSelectCard.h"

namespace common {
class Timer;
}

namespace launchpad {

class EventLockInfoPopup;
class EventModeSelectPanel;

/// Base of the lists of event cards. It keeps the events with which it was filled, and fills itself anew when one that
/// comes at intervals goes or returns.
class EventListContent : public Component {
public:
    using EventPtr = std::shared_ptr<gameContent::BattleEvent>;
    using Chosen = const std::shared_ptr<EventModeSelectData>&;

    /// With every choice, before the list tells of that.
    Event<const EventPtr&> OnEventChanged;

    Ref<ListView> loopGridView;
    Ref<EventModeSelectPanel> eventModeSelectPanel;
    Ref<EventLockInfoPopup> lockedTooltip;
    std::vector<Ref<SceneObject>> rectTransformToRebuild;
    float delayBetweenCardsPoppingIn = 0.1f;

    Ref<ScrollView> ScrollRect() const { return loopGridView->scroll; }
    /// All that the list has made, in that order, whichever events they show by now.
    const std::vector<Ref<EventModeSelectCard>>& ModeCards() const { return modeCards_; }
    /// Among those; -1 when none shows the event.
    int IndexOfCard(const gameContent::BattleEvent& battleEvent) const;

    /// Opens the list at its top. The cards pop in the first time.
    virtual void Initialize();
    /// Nothing moves for one that isn't in the list.
    void ScrollTo(int eventId);
    /// In the order of the list.
    virtual gameContent::EventList GetEvents() const = 0;
    /// Also asks for the play counts.
    virtual void AppendListView();
    /// One timer for each event that is to come back.
    void RunIntervalBasedEvent();
    void OnLockedEventClickedListener(Ref<EventModeSelectCard> eventCard, Ref<EventLockedView> eventLockedView);
    void SendEventClickBI(gameContent::BattleEvent& battleEvent, const std::string& lockedText) const;
    void OnAllModeCardsAnimationComplete();

    void OnAppPaused(bool paused) override;
    void OnDisabled() override;

protected:
    /// Without those that are over.
    static gameContent::EventList Displayable(gameContent::EventList events);

    /// Those of its placements, also the ones that are over.
    virtual gameContent::EventList PlacedEvents() const = 0;
    virtual std::string TemplateFor(gameContent::BattleEvent& event) const = 0;
    /// With all that the list is about to show.
    virtual void OnFilled(const gameContent::EventList& events) { (void)events; }
    /// Shows the event through `Bind`, with what belongs to this kind of list.
    virtual void Draw(EventModeSelectCard& card, const EventPtr& event) = 0;
    /// For analytics.
    virtual const char* SectionOf(const gameContent::BattleEvent& event) const = 0;
    virtual void TellChoice(Chosen data, bool forceOpenPretourney) = 0;
    /// Three frames after opening, with the pop-in if one has begun.
    virtual void OnLaidOut(const TweenHandle* popIn) { (void)popIn; }

    /// In the list as it is filled; -1 for one that isn't there.
    int PlaceOf(const EventPtr& event) const;
    void Bind(EventModeSelectCard& card, const EventPtr& event);
    void ListenToCards(bool alone);
    void StopListeningToCards();

private:
    void HoldTouches();
    void FillList();
    Ref<ListItem> OnGetItemByItemIndex(int index);
    Routine LayOut();
    Routine FollowEntries();
    void AnimateOnShow();
    void AwaitReturn(const gameContent::BattleEvent& event);
    void IntervalEventWaitTimeCompleted();
    void OnIntervalEventChanged();
    void OnModeSelected(Chosen data, bool forceOpenPretourney);

    gameContent::EventList events_;
    std::vector<Ref<EventModeSelectCard>> modeCards_;
    bool animateCards_ = true;
    TweenHandle cardsPopInSequence_, holdingTouches_;
    Running layingOut_, refilling_, followingEntries_;
    /// By event id.
    std::map<int32_t, std::shared_ptr<Timer>> eventTimers_;
};

}
