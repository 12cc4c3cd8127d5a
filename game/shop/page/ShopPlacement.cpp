/*
 * Shows a section's title and, when its items share their time, one countdown for them.
 * `Initialize` may run again for another section, as rows are reused. When the countdown ends,
 * `OnTimerEnded` waits a moment and calls `UpdateTimer`, which starts the next one or hides it.
 */
#include "game/shop/page/ShopPlacement.h"

#include "engine/routine/Calls.h"
#include "engine/ui/Label.h"
#include "game/shop/ItemEnd.h"
#include "game/shop/ShopHandler.h"

namespace shop {

using gameContent::ShopItemDto;

namespace {

constexpr int EndingSoonMinutes = 60;

}

void ShopPlacement::OnCreated() { timer->OnTimerEnded.Add(this, &ShopPlacement::OnTimerEnded); }

void ShopPlacement::Initialize(const gameContent::ShopPlacementDto& placement, const gameContent::ShopItemList& items) {
    SetHeaderTitle(placement.DisplayName.Str());
    timer->StopTimer();
    // A call still waiting from the former section would otherwise update the timer for this one.
    next_.Stop();
    bool isShared = ShopHandler::AllItemsHavingSameTime(items) && !ShopHandler::HideTimer(items);
    UpdateTimerVisibility(isShared);
    if (!isShared) return;
    // The items share their time, so the first can stand for them.
    firstItem_ = items.front();
    UpdateTimer();
}

void ShopPlacement::SetHeaderTitle(const std::string& text) { titleText->text = text; }

void ShopPlacement::UpdateTimer() {
    const ShopItemDto& item = *firstItem_;
    bool isScheduled = !item.PurchaseConstraints.CronString.IsEmpty();
    if (isScheduled && ShopItemDto(item).GetOccurenceId() == -1) return UpdateTimerVisibility(false);
    timer->UpdateTimerUI(ItemEnd(item), 0, 0, "Starts in {0}", "Ends in {0}", EndingSoonMinutes);
}

void ShopPlacement::OnTimerEnded() {
    StartRoutine(next_, CallAfter(SecondsToNext, [this] { UpdateTimer(); }));
}

}
