#include "game/shop/store/StoreCheckout.h"

#include "game/character/MarketplaceRecords.h"
#include "tests/support/Test.h"

namespace shop {
namespace {

using testing::ElementsAre;
using State = ShopPurchaseState;

/// Answers when the test says so.
struct ScriptedStore : IStorePurchases {
    OnSuccess onSuccess;
    OnFailure onFailure;

    void InitiatePurchase(const std::string&, const std::string&, const std::string&, OnSuccess success,
                          OnFailure failure) override {
        onSuccess = std::move(success), onFailure = std::move(failure);
    }
    std::optional<StoreProduct> GetProduct(const std::string&) const override { return std::nullopt; }
};

struct StoreCheckoutTest : testing::Test {
    engine::TestApp app;
    std::shared_ptr<ScriptedStore> store = std::make_shared<ScriptedStore>();
    std::vector<State> states;
    std::string reason;

    void Buy() {
        StoreCheckout::Buy(std::make_shared<gameContent::ShopItemDto>(), "id", "shop",
                           [this](State state, const StoreCheckout::Response& said) {
                               states.push_back(state);
                               if (said) reason = said->errorCode.Str();
                           });
    }
};

TEST_F(StoreCheckoutTest, TellsWhatTheBuyerIsToSee) {
    Buy();
    EXPECT_THAT(states, ElementsAre(State::Failed)) << "an app without a store";

    IStorePurchases::Current = store;
    Buy();
    store->onFailure(PurchaseFailureReason::UserCancelled);
    Buy();
    store->onFailure(PurchaseFailureReason::PaymentDeclined);
    EXPECT_THAT(states, ElementsAre(State::Failed, State::Unowned, State::Failed));
    EXPECT_EQ(reason, "PaymentDeclined");
}

TEST_F(StoreCheckoutTest, APaymentThatSomebodyMustAllowIsToldOnceAndAgainWhenItIsPaid) {
    IStorePurchases::Current = store;
    Buy();
    (*IStorePurchases::OnPurchaseDeferred)();
    (*IStorePurchases::OnPurchaseDeferred)();
    store->onSuccess({});
    EXPECT_THAT(states, ElementsAre(State::StillProcessing, State::Success));
}

}
}
