// A player who goes from feature to feature, in a hurry and on a bad network.

#include <random>
#include <set>

#include "engine/device/Device.h"
#include "engine/input/Screen.h"
#include "engine/scene/World.h"
#include "game/authentication/UserService.h"
#include "game/backend/story/Story.h"
#include "game/backend/wallet/Progress.h"
#include "game/backend/wallet/SampleAccount.h"
#include "game/backend/wallet/Wallets.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/utilities/Utility.h"
#include "game/fue/guide/Guide.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/events/select/EventModeSelectCard.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/messaging/LSMessageService.h"
#include "game/onboarding/controller/OnBoardingController.h"
#include "game/story/FirstVisit.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopupBase.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/Mutate.h"
#include "tests/support/PlayEvent.h"

using namespace launchpad;
using authentication::UserService;
using backend::Backend;

namespace {

// Written just as Stack() writes them, from the top panel down, so that they can be compared with
// it as text.
constexpr const char *Lobby = "LaunchpadPanel", *List = "EventModeSelectPanel over LaunchpadPanel",
                     *Tournament = "TournamentLobbyPanel over EventModeSelectPanel over LaunchpadPanel";

// Asks whether a touch would get to the button, so one that can be read but lies below something
// else doesn't count.
bool Offers(const char* button) { return CanBeReached(ControlReading(button)); }
std::string Stack() { return Join(PanelManager::GetStack(), " over "); }
std::string Sight() { return Stack() + ": " + Join(ShownTexts(), " | "); }
// The balance as the app knows it, not as the back end has booked it. A test that changes the back
// end has to give the news time to arrive.
int Coins() { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); }

// Can be called again and again during one match: PlayBadly is skipped as long as an AutoPlayer is
// there.
void PlayBadlyOnce() {
    if (FindAll<match::AutoPlayer>().empty()) PlayBadly();
}

// The player starts in the lobby with short matches and goes through the screens by the texts of
// their buttons. ShowCard and TapCard begin at the lobby or the list of events, Lose plays a match
// to its result, WhereHeLands names the stack after it, and GoHome proves that a way back exists,
// as it throws when it finds none. The back end runs within the test, which can change its data or
// step its clock by phone.Server().
class Roaming : public testing::Test {
protected:
    explicit Roaming(const std::string& number = TestPhone::Number, bool isGuided = false) {
        if (isGuided) {
            phone.Guide();
            // He has had his lesson.
            FakeCloudPlatform::Use()->settings.fetched["fue_gameplay"] = "";
        }
        ShortenMatches(phone, [](Json& event) {
            Json game = event["game"], parameters = game["gameSpecificParams"];
            // Only an event with a target has this entry; others keep their parameters. The change
            // is put back from the inside out: target into parameters, parameters into game, game
            // into event.
            if (Json target = parameters["bullsEyeMatchData"]; !target.IsNull())
                parameters.Set("bullsEyeMatchData", target.Set("totalTime", 3));
            event.Set("game", game.Set("gameSpecificParams", parameters));
        });
        LaunchAsRegular(phone, number);
        story::FirstVisit::End();
    }

