/*
 * Checks the rules for e-mail addresses and the app's side of the Android payment bridge. The
 * bridge's calls into the platform are answered by handlers that the tests add, so no device is
 * needed.
 */
#include "game/settings/cash/EmailAddress.h"
#include "game/settings/cash/StripeAndroidInterface.h"
#include "tests/support/SignedInPlayer.h"

using namespace settings;

namespace {

TEST(EmailAddress, HasAtomsBeforeItsSignAndTwoLabelsOrMoreBehind) {
    for (const char* good : {"a@b.c", "ann.lee+cup@mail-1.example.org", "{x}~@0.9"})
        EXPECT_TRUE(IsEmailAddress(good)) << good;
    for (const char* bad : {"", "Ann@b.c", "a@b", "@b.c", "a..b@c.d", ".a@b.c", "a@b.c.", "a@-b.c", "a@b-.c", "a@b_c.d",
                            "a@b@c.d", "a b@c.d", "a@b.c\n"})
        EXPECT_FALSE(IsEmailAddress(bad)) << bad;
}

using Bridge = StripeAndroidInterface;
using CardBridge = SignedInPlayer;

TEST_F(CardBridge, APlaceKeepsItsSlashesAndTheOpenSeaFails) {
    // Gives one address north of the equator and an empty list elsewhere. A latitude of 0
    // therefore finds nothing, and the bridge must throw.
    auto geocoder = Bridge::Geocoder->Add([](double latitude, double, int) {
        return std::vector<Bridge::Address>(latitude > 0, {.countryCode = "IE", .adminArea = "Cork"});
    });
    // The address has no third part, yet the slash before it stays.
    EXPECT_EQ(Bridge::GetLocation(51.9, -8.5), "IE/Cork/");
    EXPECT_THROW(Bridge::GetLocation(0, -30), std::runtime_error);
}

TEST_F(CardBridge, OnlyTheLatestPaymentIsKept) {
    // Weak pointers let the test watch the managers without keeping them alive. After the second
    // request only the bridge can still hold one, and it has to be the newer.
    std::vector<std::weak_ptr<void>> managers;
    auto library = Bridge::MakePaymentManager->Add([&](const Bridge::Payment& payment) {
        EXPECT_EQ(fmt::format("{} {} {} {}", payment.userId, payment.amount, payment.currency, payment.product),
                  "42 5 USD pack");
        std::shared_ptr<void> manager = std::make_shared<int>();
        managers.push_back(manager);
        return manager;
    });
    Bridge::RequestPayment(5, "USD", "pack");
    Bridge::RequestPayment(5, "USD", "pack");
    ASSERT_EQ(managers.size(), 2);
    EXPECT_TRUE(managers[0].expired());
    EXPECT_FALSE(managers[1].expired());
}

}
