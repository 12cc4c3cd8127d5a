#include "game/backend/wallet/Progress.h"
#include "game/authentication/UserService.h"
#include "game/wallet_and_xp/XP.h"
#include "game/liveops/offers/KinoaManager.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;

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

    TestPhone phone{TestPhone::Wire::Memory};
};

}

TEST_F(LiveOffersStory, AnOfferComesOverTheHomePage) {
    Launch();
    phone.Run(8);
    phone.Tap("Contests");
    phone.Run(2);
    EXPECT_FALSE(phone.Shows("Fresh Legs"));
    phone.Tap("Home");
    phone.WaitForText("Fresh Legs");
    ExpectNoScreenFaults("live-offer");
    phone.Tap("FREE");
    phone.Run(2);
    SavePictureIfAsked("live-offer-taken");
}
