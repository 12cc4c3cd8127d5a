// Links, wherever the player is when he follows them.

#include "engine/ui/Control.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/core/platform/Engagement.h"
#include "game/gear/GearModelInfo.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/header/CurrencyHeader.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/story/FirstVisit.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "tests/support/PlayEvent.h"

using namespace launchpad;

namespace {

// Each test begins with a regular player in the lobby, his first visit over and a second gone. A
// link then comes in by one of two ways, Follow or FollowCampaign, at a moment that the test picks
// by running the phone for a given time. What counts afterwards is the stack of panels, the
// current page, the light on the stage and whether the usual buttons still react.
class Links : public testing::Test {
protected:
    Links() {
        ShortenMatches(phone);
        LaunchAsRegular(phone);
        story::FirstVisit::End();
        phone.Run(1);
    }

    static void Follow(const char* link) { DeeplinkManager::Instance()->HandleDeeplink({link, {}, "offer"}); }
    // A campaign names its target by a bare word such as "Leaderboard", not by a path with a
    // slash, and comes in through Engagement instead of the DeeplinkManager.
    static void FollowCampaign(const char* url) {
        (*Engagement::Current)->OnInAppClicked({.navigation = Engagement::InAppCampaign::Navigation{"screen", url}});
    }
    // Asks the camera of the lobby's carousel, so it may be called only while a LaunchpadHandler
    // exists.
    static bool IsStageLit() {
        return (*LaunchpadHandler::Instance)->characterScroller->carousel->camera->ActiveAndEnabled();
    }
    static bool IsPageActive() { return LaunchpadPanel::Registered()->CurrentTab()->Owner().ActiveInHierarchy(); }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(Links, LeadAwayFromAPageAlsoWhileItSlidesInAndBackToIt) {
    constexpr std::tuple<const char*, PanelType, UiPage> links[] = {
        {"/CharacterInventory", PanelType::CharacterInfoPanel, UiPage::CharacterInfo},
        {"/EventSelection", PanelType::EventModeSelectPanel, UiPage::EventSelection},
        {"/Quests", PanelType::ChallengeLobbyPanel, UiPage::Quests}};
    // Six rounds: each link is followed once right after the tap, while the shop still slides in,
    // and once a second later, when it has come to rest.
    for (auto [link, panel, page] : links)
        for (double seconds : {0, 1}) {
            SCOPED_TRACE(fmt::format("{} after {} s", link, seconds));
            phone.Tap("Shop");
            phone.Run(seconds);
            Follow(link);
            phone.WaitForPanel(panel);
            phone.Run(1);
            // The page below must be switched off while the link's screen is open, and step back
            // must switch it on again.
            EXPECT_FALSE(IsPageActive());
            EXPECT_EQ(*UiManager::CurrentUiPage, page);
            phone.PressBack();
            phone.Run(1);
            EXPECT_TRUE(IsPageActive());
            // The player was in the shop, so one step back has to end there and not on the home
            // page. The page on show and CurrentUiPage are checked apart, since one could come
            // back without the other.
            EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::SeasonalShop);
            phone.Tap("Home");
            phone.Run(1);
        }
}

// Doesn't use the fixture, whose player is already signed in. Each round needs a new phone that
// still asks for a number.
TEST(SignedOut, APlayerFollowsALinkOnceHeHasSignedIn) {
    constexpr std::pair<const char*, UiPage> links[] = {{"/EventSelection", UiPage::EventSelection},
                                                        {"/SeasonalShop", UiPage::SeasonalShop}};
    for (auto [link, page] : links) {
        SCOPED_TRACE(link);
        TestPhone phone;
        phone.Launch();
        phone.WaitForButton("Continue with phone number");
        // The link comes while nobody is signed in. It has to be kept through the whole sign-in
        // and followed afterwards, without being given again.
        DeeplinkManager::Instance()->HandleDeeplink({link, {}, "offer"});
        phone.Run(1);
        phone.SignIn();
        phone.WaitFor("the page", [page = page] { return *UiManager::CurrentUiPage == page; });
        phone.Run(1);
        // The list of events is a panel above the lobby and is left by a step back. The shop is a
        // page of the lobby itself, so the footer's Home leaves it.
        page == UiPage::EventSelection ? phone.PressBack() : phone.Tap("Home");
        phone.WaitForButton("QUICK PLAY");
    }
}

TEST_F(Links, ThatStartTheAppLeadToAScreenThatCanBeLeft) {
    for (const char* link : {"/Quests", "/EventSelection", "/CharacterInventory"}) {
        SCOPED_TRACE(link);
        phone.Restart();
        // After a tenth of a second the app is still starting, so the link has to wait for a lobby
        // that can carry its screen.
        phone.Run(0.1);
        Follow(link);
        // Two panels are the lobby and the link's screen above it. With the screen alone, "‹"
        // would have nothing to go back to.
        phone.WaitFor("its screen", [] { return PanelManager::GetStack().size() == 2; });
        phone.Tap("‹");
        phone.WaitForButton("QUICK PLAY");
        phone.Run(1);
        EXPECT_TRUE(IsStageLit());
    }
}

TEST_F(Links, FollowedWhileTheChampsAreLoadedLeaveTheFooterAtWork) {
    const std::function<void()> ways[] = {[] { Follow("/SeasonalShop"); }, [] { FollowCampaign("Leaderboard"); },
                                          [] { FollowCampaign("Shop"); }};
    for (const auto& follow : ways) {
        // The functions have no names, so the trace shows the index, 0 to 2, as the distance from
        // the start of the array. This works only because the loop takes references; a copy would
        // lie elsewhere.
        SCOPED_TRACE(&follow - ways);
        phone.Restart();
        phone.WaitFor("the lobby", [] { return PanelManager::TopPanel() == PanelType::LaunchpadPanel; });
        // The flag is held down by hand from a tenth of a second before the link until a second
        // after it. The two seconds that follow give whatever waited for the templates time to
        // happen.
        gear::GearModelInfo::AreAllTemplatesDataLoaded = false; // they take a second
        phone.Run(0.1);
        follow();
        phone.Run(1);
        gear::GearModelInfo::AreAllTemplatesDataLoaded = true;
        phone.Run(2);
        // The leaderboard has to be closed before the footer can be reached. The shop keeps the
        // footer in sight, so it needs no step back.
        if (*UiManager::CurrentUiPage == UiPage::Leaderboard) phone.PressBack();
        phone.Tap("Home");
        phone.WaitForButton("QUICK PLAY");
    }
}

TEST_F(Links, FollowedAsASearchIsLeftBeforeItsSceneHasOpenedLeaveTheFooterAtWork) {
    // The loop below moves in hundredths of a second, so that "×" is tapped as soon as it can be
    // reached, before the scene of the search has opened. The link then follows at once, while the
    // search is being left.
    phone.TapAt(MiddleOf(ControlReading("QUICK PLAY")));
    while (!CanBeReached(ControlReading("×"))) phone.Run(0.01);
    phone.TapAt(MiddleOf(ControlReading("×")));
    Follow("/CharacterInventory");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Tap("‹");
    phone.Tap("Shop");
}

TEST_F(Links, WaitForTheLobbyThatComesBackAfterASearch) {
    TapEvent(phone, "Friendly Rally");
    phone.Tap("×");
    // An empty stack marks the gap between the two scenes: the search is gone and the lobby isn't
    // there yet. A link given now has no panel to open above.
    phone.WaitFor("the way back", [] { return PanelManager::GetStack().empty(); });
    Follow("/Quests");
    phone.WaitForPanel(PanelType::ChallengeLobbyPanel);
    phone.Run(1);
    // The stack is listed from the top down. The lobby must lie below the quests, and only once.
    EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("ChallengeLobbyPanel", "LaunchpadPanel"));
}

