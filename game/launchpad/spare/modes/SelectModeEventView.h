#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/gameContent/events/EventCountdown.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace character {
class CharacterGradeTierInfo;
}

namespace launchpad {

/// One of the three faces of an event's widget.
class SelectModeEventView {
public:
    using EventPtr = std::shared_ptr<gameContent::BattleEvent>;

    /// Its routines run on this.
    Ref<Component> widget;
    Ref<SceneObject> viewContainer, eventTimer;
    Ref<Label> eventTimerText;
    InlineTextSpriteData eventTimerTextSpriteData{.spriteIndexOrName = "clock"};
    CurrencyTextSpriteData currencySpriteData, entrySpriteData;
    /// The card shows one timer for all.
    bool HideTimerOnEvent = false;

    virtual ~SelectModeEventView() = default;

    virtual void Show(const EventPtr& battleEvent);
    void Hide();
    /// An event with limited entries counts those instead.
    void UpdateTimer(const EventPtr& battleEvent);
    void DisplayTimer(bool show) { eventTimer->SetActive(show); }

private:
    EventCountdown countdown_;
};

/// It can be played.
class SelectModeEventOpenView : public SelectModeEventView {
public:
    Ref<Button> button;
    Ref<Label> entryFeeAmountText;

    void SetEntryFeeAmount(const EventPtr& battleEvent);
};

/// It names the first condition that the player doesn't meet.
class SelectModeEventLockedView : public SelectModeEventView {
public:
    Ref<Button> button;
    Ref<Image> tintBG;
    Ref<Label> requirements;
    /// In place of that for a champ's level. The stars may be absent.
    Ref<SceneObject> tierRequirementInfo;
    Ref<character::CharacterGradeTierInfo> tierRequirementGradeTierInfo;
    Ref<Label> characterRequirementText;

    void Show(const EventPtr& battleEvent) override;

private:
    void ShowChampLevel(int absoluteTier);
};

/// It is over, or the player has no attempts left.
class SelectModeEventClosedView : public SelectModeEventView {
public:
    Ref<Image> tintBG;
    Ref<Label> entryFeeAmountText;

    void SetEntryFeeAmount(const EventPtr& battleEvent);
};

}
