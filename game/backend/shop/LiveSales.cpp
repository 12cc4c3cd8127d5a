/*
 * Sells live offers for wallet currency, for a video or as gifts. A request is matched with the
 * deliveries of this moment, then checked for its way of payment and the user's limit, and only
 * then handed to the till. The sales count belongs to one delivery and starts anew with the next.
 */
#include "game/backend/shop/LiveSales.h"

#include "game/backend/champs/Treasury.h"
#include "game/backend/shop/Till.h"
#include "game/backend/wallet/Progress.h"
#include "game/liveops/service/KinoaManagerService.h"
#include "game/liveops/service/LiveOffers.h"

namespace backend {

using shop::ClickActionType;
using shop::MerchandizeOfferPopupData;

namespace {

constexpr const char* OffersFile = "settings/live_offers.json";

MerchandizeOfferPopupData Shown(const liveops::Message& message) {
    return {message, shop::PopupType::KinoaPopup, nullptr};
}

}

LiveSales::LiveSales(Backend& backend) : till_(backend.Get<Till>()), levels_(backend.Get<Progress>()) {
    Backend::ReadContent(OffersFile); // refuses it with a mistake
    for (const liveops::LiveOffer& offer : liveops::LiveOffers::All())
        backend.Get<Treasury>().Check(OffersFile,
                                      Treasury::LinesOf(Shown(liveops::LiveOffers::DeliveryOf(offer, 0)).RewardList()));
    backend.Routes().Add(
        "POST", "wallet/apps/{app}/users/{user}/creditKinoaInAppMessageRewards", [this](const Call& call) {
            auto wanted = call.Body<liveops::KinoaInAppMessageBody>();
            Sell(call.session.userId, "", wanted.InAppMessageId, wanted.Uuid, ClickActionType::collectionResource);
            return Reply(liveops::KinoaInAppMessageResponseData{"SUCCESS"});
        });
}

MerchandizeOfferPopupData LiveSales::Find(const std::string& userId, const Text& messageId,
                                          const Text& delivery) const {
    for (const liveops::LiveOffer& offer : liveops::LiveOffers::All()) {
        // Both ids must match the delivery of now, so a phone that still shows another delivery is
        // refused. So is a user below the offer's level.
        auto message = liveops::LiveOffers::DeliveryOf(offer, NowInMilliseconds());
        if (message->MessageId == messageId && message->Uuid == delivery &&
            levels_.Of(userId).xp.level >= offer.minLevel)
            return Shown(message);
    }
    throw Refusal{404, "unknown_offer", "This offer is over."};
}

void LiveSales::Sell(const std::string& userId, const std::string& requestId, const Text& messageId,
                     const Text& delivery, ClickActionType action) {
    // A gift has no request id.
    std::string reason = fmt::format("live {} {}", delivery, requestId);
    // This comes before all checks, so a request sent again after its sale succeeds quietly, even
    // if the offer is over or the limit is reached by then.
    if (till_.HasSold(userId, reason)) return;
    MerchandizeOfferPopupData offer = Find(userId, messageId, delivery);
    auto price = offer.FeeList();
    // A gift must come without a request id and everything else with one. A gift's reason is
    // therefore the same for each try within a delivery, which is what limits it to one.
    bool isGift = offer.IsFreeEvent() && !offer.ShouldShowAdIcon();
    if (offer.clickActionType != action || !price || isGift != requestId.empty())
        throw Refusal{400, "other_payment", "This offer can't be had like that."};

    LiveSale& sale = sales_[userId + " " + messageId];
    // A new delivery resets the count before the limit is compared with it.
    if (sale.delivery != delivery) sale = {.delivery = delivery};
    // A missing limit or a negative one means no limit.
    const auto& limit = offer.inAppMessage->EligibilityLimit;
    if (limit && limit->LimitCount >= 0 && sale.count >= limit->LimitCount)
        throw Refusal{400, "sold_out", "You have bought all that you can."};
    till_.Sell(userId, reason, *price, offer.RewardList());
    // Reached only when the till hasn't thrown, so a failed payment uses up nothing.
    ++sale.count;
}

}