/// Only the last one counts.
TEST_F(Links, WaitForTheEndOfAMatchAndItsResult) {
    phone.Tap("QUICK PLAY");
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    // The first of two links comes during the search, the second on the result. Quests must never
    // open, as the later link takes its place.
    Follow("/Quests");
    WaitForCourt(phone);
    PlayBadly();
    WaitForResult(phone);
    Follow("/CharacterInventory");
    phone.Run(1);
    // A second after the link the result is still on top: it waits until the player taps DONE.
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::ResultsScreenPanel);
    phone.Tap("DONE");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Run(1);
    EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("CharacterInfoPanel", "LaunchpadPanel"));
}

TEST_F(Links, AChampWhoseScreenAnotherOneHasCoveredIsSeenAgain) {
    phone.Tap("Champs");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    // Leads to the screen that is already open, which must stay as it is.
    Follow("/CharacterInventory");
    phone.Run(1);
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::CharacterInfo);
    Follow("/EventSelection");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.PressBack();
    phone.Run(1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::CharacterInfoPanel);
    // The list of events had covered the champ. When it goes, the camera has to be on again, or
    // his screen would be empty.
    EXPECT_TRUE(IsStageLit());
    phone.PressBack();
    phone.WaitForButton("QUICK PLAY");
}

/// What the lobby's counter of the tickets tells.
class TicketLinks : public Links {
protected:
    TicketLinks() {
        phone.Restart(); // he is past his first match, so it can be tapped
        phone.WaitForButton("QUICK PLAY");
    }
    // The counter is found through the header, as it has no fixed text to look for. The wait fails
    // if the tap doesn't reach it, so a call also checks that nothing lies above the counter.
    void OpenTooltip() {
        Ref<LaunchpadHeader> header = LaunchpadPanel::Registered()->Header;
        phone.TapAt(MiddleOf(header->currencyHeader->GetCurrency(CurrencyType::TicketCurrency)));
        phone.WaitFor("the tooltip", [&] { return header->ticketTooltipBlocker->ActiveInHierarchy(); });
    }
};

