#include "game/authentication/UserService.h"
#include "game/backend/wallet/Progress.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using shop::MerchandizeOfferPopup;

namespace {

/// A player of the level from which the live-ops network sends offers.
class LiveOffersStory : public Test {
protected:
    void Launch() {
        LaunchAsRegular(phone);
        std::string me = authentication::UserService::GetUserId();
        wallet_and_xp::UserXPResponse xp;
        phone.Server()([&](backend::Backend& server) {
            auto& kept = server.Get<backend::Progress>().Of(me).xp;
            kept.level = 6;
            xp = kept;
        });
        wallet_and_xp::XP::Instance()->Set(xp);
    }

    void ComeHome() {
        phone.Tap("Contests");
        phone.Run(1);
        phone.Tap("Home");
        phone.Run(1);
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

}

TEST_F(LiveOffersStory, OnesComeOverTheHomePageWithPausesBetween) {
    Launch();
    phone.Run(6);
    phone.Tap("Contests");
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("Fresh Legs"));
    phone.Tap("Home");
    phone.WaitForText("Fresh Legs");
    ExpectNoScreenFaults("live-offer");
    phone.PressBack();
    ComeHome();
    EXPECT_FALSE(*MerchandizeOfferPopup::Shown);

    phone.App().clock.utc += std::chrono::minutes(2);
    ComeHome();
    phone.WaitForText("The Owl Strikes at Night");
    phone.Tap("×");

    // What he has seen doesn't come again, but waits in the shop.
    phone.Restart();
    phone.WaitForPanel(ui::PanelType::LaunchpadPanel);
    phone.App().clock.utc += std::chrono::minutes(2);
    phone.Run(6);
    ComeHome();
    EXPECT_FALSE(*MerchandizeOfferPopup::Shown);
    EXPECT_TRUE(shop::ShopHandler::Instance()->GetShopItemForKinoa("fresh_legs"));
}
