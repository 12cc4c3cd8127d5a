/*
 * Shows one event as a row with its name, reward, status and fee, and starts it on a tap. Fill
 * builds the widgets, and OnCreated connects the button. Show must supply an event before Play can
 * run, because Play reads the stored one. Locks, live status and the presence of a champ together
 * decide whether the row can be tapped.
 */
#include "game/launchpad/plain/EventRow.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/ui/build/Build.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace launchpad {

using battle::BattleUtility;
using namespace gameContent;

namespace {

/// Empty when the player has all that the event demands.
std::string WhatIsMissing(const BattleEvent& event) {
    // Only the first closed lock is reported, so the order of the list decides what the player
    // reads.
    for (const EventLockData& lock : event.EventLockDataList) {
        if (lock.IsUnlocked) continue;
        if (lock.LockTypeEnum == LockType::XP) return "Opens at level " + ToText(lock.UnlockLevel);
        // Relies on the order of LockType: GearGrade and whatever follows it count as gear, the
        // rest apart from XP as champ locks.
        return lock.LockTypeEnum >= LockType::GearGrade ? "Needs other gear" : "Needs another champ";
    }
    return "";
}

std::string StatusText(BattleEvent& event, bool isLive) {
    // A missing requirement comes before any time, even when the event is live.
    if (std::string missing = WhatIsMissing(event); !missing.empty()) return missing;
    return isLive && event.hideEndTime == true ? "Open now" : event.GetRemainingTimeText(false);
}

}

void EventRow::Fill(SceneObject& row) {
    row.Add<EventRow>([&](EventRow& view) {
        SceneObject& texts = Grow(Column(row, {.gap = 0}));
        view.name = WriteLine(texts, "", Large);
        view.reward = WriteLine(texts, "", Small, Tone::Gold());
        view.status = WriteLine(texts, "", Small, Tone::Dim());
        view.fee = Pill(row, "", Tone::Good());
        view.button = MakeTappable(row);
    });
}

void EventRow::OnCreated() { button->onClick.Add(this, &EventRow::Play); }

void EventRow::Show(std::shared_ptr<BattleEvent> event, bool hasChamp) {
    event_ = std::move(event);
    bool isLive = event_->GetEventStatus() == EventDisplayStatus::live;
    bool isOpen = !event_->IsEventLocked() && isLive;
    CurrencyTextSpriteData sprites;
    name->text = event_->displayName;
    // Takes the line break out of the reward, so "5Bonus\nCash" reads "5 bonus".
    reward->text = "Win " + Replace(BattleUtility::GetRewardText(*event_, " + ", &sprites), "Bonus\nCash", " bonus");
    status->text = StatusText(*event_, isLive);
    // The lock sign also marks events that aren't live, not just locked ones. A missing champ
    // disables the button without adding the sign.
    fee->text = (isOpen ? "" : "<sprite=lock> ") + BattleUtility::GetEntryFeeText(*event_, &sprites);
    button->interactable = isOpen && hasChamp;
}

void EventRow::Play() {
    // The champ's data is brought up to date first, since either way of starting follows from
    // here.
    LaunchpadHandler::Instance->UpdateActiveChampCustomData();
    if (event_->isAsyncTournament()) return BattleUtility::StartTournament(nullptr, event_);
    BattleUtility::StartBattle(event_);
}

}
