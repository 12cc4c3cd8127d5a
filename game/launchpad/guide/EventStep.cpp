/*
 * Finds the first unlocked event that the derived step means, scrolls the list to it once per
 * opening, and points at its card's play button.
 */
#include "game/launchpad/guide/EventStep.h"

#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/select/EventModeSelectCard.h"
#include "game/launchpad/events/select/EventModeSelectInfo.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/tabs/TabController.h"

namespace fue {

bool EventStep::IsEventUnlocked() {
    if (!eventModeSelectInfo || *UiManager::CurrentUiPage != UiPage::EventSelection) return false;
    battleEvent_ = nullptr;
    for (const auto& event : eventModeSelectInfo->GetEvents())
        if (!battleEvent_ && IsMeant(*event) && event->CheckIfEventIsUnlocked()) battleEvent_ = event;
    if (battleEvent_ && !std::exchange(hasScrolled_, true)) eventModeSelectInfo->ScrollTo(battleEvent_->id);
    // The event alone isn't enough: without a card, IndexOfCard is negative, Target gives null and
    // the step isn't wanted yet.
    return battleEvent_ && Target();
}

Ref<Rect> EventStep::Target() {
    if (!battleEvent_) return nullptr;
    const int index = eventModeSelectInfo->IndexOfCard(*battleEvent_);
    return index < 0 ? nullptr : eventModeSelectInfo->ModeCards()[index]->playButton->Get<Rect>();
}

// Lets the next opening of the list scroll again.
void EventStep::OnDisabled() {
    hasScrolled_ = false;
    LobbyStep::OnDisabled();
}

}
