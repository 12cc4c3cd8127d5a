/*
 * Walks a player through the lobby and checks its pages, header, footer, badges and the screens
 * that open from it. Most tests call Enter() to get there signed in, then act by taps on the phone
 * or straight on the live panel and its singletons. ExpectPage() is the common check after a move,
 * as it ties the active tab, the footer and the stage together. Whatever a launch reads, such as
 * saved data, settings or prepared web answers, has to be set before that launch.
 */
#include "engine/device/Device.h"
#include "engine/render/Camera.h"
#include "engine/scene/World.h"
#include "engine/stream/StreamFrame.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/backend/wallet/Progress.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/core/platform/FakeCloudPlatform.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/launchpad/MainMenuSceneManager.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/launchpad/lobby/QuickPlayHint.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/ICharacterInfoPanel.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/energy/EnergyService.h"
#include "game/wallet_and_xp/energy/EnergyTicketTooltip.h"
#include "game/wallet_and_xp/shards/ShardCurrencyTooltip.h"
#include "tests/support/PlayEvent.h"
#include "tests/support/Touch.h"

using namespace launchpad;
using namespace wallet_and_xp;
using gameContent::StaticDataUseCase;
using testing::StartsWith;

namespace {

class Lobby : public testing::Test {
protected:
    void Enter() {
        phone.LaunchSignedIn();
        // The footer's button can be reached only when the lobby has finished opening, so it
        // serves as the sign of that throughout.
        phone.WaitForButton("Contests");
    }
    // It looks the panel up at each call and follows it unchecked, so it may be used only while a
    // lobby is registered.
    static LaunchpadPanel& Panel() { return *LaunchpadPanel::Registered(); }
    static LaunchpadHandler& Hub() { return **LaunchpadHandler::Instance; }
    // The stage counts as awake while the camera of the champs' carousel is active and enabled.
    static bool IsStageAwake() { return Hub().characterScroller->carousel->camera->ActiveAndEnabled(); }
    static Ref<CurrencyHeaderView> Counter(CurrencyType type) {
        return Panel().Header->currencyHeader->GetCurrency(type);
    }
    // This changes what the device reports about its network. The test that needs a broken channel
    // uses the phone's SetOffline instead.
    static void SetReachable(bool reachable) {
        Device::Current->reachability = reachable ? Reachability::LocalNetwork : Reachability::NotReachable;
    }

