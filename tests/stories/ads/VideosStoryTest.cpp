/*
 * Plays the whole app against its back end with a fake video network, to check that watched videos
 * pay what they promise. The fixture launches the app, and its helpers walk to the ladder of
 * videos, the profile or the wheel. Most tests note the balance first, then tap, wait and compare
 * it with the expected gain. Server rules, wheel results and failures have to be set before the
 * tap that meets them.
 */
#include "engine/render/Sprite.h"
#include "engine/scene/World.h"
#include "game/ads/claim/EarnedMoreRewards.h"
#include "game/ads/video/FakeVideoNetwork.h"
#include "game/authentication/UserService.h"
#include "game/backend/spinner/Spinner.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/launchpad/home/widgets/AdsWidgetUi.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/stories/profile/ProfileTest.h"

using namespace ads;
using launchpad::AdsWidgetUi;
using testing::ElementsAre;

namespace {

/// The whole app at a back end that believes in the stand-in's videos.
class VideosStory : public profile::ProfileTest {
protected:
    // Launches here, so a test starts with the app already running.
    VideosStory() : ProfileTest({.believesVideos = true}) { LaunchAsRegular(phone); }

    // The balance as the phone knows it, cut to whole units; the server's own books are not asked.
    static int64_t Balance(const std::string& currency) {
        return static_cast<int64_t>(wallet_and_xp::Wallet::Instance()->AmountOf(currency));
    }
    static int64_t Coins() { return Balance(GameConfigManager::Instance->GetVirtualCurrency()); }
    // Fixes the slot the server picks, so that the prize is known to be 50 coins. Has to run
    // before the spin.
    void LandOnFiftyCoins() {
        phone.Server()([](backend::Backend& server) { server.Get<backend::Spinner>().pick = [](auto&) { return 1; }; });
    }
    void SpinForFree() {
        OpenProfile();
        phone.Tap("FREE SPIN");
        phone.Tap("FREE");
    }
    // Waits until the widget exists and can be touched, as a popup or a page still moving may lie
    // over it. The list is checked for being empty before its first element is used.
    void OpenLadder() {
        phone.WaitFor("the ladder's widget", [] {
            auto widgets = FindAll<AdsWidgetUi>();
            return !widgets.empty() && CanBeReached(widgets.front()->button);
        });
        phone.TapAt(MiddleOf(FindAll<AdsWidgetUi>().front()->button));
        phone.WaitForButton("Watch");
    }
    void Watch() {
        phone.Tap("Watch");
        phone.Tap("Collect");
        // Gives the reward time to be booked, since callers compare balances right after this.
        phone.Run(6);
    }
};

}

TEST_F(VideosStory, EachVideoOnTheHomePageBringsTheNextRewardUntilTheLadderIsClimbed) {
    phone.Run(3);
    ExpectNoScreenFaults("home-with-widgets");
    int64_t coins = Coins(), tickets = Balance("TICKETS"), gems = Balance("SEASONAL");
    OpenLadder();
    ExpectNoScreenFaults("ladder-1");
    Watch();
    EXPECT_EQ(Coins(), coins + 50);
    OpenLadder();
    ExpectNoScreenFaults("ladder-2");
    Watch();
    EXPECT_EQ(Balance("TICKETS"), tickets + 2);
    // The third step pays twice: 100 coins, which with the first 50 make 150, and one SEASONAL.
    // After it the ladder has no more to offer, so its button can no longer be reached.
    OpenLadder();
    Watch();
    EXPECT_EQ(Coins(), coins + 150);
    EXPECT_EQ(Balance("SEASONAL"), gems + 1);
    EXPECT_FALSE(CanBeReached(FindAll<AdsWidgetUi>().front()->button));
    ExpectNoScreenFaults("home-ladder-climbed");
}

