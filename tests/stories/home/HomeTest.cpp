/*
 * Plays the home page through a phone with a fake back end, from the first match of a new player
 * to locked buttons, quests, campaigns and the platform's own page. A test first shapes the events
 * or settings, then arrives, taps, and compares what is on screen with the battle flow, the panel
 * stack and the wallet. Much of that state is global, reached through static accessors and flags,
 * so a test that changes a flag has the page shown again where the page must take notice.
 */
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "game/backend/games/Events.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/platform/Engagement.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/platform/ShareSheet.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gear/GearAbilityManager.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/launchpad/home/PlayGroundTab.h"
#include "game/launchpad/home/QuickPlay.h"
#include "game/launchpad/home/selector/CharacterSelector.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/launchpad/lobby/QuickPlayHint.h"
#include "game/launchpad/spare/home/PlayGroundTab.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/build/Page.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"
#include "tests/support/TestSeasons.h"
#include "tests/support/Touch.h"

using namespace launchpad;
using battle::BattleFlowCoordinator;

namespace {

class Home : public testing::Test {
protected:
    /// The back end's only events, with the usual values for what they leave out.
    void ServeEvents(const char* events) {
        // Only the "events" field of the content file is replaced, the rest of it stays. The tests
        // call this before they arrive, so the phone starts with the new list.
        phone.Server()([&](backend::Backend& backend) {
            backend.Get<backend::Events>().Replace(
                backend::Backend::ReadContent("backend/Events.json").Set("events", Json::Parse(events)));
        });
    }
    // Sets the tab that many tests read, so it has to run before they touch it. It waits for QUICK
    // PLAY, so a home page without that button can't be reached this way.
    void Arrive() {
        phone.LaunchSignedIn();
        phone.WaitForButton("QUICK PLAY");
        tab = FindAll<PlayGroundTab>().at(0);
    }
    void ArriveAfterFirstMatch() {
        Arrive();
        // Setting the flag doesn't redraw the page that is already open, hence the trip to another
        // tab and back.
        Utility::SetFueMatchCompleted();
        ComeAgain();
    }
    // Leaves for another tab and returns, with a second for each change, so that the home tab is
    // shown afresh.
    void ComeAgain() {
        phone.Tap("Contests");
        phone.Run(1);
        phone.Tap("Home");
        phone.Run(1);
    }
    static BattleFlowCoordinator& Flow() { return *BattleFlowCoordinator::Instance(); }
    static UiPage ShownPage() { return LaunchpadPanel::Registered()->currentSavedTab; }
    static std::string ChampOnStage() {
        return LaunchpadHandler::Instance->characterScroller->GetCurrentDisplayedCharacter()->GetCharacterDisplayName(
            false);
    }

    TestPhone phone{TestPhone::Wire::Memory};
    Ref<PlayGroundTab> tab;
};

TEST_F(Home, QuickPlayStartsTheFirstMatchAndThenOneForCoins) {
    Arrive();
    ExpectNoScreenFaults("home-new");
    phone.Tap("QUICK PLAY");
    // Kept beyond the match, because the check after it looks at this same event and expects its
    // first-match mark to be gone.
    auto first = Flow().battleDependencies.battleEvent;
    EXPECT_EQ(first->displayName, "Friendly Rally");
    EXPECT_EQ(first->isFue, true);
    EXPECT_EQ(Flow().TriggerSource, "launchpad_view");
    PlayUntilResult(phone);
    LeaveResult(phone);

    phone.WaitForButton("QUICK PLAY");
    EXPECT_EQ(first->isFue, std::nullopt);
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::Playground);
    ExpectNoScreenFaults("home");
    EXPECT_TRUE(phone.Shows("All-rounder")) << "the play style of his champ";
    EXPECT_THAT(tab->quickPlay->battleDetailsText->text, testing::HasSubstr("100"));
    // Read after the first match and before the tap, so that only the entry fee of 100 lies
    // between the two balances.
    int coins = wallet_and_xp::Wallet::Instance()->AmountOf("COINS");
    phone.Tap("QUICK PLAY");
    WaitForCourt(phone);
    EXPECT_EQ(Flow().battleDependencies.battleEvent->displayName, "Club Match");
    EXPECT_EQ(Flow().TriggerSource, "playground");
    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->AmountOf("COINS"), coins - 100);
}

