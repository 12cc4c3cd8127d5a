#pragma once

#include <functional>
#include <string>

#include "engine/data/Decimal.h"
#include "game/gameContent/EventList.h"
#include "game/ui/panel/Panel.h"

namespace launchpad {

/// Base of the panels on which a player chooses an event: the way into the battle flow, and what may stop him on it.
class EventStartPanel : public Panel {
public:
    using Callback = std::function<void()>;

    /// False, with a popup, for an event that takes or pays tokens while such matches are paused.
    static bool AllowsTokenMatch(const gameContent::BattleEvent& event);
    static std::string InsufficientBalanceText(Decimal lacking, const std::string& spriteIndex, bool isTicketEntry);

    /// In place of the wallet's popup, for a battle that was started while the panel was away.
    void OnCustomPopup(Decimal cashValue, const std::string& spriteIndex);

protected:
    /// `onEventLaunched` runs when the player can't pay, and wants to choose another contest.
    void EnterBattle(const std::shared_ptr<gameContent::BattleEvent>& event, Callback onEventLaunched);
    /// Lets the two below hear the battle flow. There is a new flow after each match; `EnterBattle` calls this too.
    void FollowBattleFlow();

    /// A check of the fee, the age or the place covers the screen: the page before it is the current one again.
    virtual void OnShowPopup();
    /// That check is over; false when the player can't or won't pay.
    virtual void OnBattleRequirementSuccess(bool yesClicked) = 0;
    /// The event whose currency the popup is laid out for; may be null.
    virtual std::shared_ptr<gameContent::BattleEvent> SavedEvent() const = 0;

private:
    Callback eventLaunchCallback_;
    Subscription popupShown_, popupClosed_;
};

}
