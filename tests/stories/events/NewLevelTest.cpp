/*
 * Checks that a level gained in a match brings its prizes once, in an ordinary event and in a
 * tournament. Both tests raise the player's XP to 95 in the back end, play one match that carries
 * him to the next level, and collect from the popup before the result gets its turn. The points
 * have to be written before the event is opened.
 */
#include "game/authentication/UserService.h"
#include "game/backend/wallet/Progress.h"
#include "game/bi/FakeStrellBi.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using testing::StartsWith;

TEST(NewLevel, OpensItsPrizesOverTheResultWhichGoesOnAfterwards) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    std::string me = authentication::UserService::GetUserId().Str();
    phone.Server()([&](backend::Backend& backend) { backend.Get<backend::Progress>().Of(me).xp.points = 95; });
    auto analytics = bi::FakeStrellBi::Use();
    // Read before the match, so that the check at the end measures the gain alone: 7 tickets now
    // must be 10 then.
    int tickets = wallet_and_xp::Wallet::Instance()->AmountOf("TICKETS");

    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    SceneObject::Make("AutoPlayer")->Add<match::AutoPlayer>();
    phone.WaitFor("the level-up", [] { return ui::PanelManager::TopPanel() == ui::PanelType::LevelUpPopup; }, 1200);
    // Back is pressed as the popup opens and COLLECT must still turn up, so the key can't throw
    // the prizes away.
    phone.PressBack();
    phone.WaitForButton("COLLECT");
    EXPECT_TRUE(phone.Shows("LVL 2") && phone.Shows("3 Tickets"));
    SavePictureIfAsked("new-level");
    const char* quest = "Play a match";
    phone.Run(1);
    EXPECT_FALSE(phone.Shows(quest)) << "its toast would be below the prizes";
    phone.Tap("COLLECT");
    phone.WaitForText(quest);
    WaitForResult(phone);
    SavePictureIfAsked("new-level-after");
    LeaveResult(phone);

    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->AmountOf("TICKETS"), tickets + 3);
    for (auto once :
         {"nft_gameplay", "darize_in_game_metrics", "level_up str_field0=popup", "level_up str_field0=click"})
        EXPECT_THAT(analytics->Sent(), testing::Contains(StartsWith(once)).Times(1));
}

TEST(NewLevel, BringsItsPrizesOnceThoughATournamentsStandingsComeLate) {
    TestPhone phone(TestPhone::Wire::Memory);
    LaunchAsRegular(phone);
    std::string me = authentication::UserService::GetUserId().Str();
    phone.Server()([&](backend::Backend& backend) { backend.Get<backend::Progress>().Of(me).xp.points = 95; });
    // Held from before the match, so that the standings can't arrive until the prizes are
    // collected.
    phone.Web().Hold("sessionGroup");
    TapEvent(phone, "Marksman Cup");
    WaitForCourt(phone);
    PlayBadly();
    phone.WaitForPanel(ui::PanelType::LevelUpPopup, 300);
    phone.Tap("COLLECT");
    phone.WaitForText("Result Pending");
    phone.Run(1); // the champ's points fly
    phone.Web().Release();
    phone.WaitForText("3rd");
    // Leaves time for a second popup, which would then be on top instead of the standings.
    phone.Run(4);
    EXPECT_EQ(ui::PanelManager::TopPanel(), ui::PanelType::TournamentResultsPanel);
    phone.Tap("CONTINUE");
}
