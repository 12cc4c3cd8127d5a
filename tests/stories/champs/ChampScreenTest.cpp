/*
 * Opens the champ screen from many places, pages through the champs and chooses among them, and
 * checks what is left behind on the way out. Enter stops in the lobby, Open goes on to the champ
 * screen, and ExpectPage judges the state after leaving. Lobby and champ screen share one stage
 * and its camera, whose field of view is 30 on the champ screen and 46 once it is left, so much of
 * the checking is whether the stage is handed back in order. The tests start with Dadiz selected
 * and page on to Korva, who is last.
 */
#include "engine/scene/World.h"
#include "engine/ui/Widgets.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/NftMarketplaceListingDto.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/References.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/inventory/page/GoToMarketplace.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/events/select/EventModeSelectPanel.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/lobby/LaunchpadHandler.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/tournament/lobby/TournamentLobbyPlayerLoadoutInfo.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/tabs/TabController.h"
#include "tests/support/PlayEvent.h"

namespace character {
namespace {

using launchpad::LaunchpadHandler;
using launchpad::LaunchpadPanel;
using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using ui::PanelManager;
using ui::PanelType;
using ui::UiPage;

class ChampScreen : public testing::Test {
protected:
    void Enter() {
        phone.LaunchSignedIn();
        phone.WaitForButton("Contests");
        phone.Run(1);
    }
    void Open() {
        Enter();
        phone.Tap("Champs");
        WaitForScreen();
    }
    void WaitForScreen() {
        phone.WaitForPanel(PanelType::CharacterInfoPanel);
        phone.WaitForButton("Info");
        phone.Run(1);
    }
    // What must hold after a way out to the lobby: no other panel is left on the stack, the page's
    // tab is active, the footer can be tapped, and the stage is lit on the playground alone. The
    // field of view is checked on the other pages too, since it must go back from 30 to 46 even
    // where the stage is dark.
    void ExpectPage(UiPage page) {
        phone.Run(1.5);
        EXPECT_THAT(PanelManager::GetStack(), testing::ElementsAre("LaunchpadPanel"));
        EXPECT_EQ(Lobby().CurrentPage(), page);
        EXPECT_TRUE(Lobby().CurrentTab()->Owner().ActiveInHierarchy());
        EXPECT_TRUE(CanBeReached(ControlReading("Contests")));
        EXPECT_EQ(IsStageLit(), page == UiPage::Playground);
        EXPECT_NEAR(Stage().carousel->camera->fieldOfView, 46, 0.1);
    }

