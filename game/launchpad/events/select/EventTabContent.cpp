/*
 * Runs the card list of one tab. Initialize must come before use and clears the badge, and each
 * drawn card gets the icon animator of its event's mode, if the list has one, before it is bound
 * and counts as seen.
 */
#include "game/launchpad/events/select/EventTabContent.h"

#include "game/gameContent/events/ModeOf.h"

namespace launchpad {

void EventTabContent::Initialize() {
    ListenToCards(false);
    EventListContent::Initialize();
    SendNotification(Badge(), false, "", 0, NewNotificationType::NOTIFICATION_DEFAULT, false);
}

void EventTabContent::OnLaidOut(const TweenHandle* popIn) {
    if (popIn) popIn->OnComplete(WhileAlive(this, [this] { OnAllModeCardsAnimationComplete(); }));
    // The flag starts true and goes off here, so only the first layout refreshes the grid.
    if (std::exchange(refreshShownCards_, false)) loopGridView->Refresh();
}

void EventTabContent::Draw(EventModeSelectCard& card, const EventPtr& event) {
    auto icon = std::ranges::find(eventScreenIconAnimator, ModeOf(*event), &EventIconAnimator::ModeType);
    if (icon != eventScreenIconAnimator.end()) card.CreateIconAnimator(icon->Animator);
    Bind(card, event);
    card.OnCardSeen();
}

}
