#include "game/backend/store/StorePurchases.h"

#include "game/backend/seasons/Seasons.h"
#include "game/backend/shop/Shop.h"
#include "game/shop/store/StorePurchaseDto.h"

namespace backend {

StorePurchases::StorePurchases(Backend& backend) : shop_(backend.Get<Shop>()), seasons_(backend.Get<Seasons>()) {
    payments_.TakeOver("store-purchases.json");
    backend.Routes().Add("POST", "wallet/apps/{app}/users/{user}/storePurchase",
                         std::bind_front(&StorePurchases::Book, this));
}

bool StorePurchases::IsPass(const std::string& productId) const {
    const gameContent::ShopItemDto* item = shop_.FindProduct(productId);
    return item && item->HasBattlePassReward();
}

// A repeated request brings nothing in a later season. A refused payment stays pending at the store.
WebResponse StorePurchases::Book(const Call& call) {
    const std::string& userId = call.session.userId;
    if (!receipts_) throw Refusal{503, "store_unavailable", "Purchases can't be checked at the moment."};
    auto payment = receipts_->Check(call.Body<shop::StorePurchaseDto>().receipt);
    if (!payment) throw Refusal{400, "invalid_receipt", "The store doesn't know this purchase."};

    std::string season = seasons_.Current().seasonChallengeName;
    if (!payments_.Contains(payment->transactionId)) {
        if (!IsPass(payment->productId)) throw Refusal{400, "unknown_product", "This isn't for sale."};
        if (seasons_.HasPass(userId)) throw Refusal{409, "pass_owned", "You have this season's pass already."};
        payments_[payment->transactionId] = {userId, payment->productId, season};
    }
    const BookedPayment& booked = *payments_.Find(payment->transactionId);
    if (booked.userId != userId) throw Refusal{409, "receipt_used", "This purchase belongs to another account."};
    if (booked.season == season && !seasons_.HasPass(userId)) seasons_.GrantPass(userId);
    return Reply(booked);
}

}