    static Ref<CharacterInfoPanel> Screen() {
        return PanelManager::GetRegisteredPanel<CharacterInfoPanel>(PanelType::CharacterInfoPanel);
    }
    static LaunchpadPanel& Lobby() { return *LaunchpadPanel::Registered(); }
    static CharacterSpawner& Stage() { return *(*LaunchpadHandler::Instance)->characterScroller; }
    static bool IsStageLit() { return Stage().carousel->camera->ActiveAndEnabled(); }
    static std::string NameOf(const Item& champ) { return champ->GetCharacterDisplayName(false).Str(); }
    // Who is on view, which paging changes. Selected is the one he plays with, whom paging leaves
    // alone.
    static std::string Shown() { return NameOf(Screen()->characterInfo->GetSelectedCharacter()); }
    static bool IsOpen(const char* tab) {
        return Screen()->tabController->IsTabAvailable(Screen()->tabController->GetTabIndexByName(tab));
    }
    // Takes the last of the revealed champs, so the name holds only as long as no other follows
    // Korva.
    static Item Korva() { return CharacterModelInfo::Instance()->Revealed().back(); }
    static std::string Selected() { return NameOf(*CharacterDataHandler::SelectedCharacter); }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(ChampScreen, EachWayInShowsTheChampAndLeadsBack) {
    Enter();
    struct Way {
        const char* name;
        std::function<void()> go;
        UiPage back;
    };
    // Makes a function that goes by another page first. It captures page by value, as it runs
    // after openFrom has returned.
    auto openFrom = [&](const char* page) {
        return [this, page] {
            phone.Tap(page);
            phone.Run(1);
            phone.Tap("Champs");
        };
    };
    // The loop below runs these in order on one phone, each starting where the one before has led
    // back to. They all end on the playground, also those that go by Contests or Profile and the
    // link that names Quests.
    const Way ways[] = {
        {"champ", [&] { phone.TapAt(MiddleOf(Stage().carousel->tappableArea)); }, UiPage::Playground},
        {"name", [&] { phone.Tap("Change champ"); }, UiPage::Playground},
        {"footer", [&] { phone.Tap("Champs"); }, UiPage::Playground},
        {"contests", openFrom("Contests"), UiPage::Playground},
        {"profile", openFrom("Profile"), UiPage::Playground},
        {"link",
         [&] { (*launchpad::DeeplinkManager::OnShowUnFilteredCharacterInfoPanel)(UiPage::Quests, {}, {}, true); },
         UiPage::Playground},
    };
    for (const Way& way : ways) {
        SCOPED_TRACE(way.name);
        way.go();
        WaitForScreen();
        SavePictureIfAsked(std::string("champ-from-") + way.name);
        EXPECT_TRUE(IsStageLit());
        EXPECT_NEAR(Stage().carousel->camera->fieldOfView, 30, 0.1);
        // Behind the champ screen the lobby's tab is switched off, not just covered, and its
        // footer is gone.
        EXPECT_FALSE(Lobby().CurrentTab()->Owner().ActiveInHierarchy());
        EXPECT_FALSE(phone.Shows("Contests"));
        phone.PressBack();
        ExpectPage(way.back);
    }
}

TEST_F(ChampScreen, TheLoadoutBeforeAMatchLeadsToItAndBackThere) {
    LaunchAsRegular(phone);
    phone.WaitForButton("Contests");
    phone.Run(1);
    phone.Tap("Events");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.Run(1);
    auto list = PanelManager::GetRegisteredPanel<launchpad::EventModeSelectPanel>(PanelType::EventModeSelectPanel);
    phone.TapAt(MiddleOf(list->eventInfo->loopGridView->ShownItem(0)->Owner().FindBelow("Button i")));
    phone.WaitForPanel(PanelType::TournamentLobbyPanel);
    phone.TapAt(MiddleOf(FindAll<tournament::TournamentLobbyPlayerLoadoutInfo>().at(0)->cardButton));
    WaitForScreen();
    SavePictureIfAsked("champ-from-loadout");
    EXPECT_TRUE(IsStageLit());
    EXPECT_FALSE(Lobby().CurrentTab()->Owner().ActiveInHierarchy());
    phone.PressBack();
    // ExpectPage doesn't fit here, since the tournament's lobby has to be on top of the stack
    // again.
    phone.Run(1.5);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::TournamentLobbyPanel);
    SavePictureIfAsked("champ-loadout-again");