TEST_F(Home, ItsButtonsWaitForTheChamps) {
    Arrive();
    *character::CharacterDataHandler::AreAllCharactersLoaded = false;
    // Switching the tab off and on makes it go through its start again, now with the champs still
    // missing.
    tab->Owner().SetActive(false);
    tab->Owner().SetActive(true);
    ExpectNoScreenFaults("home-loading");
    EXPECT_FALSE(CanBeReached(ButtonReading("QUICK PLAY")));
    *character::CharacterDataHandler::AreAllCharactersLoaded = true;
    // The tab isn't switched off and on this time: the flag alone must be enough to bring the
    // buttons back.
    phone.Tap("Events");
    phone.Run(1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::EventModeSelectPanel);
}

TEST_F(Home, AfterTheTutorialTheFirstMatchStartsByItself) {
    Arrive();
    *MainMenuSceneManager::IsTutorialClosed = true;
    // Nobody taps QUICK PLAY in this test. Coming back with the tutorial closed has to start the
    // search.
    ComeAgain();
    phone.WaitFor("the search", [] { return Flow().IsUnderWay(); });
    EXPECT_EQ(Flow().battleDependencies.battleEvent->isFue, true);
}

TEST_F(Home, LockedButtonsTellTheLevelThatTheyNeed) {
    // The two events differ in place and level, so each button must look up its own: QUICK PLAY
    // the one at "_1vs1" with level 5, Events the one at "Battle" with level 3.
    ServeEvents(R"([
        {"id": 1, "placementDataList": [{"placementLocation": "_1vs1"}], "unlockLogic": [{">=": [{"var": "minXpLevel"}, 5]}]},
        {"id": 2, "placementDataList": [{"placementLocation": "Battle"}], "unlockLogic": [{">=": [{"var": "minXpLevel"}, 3]}]}])");
    ArriveAfterFirstMatch();
    ExpectNoScreenFaults("home-locked");
    for (auto [button, text] :
         {std::pair("QUICK PLAY", "Reach level 5 to play"), {"Events", "Reach level 3 to play"}}) {
        phone.Tap(button);
        phone.WaitForText(text);
        // The first letter of the button keeps the two pictures apart: "home-tooltip-Q" and
        // "home-tooltip-E".
        ExpectNoScreenFaults(std::string("home-tooltip-") + button[0]);
        // A tap elsewhere has to close the hint, otherwise it would still be there when the next
        // button is tried.
        phone.TapAt({300, 1000});
        EXPECT_FALSE(phone.Shows(text));
    }
    EXPECT_FALSE(Flow().IsUnderWay());
    EXPECT_EQ(ShownPage(), UiPage::Playground);
}

TEST_F(Home, WithoutEventsNothingStarts) {
    ServeEvents("[]");
    Arrive();
    phone.Tap("QUICK PLAY");
    EXPECT_FALSE(Flow().IsUnderWay());
    phone.Tap("Events");
    phone.WaitForText("There are no events right now.");
}

TEST_F(Home, WithoutAttemptsQuickPlayLeadsToTheOtherEvents) {
    Arrive();
    auto event =
        gameContent::StaticDataUseCase::Instance()->GetGameEventsFor(gameContent::PlacementLocation::Arena).at(0);
    // With the limit and the fee index both at 1, the single attempt is used up. The change is
    // made on the event that the data use case hands out, after arrival, so the page has to look
    // at it when tapped.
    event->maxEntryCount = event->entryFeeIndex = 1;
    phone.Tap("QUICK PLAY");
    phone.Tap("Ok");
    phone.Run(1);
    EXPECT_FALSE(Flow().IsUnderWay());
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::EventModeSelectPanel);
}