TEST_F(TicketLinks, CloseIt) {
    // The plus turns each lambda into a plain function pointer. Without it the two would have
    // different types and couldn't stand in one list.
    for (auto follow : {+[] { Follow("/CharacterInventory"); }, +[] { FollowCampaign("Leaderboard"); }}) {
        OpenTooltip();
        follow();
        phone.Tap("‹");
        phone.WaitForButton("QUICK PLAY");
    }
}

TEST_F(TicketLinks, FromBelowAPopupLeaveItAtWork) {
    phone.Tap("Champs");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Tap("Champs");
    phone.Tap("Sort and filter");
    phone.Run(0.4);
    // The link leads to a page of the lobby while the popup of the filter is open. The popup must
    // still close by its "×", and the footer and the ticket counter must react afterwards.
    Follow("/SeasonalShop");
    phone.Run(1);
    phone.Tap("×");
    phone.Tap("Home");
    phone.WaitForButton("QUICK PLAY");
    OpenTooltip();
}

/// The popup of a campaign comes from the network, at any moment.
TEST_F(Links, OfACampaignLeadFromAnyScreen) {
    phone.Tap("Contests");
    phone.Run(1);
    FollowCampaign("Leaderboard");
    phone.Run(1);
    phone.PressBack();
    phone.Run(1);
    // The leaderboard was opened from the contests, so the way back ends there, and the stage must
    // stay dark.
    EXPECT_FALSE(IsStageLit()) << "behind the contests";

    phone.Tap("Champs");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    FollowCampaign("Me");
    phone.Run(1);
    // "Me" is a page of the lobby, so the champ's panel has to leave the stack. Left there, it
    // would cover the profile.
    EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("LaunchpadPanel"));
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Profile);
    EXPECT_FALSE(IsStageLit());
    EXPECT_TRUE(CanBeReached(ControlReading("Home")));
}

}