TEST_F(VideosStory, WhoComesBackTheNextDaySeesTheFirstRewardOfTheLadder) {
    auto picture = [] { return FindAll<AdsWidgetUi>().front()->picture->sprite->name; };
    phone.Run(3);
    std::string first = picture();
    // Goes through the return twice, on the home page and on another tab, because the picture must
    // be right even if the widget was out of sight when the app came back.
    for (bool isAtHome : {true, false}) {
        OpenLadder();
        Watch();
        EXPECT_NE(picture(), first);
        if (!isAtHome) phone.Tap("Quests"), phone.Run(1);
        phone.App().Focus(false);
        // Both clocks have to move, the phone's and the server's, or the two would disagree about
        // the day. The cast gives both elements the same type, which the braced list needs.
        for (App* app : {static_cast<App*>(&phone.App()), &phone.Server().GetApp()})
            app->clock.utc += std::chrono::hours(9);
        phone.App().Focus(true);
        if (!isAtHome) phone.PressBack();
        phone.Run(1);
        EXPECT_EQ(picture(), first) << isAtHome;
    }
}

TEST_F(VideosStory, AVideoThatEndsWithoutANetworkPaysWhenThatIsBack) {
    int64_t coins = Coins();
    OpenLadder();
    phone.Tap("Watch");
    // Waits until the video is on the screen, so that the network is lost during it and not
    // before. The reward is then reported late, and must arrive without another tap once the
    // network is back.
    phone.WaitForText("ACE OF STRINGS");
    phone.SetOffline(true);
    phone.WaitForText("Still Processing");
    ExpectNoScreenFaults("ladder-late");
    phone.Tap("OK");
    phone.SetOffline(false);
    phone.WaitFor("the reward", [&] { return Coins() == coins + 50; });
}

TEST_F(VideosStory, AFreeGiftWaitsOnTheProfileAndComesBack) {
    int64_t coins = Coins();
    OpenProfile();
    ExpectNoScreenFaults("profile-gift");
    phone.Tap("CLAIM");
    phone.Run(1);
    EXPECT_EQ(Coins(), coins + 40);
    ExpectNoScreenFaults("profile-gift-taken");
    // A fresh start has to remember that the gift was taken: nothing held in memory is left, and
    // CLAIM must not be offered again.
    phone.Restart();
    phone.WaitForButton("QUICK PLAY");
    OpenProfile();
    EXPECT_FALSE(phone.Shows("CLAIM"));
}

TEST_F(VideosStory, AVideoDoublesAPrizeOfTheWheel) {
    LandOnFiftyCoins();
    int64_t coins = Coins();
    SpinForFree();
    phone.WaitForButton("Double it");
    ExpectNoScreenFaults("wheel-double");
    // The wheel's 50 coins and the same again for the video make 100. The claim must be reported
    // exactly once.
    phone.Tap("Double it");
    phone.Run(12);
    EXPECT_EQ(Coins(), coins + 100);
    EXPECT_EQ(Reported("str_field1=multiplier_claim_reward"), 1u);
}

TEST_F(VideosStory, AVideoDoublesTheFinalRewardToo) {
    // Leaves the campaign one spin short of its end, so the next spin also brings the final
    // reward. The user's id is taken on the phone before the code runs at the server.
    phone.Server()([me = authentication::UserService::GetUserId()](backend::Backend& server) {
        auto& wheel = server.Get<backend::Spinner>();
        wheel.Of(me).spinsInCampaign = wheel.Campaign().totalProgression - 1;
    });
    LandOnFiftyCoins();
    int64_t coins = Coins();
    SpinForFree();
    // Takes the wheel's 50 as they are; only the final 500 are doubled, hence 50 + 2 * 500.
    phone.Tap("CLAIM");
    phone.WaitForText("Mega Reward");
    phone.Tap("Double it");
    phone.Run(12);
    EXPECT_EQ(Coins(), coins + 50 + 2 * 500);
}

