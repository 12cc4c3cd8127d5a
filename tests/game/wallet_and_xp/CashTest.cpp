/*
 * Follows a deposit offer from choosing it to paying for it: which product is recommended, what is
 * demanded before the payment view opens, what the starter popup says and when it goes away. The
 * fixture serves five products and places the player's sign-up inside the starter offer's time.
 * Tests then move the sign-up, add sales or remove products, and ask the product use case again.
 * These calls share the singletons' state, so later expectations in a test build on earlier steps.
 */
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/FakeLocationReadings.h"
#include "game/core/device/FakeNativeDevice.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/payment/StripeService.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"
#include "game/wallet_and_xp/cash/StripeUIManager.h"
#include "game/wallet_and_xp/location/LocationService.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"
#include "tests/game/wallet_and_xp/WalletFixture.h"

namespace wallet_and_xp {
namespace {

using authentication::UserService;

/// The player signed up ten hours ago, so the starter offer runs.
class Cash : public WalletFixture {
protected:
    Cash() {
        // This factor turns hours into seconds, for the offer's limit below as well as for the
        // cooldowns of a sale.
        SetRemote("nudge_time_factor", "3600");
        SetRemote("add_money_starter_offer_time_limit", "24");
        SignedUp(10 * 3600);
        // One product is the starter offer, one has no bonus, one gives a fixed amount and two a
        // percentage, so each rank of the recommendation has a candidate.
        Serve("/wallet/currency/QEL/cashProducts", R"({"data": {"cashProductDtoList": [
            {"readableId": "first", "currency": "USD", "amount": 5, "offerPercent": 100, "type": "STARTER_FEATURED"},
            {"readableId": "plain", "currency": "USD", "amount": 1.99},
            {"readableId": "gift", "currency": "USD", "amount": 8, "offerAmount": 2500000},
            {"readableId": "large", "currency": "USD", "amount": 100, "offerPercent": 30},
            {"readableId": "small", "currency": "USD", "amount": 10, "offerPercent": 10}]}})");
        Products().FetchCashProducts();
        // The reply needs steps of the app to arrive; without them the list would still be empty
        // when a test starts.
        app.Step(0), app.Step(0);
    }

    static ProductCashUseCase& Products() { return *ProductCashUseCase::Instance(); }
    // This is the live list, not a copy: what a test erases here is gone for the use case too.
    static std::vector<ProductCashItem>& List() { return Products().productCash->data.cashProductDtoList; }
    // When nothing is recommended, an empty product stands in and its empty id is returned.
    static std::string Best() { return Products().GetBestNudge().value_or(ProductCashItem()).readableId; }
    // The sign-up time is kept in milliseconds, hence the factor of 1000.
    static void SignedUp(int secondsAgo) { UserService::RetrieveAppUser()->createdAt = (Now() - secondsAgo) * 1000; }
    static void PutOnSale(int id, const char* product, const char* title = "", int seconds = 9000) {
        gameContent::SaleEvent sale{.id = id, .appId = "tessivo.ralvanto"};
        sale.additionalParams = {
            .productIds = {product}, .nudgeCooldownDay = 2, .nudgeCooldownHours = 3, .title = title};
        // The sale began ten seconds ago, so it is running as soon as it is added. Sales pile up
        // within a test; adding one does not end those before it.
        sale.repetitions = {{.repetitionKeyValueMap = {.end = ToText(Now() + seconds), .start = ToText(Now() - 10)}}};
        gameContent::StaticDataUseCase::Instance()->SaleEvents.push_back(
            std::make_shared<gameContent::SaleEvent>(sale));
    }
    void Advertise(std::optional<ProductCashItem> product = {}) {
        PanelManager::ShowContentPanel<StarterPackPopup>(PanelType::StarterPackPopup, false, {},
                                                         PanelManager::LastSibling,
                                                         [product](engine::Ref<StarterPackPopup> popup) {
                                                             // Without a product the popup is not initialised
                                                             // from here and finds its offer by itself.
                                                             if (product) popup->Initialize(*product);
                                                         });
        app.Run(0.3);
    }
};

