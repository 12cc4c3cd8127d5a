/*
 * Turns a receipt of the app store into goods: the check names product and transaction, the shop
 * delivers, and the payment is noted under its transaction. The same receipt sent again is
 * answered from that note, without another delivery.
 */
#include "game/backend/store/StorePurchases.h"

#include "game/backend/shop/Shop.h"
#include "game/shop/store/StorePurchaseDto.h"

namespace backend {

StorePurchases::StorePurchases(Backend& backend) : shop_(backend.Get<Shop>()) {
    payments_.TakeOver("store-purchases.json");
    backend.Routes().Add("POST", "wallet/apps/{app}/users/{user}/storePurchase",
                         std::bind_front(&StorePurchases::Book, this));
}

// A refused payment stays pending at the store.
WebResponse StorePurchases::Book(const Call& call) {
    const std::string& userId = call.session.userId;
    if (!receipts_) throw Refusal{503, "store_unavailable", "Purchases can't be checked at the moment."};
    auto payment = receipts_->Check(call.Body<shop::StorePurchaseDto>().receipt);
    if (!payment) throw Refusal{400, "invalid_receipt", "The store doesn't know this purchase."};

    if (!payments_.Contains(payment->transactionId)) {
        const Shop::Item* item = shop_.FindProduct(payment->productId);
        if (!item) throw Refusal{400, "unknown_product", "This isn't for sale."};
        // Delivered before it is noted: if the delivery throws, the payment stays unnoted, and the
        // next try comes here again with the same reason.
        shop_.DeliverPaid(userId, "store " + payment->transactionId, *item);
        payments_[payment->transactionId] = {userId, payment->productId};
    }
    const BookedPayment& booked = *payments_.Find(payment->transactionId);
    if (booked.userId != userId) throw Refusal{409, "receipt_used", "This purchase belongs to another account."};
    return Reply(booked);
}

}