TEST_F(VideosStory, AVideoThatTheServerRefusesLeavesThePrizeAsItIs) {
    LandOnFiftyCoins();
    int64_t coins = Coins();
    SpinForFree();
    phone.WaitForButton("Double it");
    // The server stops believing in videos after the spin has been paid. The refused doubling may
    // cost neither the first 50 coins nor the way back to the home page.
    phone.Server()([](backend::Backend& server) { server.GetRules().believesVideos = false; });
    phone.Tap("Double it");
    phone.WaitForText("Oops...");
    phone.Run(3);
    phone.Tap("Ok");
    phone.Tap("‹");
    phone.WaitForButton("Home");
    EXPECT_EQ(Coins(), coins + 50);
}

TEST_F(VideosStory, AVideoAtTheWheelThatEndsWithoutANetworkPaysWhenThatIsBack) {
    LandOnFiftyCoins();
    int64_t coins = Coins();
    SpinForFree();
    phone.Tap("Double it");
    phone.WaitForText("ACE OF STRINGS");
    // The same loss of network as on the ladder, but at the wheel. Its message has to appear
    // within 9 seconds, and the second 50 must follow by itself later.
    phone.SetOffline(true);
    phone.WaitFor("a word about it", [&] { return phone.Shows("Still Processing"); }, 9);
    phone.Tap("OK");
    phone.SetOffline(false);
    phone.WaitFor("the second half", [&] { return Coins() == coins + 100; });
    phone.Tap("‹");
    phone.WaitForButton("Home");
}

TEST_F(VideosStory, WhereAFreeSpinCostsAVideoTheWheelTurnsOnlyAfterIt) {
    using core::FakeCloudPlatform;
    // The placement has to be set before the profile is opened, and its CtaText becomes the text
    // of the button. The casts rely on the fixture running with the fake platform and the fake
    // network.
    std::static_pointer_cast<FakeCloudPlatform>(*core::CloudPlatform::Current)
        ->settings.active["ads_location_placement_data"] =
        R"({"spinner_ad_entry": {"PlacementId": "wheel_entry", "CtaText": "WATCH"}})";
    auto videos = std::static_pointer_cast<FakeVideoNetwork>(*VideoNetwork::Current);
    LandOnFiftyCoins();
    OpenProfile();
    phone.Tap("FREE SPIN");
    // A video that cannot be shown must not turn the wheel, so no slot may have been asked for.
    // With the failure taken away, the same button leads to a prize.
    videos->showFailure = "broken";
    phone.Tap("WATCH");
    phone.Tap("OK");
    EXPECT_EQ(phone.CountCalls("getSelectedSpinSlot"), 0u);
    videos->showFailure.reset();
    phone.Tap("WATCH");
    phone.Tap("CLAIM");
    EXPECT_EQ(phone.CountCalls("is_ad=True"), 2u);
}

TEST_F(VideosStory, AnAppThatIsKilledInTheMiddleOfAVideoIsAsBeforeIt) {
    int64_t coins = Coins();
    core::AudioManager& audio = *core::AudioManager::Instance();
    // Copies the volumes before the video starts. The manager belongs to the app that is killed
    // below, so it has to be fetched again after the launch; whatever a running video does to the
    // sound must not outlive it.
    std::vector<float> volumes{audio.MusicAudioVolume, audio.SfxAudioVolume};
    OpenLadder();
    phone.Tap("Watch");
    phone.WaitForText("ACE OF STRINGS");
    // Back must not close a running video.
    phone.PressBack();
    phone.Run(1);
    EXPECT_TRUE(phone.Shows("ACE OF STRINGS"));
    // The next launch finds the files as they are at this moment, in the middle of the video.
    // Nothing has been paid yet, and the ladder must still offer its first 50 coins.
    phone.Kill(phone.ReadFiles());
    phone.Launch();
    phone.WaitForButton("QUICK PLAY");
    core::AudioManager& again = *core::AudioManager::Instance();
    EXPECT_THAT(volumes, ElementsAre(again.MusicAudioVolume, again.SfxAudioVolume));
    EXPECT_EQ(Coins(), coins);
    OpenLadder();
    Watch();
    EXPECT_EQ(Coins(), coins + 50);
}
