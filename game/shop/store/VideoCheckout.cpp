/*
 * Shows a video ad as the payment for a shop item and reports whether it was watched to the end.
 * Without a configured place, or while the ads handler is busy, the caller gets false at once and
 * no ad starts.
 */
#include "game/shop/store/VideoCheckout.h"

#include "game/ads/AdsHandler.h"
#include "game/ads/ISAdLocation.h"
#include "game/gameContent/data/ShopItemDto.h"

namespace shop {

using ads::AdsHandler;
using ads::EAdFinishedState;

void VideoCheckout::Watch(const gameContent::ShopItemDto& item, const std::string& requestId,
                          std::function<void(bool)> onEnd) {
    auto place = ads::FindAdLocation(ads::ISAdLocation::shopitem_ad_fee);
    if (!place || AdsHandler::Instance()->IsBusy()) return onEnd(false);
    CustomLogger::Log("watch Ad in Shop Tab with placementId : " + place->PlacementId);
    AdsHandler::Instance()->ShowAdd(
        place->PlacementId, "shop_item_purchase",
        [onEnd = std::move(onEnd)](EAdFinishedState state) {
            CustomLogger::Log(Fill("Callback of watch Ad in Shop Tab {0}", EnumName(state)));
            // Any state other than Finished counts as not watched.
            onEnd(state == EAdFinishedState::Finished);
        },
        {{"shopItemId", ToText(item.Id)}, {"requestId", requestId}, {"adLocation", place->PlacementId}});
    AdsHandler::Instance()->IsAdPlacementData->shopItemName = item.Description;
}

}