    // The top panel alone isn't enough, as the shop and the contests are pages of the same
    // LaunchpadPanel. Only the home page offers all five buttons, and they can't be reached while
    // something covers them.
    bool IsAtHome() const {
        return PanelManager::TopPanel() == PanelType::LaunchpadPanel && phone.Shows(UserService::GetUserName()) &&
               std::ranges::all_of(std::array{"Contests", "Ranks", "Events", "Story", "QUICK PLAY"}, Offers);
    }
    void StepBack() {
        // Home without Ranks and without "‹" means another page of the lobby, such as the
        // contests, which the footer leaves. Anywhere else the phone's own back button is pressed.
        bool isOnOtherPage = Offers("Home") && !Offers("Ranks") && !Offers("‹");
        isOnOtherPage ? phone.TapAt(MiddleOf(ControlReading("Home"))) : phone.PressBack();
    }
    /// Answers how many steps it took.
    int GoHome() {
        // Looks before it steps, so a player who is at home already gets 0. From the list of
        // events the first look fails, one step back follows, and the second look answers 1. Five
        // looks without success end in the exception, which tells what is on the screen.
        for (int steps = 0; steps < 5; ++steps, StepBack()) {
            phone.Run(1.6);
            if (PanelManager::TopPanel() == PanelType::StoryPanel) phone.WaitForButton("‹");
            if (IsAtHome()) return steps;
        }
        throw std::runtime_error("No way leads home from " + Sight());
    }
    Ref<EventModeSelectCard> ShowCard(const std::string& name) {
        // Opens the list only from the bare lobby. On the list itself the tap is skipped, so the
        // method also works right after a match that led back there.
        if (Stack() == Lobby) phone.Tap("Events");
        phone.WaitForButton("‹");
        phone.Run(0.8);
        return LabelReading(name)->Owner().GetInParents<EventModeSelectCard>();
    }
    void TapCard(const std::string& name) { phone.TapAt(MiddleOf(ShowCard(name)->playButton)); }
    void Lose() {
        WaitForCourt(phone);
        PlayBadlyOnce();
        WaitForResult(phone);
    }
    std::string WhereHeLands() {
        // First the scene of the menu has to be back, then its loading screen gone and a button in
        // reach. Read earlier, the stack could still be half built.
        phone.WaitFor("the main menu", [] { return Scenes::Active().index >= 0; });
        phone.WaitFor("a way on",
                      [] { return !LoadingScreen::IsLoadingActive() && (Offers("‹") || Offers("Contests")); });
        return Stack();
    }
    // Cuts the network and also tells the app so. Tests that call phone.SetOffline alone leave
    // reachability as it was, so the app notices only by calls that fail.
    void SetOnline(bool online) {
        phone.SetOffline(!online);
        Device::Current->reachability = online ? Reachability::LocalNetwork : Reachability::NotReachable;
    }
    void WaitForChannel() {
        phone.WaitFor("the channel", [] { return messaging::LSMessageService::Instance()->Connected(); }, 120);
    }

    TestPhone phone{TestPhone::Wire::Memory, {.hasTraders = true}};
};

TEST_F(Roaming, TwoTapsOnTheHomePageOpenOneScreen) {
    constexpr std::pair<const char*, const char*> pairs[] = {
        {"Events", "Story"},   {"Events", "News"},     {"Story", "QUICK PLAY"}, {"Ranks", "Change champ"},
        {"Ranks", "Contests"}, {"News", "QUICK PLAY"}, {"QUICK PLAY", "Ranks"}, {"Contests", "QUICK PLAY"}};
    for (auto [first, second] : pairs)
        for (bool isInOneFrame : {true, false}) {
            SCOPED_TRACE(Fill("{0} and {1}, in one frame: {2}", first, second, isInOneFrame));
            // Both places are measured before the first tap, since the second button may be
            // covered by then. Its tap goes to the old place all the same, as a hasty finger's
            // would.
            Vec2 one = phone.WaitForButton(first), other = phone.WaitForButton(second);
            isInOneFrame ? phone.TapWithTwoFingers(one, other) : (phone.TapAt(one), phone.TapAt(other));
            // One step leads home from one screen. If both had opened, one above the other, it
            // would take two.
            EXPECT_LE(GoHome(), 1);
        }
}

TEST_F(Roaming, EachWayOutOfAResultLeadsWhereTheMatchWasChosenButTheHomeButton) {
    std::string id = UserService::GetUserId();
    // With 90 points the next match is enough for level 2, so the ways out are also tried after a
    // result that brings a new level.
    phone.Server()([&](Backend& backend) { backend.Get<backend::Progress>().Of(id).xp.points = 90; });
    TapCard("Friendly Rally");
    Lose();
    ASSERT_EQ(wallet_and_xp::XP::Level(), 2);
    phone.Tap("NEW MATCH");
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    phone.Run(1.5);
    // The search was begun from a result, yet leaving it leads to the list, where the match was
    // first chosen.
    phone.PressBack();
    EXPECT_EQ(WhereHeLands(), List);

    TapCard("Ace Chase");
    Lose();
    phone.Tap("NEW MATCH");
    Lose();
    phone.Tap("CONTINUE");
    // A tournament's match goes back to the tournament's own lobby, also after a second match
    // begun from the result.
    EXPECT_EQ(WhereHeLands(), Tournament);

    phone.Tap("PLAY NOW");
    Lose();
    // The button is taken from the panel itself. It is the exception of the test: it leads to the
    // lobby though the match was chosen in the tournament.
    phone.TapAt(MiddleOf(PanelManager::LastShownPanel().As<battle::ResultScreenPanelBase>()->homeButton));
    EXPECT_EQ(WhereHeLands(), Lobby);

    TapCard("Friendly Rally");
    WaitForCourt(phone);
    phone.Run(8);
    // The network goes during the match and comes back only on the result, so the end of the match
    // is reached without it.
    SetOnline(false);
    WaitForResult(phone);
    SetOnline(true);
    phone.PressBack();
    EXPECT_EQ(WhereHeLands(), List);
    EXPECT_EQ(GoHome(), 1);
}

