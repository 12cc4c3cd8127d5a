#pragma once

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace launchpad {

class ContestTab;
class EventMission;
class EventUnlockHandler;

/// An event's card on the contest page. It follows the event's status and fee, and hides itself when the event is
/// over. Its template may leave out any of its parts.
class ContestTabEvent : public Component {
public:
    using BattleEvent = gameContent::BattleEvent;
    using Status = gameContent::EventDisplayStatus;
    /// With the event for its tournament lobby; with null to play the event of that index.
    using OnSelected = std::function<void(std::shared_ptr<BattleEvent>, int index)>;

    Ref<Label> title, playerCount;
    Ref<Button> playButton;
    Ref<EventUnlockHandler> unlockHandler;
    Ref<EventMission> Mission;

    // The countdown. The card is higher while it shows.
    Ref<Label> timeDisplay;
    InlineTextSpriteData timeDisplayIconData;
    Ref<SceneObject> timeHolder;
    float timeHolderWidgetHeight = 0;

    // Prizes: cash, coins, tickets, tokens.
    Ref<Label> prizePool, virtualPrizePool, ticketPrizePool, QelPrizeText;
    Ref<SceneObject> virtualPrizePoolLayout, ticketPrizePoolLayout, QelPrizePoolLayout;
    Ref<Label> bonusPrize;
    Ref<SceneObject> winText;
    /// A second prize moves into this slot, and the caption makes room for it.
    Ref<SceneObject> secondaryPrizePlaceHolder, prizePoolTextObj;

    // The fee.
    Ref<SceneObject> entryFeeTitle, entryPoolRect;
    Ref<Label> cost;
    CurrencyTextSpriteData currencySpriteData;
    /// Says that bonus money may pay all of it.
    Ref<SceneObject> bonusCash;

    // The highlight of a guided step, and the daily contest's reminder.
    Ref<CanvasGroup> canvasGroup;
    Ref<Canvas> canvas;
    Ref<Animator> animator;
    Ref<SceneObject> dialogueBox;

    std::shared_ptr<BattleEvent> eventData;

    /// Once.
    void Initialize(std::shared_ptr<BattleEvent> event, int index, OnSelected onSelected, Ref<ContestTab> contestTab);
    virtual void OnClick() {}
    void UpdateWidgetWidth(bool showsTimer);
    /// The daily contest's next day.
    void UncoverUnlessPlayed();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override { offerHidden_ = {}; }

protected:
    virtual void EventStatusChangesHandler(Status status, bool changed);
    virtual void PopulateData();
    virtual void UpdateUIEntryFee();
    virtual void UpdatePlayerCount() {}
    virtual void SetPriceAndBonusPool() {}

    std::string ShortName() const;
    void SetTimer();
    /// Tells the tab, if the phone is online.
    void Select(std::shared_ptr<BattleEvent> event);

private:
    void ArrangePrizes();
    void ShowCountdown();
    void Retire();
    Routine CheckForTutorialUI();
    Routine PlayDailyContestAnimation();
    void EndTutorialHighlight();
    void OnClose();

    OnSelected onSelected_;
    int eventIndex_ = 0;
    Ref<ContestTab> contestTab_;
    float originalHeight_ = 0;
    bool isTimerWidget_ = false;
    Running tutorialCheck_;
    Subscription offerHidden_;
};

}
