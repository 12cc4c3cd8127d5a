/*
 * Checks that the profile page shows boosts as the server holds them. The test changes the wallet
 * on the server and then reopens the page, because the visit brings the change to the screen. Its
 * stages share one phone, so the last relies on the boost that the second one left.
 */
#include "game/backend/champs/Treasury.h"
#include "tests/stories/profile/ProfileTest.h"

namespace profile {
namespace {

using gameContent::RewardType;
using testing::AllOf;
using testing::Contains;
using testing::StartsWith;

class RunningBoosts : public ProfileTest {
protected:
    RunningBoosts() { LaunchAsRegular(phone); }

    void ChangeWallet(const std::function<void(backend::Wallet& wallet)>& change) {
        phone.Server()(
            [&, id = Self().id](backend::Backend& server) { change(server.Get<backend::Wallets>().Of(id.Str())); });
    }
    void OpenProfileAnew() {
        phone.Tap("Home");
        phone.Run(1);
        OpenProfile();
    }
    static auto ShowCountdown(const char* left) {
        return Contains(AllOf(StartsWith("Boost Ends In"), HasSubstr(left)));
    }
};

TEST_F(RunningBoosts, ShowAsTheServerKnowsThem) {
    phone.Server()([id = Self().id](backend::Backend& server) {
        server.Get<backend::Treasury>().Pay(
            id.Str(), "chest", {{.rewardType = RewardType::VirtualCurrencyMultiplier, .amount = 3, .duration = 7200}},
            "Gift");
    });
    OpenProfile();
    // The boost is paid for 7200 seconds, and a moment has passed by now, so the countdown has
    // dropped from two hours to 01h 59m.
    EXPECT_THAT(ShownTexts(), ShowCountdown("01h 59m"));
    EXPECT_THAT(ShownTexts(), AllOf(Contains("3× Coins"), Contains("2× XP")));
    ExpectNoScreenFaults("profile-boosts");

    // Another phone of his buys one, and the server takes the other back.
    ChangeWallet([](backend::Wallet& wallet) {
        wallet.boosts.Clear();
        wallet.Extend("XPMultiplier", 2, 3600);
    });
    OpenProfileAnew();
    // "59m" alone would also match the former "01h 59m", so the missing "01h" is what proves that
    // the old boost is gone.
    EXPECT_THAT(ShownTexts(), AllOf(ShowCountdown("59m"), testing::Not(ShowCountdown("01h"))));
    EXPECT_THAT(ShownTexts(), Contains("2× Coins"));

    // An older back end tells no boosts.
    Answer("GET", "walletSummary", 200, "{}");
    OpenProfileAnew();
    // An answer without boosts must not wipe those the phone already knows.
    EXPECT_THAT(ShownTexts(), ShowCountdown("59m"));
}

}
}