TEST_F(Roaming, WhateverTheServerAnswersEveryScreenLeadsBackAndNothingIsPaid) {
    for (const char* text : {"Error", "can't be read"}) phone.Expect(text);
    // Three ways to fail: no answer at all, an error of the server, and an answer that claims
    // success but holds a web page instead of data.
    for (WebResponse failure : {WebResponse{.status = 0}, {.status = 500}, {.status = 200, .body = "<html>"}}) {
        phone.Web().On("", "https://", failure);
        for (const char* button : {"Story", "Ranks", "News", "Contests"}) phone.Tap(button), GoHome();
        TapCard("Ace Chase");
        // One step is enough, so the tournament didn't open and the player is still on the list.
        EXPECT_EQ(GoHome(), 1);
    }
    // The tap on the card must not have taken a fee for a match that could not begin.
    EXPECT_EQ(Coins(), 500);
}

TEST_F(Roaming, AnAppThatIsKilledInATournamentHasUsedOneEntryAndGoesOn) {
    TapCard("Ace Chase");
    WaitForCourt(phone);
    phone.Run(4);
    // The files are handed back to the phone, so the app starts again with all it had stored and
    // the player is still signed in.
    phone.Kill(phone.ReadFiles());
    phone.Launch();
    phone.WaitForButton("Contests");
    TapCard("Ace Chase");
    Lose();
    EXPECT_TRUE(phone.Shows("RE-ENTRIES LEFT: 1"));
    // Two matches were begun, the killed one and the one after it. Their payments of 20 and 30
    // leave 450.
    EXPECT_EQ(Coins(), 500 - 20 - 30);
    // Seven minutes pass for the server, but only 420 times 0.01, about four seconds, for the
    // phone.
    for (int second = 0; second < 420; ++second) phone.Server().Step(1), phone.Run(0.01);
    EXPECT_GT(Coins(), 500 - 20 - 30) << "the match that was left doesn't hold up the prizes";
}

TEST_F(Roaming, NothingOfAGuestIsLeftInTheListOrOnTheMap) {
    // Kept before the phone is emptied, to know the player again when he comes back to his
    // account.
    std::string name = UserService::GetUserName(), id = UserService::GetUserId();
    phone.Server()([&](Backend& backend) {
        backend.Get<backend::Story>().Of(id).progression = {2, 3};
        backend.Get<backend::Progress>().Of(id).xp.points = 10;
    });
    // No files are handed back, so the app starts as if newly installed and nobody is signed in.
    phone.Kill({});
    FakeCloudPlatform::Use()->settings.fetched["fue_experience"] =
        R"({"fue_experience": [{"guest_login_at_start": true, "existing_account_cta": "Switch"}]})";
    phone.Launch();
    phone.WaitForButton("Contests");
    story::FirstVisit::End();
    Utility::SetFueMatchCompleted();
    // The guest opens the map and the ranks and then uses an attempt in a tournament, so that
    // there is something of his which could be left behind.
    for (const char* button : {"Story", "Ranks"}) phone.Tap(button), GoHome();
    TapCard("Ace Chase");
    Lose();
    phone.Tap("CONTINUE");
    GoHome();

    onboarding::OnBoardingController::Instance()->ContinueWithSMS("profile", "login");
    phone.EnterNumberAndCode();
    phone.Tap("Switch");
    phone.WaitForText(name);
    EXPECT_EQ(GoHome(), 0);
    // The account still has its 500 coins and, below, all three attempts. Lower numbers would be
    // those of the guest, who has played.
    EXPECT_EQ(Coins(), 500);
    phone.Tap("Events");
    phone.WaitForText("Attempts: 3");
    EXPECT_EQ(GoHome(), 1);
    phone.Tap("Story");
    phone.WaitForText("Owl Hill");
}