TEST_F(Home, WithoutTheChampsScreenASelectorShowsAChampAndKeepsTheOldOneUnlessHeIsConfirmed) {
    Arrive();
    // With the champs screen out of the lookup, a tap on the middle of the page opens the selector
    // instead.
    ContentPanelLookup::panelsLookup->erase(PanelType::CharacterInfoPanel);
    phone.TapAt(MiddleOf(&tab->Owner()));
    phone.Tap("Korva");
    ExpectNoScreenFaults("champ-selector");
    EXPECT_EQ(ChampOnStage(), "Korva");
    auto selector = FindAll<CharacterSelector>().at(0);
    EXPECT_EQ(selector->power.text->text, Fill("{0:0}", gear::GearAbilityManager::Power()));
    // The bar is filled by its right anchor and is full at a power of 60.
    EXPECT_FLOAT_EQ(selector->power.fill->anchorMax.x, gear::GearAbilityManager::Power() / 60);
    // The tab bar must be out of reach while the selector is open, or the player could leave with
    // an unconfirmed champ on stage.
    EXPECT_FALSE(CanBeReached(ControlReading("Contests")));

    // Going back is not confirming, so both the model on stage and the name on the page must
    // return to the old champ.
    phone.PressBack();
    phone.WaitForButton("Contests");
    EXPECT_EQ(ChampOnStage(), "Dadiz");
    EXPECT_EQ(tab->characterName->text, "Dadiz");
}

TEST_F(Home, QuestsOpenOnlyInASeasonThatHasBegun) {
    Arrive();
    auto seasons = TestSeasons::Use();
    // By its times this season is already running, so it is the card type that must hold the
    // quests back.
    seasons->active = TestSeasons::Make("Autumn", 0, 500000);
    seasons->cardType = "coming_soon";
    // Calls the handler directly instead of tapping, so the refusal has to come from the handler
    // itself and not from a button out of reach.
    tab->OnChallengeButtonClicked();
    EXPECT_THAT(seasons->opened, testing::IsEmpty());
    // Lets half a second pass before it reads the two groups, because their opacity follows the
    // card type with some delay.
    auto opacity = [&] {
        return phone.Run(0.5), std::pair(tab->questCanvasGroup->alpha, tab->topQuestCanvasGroup->alpha);
    };
    EXPECT_THAT(opacity(), testing::Pair(testing::Lt(0.5f), testing::Lt(0.5f)));

    seasons->cardType = "new_season";
    EXPECT_THAT(opacity(), testing::Pair(1, 1));
    tab->OnChallengeButtonClicked();
    // Exactly one entry, which also proves that the earlier call left nothing behind.
    EXPECT_THAT(seasons->opened, testing::ElementsAre("launchpad_view"));
    EXPECT_TRUE(ReaderWriter::GetBool("Autumn") && ReaderWriter::GetBool("Autumn3"));
    ComeAgain();
    // The hands are switched on by force so that the picture below contains them along with the
    // new badge.
    for (const auto& hand : FindAll<QuickPlayHint>().at(0)->handIcon) hand->SetActive(true);
    StaticBadge::Send(NewNotificationId::NEW_PLAYGROUND_EVENTS, true, NewNotificationType::NOTIFICATION_NEW);
    ExpectNoScreenFaults("home-season");
}

TEST_F(Home, TheRemoteSettingsAndTheStoryChooseItsButtons) {
    // The subscription is held in a local, so the story chapters are reported for the whole test.
    // It comes before the launch, as do the settings below, so the page is built with them.
    Subscription story = HomeHooks::HasStoryChapters->Add([] { return true; });
    auto& remote = FakeCloudPlatform::Use()->settings.fetched;
    for (const char* key : {"enable_quick_play", "enable_announcement_in_story"}) remote[key] = "false";
    // Launches without Arrive, which would wait for a QUICK PLAY button that these settings
    // remove.
    phone.LaunchSignedIn();
    phone.WaitForButton("PLAY");
    ExpectNoScreenFaults("home-story");
    EXPECT_TRUE(phone.Shows("Story") && phone.Shows("Quests"));
    EXPECT_FALSE(phone.Shows("QUICK PLAY") || phone.Shows("Events") || phone.Shows("News"));
    phone.Tap("PLAY");
    phone.Run(1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::EventModeSelectPanel);
}

