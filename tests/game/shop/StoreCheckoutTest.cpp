/*
 * Buys an item through the checkout while a scripted store plays the platform's part, and records
 * the states the buyer is told. The test answers through the store's callbacks or its deferral
 * event. A response may be missing, so the reason changes only when one came.
 */
#include "game/shop/store/StoreCheckout.h"

#include "game/character/MarketplaceRecords.h"
#include "tests/game/shop/ScriptedStore.h"
#include "tests/support/Test.h"

namespace shop {
namespace {

using testing::ElementsAre;
using State = ShopPurchaseState;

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
    // Cancelling isn't a failure: the item goes back to Unowned. A declined payment is Failed and
    // carries the name of its reason.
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
    // The deferral was announced twice but told once. It leaves the purchase open, so the later
    // payment still ends in Success.
    store->onSuccess({});
    EXPECT_THAT(states, ElementsAre(State::StillProcessing, State::Success));
}

}
}