TEST_F(Roaming, TheLobbyIsThereAgainAfterTheWalletAndTheListOfEvents) {
    phone.Tap("Events");
    GoHome();
    auto counters = FindAll<Control>();
    // The counter is known by the name of the object above it. An object at the top of the scene
    // has no parent, so that is asked first.
    auto cash = std::ranges::find_if(counters, [](const auto& control) {
        return control->Owner().Parent() && control->Owner().Parent()->name == "RealCurrency";
    });
    ASSERT_NE(cash, counters.end());
    // Measured while the lobby is in full view. The tap on it comes right after the one on Events,
    // so the wallet and the list both open.
    Vec2 place = MiddleOf(*cash);
    phone.Tap("Events");
    phone.TapAt(place);
    for (int panel = 0; panel < 2; ++panel) phone.PressBack(), phone.Run(1);
    EXPECT_TRUE(IsAtHome()) << Sight();
}

TEST_F(Roaming, ATournamentsPageThatWasOpenDoesNotCoverItsNextMatch) {
    phone.TapAt(MiddleOf(ShowCard("Ace Chase")->Owner().FindBelow("Button i")));
    phone.Tap("PLAY NOW");
    Lose();
    phone.Tap("NEW MATCH");
    WaitForCourt(phone);
    phone.Run(2);
    // This text belongs to the tournament's page. Seen two seconds into the match, it would mean
    // that the page has come back above the court.
    EXPECT_FALSE(phone.Shows("Result Pending"));
}

TEST_F(Roaming, AnEventsPageThatHeLeftByTheHomeButtonStaysAway) {
    phone.TapAt(MiddleOf(ShowCard("Friendly Rally")->Owner().FindBelow("Button i")));
    phone.Tap("INVENTORY");
    phone.WaitForButton("Info");
    phone.TapAt(MiddleOf(PanelManager::LastShownPanel().As<character::CharacterInfoPanel>()->homeButton));
    // A search that is begun and left brings the lobby up anew. The event's page, left by the home
    // button before, must not be opened again with it.
    phone.Tap("QUICK PLAY");
    phone.Tap("×");
    phone.Run(2);
    EXPECT_TRUE(IsAtHome()) << Sight();
}

TEST_F(Roaming, AnEventsPageThatAnotherScreenHasCoveredIsNotShownEmptyAfterASearch) {
    phone.TapAt(MiddleOf(ShowCard("Friendly Rally")->Owner().FindBelow("Button i")));
    phone.Tap("INVENTORY");
    phone.WaitForButton("Info");
    // The link puts the list above the champ and the event's page. After the search only the list
    // and the lobby may be left, with no trace of the covered page.
    DeeplinkManager::Instance()->HandleDeeplink({"/EventSelection", {}, "offer"});
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    TapCard("Friendly Rally");
    phone.Tap("×");
    EXPECT_EQ(WhereHeLands(), List);
}

TEST_F(Roaming, WhoLeavesHisChampWithoutANetworkIsOnThePageThatHeSees) {
    phone.Tap("Contests");
    phone.Run(1);
    phone.Tap("Champs");
    phone.WaitForButton("Info");
    SetOnline(false);
    phone.PressBack();
    phone.Run(1.5);
    EXPECT_FALSE(phone.Shows("QUICK PLAY")) << Sight();
    // The champ was opened from the contests, so the step back ends there. What the app takes for
    // the current page must match what is seen, also without a network.
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::EventSelection);
}