TEST_F(Home, ACampaignBlocksThePageAndLeadsWhereItSays) {
    Arrive();
    Engagement& service = **Engagement::Current;
    service.OnInAppShown(true);
    EXPECT_FALSE(CanBeReached(ButtonReading("QUICK PLAY")));
    service.OnInAppShown(false);
    phone.WaitForButton("QUICK PLAY");

    std::vector<std::string> opened;
    Subscription device = UrlOpener::OnOpen->Add([&](const std::string& url) { opened.push_back(url); });
    // Both clicks carry the same address, and only the one whose action type is "openUrl" may open
    // it. A second entry in the list would mean that the type was ignored.
    for (const char* action : {"openUrl", "other"})
        service.OnInAppClicked({.customAction = {{{"actionType", action}, {"web_url", "https://darize.example"}}}});
    EXPECT_THAT(opened, testing::ElementsAre("https://darize.example"));

    // The order matters: the last entry is tried while the page is on EventSelection, so reaching
    // Playground takes a real move.
    for (auto [url, page] : {std::pair("Contests", UiPage::EventSelection),
                             {"Leaderboard", UiPage::EventSelection},
                             {"", UiPage::Playground}}) {
        service.OnInAppClicked({.navigation = {{"screen", url}}});
        phone.Run(1);
        EXPECT_EQ(ShownPage(), page) << url;
    }
}

TEST_F(Home, ThePlatformsPageTurnsItsCarouselInvitesAndStartsAnEvent) {
    ServeEvents(R"([
        {"id": 1, "placementDataList": [{"placementLocation": "PGTop"}], "playerCountToRewardList":
            {"2": [{"minRank": 1, "maxRank": 1, "virtualRewards": [{"amount": 25, "currencyType": "COINS"}]}]}},
        {"id": 2, "displayName": "Club Match", "tier": 5, "placementDataList": [{"placementLocation": "PGBottom"}],
         "entryFeeList": [{"virtualAmountList": [{"amount": 100, "currencyType": "COINS"}]}], "playerCountToRewardList":
            {"2": [{"minRank": 1, "maxRank": 1, "virtualRewards": [{"amount": 1800000, "currencyType": "COINS"}]}]}}])");
    Arrive();
    // Takes the usual home page away, so that taps and texts below belong to the platform's page
    // alone.
    LaunchpadPanel::Registered()->Hide();
    LobbyPage page = MakeLobbyPage(MakeLayer("Lobby", 0), "Home");
    platform::PlayGroundTab::Fill(page);
    page.root.Get<platform::PlayGroundTab>()->ShowTab("bottom_menu");
    auto carousel = page.root.GetInChildren<platform::PGTopCarousel>();
    // Runs for 0.6 seconds first, so a turn that is under way has settled before the positions are
    // read.
    auto places = [&] {
        phone.Run(0.6);
        std::vector<float> all;
        for (int index = 0; index < carousel->Count(); ++index)
            all.push_back(carousel->GetItemAt(index)->Get<Rect>()->anchoredPosition.x);
        return all;
    };
    // Five items stand 450 apart around the middle, and those past 900 wrap to the left, so items
    // 3 and 4 sit at -900 and -450.
    EXPECT_THAT(places(), testing::ElementsAre(0, 450, 900, -900, -450));
    EXPECT_EQ(carousel->GetItemAt(3)->title->text, "Get 25");
    ExpectNoScreenFaults("home-platform");
    // A drag of 300 is less than a step, yet the carousel settles one full step on. Item 0 goes
    // from 0 to 450, item 2 wraps from 900 to -900, and item 4 arrives in the middle.
    Drag(MiddleOf(carousel), MiddleOf(carousel) + Vec2(300, 0));
    EXPECT_THAT(places(), testing::ElementsAre(450, 900, -900, -450, 0));

    auto analytics = FakeStrellBi::Use();
    // Answers the share sheet at once with false, which the analytics must report as cancelled.
    Subscription device =
        ShareSheet::Open->Add([](const std::string&, const ShareSheet::Answer& answer) { answer(false, ""); });
    phone.TapAt(MiddleOf(carousel));
    EXPECT_THAT(analytics->Sent(), testing::Contains(testing::HasSubstr("cancelled")));

    phone.Tap("Club Match");
    EXPECT_EQ(Flow().battleDependencies.battleEvent->id, 2);
}

}
