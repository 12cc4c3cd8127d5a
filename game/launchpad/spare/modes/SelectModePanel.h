#pragma once

#include "engine/ui/ScrollView.h"
#include "game/fue/FueSettings.h"
#include "game/launchpad/events/EventStartPanel.h"
#include "game/launchpad/events/lock/EventLockInfoPopup.h"
#include "game/launchpad/spare/modes/SelectModeCard.h"

namespace launchpad {

/// The selection by mode: a card for each mode that has events. The lobby opens `EventModeSelectPanel` instead; this
/// one is shown by whoever makes it, and the panel manager doesn't know it.
class SelectModePanel : public EventStartPanel {
public:
    using Callback = EventStartPanel::Callback;
    using EventPtr = SelectModeEvent::EventPtr;
    using Chosen = SelectModeEvent::Chosen;

    /// With whether the champs are to be filtered.
    Event<bool> OnHide;
    /// Nothing starts unless both are set and agree.
    std::function<bool(Chosen, bool)> VerifySelectedCharacter, VerifySelectedGear;

    /// In the order in which they are shown.
    std::vector<Ref<SelectModeCard>> cardTemplates;
    Ref<SceneObject> scrollContent;
    Ref<ScrollView> PanelScrollRect;
    Ref<EventLockInfoPopup> lockedTooltip;
    float delayBetweenCardsPoppingIn = 0.08f, autoScrollAnimTime = 1;
    /// For `LaunchSavedEvent`.
    std::shared_ptr<SelectModeData> CurrentModeData;

    /// Inactive until it is shown.
    static Ref<SelectModePanel> Make();

    void Show() override;
    void Hide() override;
    void Hide(bool isCharacterFilterRequired);
    /// Hides only when the filter is required.
    void Hide(Chosen data, bool isCharacterFilterRequired);
    bool OnDeviceBack() override;

    /// Without their animation.
    void InitializeModeCards();
    const std::vector<Ref<SelectModeCard>>& ModeCards() const { return modeCards_; }
    // Absent when there is none.
    Ref<SelectModeCard> GetModeCard(SelectModeCard::ModeType mode) const;
    Ref<SelectModeEvent> GetEventWidget(Chosen data) const;

    void OnModeSelected(Chosen data, Callback onEventLaunched);
    void StartGamePlay(Chosen data, Callback onEventLaunched);
    void StartBattle(const EventPtr& battleEvent, Callback onEventLaunched);
    void LaunchTournamentPanel(EventPtr battleEvent);
    void OnTournamentPlayClicked(EventPtr battleEvent);
    void InitCurrentModeData(EventPtr battleEvent);
    void LaunchSavedEvent(Callback onEventLaunched);

    /// Scrolls to the card of that template, and turns the step's arrow where it would have no room.
    Routine AutoScroll(int index, std::shared_ptr<fue::FueSettings> fueSettings);

    void OnCreated() override;
    void OnStart() override {}
    void OnDestroyed() override {}
    void OnEnabled() override;
    void OnDisabled() override { UnregisterBackButtonListener(); }

private:
    void OnCardChosen(Chosen data) { OnModeSelected(data, nullptr); }
    void OnLockedEventClickedListener(Ref<SelectModeEvent> widget);
    void SendEventClickBI(gameContent::BattleEvent& battleEvent, const char* type) const;
    void FollowBattleStates();
    void GiveButtonBack() const;
    void OnShowPopup() override;
    void OnBattleRequirementSuccess(bool yesClicked) override;
    EventPtr SavedEvent() const override;

    std::vector<Ref<SelectModeCard>> modeCards_;
    /// The event being started.
    std::shared_ptr<SelectModeData> newSelectModeData_;
    TweenHandle cardsPopInSequence_;
    Subscription battleStates_;
};

}