/// More than an hour later the player looks at his phone, first in a lift and then outside.
TEST_F(Roaming, TheChannelComesBackAfterARenewalOfTheTokensThatHadNoNetwork) {
    constexpr int Seconds = 3700;
    phone.App().Pause(true);
    phone.SetOffline(true);
    // The back end's clock goes on second by second, while both clocks of the paused phone are
    // moved at once below. All have to move by the same 3700 seconds, or the two sides would
    // disagree on the age of the tokens.
    for (int second = 0; second < Seconds; ++second) phone.Server().Step(1);
    phone.App().clock.utc += std::chrono::seconds(Seconds);
    phone.App().clock.realTime += Seconds;
    phone.App().Pause(false);
    // Three seconds awake without a network let the renewal fail before the network returns.
    phone.Run(3);

    phone.SetOffline(false);
    WaitForChannel();
    // A match needs the channel, so getting to the court shows that it works again and isn't only
    // called connected.
    phone.Tap("QUICK PLAY");
    WaitForCourt(phone);
}

TEST_F(Roaming, ABalanceThatChangedInATunnelIsSeenBehindIt) {
    phone.SetOffline(true);
    phone.Run(40);
    // Credited while the channel is cut, so no message about it gets through. The app has to learn
    // the new balance, 500 and 40, once it is connected again.
    phone.Server()([id = UserService::GetUserId()](Backend& backend) {
        backend.Get<backend::Wallets>().Credit(id, "cup", {.virtuals = {{40, "COINS"}}});
    });
    phone.SetOffline(false);
    WaitForChannel();
    phone.Run(1);
    EXPECT_EQ(Coins(), 540);
}

TEST_F(Roaming, AFeeThatARestartedBackEndGivesBackIsSeen) {
    for (const char* text : {"Failed From on", "LS msg failed"}) phone.Expect(text);
    TapCard("Club Match");
    WaitForCourt(phone);
    phone.Run(4);
    EXPECT_EQ(Coins(), 400);
    // The match that the player is in is lost to the back end, which gives back the fee of 100. He
    // still gets to a result, and the balance rises from 400 to 500 once the channel is up.
    phone.Server().Kill(), phone.Server().Restart();
    WaitForResult(phone);
    WaitForChannel();
    phone.Run(1);
    EXPECT_EQ(Coins(), 500);
}