TEST_F(Cash, TheBestNudgeIsTheStarterOfferThenASaleThenTheSmallestOffer) {
    // A limit of 24 hours less the 10 since sign-up leaves 14 hours, or 14 * 3600 = 50,400
    // seconds.
    EXPECT_EQ(Products().GetOfferTimerValue(), 50'400);
    EXPECT_EQ(Best(), "first");
    SignedUp(25 * 3600);
    // After 25 hours the starter offer has lapsed, and the 10 percent bonus comes before the 30
    // percent one.
    EXPECT_EQ(Best(), "small");
    PutOnSale(1, "large");
    EXPECT_EQ(Best(), "large");
    PutOnSale(2, "small");
    EXPECT_EQ(Best(), "small");
    Products().SetCoolDownTimer();
    // The sale's cooldown of 2 days is 2 * 24 hours.
    EXPECT_EQ(Products().GetRemainingCoolDownTime(), 48 * 3600);

    EXPECT_TRUE(Products().IsNudgeConsumedCoolDownCompleted());
    // Best was last called with the sale on "small" running, so bestNudge is set and holds that
    // pack. Consuming it starts the separate cooldown of 3 hours and lets the sale on "large"
    // through.
    Held().SaveConsumedPack(*Products().bestNudge);
    EXPECT_EQ(Products().GetRemainingConsumedCoolDownTime(), 3 * 3600);
    EXPECT_EQ(Best(), "large");
    for (const char* next : {"large", "gift", "plain", "first", ""}) {
        EXPECT_EQ(Best(), next);
        // Each pass removes the current winner to reveal the next: the product on sale, then the
        // remaining bonus, then the cheaper of the two without a valid offer, and at last nothing.
        // The first pass takes "small" out as well.
        std::erase_if(List(),
                      [&](auto& product) { return product.readableId == next || product.readableId == "small"; });
    }
}

TEST_F(Cash, ADepositNeedsPlaceAndAgeAndUsesUpTheStarterOffer) {
    auto device = FakeNativeDevice::Use();
    auto readings = FakeLocationReadings::Use();
    std::string place = "US/WA/98101";
    auto geocoder = PellmarBridge::OnGetLocation->Add([&](double, double) { return place; });
    int failures = 0;
    auto failed = StripeUIManager::OnStripeConditionFailed->Add([&](bool) { ++failures; });
    auto deposit = [&] {
        StripeUIManager::Instance()->CashOptionTapped(List()[0], "wallet", false);
        app.Run(2);
    };
    auto opened = [&] {
        return std::ranges::count_if(analytics->Sent(), [](auto& line) { return engine::Contains(line, "view_open"); });
    };
    SetRemote(RemoteConfig::CASH_GAME_MIN_AGE, "18");
    // The location is not being read yet, so the first attempt ends in a prompt. The second gets
    // past that and fails on age, as no birth date is known. Each raises the failure event once.
    deposit();
    Tap("Go to Settings");
    readings->status = LocationStatus::Running;
    deposit();
    EXPECT_THAT(ShownTexts(), testing::Contains(HasSubstr("You must be 18+ to play")));
    Tap("Okay");
    EXPECT_EQ(failures, 2);
    EXPECT_EQ(opened(), 0);

    UserService::RetrieveUser()->birthDate = "1990-05-17";
    StripeUIManager::Instance()->CashOptionTapped(List()[0], "wallet", false);
    // The page changes while the deposit is still waiting for its checks, and the payment view
    // must then stay closed.
    UiManager::SetUiPage(UiPage::Matchmaking);
    app.Run(2);
    EXPECT_EQ(opened(), 0) << "he has gone on to a match";

    deposit();
    // Another location fetch right after the deposit must not open a second view.
    splash::LocationService::Instance()->FetchLocation();
    app.Run(2);
    EXPECT_EQ(opened(), 1);
    StripeService::Instance()->UpdateSuccessMessage(
        R"({"userRealWallet": {"currencyCode": "QEL", "depositAmount": 5}})");
    app.Run(0.1);
    EXPECT_EQ(Held().RealBalance(), 5);
    // About 14 hours were left by the clock; it is the purchase of the starter product that ends
    // the offer.
    EXPECT_EQ(Products().GetOfferTimerValue(), 0);
}

TEST_F(Cash, TheStarterPackShowsEachKindOfOffer) {
    Advertise();
    ExpectNoScreenFaults("pack-starter");
    EXPECT_TRUE(LabelReading("Starter Offer") && LabelReading("Get 100% Bonus"));
    Tap("Deposit $5 Now");
    EXPECT_THAT(analytics->Sent().back(), HasSubstr("str_field0=click str_field1=click"));
    EXPECT_TRUE(ReaderWriter::GetBool("SHOWN_STARTER_POPUP"));

    SignedUp(25 * 3600);
    Advertise(List()[1]);
    ExpectNoScreenFaults("pack-static");
    // The list is exact: a product without a bonus has no bonus line, and its deposit text appears
    // twice.
    EXPECT_THAT(ShownTexts(), UnorderedElementsAre("Low Stakes", "Deposit $1.99 Now", "Deposit $1.99 Now", "×"));
    Tap("×");
    EXPECT_THAT(ShownTexts(), IsEmpty());

    PutOnSale(1, "gift", "The Great Midsummer Weekend Sale");
    // Here the recommended product is handed over. Its bonus is a fixed amount, so the text shows
    // money where the starter pack showed a percentage.
    Advertise(Products().GetBestNudge());
    ExpectNoScreenFaults("pack-sale");
    EXPECT_TRUE(LabelReading("Get $2500000 Bonus") && LabelReading("on Deposit of $8"));
}

TEST_F(Cash, AnOfferGoesWhenTheServersClockSaysSo) {
    // Three seconds of the offer are left. Moving the device's clock five hours ahead must not end
    // it: after about 1.3 seconds the popup is still there, after 4.3 it has closed itself.
    SignedUp(24 * 3600 - 3);
    app.clock.utc += std::chrono::hours(5);
    Advertise();
    app.Run(1);
    EXPECT_TRUE(LabelReading("Starter Offer"));
    app.Run(3);
    EXPECT_THAT(ShownTexts(), IsEmpty());
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::None);

    // Once the time is up, a newly opened popup has to close again at once.
    Advertise();
    EXPECT_THAT(ShownTexts(), IsEmpty());
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::None);
}

}
}
