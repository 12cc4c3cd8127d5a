#include "game/shop/PurchaseOutcome.h"

namespace shop {

std::shared_ptr<PurchaseOutcome> PurchaseOutcome::Follow(Item item, OnEnd onEnd) {
    auto outcome = std::make_shared<PurchaseOutcome>();
    outcome->item_ = std::move(item);
    outcome->onEnd_ = std::move(onEnd);
    outcome->occurrence_ = outcome->item_->GetOccurenceId();
    outcome->countBefore_ = outcome->Count();
    ShopHandler::OnBuyAnswer->Add(outcome.get(), &PurchaseOutcome::OnBuyAnswer);
    ShopHandler::ShopItemPurchasedResponseEvent->Add(outcome.get(), &PurchaseOutcome::OnCounts);
    return outcome;
}

// By the occurrence in which it was bought, also when the next one has begun.
int PurchaseOutcome::Count() const {
    return ShopHandler::Instance()->GetPurchaseCount(item_->Id, occurrence_, Text::None());
}

void PurchaseOutcome::OnBuyAnswer(const std::string& key, int64_t responseCode, const Response& responseData) {
    if (key == ShopHandler::KeyOf(*item_)) Answer(responseCode, responseData);
}

void PurchaseOutcome::OnCounts(int64_t, const Response&, bool isPushed) {
    if (!isPushed || isAnswered_ || item_->IsKinoaItem() || Count() <= countBefore_) return;
    Tell(200, nullptr);
}

// Without a network, or when the server fails, nobody knows whether it has sold the item, until its count tells.
void PurchaseOutcome::Answer(int64_t responseCode, const Response& responseData) {
    bool isKnown = responseCode != 0 && responseCode < 500;
    if (isAnswered_ || (!isKnown && told_)) return;
    isAnswered_ = isKnown;
    Tell(responseCode, responseData);
}

void PurchaseOutcome::Tell(int64_t responseCode, const Response& responseData) {
    if (std::exchange(told_, responseCode) != responseCode) onEnd_(responseCode, responseData);
}

}