/// Taps anything, at any moment, while the network comes, goes and stalls.
class Impatience : public Roaming, public testing::WithParamInterface<size_t> {
protected:
    /// One is new, one is rich and looks most at what he owns and could buy, and one is led by the hand.
    Impatience() : Roaming(IsCollector() ? "5550100097" : TestPhone::Number, GetParam() % 3 == 2) {
        // The seed's rest after division by 3 chooses the player: 3 gives the new one, 4 the rich
        // one and 5 the one who is led. Only the rich one gets the deposit.
        if (!IsCollector()) return;
        phone.Server()([id = UserService::GetUserId()](Backend& backend) {
            backend.Get<backend::Wallets>().Book(id, "test", {.currency = "QEL", .deposit = 100'000}, "Test");
        });
    }
    ~Impatience() override {
        if (std::getenv("SEEN")) fmt::print("seen: {}\n", Join(std::vector(seen.begin(), seen.end()), " "));
    }
    // Static, as the constructor asks it before the base class has been built.
    static bool IsCollector() { return GetParam() % 3 == 1; }
    /// With SEEN set, it tells at its end where it has been.
    void Remember() {
        seen.insert(EnumName(PanelManager::TopPanel()));
        seen.insert("page:" + EnumName(*UiManager::CurrentUiPage));
        for (const auto& popup : FindAll<PopupBase>()) seen.insert("popup:" + popup->Owner().name);
    }
    void VisitCollection() {
        const char* button = std::array{"Champs", "Market", "Inventory", "Shop"}[luck() % 4];
        if (IsCollector() && Offers(button)) phone.TapAt(MiddleOf(ControlReading(button)));
    }
    Vec2 AnyControl() {
        // When the guide waits for a certain tap, about every second one goes there. Otherwise a
        // player who is led would hardly get on.
        if (auto wanted = fue::Guide::WantedTap(); wanted && luck() % 2) return *wanted;
        auto controls = FindAll<Control>();
        std::erase_if(controls, [](const auto& control) {
            float x = MiddleOf(control).x; // a page that slides in is still beside the screen
            return x < 0 || x > static_cast<float>(Screen::Current->width) || !CanBeReached(control);
        });
        // Header and footer lead away from what he owns.
        bool stays = IsCollector() && luck() % 4 != 0;
        // In about three of four taps the rich player keeps to the middle of the screen. At a
        // height of 2000, controls above 240 or below 1760 are left out.
        if (stays)
            std::erase_if(controls, [](const auto& control) {
                float y = MiddleOf(control).y / Screen::Current->height;
                return y < 0.12f || y > 0.88f;
            });
        // With no control left he taps a fixed place, which also avoids a division by zero.
        return controls.empty() ? Vec2(500, 1000) : MiddleOf(controls[luck() % controls.size()]);
    }
    // Does nothing outside a match. In one, it sees to it that somebody plays and lets four
    // seconds pass, so that matches end while he goes on tapping.
    void PlayOn() {
        if (PanelManager::TopPanel() != PanelType::GamePlayPanel) return;
        PlayBadlyOnce();
        phone.Run(4);
    }
    void TryToLeave() {
        // The order matters: first the tap that the guide waits for, then the buttons of popups,
        // of which the first one in reach is taken, and only then a step back.
        if (auto wanted = fue::Guide::WantedTap()) return phone.TapAt(*wanted);
        for (const char* text : {"Ok", "OK", "Okay", "OKAY", "COLLECT", "Collect", "CLAIM", "Skip", "Retry", "Cancel",
                                 "×", "UNLOCK FOR 100", "Tap to open", "Next", "Continue"})
            if (Offers(text)) return phone.TapAt(MiddleOf(ControlReading(text)));
        // A tooltip goes only at a touch beside it.
        Stack() == Lobby&& luck() % 3 == 0 ? phone.TapAt({5, 1700}) : StepBack();
    }

    // The same seed gives the same numbers on every platform, as the standard fixes this
    // generator. One more or one fewer draw anywhere changes the rest of the run.
    std::mt19937 luck{static_cast<unsigned>(GetParam())};
    std::set<std::string> seen;
};

TEST_P(Impatience, LeavesAWayHome) {
    for (const char* text : {"Error while downloading the image", "Failed", "failed with status code"})
        phone.Expect(text);
    const std::pair<int, std::function<void()>> deeds[] = {
        {9, [&] { phone.TapAt(AnyControl()); }},
        {1, [&] { phone.TapWithTwoFingers(AnyControl(), AnyControl()); }},
        {2, [&] { phone.PressBack(); }},
        {6, [&] { phone.Run(luck() % 2 ? 0.2 : 1.2); }},
        {1, [&] { luck() % 2 ? phone.Web().Hold() : phone.Web().Release(); }},
        {1, [&] { SetOnline(luck() % 4 != 0); }},
        {IsCollector() ? 6 : 0, [&] { VisitCollection(); }}};
    std::vector<std::function<void()>> lots;
    // Each deed goes in as often as its weight says, so an even draw follows the weights. Without
    // the collector's six there are 20 lots, and 9 of them are a single tap.
    for (const auto& [weight, deed] : deeds) lots.insert(lots.end(), weight, deed);
    // A step back in the lobby may quit the app, which ends the turns early and counts as a way
    // out below.
    for (int turn = 0; turn < 150 && !phone.App().Quitting(); ++turn)
        lots[luck() % lots.size()](), Remember(), PlayOn();

    // The promise holds only with a working network, so it is restored and the held calls are let
    // go before the way home is looked for.
    SetOnline(true);
    phone.Web().Release();
    for (int tries = 0; tries < 60; ++tries, TryToLeave()) {
        phone.Run(2);
        if (IsAtHome() || phone.App().Quitting()) return;
        PlayOn();
    }
    // Reached only when all 60 tries have failed. The seed in the picture's name tells which run
    // to repeat.
    SavePictureIfAsked("lost-" + std::to_string(GetParam()));
    ADD_FAILURE() << Sight();
}

// Each number is a seed. Any three in a row cover all three kinds of player.
INSTANTIATE_TEST_SUITE_P(Luck, Impatience, testing::Range<size_t>(0, Rounds(3)));

}
