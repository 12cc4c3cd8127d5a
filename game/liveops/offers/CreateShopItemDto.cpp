/*
 * Turns a live offer into an item that the shop and the checkout can handle. Three helpers work
 * out the look, the limits and the price, and CreateShopItemDto puts them together with the ids
 * and rewards. The offer is read and left unchanged, and each call makes a new item from what the
 * offer says at that moment.
 */
#include "game/liveops/offers/CreateShopItemDto.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/liveops/service/InAppMessage.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"

namespace liveops {

using gameContent::PurchaseConstraints;
using gameContent::Reward;
using gameContent::RewardType;
using gameContent::ShopItemDto;
using gameContent::UIMetaData;
using shop::MerchandizeOfferPopupData;

namespace {

UIMetaData LookOf(const MerchandizeOfferPopupData& offer) {
    UIMetaData look;
    look.Title = offer.GetTitle();
    look.Subtitle = offer.GetSubTitle();
    look.InfoTitle = offer.GetInfoTitle();
    look.DropsInfo = look.PopupInfo = offer.GetInfoText();
    look.HideTimer = !offer.ShouldShowTimer();
    // The flag comes as text and is compared exactly: "True" hides the item, while "true" or an
    // empty text doesn't.
    look.ForceInvisible = offer.GetForceInvisible() == "True";
    look.Placement = offer.GetShopCardPlacement();
    look.CardType = offer.GetCardType();
    look.ImageUrl = offer.GetShopCardImageUrl();
    look.SmallImageUrl = offer.GetShopSmallImageUrl();
    look.NewBannerImageUrl = look.Popup_Bg = offer.GetOfferImageUrl();
    look.ProductCategory = offer.GetProductCategory();
    look.ShouldShowCloseButton = offer.ShouldShowCloseButton();
    look.Labels = offer.GetTopTagText();
    look.RibbonTitle = offer.GetRibbonText();
    look.RibbonHexColor = offer.GetRibbonHexColor();
    look.TermsConditions = offer.GetTermsAndConditionText();
    look.WidgetImageUrl = offer.GetWidgetImageUrl();
    return look;
}

PurchaseConstraints LimitsOf(const MerchandizeOfferPopupData& offer) {
    PurchaseConstraints limits{.UserPurchaseLimit = PurchaseConstraints::UNLIMITED_PURCHASE_LIMIT,
                               .StartDate = offer.GetStartTimeInSeconds(),
                               .EndDate = offer.GetEndTimeInSeconds()};
    // With a start of 1,000 and an end of 4,600 the duration is 3,600 seconds. Both dates must be
    // set before this line.
    limits.Duration = limits.EndDate - limits.StartDate;
    // An offer without this limit keeps the unlimited mark set above, and ActualUserPurchaseLimit
    // keeps its default. The offer must have its message here.
    if (const auto& limit = offer.inAppMessage->EligibilityLimit) {
        limits.UserPurchaseLimit = static_cast<int32_t>(limit->LimitCount);
        limits.ActualUserPurchaseLimit = limit->UsedCount();
    }
    return limits;
}

/// A gift costs 0 coins, so its price reads like that of any free item.
std::vector<Reward> PriceOf(const MerchandizeOfferPopupData& offer) {
    // For a free event the fee list isn't looked at. For the others a missing list becomes an
    // empty price.
    if (!offer.IsFreeEvent()) return offer.FeeList().value_or(std::vector<Reward>());
    return {
        {.RewardType = RewardType::VirtualCurrency, .CurrencyType = GameConfigManager::Instance->GetVirtualCurrency()}};
}

}

std::shared_ptr<ShopItemDto> CreateShopItemDto(const MerchandizeOfferPopupData& offer) {
    auto item = std::make_shared<ShopItemDto>();
    item->KinoaMessageId = offer.KinoaMessageId();
    item->KinoaUuId = offer.KinoaUuid();
    // Whatever isn't an IAP event goes as IN_GAME, whether it costs coins or nothing.
    item->Type = offer.IsIapEvent() ? "APP_STORE" : "IN_GAME";
    item->storeId = offer.GetpackagedId();
    item->ProductType = offer.GetProductType();
    item->RewardsList = offer.RewardList();
    item->CostDataList = {PriceOf(offer)};
    item->PurchaseConstraints = LimitsOf(offer);
    item->UiMetaDataList = {LookOf(offer)};
    return item;
}

}
