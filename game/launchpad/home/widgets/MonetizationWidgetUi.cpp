/*
 * Fills a home widget with the first store item that is on offer and counts down to the end of
 * that offer. Initialize picks the item, and picture, countdown, click report and popup all work
 * on that choice. A refresh chooses anew from the kept dto, so closing the popup can swap the item
 * or hide the widget.
 */
#include "game/launchpad/home/widgets/MonetizationWidgetUi.h"

#include "game/ads/ladder/WidgetHooks.h"
#include "game/fue/FueManager.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/shop/bi/HomeWidgetsBi.h"

namespace launchpad {

namespace {

WidgetHooks::ShopItem FirstOnOffer(const std::vector<std::string>& storeIds) {
    for (const std::string& storeId : storeIds)
        if (auto item = (*WidgetHooks::GetActiveShopItem)(storeId).value_or(nullptr)) return item;
    return nullptr;
}

/// 0 when nobody is to see it.
int64_t EndOfOffer(const gameContent::ShopItemDto& item) {
    const auto& limits = item.PurchaseConstraints;
    if (item.UiMetaData() && item.UiMetaData()->HideTimer) return 0;
    if (limits.CronString.IsEmpty()) return limits.EndDate;
    // A recurring offer ends with its current occurrence or at the end date, whichever is earlier:
    // a start at 1000 with a duration of 600 gives 1600, but 1500 if EndDate is 1500.
    return std::min(item.GetActiveOccurenceStartEpoch() + limits.Duration, limits.EndDate);
}

}

void MonetizationWidgetUi::Initialize(const WidgetDto& dto) {
    widgetDto = dto;
    UpdateTimerVisibility(false);
    shopItemDto_ = FirstOnOffer(dto.itemIds);
    if (!shopItemDto_) return UpdateVisibility(false);
    // The base call makes the widget visible, so it waits until an item is found. It must also
    // precede CountDownTo, which sets only an active timer.
    WidgetSlotUi::Initialize(dto);
    if (const auto* look = shopItemDto_->UiMetaData()) LoadImage(look->WidgetImageUrl);
    CountDownTo(EndOfOffer(*shopItemDto_));
    RebuildLayouts();
}

void MonetizationWidgetUi::RefreshData() {
    WidgetSlotUi::RefreshData();
    Initialize(widgetDto);
}

void MonetizationWidgetUi::OnWidgetClicked() {
    if (fue::FueManager::Instance()->IsAnyFueStepRunning()) return;
    EnableButton(false);
    HomeWidgetsBi().MonetizationWidgetClickEvent(*shopItemDto_, "active");
    (*WidgetHooks::ShowMerchandiseOfferPopup)(shopItemDto_, "widget",
                                              WhileAlive(this, &MonetizationWidgetUi::OnMerchandizePopupClose));
}

void MonetizationWidgetUi::OnMerchandizePopupClose() {
    RefreshData();
    EnableButton(true);
}

void MonetizationWidgetUi::OnTimerEnded() {
    shopItemDto_ = nullptr;
    WidgetSlotUi::OnTimerEnded();
    UpdateVisibility(false);
}

}