    // A marketplace link made by hand, with its button set in the callback, before the click.
    // Pressing it while the tournament's lobby is open must clear that panel away as well, which
    // ExpectPage sees from the stack.
    auto card = SceneObject::Make()->Add<inventory::GoToMarketplace>([](inventory::GoToMarketplace& toMarket) {
        toMarket.goToMarketplaceButton = toMarket.Owner().Add<Button>();
        toMarket.triggerSource = inventory::GoToMarketplace::Gear;
    });
    card->goToMarketplaceButton->onClick();
    ExpectPage(UiPage::Marketplace);
}

TEST_F(ChampScreen, ThePlayerPagesToAnotherChampAndPlaysWithHim) {
    auto analytics = FakeStrellBi::Use();
    Open();
    ExpectNoScreenFaults("champ-info");
    EXPECT_EQ(Shown(), "Dadiz");
    EXPECT_FALSE(Screen()->characterInfo->showPrevCharacter->ActiveAndEnabled());
    phone.WaitForText("70/100");
    phone.Tap("›");
    // Looks almost at once, since old points that linger for a moment would be gone by a later
    // check.
    phone.Run(0.1);
    EXPECT_FALSE(phone.Shows("70/100")) << "those are the points of the champ before";
    SavePictureIfAsked("champ-other-at-once");
    phone.Run(1);
    EXPECT_EQ(Shown(), "Korva");
    // Paging only shows Korva; Dadiz stays the one he plays with until the button is tapped.
    EXPECT_EQ(Selected(), "Dadiz");
    ExpectNoScreenFaults("champ-other");
    // Emptied so that the nft_selected found below can only come from choosing, not from opening
    // the screen or paging.
    analytics->events.clear();
    phone.Tap("Play with this champ");
    phone.Run(1);
    EXPECT_EQ(Selected(), "Korva");
    EXPECT_THAT(analytics->Sent(), Contains(AllOf(HasSubstr("nft_selected"), HasSubstr("str_field8=-1"))));
    phone.PressBack();
    ExpectPage(UiPage::Playground);
    EXPECT_TRUE(phone.Shows("Korva"));
    // The lobby has to follow the choice twice, in its text and in the champ on the stage.
    EXPECT_EQ(NameOf(Stage().GetCurrentDisplayedCharacter()), "Korva");
}

TEST_F(ChampScreen, TheHomeButtonAndTheInventoryAreOtherWaysOut) {
    Open();
    phone.Tap("Inventory");
    ExpectPage(UiPage::CharacterInventory);
    ExpectNoScreenFaults("inventory-champs");
    phone.Tap("Other");
    phone.WaitForText("Coming Soon");
    phone.Run(4);
    phone.Tap("Gear");
    phone.Run(1);
    ExpectNoScreenFaults("inventory-gear");
    phone.Tap("Champs");
    phone.Run(1);
}

TEST_F(ChampScreen, ACardInTheInventoryLeadsToTheChampAndBackToTheCards) {
    Enter();
    Lobby().NavigateToTab(UiPage::CharacterInventory, "test");
    phone.Run(2);
    // Back comes first because it ends in the inventory, where the second round is to start; the
    // home button would leave it on the playground.
    for (bool goesBack : {true, false}) {
        (*inventory::CharacterInventoryCard::ManageButtonClicked)("Korva");
        WaitForScreen();
        EXPECT_EQ(Shown(), "Korva");
        EXPECT_TRUE(IsStageLit());
        SavePictureIfAsked("champ-from-inventory");
        goesBack ? phone.PressBack() : phone.TapAt(MiddleOf(Screen()->homeButton));
        ExpectPage(goesBack ? UiPage::CharacterInventory : UiPage::Playground);
    }
}

TEST_F(ChampScreen, TheHomeButtonLeadsHomeFromWhereverHeCame) {
    Enter();
    for (const char* page : {"Cash", "Profile"}) {
        phone.Tap(page);
        phone.Tap("Champs");
        WaitForScreen();
        phone.TapAt(MiddleOf(Screen()->homeButton));
        ExpectPage(UiPage::Playground);
    }
}

TEST_F(ChampScreen, TheListOfChampsComesUpAndAChampIsChosenInIt) {
    Open();
    // Minted champs have the Sell tab open. If it is open after the choice, the tabs have been
    // judged anew for Korva and not kept from Dadiz.
    Korva()->CharacterConfig()->minted = true;
    phone.Tap("Champs");
    phone.Run(1);
    ExpectNoScreenFaults("champ-picker");
    phone.Tap("Korva");
    phone.Run(1);
    EXPECT_EQ(Selected(), "Korva");
    EXPECT_EQ(Shown(), "Korva");
    EXPECT_TRUE(IsOpen("Sell")) << "to her, other than to the champ before";
}

TEST_F(ChampScreen, AChampOnTheMarketOpensAtHisSaleAlsoAfterOneWhoCantBeSold) {
    Open();
    EXPECT_FALSE(IsOpen("Sell"));
    phone.Tap("Inventory");
    phone.Run(2);
    Item korva = Korva();
    // The screen was last open for Dadiz, with Sell closed. Now minted and listed, Korva has to
    // open directly at the sale, with nothing of that closed tab carried over.
    korva->CharacterConfig()->minted = korva->listed = true;
    (*inventory::CharacterInventoryCard::ManageButtonClicked)("Korva");
    WaitForScreen();
    EXPECT_TRUE(Screen()->sell.place->ActiveInHierarchy());
    SavePictureIfAsked("champ-sale");
}

TEST_F(ChampScreen, AChampWhoIsSoldWhileHeIsShownMakesRoomForAnother) {
    Open();
    Korva()->CharacterConfig()->minted = true;
    phone.Tap("›");
    phone.Run(1);
    EXPECT_EQ(Shown(), "Korva");
    EXPECT_TRUE(IsOpen("Sell"));
    Item korva = Screen()->characterInfo->GetSelectedCharacter();
    NftMarketplaceListingDto listing;
    // The message carries the id of the champ on view, so the screen loses the very one it shows.
    // It has to fall back to Dadiz and close Sell again.
    listing.CharacterId = korva->characterId;
    listing.CharacterType = "NFT";
    (*CharactersModelInfoUseCase::NftSoldMsgEvent)(listing);
    phone.Run(1);
    EXPECT_EQ(Shown(), "Dadiz");
    EXPECT_FALSE(IsOpen("Sell"));
    phone.PressBack();
    ExpectPage(UiPage::Playground);
}

TEST_F(ChampScreen, TheBarTellsHowPointsAreEarned) {
    Open();
    phone.Run(2);
    phone.TapAt(MiddleOf(LabelReading("70/100")));
    phone.WaitForText("Earn Champ Points to upgrade your Champ.");
    ExpectNoScreenFaults("champ-earn-points");
    phone.Tap("Got it");
    phone.Run(1);
    EXPECT_TRUE(CanBeReached(ControlReading("Champs")));
}

TEST_F(ChampScreen, QuickTapsToTheLastChampOpenNothing) {
    Open();
    // The place is kept, because the arrow may be gone once the first tap has reached the last
    // champ. The second and third tap then land where it was and must not open anything.
    Vec2 arrow = phone.WaitForButton("›");
    for (int tap = 0; tap < 3; ++tap) phone.TapAt(arrow), phone.Run(0.2);
    phone.Run(1);
    EXPECT_EQ(Shown(), "Korva");
    EXPECT_TRUE(CanBeReached(ControlReading("Champs")));
}

TEST_F(ChampScreen, AChampsTraitsAreExplained) {
    Open();
    phone.Tap("›");
    phone.Run(1);
    phone.TapAt(MiddleOf(FindAll<CharacterLevelInfoView>().at(0)->traitButton));
    phone.Run(1);
    ExpectNoScreenFaults("champ-traits");
    phone.PressBack();
    phone.Run(1);
    EXPECT_TRUE(CanBeReached(ControlReading("Champs")));
}

TEST_F(ChampScreen, AnEventsChampsAreNamedAndOthersCantBeChosen) {
    Enter();
    Item korva = Korva();
    phone.Tap("Champs");
    WaitForScreen();
    (*References::Instance)->BattleEventChampFilterSet = {korva};
    // The traits are put into words for the player: Server and Pusher become "Big server or
    // Pusher".
    Screen()->SetInfoPanelData({.NftTrait = {"Server", "Pusher"}});
    EXPECT_TRUE(phone.Shows("Choose Big server or Pusher"));
    phone.Tap("›");
    phone.Run(1);
    EXPECT_TRUE(phone.Shows("Play with this champ"));
    phone.TapAt(MiddleOf(Screen()->characterInfo->showPrevCharacter));
    phone.Run(1);
    // Dadiz is still the selected champ but not in the event's set, which holds Korva alone. So he
    // isn't presented as the one to play with, and the half blocker is up instead.
    EXPECT_FALSE(phone.Shows("You play with him"));
    EXPECT_TRUE(Screen()->characterInfo->halfBlocker->ActiveInHierarchy());
    SavePictureIfAsked("champ-ineligible");
}

TEST_F(ChampScreen, AClosedTabTellsWhy) {
    auto analytics = FakeStrellBi::Use();
    Open();
    phone.Tap("Sell");
    phone.Run(0.5);
    SavePictureIfAsked("champ-sell-closed");
    // The tap is reported although the tab stays shut and Info stays selected.
    EXPECT_THAT(analytics->Sent(), Contains(AllOf(HasSubstr("change_tab"), HasSubstr("str_field4=sell"))));
    EXPECT_TRUE(Screen()->tabController->IsTabSelected("Info"));
    const char* reason = "Only Legendary Champs can be sold in the marketplace";
    EXPECT_TRUE(phone.Shows(reason));
    phone.Tap("Scrap");
    phone.Run(0.5);
    SavePictureIfAsked("champ-scrap-closed");
    // A tap on the second closed tab must not leave the first one's reason standing.
    EXPECT_FALSE(phone.Shows(reason));
}

}
}
