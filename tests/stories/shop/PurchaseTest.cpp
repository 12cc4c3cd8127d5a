/*
 * Plays purchases through the confirmation popups, without going by way of the shop page. A test
 * launches the phone, has the back end book it enough currency, opens the popup for an item by its
 * description and taps through to the reward. Balances and gear are then read from the phone, so
 * they also show that the back end's changes got there.
 */
#include "game/authentication/UserService.h"
#include "game/backend/wallet/Wallets.h"
#include "game/character/CharacterModelInfo.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/shop/popups/ShopPurchaseConfirmationPopupSelector.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

namespace shop {
namespace {

/// What the popups do against the real back end, with what ships.
struct PurchaseStory : testing::Test {
    TestPhone phone{TestPhone::Wire::Memory};

    static int Amount(const char* currency) { return wallet_and_xp::Wallet::Instance()->AmountOf(currency); }
    // Books on the back end and then waits until the phone shows at least that amount. After 40
    // season gems the balance is 40 or more, enough for a chest at 15. The user id is read before
    // the lambda is handed over.
    void Give(const char* currency, int amount) {
        phone.Server()([&, me = authentication::UserService::GetUserId()](backend::Backend& backend) {
            backend.Get<backend::Wallets>().Book(me, "gift", {.virtuals = {{currency, amount}}}, "Gift");
        });
        phone.WaitFor("the gift", [&] { return Amount(currency) >= amount; });
    }
    // A description that matches nothing opens no popup and raises no error here.
    void Open(const std::string& description) {
        for (const auto& item : ShopHandler::Instance()->GetShopData())
            if (item->Description == description)
                ShopPurchaseConfirmationPopupSelector::GetConfirmationPopup(*item)->Show(item,
                                                                                         ShopPurchaseState::Unowned);
        phone.Run(0.6);
    }
};

TEST_F(PurchaseStory, AChestIsBoughtForSeasonGemsAndHoldsWhatItsOddsPromise) {
    LaunchAsRegular(phone);
    Give("SEASONAL", 40);
    // Read after the gift, so that the difference at the end comes from the purchase alone.
    const int gems = Amount("SEASONAL"), tickets = Amount("TICKETS");
    Open("Season Chest");
    ExpectNoScreenFaults("story-chest");
    phone.Tap("What may be in it?");
    phone.Run(1);
    ExpectNoScreenFaults("story-chest-odds");
    EXPECT_TRUE(phone.Shows("ALWAYS IN IT: 3 TICKETS"));
    // Leaves the odds, so that the price button of the chest can be tapped.
    phone.PressBack();
    phone.Tap("15");
    phone.Tap("OPEN");
    phone.Tap("Tap to open");
    phone.Run(3);
    SavePictureIfAsked("story-chest-contents");
    EXPECT_EQ(Amount("SEASONAL"), gems - 15);
    // Only a gain is checked: three tickets are certain, but what else the chest holds is left to
    // its odds.
    EXPECT_GT(Amount("TICKETS"), tickets);
}

TEST_F(PurchaseStory, TheChestOfABundleIsOpenedToo) {
    LaunchAsRegular(phone);
    Give("COINS", 5000);
    Open("Club Bag");
    phone.Tap("900");
    phone.Tap("OPEN");
    phone.WaitForButton("Tap to open");
}

TEST_F(PurchaseStory, APieceOfGearIsInTheInventoryWhenItIsBought) {
    LaunchAsRegular(phone);
    Give("COINS", 5000);
    Open("Fox Ears");
    ExpectNoScreenFaults("story-gear");
    phone.Tap("600");
    phone.Tap("OK");
    auto owned = [] {
        return std::ranges::any_of(character::CharacterModelInfo::Instance()->GearModelInfoDatas,
                                   [](const auto& gear) { return gear->nftTemplateName == "fox_ears"; });
    };
    // The gear is looked for by template name and may arrive after the popup is closed, hence the
    // wait.
    phone.WaitFor("the gear", owned);
}

}
}