    /// It alone is active, stands in the middle, and has the footer's button.
    void ExpectPage(UiPage page) {
        // The page may still be sliding, and its place is compared with the middle to within 1, so
        // the move has to end first.
        phone.Run(0.7);
        for (const auto& tab : Panel().launchpadtabs)
            EXPECT_EQ(tab->Owner().ActiveInHierarchy(), tab->GetUiPage() == page);
        EXPECT_NEAR(Panel().GetTabPage(page)->Get<Rect>()->anchoredPosition.x, 0, 1);
        EXPECT_TRUE(Panel().Footer->ToggleOf(page)->Value());
        // The stage belongs to the Playground alone and must sleep on the other pages.
        EXPECT_EQ(IsStageAwake(), page == UiPage::Playground);
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(Lobby, TheFooterLeadsToThePagesThatThereAre) {
    auto analytics = FakeStrellBi::Use();
    Enter();
    ExpectPage(UiPage::Playground);
    // There is no such page in the lobby, so the request must leave him where he is.
    Panel().NavigateToTab(UiPage::Settings, "offer");
    ExpectPage(UiPage::Playground);

    // Events from the launch are dropped, so that the one click counted below is the tap's.
    analytics->events.clear();
    phone.Tap("Contests");
    // Looked at before the slide ends: the new page is already the current tab, and the old one
    // stands to its right, so the new one comes in from the left.
    EXPECT_GT(Panel().GetTabPage(UiPage::Playground)->Place().Position().x, Panel().CurrentTab()->Place().Position().x);
    ExpectPage(UiPage::EventSelection);
    EXPECT_THAT(analytics->Sent(), testing::Contains(StartsWith("bottom_menu str_field0=click")).Times(1));
    ExpectNoScreenFaults("lobby-contests");
    Panel().NavigateToTab(UiPage::Playground, "offer");
    ExpectPage(UiPage::Playground);
}

TEST_F(Lobby, AFooterThatIsCalledBackWhileItLeavesIsSeenAgain) {
    Enter();
    Panel().HideFooter(false);
    // This is too short for the footer to be gone, so the call to show it meets a hide that is
    // still running. The alpha must end at 1 and not be pulled down by the older move.
    phone.Run(0.1);
    Panel().ShowFooter(false);
    phone.Run(1);
    EXPECT_EQ(Panel().Footer->Get<CanvasGroup>()->alpha, 1);
    phone.Tap("Contests");
    ExpectPage(UiPage::EventSelection);
}

TEST_F(Lobby, ItSleepsThroughAMatchAndWakesOnTheSamePageAlsoWithoutANetwork) {
    Enter();
    // Kept to prove after the match that the same panel woke up and no new one was built.
    Ref<LaunchpadPanel> before = LaunchpadPanel::Registered();
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    // Late calls like this one and PrepPanel below can reach the panel during a match, and they
    // must not wake it over the court.
    Panel().OnReturn(PanelType::ResultsScreenPanel);
    EXPECT_FALSE(before->Owner().ActiveSelf());
    before->PrepPanel(false);
    PlayUntilResult(phone);
    // The network goes before he leaves the result, so the lobby has to come back to its page
    // without loading anything.
    SetReachable(false);
    LeaveResult(phone);
    EXPECT_EQ(LaunchpadPanel::Registered(), before);
    ExpectPage(UiPage::EventSelection);
    SetReachable(true);
    phone.Tap("Retry");
    phone.Tap("Home");
    ExpectPage(UiPage::Playground);
    // Hiding the panel has to put the stage to sleep as well, not just starting a match.
    PanelManager::HidePanel(PanelType::LaunchpadPanel);
    EXPECT_FALSE(IsStageAwake());
}

TEST_F(Lobby, WithoutANetworkThePlayerStaysOnHisPageAndIsTold) {
    Enter();
    // Three tries ask for a page by tap, by call and by showing the lobby again. The fourth does
    // nothing for 5.1 seconds, so the loss must also be noticed without any action.
    const std::function<void()> tries[] = {
        [&] { phone.Tap("Contests"); }, [] { Panel().NavigateToTab(UiPage::EventSelection, "offer"); },
        [] { MainMenuSceneManager::Instance()->ShowLaunchPad(); }, [&] { phone.Run(5.1); }};
    for (const auto& attempt : tries) {
        SetReachable(false);
        attempt();
        phone.WaitForText("No Connection");
        // The network is back before the page is checked, and the refused move must not be made up
        // for afterwards.
        SetReachable(true);
        ExpectPage(UiPage::Playground);
        // The notice has to be cleared in each round, or the next try would start beneath it.
        phone.Tap("Retry");
        phone.WaitForButton("Contests");
    }
    phone.Tap("Contests");
    ExpectPage(UiPage::EventSelection);
}

TEST_F(Lobby, ItsFirstPageComesAlsoWithoutANetworkAndTheNoticeGoesByItself) {
    phone.Launch();
    phone.SignIn();
    // The page is already chosen at this moment, but the lobby may not have appeared yet. Losing
    // the network right here must not keep it from coming.
    phone.WaitFor("the way to the lobby", [] { return *UiManager::CurrentUiPage == UiPage::Playground; });
    SetReachable(false);
    phone.WaitForText("No Connection");
    ExpectPage(UiPage::Playground);
    SetReachable(true);
    // Nobody taps Retry, so the notice has to close when the network returns.
    phone.WaitForButton("Contests");
}

TEST_F(Lobby, ALevelWhoseNewsWasLostWithTheChannelShowsWhenItIsBack) {
    Enter();
    phone.SetOffline(true);
    // Being away longer than a stream can be resumed means that missed messages are not sent
    // again. The app has to ask for the level itself.
    phone.Run(StreamResumeSeconds + 10);
    // The backend moves on while the app can't hear it: with 90 points and one more win the player
    // reaches level 2.
    phone.Server()([me = authentication::UserService::GetUserId().Str()](backend::Backend& backend) {
        auto& progress = backend.Get<backend::Progress>();
        progress.Of(me).xp.points = 90;
        progress.NoteMatch(me, "the last one", {backend::MatchOutcome::Won});
    });
    // The first answer is lost, too.
    phone.Web().On("GET", "/userXp", [this, isLost = true](const WebRequest& request) mutable {
        // The exchange yields true once and false from then on. The first request therefore fails
        // and later ones go to the backend, so a single try by the app would not be enough.
        return std::exchange(isLost, false) ? WebResponse{.error = "No answer"} : phone.PassOn(request);
    });
    phone.SetOffline(false);
    phone.WaitForText("LVL 2");
}

TEST_F(Lobby, ItOpensAlsoWhenNoChampCanBeShown) {
    Enter();
    Utility::SetFueMatchCompleted();
    phone.Restart();
    phone.Expect("characterType not found");
    // The map is emptied at the change of page, after the launch has loaded it and before the
    // carousel is filled from it.
    auto emptying = UiManager::OnCurrentPageChangedEvent->Add([](UiPage, UiPage) {
        character::CharacterDataHandler::NFTAttributeMaps = std::make_shared<character::NFTAttributeMapping>();
    });
    phone.WaitForButton("Contests");
    // The lobby has opened with an empty carousel, not with one that failed halfway.
    EXPECT_EQ(Hub().characterScroller->carousel->GetItemCount(), 0);
}

TEST_F(Lobby, TheHeaderCountsToTheBalancesWhileItShows) {
    Enter();
    Wallet& wallet = *Wallet::Instance();
    XP::Instance()->Set({.level = 128, .points = 70, .nextTarget = 100});
    // Big amounts are shortened and rounded: 12,345,678 becomes 12.35M. In the same way the
    // deposit of 987.665 below is shown as 987.67.
    wallet.SetVirtualWallet({.Amount = 12'345'678, .CurrencyType = "COINS"}, true);
    // A new record replaces the old one, so the currency code has to be carried over.
    wallet.SetWallet({.currencyCode = wallet.GetWallet()->currencyCode, .depositAmount = Decimal::From(987.665)}, true);
    EnergyService::Instance()->SetRegenInfo(EnergyRegenInfo{TimeUtility::GetServerTime() + 200, 600, 3, "TICKETS", 5});
    wallet.SetVirtualWallet({.Amount = 3, .Capacity = 5, .CurrencyType = "TICKETS"}, true);
    // Right after the change the header is still counting up and must not show the final amount
    // yet.
    EXPECT_FALSE(phone.Shows("12.35M"));
    phone.Run(1.1);
    EXPECT_THAT(ShownTexts(), testing::IsSupersetOf({"12.35M", "987.67", "3/5", "LVL 128"}));
    EXPECT_TRUE(Panel().Header->energyTicketProgress->IsRegenActive());
    ExpectNoScreenFaults("lobby-rich");

    Panel().HideHeader();
    wallet.SetVirtualWallet({.Amount = 999, .CurrencyType = "COINS"}, true);
    phone.Run(1.1);
    // A hidden header doesn't count, so its text keeps the old amount. It is read from the field
    // because nothing of it is on the screen. Once shown again, the header has to catch up to 999.
    EXPECT_EQ(Counter(CurrencyType::VirtualCurrency)->currencyText->text, "12.35M");
    Panel().ShowHeader();
    phone.WaitForText("999");
}

TEST_F(Lobby, CountersExplainThemselvesAfterTheFirstMatch) {
    Enter();
    LaunchpadHeader& header = *Panel().Header;
    phone.TapAt(MiddleOf(Counter(CurrencyType::TicketCurrency)));
    // Before the first match a tap on the counter must explain nothing.
    EXPECT_FALSE(header.energyTicketTooltip->Owner().ActiveSelf());
    Utility::SetFueMatchCompleted();
    // The header is hidden and shown again so that it takes notice of the finished match.
    Panel().HideHeader(), Panel().ShowHeader();

    // An open tooltip may change the header's place among its siblings, and closing it has to
    // restore that place.
    int place = header.Owner().SiblingIndex();
    // The first pair names its type in full, because the two tooltips are of different classes and
    // need a common one.
    for (auto [type, tooltip] :
         {std::pair<CurrencyType, Ref<Component>>(CurrencyType::TicketCurrency, header.energyTicketTooltip),
          {CurrencyType::SeasonalCurrency, header.shardTooltip}}) {
        phone.TapAt(MiddleOf(Counter(type)));
        ExpectNoScreenFaults(fmt::format("lobby-{}", EnumName(type)));
        EXPECT_TRUE(tooltip->Owner().ActiveSelf());
        // While a tooltip is open, a tap anywhere has to close it and do no more. Contests lies
        // under this one, yet the page must stay the same.
        phone.TapAt(MiddleOf(ControlReading("Contests")));
        ExpectPage(UiPage::Playground);
        EXPECT_FALSE(tooltip->Owner().ActiveSelf());
        EXPECT_EQ(header.Owner().SiblingIndex(), place);
    }

    // This time the lobby is hidden with the tooltip still open. When it comes back, nothing may
    // be left covering the footer.
    phone.TapAt(MiddleOf(Counter(CurrencyType::TicketCurrency)));
    PanelManager::HidePanel(PanelType::LaunchpadPanel);
    MainMenuSceneManager::Instance()->ShowLaunchPad();
    phone.WaitForButton("Contests");
}

TEST_F(Lobby, TheHandPointsAtQuickPlayOnlyForABeginnerWhoWaits) {
    Enter();
    // A bare object takes the place of the hand, so the test can read directly whether the hint
    // has switched it on.
    auto hand = SceneObject::Make("Hand");
    Panel().hint->handIcon = {hand};
    // The wait is longer than the hint's own, so a hand that is still hidden afterwards was held
    // back on purpose.
    auto showsAfterWaiting = [&] { return phone.Run(6.5), hand->ActiveSelf(); };
    EXPECT_TRUE(showsAfterWaiting());
    (*LobbyHooks::OnMerchandizeOfferPopupShown)();
    // A refresh under an open offer must not start the wait.
    Panel().hint->Refresh();
    EXPECT_FALSE(showsAfterWaiting());
    (*LobbyHooks::OnMerchandizeOfferPopupClose)();
    // Closing the offer starts the wait from the beginning and doesn't bring the hand at once.
    EXPECT_FALSE(hand->ActiveSelf());
    EXPECT_TRUE(showsAfterWaiting());

    UiManager::SetUiPage(UiPage::EventSelection);
    EXPECT_FALSE(hand->ActiveSelf());
    // With three matches played he is no longer a beginner. The number is set while he is on
    // another page, so that coming back is what reads it.
    UserXpSummaryUseCase::Instance()->UserStatistics = UserStats{.matchesPlayed = 3};
    UiManager::SetUiPage(UiPage::Playground);
    EXPECT_FALSE(showsAfterWaiting());
}

TEST_F(Lobby, SalesOfWhichThePlayerKnowsAreNotAnnouncedAgain) {
    Enter();
    // The known sale has to be saved before the app closes, since the next launch compares the
    // server's list with it.
    ReaderWriter::SaveData(Constant::SOLD_NFT_IDS, std::vector<std::string>{"known"});
    phone.Close();
    phone.Web().On("GET", "/soldCharacters",
                   {.status = 200, .body = R"([{"characterId": "known"}, {"characterId": "new"}])"});
    phone.Launch();
    phone.WaitForButton("Contests");
    const character::Items& sold = character::CharacterModelInfo::Instance()->SoldNftInfoDatas;
    // Of the two sales the server reports, the known one is dropped. The check stops the test on
    // failure, as the next line reads the first entry.
    ASSERT_EQ(sold.size(), 1);
    EXPECT_EQ(sold[0]->characterId, "new");
    // The inventory still has an unseen sale, so this call must leave the badge alone. After the
    // list is emptied, the same call removes it.
    CollectionNews::ClearWhenAllIsSeen();
    EXPECT_TRUE(StaticBadge::IsShown(NewNotificationId::INVENTORY));
    character::CharacterModelInfo::Instance()->SoldNftInfoDatasForInventory.clear();
    CollectionNews::ClearWhenAllIsSeen();
    EXPECT_FALSE(StaticBadge::IsShown(NewNotificationId::INVENTORY));
}

TEST_F(Lobby, TheChampInUseIsCheckedAgainstAnEventsGear) {
    Enter();
    EXPECT_EQ(authentication::UserService::RetrieveUser()->characterModel->characterId,
              Hub().currentCharacterSelected->characterId);
    auto dressCode = std::make_shared<EventModeSelectData>(
        EventModeSelectData{.CurrentBattleEvent = StaticDataUseCase::Instance()->FindValidGameEvent(110)});
    dressCode->CurrentBattleEvent->IsEventLocked();
    auto racket = std::make_shared<character::CharacterModelInfoData>();
    racket->characterId = "racket";
    dressCode->CurrentBattleEvent->filteredGearInfoData = {racket};

    using Slots = std::vector<character::GearSlots>;
    const character::GearSlots fits{.gears = {"racket"}};
    // Each slot that exists must hold gear the event allows. One slot with the racket passes, and
    // so does a champ without slots. The racket next to an empty slot is refused, and so is a cap.
    for (const auto& [slots, passes] :
         {std::pair(Slots{fits}, true), {{}, true}, {{fits, {}}, false}, {{{.gears = {"cap"}}}, false}}) {
        Hub().currentCharacterSelected->gearSlots = slots;
        bool wasRefused = false;
        EXPECT_EQ((*EventModeSelectHooks::VerifySelectedGear)(dressCode, [&] { wasRefused = true; }), passes);
        // The callback has to run exactly when the check fails, so the two results are opposites.
        EXPECT_NE(wasRefused, passes);
    }
}

// A plain champ screen that records what the lobby hands over at each opening. Going back calls
// the latest OnHide with the page it came with, which is how the lobby regains control, so there
// must have been an opening before.
class ChampScreen : public ui::Panel, public ICharacterInfoPanel {
public:
    std::vector<CharacterInfoInit> openings;

    void SetInfoPanelData(CharacterInfoInit init) override { openings.push_back(std::move(init)); }
    void OnBack() override { openings.back().OnHide(openings.back().PageToOpen, true); }
};

TEST_F(Lobby, TheChampsScreenOpensOnceAndGivesTheLobbyBackAlsoWhenItFails) {
    Enter();
    (*ContentPanelLookup::panelsLookup)[PanelType::CharacterInfoPanel] = {"panels/missing"};
    Panel().HideFooter(true), Panel().ShowFooter(true);
    phone.Expect("");
    // The lookup now names a panel that can't be loaded, so the opening fails and the lobby has to
    // return without any help from the player.
    phone.Tap("Champs");
    phone.WaitForButton("Contests");
    ExpectPage(UiPage::Playground);

    auto screen =
        MakePanel<ChampScreen>(PanelType::CharacterInfoPanel, {.title = "Champ", .back = true}, [](auto&, auto&) {});
    phone.Tap("Champs");
    // The footer and the champ are tapped one right after the other, before the screen is up. Just
    // one of them may open it, so a single opening is recorded.
    Hub().OnCharacterTapped();
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    ASSERT_EQ(screen->openings.size(), 1);
    EXPECT_EQ(screen->openings[0].TriggerSource, "playground_nft_click");
    EXPECT_FALSE(phone.Shows("Contests"));
    phone.PressBack();
    ExpectPage(UiPage::Playground);
}

TEST_F(Lobby, WhileTheEventsSlideInTheFooterLeadsNowhere) {
    Enter();
    // The spot is noted while the button can still be reached, because the incoming events soon
    // cover it.
    Vec2 champs = phone.WaitForButton("Champs");
    phone.Tap("Events");
    // This tap lands during the slide, and the footer beneath must not react to it.
    phone.TapAt(champs);
    phone.Run(2);
    // The newest panel comes first. A champ screen opened by the stray tap would show up here.
    EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("EventModeSelectPanel", "LaunchpadPanel"));
    ExpectNoScreenFaults("lobby-events");
    phone.PressBack();
    ExpectPage(UiPage::Playground);
}

TEST_F(Lobby, WhileTheEventsComeNobodyPaysForAMatch) {
    LaunchAsRegular(phone);
    Vec2 profile = phone.WaitForButton("Profile");
    // The second visit checks the same with a panel that has been opened before.
    for (const char* visit : {"first", "second"}) {
        phone.Tap("Events");
        phone.Run(0.2);
        // After 0.2 seconds the cards are still coming in, so a tap on PLAY must not start a match
        // or cost anything.
        phone.TapAt(MiddleOf(ButtonReading("PLAY")));
        phone.Run(0.15);
        phone.TapAt(profile); // where the last card stands, or still pops in
        Drag({500, 900}, {500, 1300}, 3);
        phone.Run(2);
        EXPECT_FALSE(phone.Shows("First Serve")) << "a swipe counts at once";
        ASSERT_THAT(PanelManager::GetStack(), testing::ElementsAre("EventModeSelectPanel", "LaunchpadPanel")) << visit;
        phone.PressBack();
        phone.WaitForPanel(PanelType::LaunchpadPanel);
    }
}

TEST_F(Lobby, WithTheFirstStepsOnANewPlayerSeesTheTutorialOnce) {
    phone.Guide();
    // Without the practice match, a new player gets the tutorial's slides. The setting has to be
    // in place before the launch fetches it.
    FakeCloudPlatform::Use()->settings.fetched["fue_practice_match_enabled"] = "false";
    phone.Launch();
    phone.WaitForPanel(PanelType::LoginSelectionPanel);
    std::string slide = "https://assets.darize.example/ralvanto/Champs/Korva_Profile.png";
    auto game = StaticDataUseCase::Instance()->GameData();
    // The game's data is there once the login panel shows, and it has to be changed before the
    // sign-in leads on to the tutorial. Two slides give one Next and then Done.
    game->gameControlParams.tutorialData = {gameContent::TutorialType::Slide, {slide, slide}};
    phone.SignIn();
    phone.Tap("Next");
    // The lobby must not be built behind the slides.
    EXPECT_FALSE(LaunchpadPanel::Registered());
    phone.Tap("Done");
    phone.WaitForButton("Contests");
    EXPECT_TRUE(*MainMenuSceneManager::IsTutorialClosed);
    EXPECT_TRUE(Utility::IsFueMatchCompleted());

    PanelManager::HidePanel(PanelType::LaunchpadPanel);
    // The tutorial is asked for again, but it has been closed once, so the lobby has to appear
    // without any slides.
    MainMenuSceneManager::Instance()->ShowTutorialScreen(game);
    phone.WaitForButton("Contests");
}

}
