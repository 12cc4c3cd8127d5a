/*
 * Checks the inventory's lists of champs and passes, and then the cards, toasts and pagers that no
 * screen uses in quite this way. Items are put into the store first and a list is opened on the
 * page; the tests then act as a sale, a new item or a tap would, and let the app run a moment so
 * that the list is rebuilt. Cells and CardOf read the champs' list back. The later tests build
 * their widgets by hand on the same page.
 */
#include "engine/ui/Widgets.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterDisplayConfig.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/inventory/cards/CharacterInventoryPassesInfo.h"
#include "game/inventory/filter/FilterView.h"
#include "game/inventory/spare/CharacterInfoCard.h"
#include "game/inventory/spare/CharacterPagination.h"
#include "game/inventory/spare/ExpandableCardsInfoBase.h"
#include "game/marketplace/sell/SellPassPopUp.h"
#include "game/ui/SharedViews.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Screens.h"

using namespace inventory;

namespace {

class CardsTest : public ChampTest {
protected:
    CardsTest() {
        // The panels come first, then the shared views and the pop-ups that a card opens, such as
        // the one for selling a pass.
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        marketplace::SellPassPopUp::Register();
        FilterView::Register();
    }

    /// The oldest first.
    static void OwnChamps(const std::vector<std::string_view>& champs) {
        Json list = Json::Array();
        for (std::string_view champ : champs)
            list.Add(MakeItem(champ).Set("createdAt", static_cast<int64_t>(list.Items().size())));
        // The position in the list serves as the time of creation, 0 for the first. The screen
        // puts the newest first, so "ann, bob" is shown as "bob ann".
        Store().HandleCharactersModelInfo(list.ToString());
    }
    void OpenChamps() {
        champs_ = CharacterInventoryChampsInfo::Make(page_.body);
        SceneObject& stage = *SceneObject::Make("Stage");
        // Switched off before the spawner joins it, so the list has its spawner while no stage is
        // on view.
        stage.SetActive(false);
        spawner_ = stage.Add<CharacterSpawner>();
        champs_->Initialize(spawner_);
        app.Run(0.1);
    }
    void OpenPasses() {
        passes_ = CharacterInventoryPassesInfo::Make(page_.body);
        passes_->Initialize();
        app.Run(0.1);
    }
    /// Whoever owns it has sold this item.
    static void Sell(const std::string& id, const char* type) {
        NftMarketplaceListingDto listing;
        listing.CharacterId = id;
        listing.CharacterType = type;
        // The store learns of the sale before the message goes out, so a list that reads the store
        // on hearing it finds the champ sold.
        Store().HandleNftSoldEvent(listing);
        (*CharactersModelInfoUseCase::NftSoldMsgEvent)(listing);
    }
    /// What the list shows, from its first cell on: the names of champs, and "+" for the way to the market.
    std::string Cells() const {
        std::vector<std::string> cells;
        for (int index = 0; index < champs_->list->Count(); ++index) {
            // A cell without a champ's card is taken for the way to the market.
            auto card = champs_->list->ShownItem(index)->Get<CharacterInventoryCard>();
            cells.push_back(card ? card->CharacterInfoData->characterId.Str() : "+");
        }
        return Join(cells, " ");
    }
    Ref<CharacterInventoryCard> CardOf(std::string_view id) const {
        for (const auto& card : champs_->list->Owner().GetAllInChildren<CharacterInventoryCard>())
            if (card->CharacterInfoData->characterId == id) return card;
        // A missing card ends the test with its name, where an empty reference would fail later
        // and less clearly.
        throw std::runtime_error("no card of " + std::string(id));
    }

    Page page_ = MakePage("Inventory", {.title = "INVENTORY"});
    Ref<CharacterInventoryChampsInfo> champs_;
    Ref<CharacterSpawner> spawner_;
    Ref<CharacterInventoryPassesInfo> passes_;
};

TEST_F(CardsTest, AnOddNumberOfChampsLeavesRoomForTheWayToTheMarket) {
    struct {
        std::vector<std::string_view> champs;
        const char* cells;
        // With two cells in a row, an odd number of champs leaves one free, and the way to the
        // market fills it. The emblem behind the list shows as long as there are at most two
        // champs.
        bool emblem;
    } cases[] = {{{}, "", true},
                 {{"ann DEFAULT"}, "ann +", true},
                 {{"ann DEFAULT", "bob NFT"}, "bob ann", true},
                 {{"ann DEFAULT", "bob NFT", "cat NFT"}, "cat bob ann +", false}};
    for (const auto& [champs, cells, emblem] : cases) {
        SCOPED_TRACE(cells);
        OwnChamps(champs);
        OpenChamps();
        EXPECT_EQ(Cells(), cells);
        EXPECT_EQ(champs_->charactersBG->ActiveSelf(), emblem);
        EXPECT_EQ(champs_->filterButton->interactable, champs.size() > 0);
        ExpectNoScreenFaults("champs-" + std::to_string(champs.size()));
        // The page is shared by all cases, so the old list has to go before the next is opened.
        DestroyNow(&champs_->Owner());
    }
}

TEST_F(CardsTest, ASoldChampGoesToTheEndAndSaysSo) {
    OwnChamps({"ann DEFAULT", "bob NFT", "cat NFT"});
    OpenChamps();
    Sell("cat", "NFT");
    app.Run(0.1);
    // The newest would come first; once sold, cat stands behind the others but still ahead of the
    // market.
    EXPECT_EQ(Cells(), "bob ann cat +");
    EXPECT_EQ(CardOf("cat")->bannerText->text, "SOLD");
    EXPECT_FALSE(CardOf("cat")->transitionButton->interactable);
    ExpectNoScreenFaults("champs-sold");
    // An id that isn't in the list and a type that doesn't fit the champ must both leave the cards
    // as they are.
    Sell("stranger", "NFT");
    Sell("bob", "GEAR");
    EXPECT_FALSE(CardOf("bob")->bannerSceneObject->ActiveSelf());

    // Opening the list again must not forget the sale.
    champs_->Initialize({});
    app.Run(0.1);
    EXPECT_EQ(Cells(), "bob ann cat +");
    EXPECT_EQ(CardOf("cat")->bannerText->text, "SOLD");
    // A scrapped champ goes to the end as well, behind the one sold earlier. UpdateUI uses up the
    // list of scrapped ids, so a second call wouldn't move him again.
    Store().AddScrappedCharacter("bob");
    champs_->UpdateUI();
    app.Run(0.1);
    EXPECT_EQ(Cells(), "ann cat bob +");
    EXPECT_TRUE(Store().ScrappedCharacterIds.empty());
}

TEST_F(CardsTest, AChampWhoComesLaterHasACard) {
    OwnChamps({"ann DEFAULT", "bob NFT"});
    OpenChamps();
    Item late = ReadItem("cat NFT");
    // Later than the 0 and 1 of the others, so cat goes to the front. As the third champ she also
    // brings the way to the market.
    late->CreatedAt = 5;
    Store().HandleNewChampReceived({late});
    // The store has the champ already; this call is what makes the open list take notice.
    spawner_->OnNewCharactersAdded();
    app.Run(0.1);
    EXPECT_EQ(Cells(), "cat bob ann +");
}

TEST_F(CardsTest, ThePlayerChoosesAChampUnlessHeIsForSale) {
    OwnChamps({"ann DEFAULT", "bob NFT", "cat NFT"});
    Store().FindRevealed("cat")->listed = true;
    CharacterDataHandler::SelectedCharacter = Store().FindRevealed("ann");
    OpenChamps();
    // Joins the ids of all cards marked as playing, so two marks at once would show as well as
    // none.
    auto playing = [&] {
        std::string ids;
        for (const char* id : {"ann", "bob", "cat"})
            if (CardOf(id)->equippedParent->ActiveSelf()) ids += id;
        return ids;
    };
    EXPECT_EQ(playing(), "ann");
    EXPECT_EQ(CardOf("cat")->bannerText->text, "LISTED ON MARKETPLACE");
    EXPECT_FALSE(CardOf("cat")->equipButton->interactable);
    ExpectNoScreenFaults("champs-listed");
    CardOf("bob")->equipButton->onClick();
    EXPECT_EQ(playing(), "bob");

    std::string managed;
    auto listening = CharacterInventoryCard::ManageButtonClicked->Add([&](const std::string& name) { managed = name; });
    // In the inventory a tap on the card asks to manage the champ and leaves the chosen one alone;
    // choosing takes the equip button.
    CardOf("ann")->transitionButton->onClick();
    EXPECT_EQ(managed, "Name of ann");
    EXPECT_EQ(playing(), "bob");

    // On a champ's own screen a tap on a card is enough.
    UiManager::SetUiPage(UiPage::CharacterInfo);
    // Cat is for sale, so even here the tap doesn't choose her.
    CardOf("cat")->transitionButton->onClick();
    EXPECT_EQ(playing(), "bob");
    CardOf("ann")->transitionButton->onClick();
    EXPECT_EQ(playing(), "ann");
}

TEST_F(CardsTest, ThePickerTellsOnceThatItCloses) {
    OwnChamps({"ann DEFAULT", "bob NFT"});
    champs_ = CharacterInventoryChampsInfo::MakePicker(page_.body);
    // Initialized three times on purpose: a handler added by each call would make the close button
    // report three times.
    for (int i = 0; i < 3; ++i) champs_->Initialize({});
    app.Run(0.1);
    EXPECT_EQ(Cells(), "bob ann");
    ExpectNoScreenFaults("champs-picker");
    int closed = 0;
    auto listening = CharacterInventoryChampsInfo::OnChampInventoryClose->Add([&] { ++closed; });
    TapButton("×");
    EXPECT_EQ(closed, 1);
}

TEST_F(CardsTest, PassesOfEachKindAndState) {
    Own({"p1 MINT_PASS", "p2 MINT_PASS"});
    // Added to the store directly, next to the two that Own put there.
    Store().mintPassesInfo.push_back(ReadItem("p3 GEAR_PASS"));
    Store().mintPassesInfo[1]->listed = true;
    OpenPasses();
    Sell("p1", "MINT_PASS");
    app.Run(0.1);
    ExpectNoScreenFaults("passes");
    EXPECT_TRUE(LabelReading("SOLD"));
    EXPECT_TRUE(LabelReading("LISTED ON MARKETPLACE"));
    // The sold pass has moved behind those that can still be used.
    EXPECT_EQ(passes_->cardParent->Children().back()->Get<InventoryPassInfoCard>()->CurrentInfoData->characterId, "p1");

    // The gear pass is neither sold nor listed, so a tap on it opens the pop-up for selling.
    TapButton("GEAR RECRUIT PASS");
    app.Run(1);
    EXPECT_FALSE(FindAll<marketplace::SellPassPopUp>().empty());
}

TEST_F(CardsTest, WithoutPassesThePlayerReadsHowToGetOne) {
    Own({"p1 MINT_PASS"});
    OpenPasses();
    Sell("p1", "MINT_PASS");
    // The sold pass keeps its card in front, but it no longer counts as a pass, so the hint on how
    // to get one follows it.
    passes_->Initialize();
    app.Run(0.1);
    auto cards = passes_->cardParent->Children();
    EXPECT_TRUE(cards.front()->Get<InventoryPassInfoCard>());
    EXPECT_EQ(cards.back()->name, "EarnMore");
    ExpectNoScreenFaults("passes-none");
}

// ---- what no screen shows

/// A grid of plain cards that open in their places.
class OpeningCards : public ExpandableCardsInfoBase {
public:
    std::vector<Ref<ExpandableInfoCard>> cards;

    OpeningCards() { RegisterEvents(); }

protected:
    std::vector<Ref<ExpandableInfoCard>> GetExpandableCards() const override { return cards; }
};

// One case: index counts the children of the grid, filler included; grows tells whether room is
// added below; offset is how far the list has scrolled from its top.
struct OpenedCard {
    bool reverse;
    int cards, index;
    bool grows;
    float offset;
};

class OpeningCardsTest : public CardsTest, public testing::WithParamInterface<OpenedCard> {};

TEST_P(OpeningCardsTest, HaveRoomBelowTheLastRowAndComeToTheTop) {
    auto [reverse, count, index, grows, offset] = GetParam();
    auto view = MakeScrollView("List", page_.body, {700, 300});
    // Rows are 200 high in a window of 300. Five cards make 3 × 200 + 10 = 610, which scrolls no
    // further than 310, so the third row can't reach the top at 400. With 200 more below, the
    // limit is 510 and it can.
    SceneObject& content = view->content->Owner();
    auto grid = FitHeight(content).Add<ReversibleGridLayoutGroup>();
    grid->constraint = GridLayout::Constraint::FixedColumns;
    grid->reverse = reverse;
    grid->cellSize = {300, 200};
    grid->padding.bottom = 10;
    auto info = content.Add<OpeningCards>();
    info->expandingCardsLayoutHelper.gridLayout = grid;
    info->expandingCardsLayoutHelper.scrollRect = view;
    info->expandingCardsLayoutHelper.gridLayoutBottomExpandByAmount = 200;
    info->expandingCardsLayoutHelper.snapSelectedCardToTop = true;
    // A reversed grid begins with something that is no card where its last row has room.
    if (reverse && count % 2) Row(content);
    for (int i = 0; i < count; ++i) info->cards.push_back(Row(content).Add<ExpandableInfoCard>());
    app.Run(0.1);
    info->Initialize();
    // In a reversed grid the first children are in the bottom row. With five cards and the filler,
    // child 1 is in the third row and scrolls to 400, and child 4 is at the top already.
    auto card = content.Children()[static_cast<size_t>(index)]->Get<ExpandableInfoCard>();
    card->OnCardButtonClicked();
    app.Run(0.3);
    EXPECT_FLOAT_EQ(grid->padding.bottom, grows ? 210 : 10);
    EXPECT_NEAR(view->Offset(1), offset, 1);
}

// Card 3 of five isn't in the last row, but there is no card below it, so it needs the added room
// too.
INSTANTIATE_TEST_SUITE_P(Cards, OpeningCardsTest,
                         testing::Values(OpenedCard{false, 5, 4, true, 400}, OpenedCard{false, 5, 3, true, 200},
                                         OpenedCard{false, 5, 1, false, 0}, OpenedCard{true, 5, 1, true, 400},
                                         OpenedCard{true, 5, 4, false, 0}, OpenedCard{true, 4, 1, true, 200},
                                         OpenedCard{true, 4, 2, false, 0}));

TEST_F(CardsTest, ARemarkFadesInStaysAndGoes) {
    auto toast = Toast::MakeTemplate(page_.body);
    Ref<Toast> shown;
    Toast::ShowOnce(shown, toast, &page_.body, "Coming Soon");
    bool isOver = false;
    // Starts the toast over with its own text, a stay of one second and a call for its end.
    shown->Initialize("Copied", 1, [&] { isOver = true; });
    auto group = shown->Get<CanvasGroup>();
    app.Run(0.4);
    EXPECT_EQ(group->alpha, 1);
    EXPECT_EQ(shown->messageText->text, "Copied");
    // A toast is still up, so this request is dropped and doesn't replace the text.
    Toast::ShowOnce(shown, toast, &page_.body, "Another");
    EXPECT_EQ(shown->messageText->text, "Copied");
    // 1.2 seconds in, the stay is over and the toast is fading; after 1.8 it is gone and has made
    // its call.
    app.Run(0.8);
    EXPECT_TRUE(group->alpha < 1 && !isOver);
    app.Run(0.6);
    EXPECT_TRUE(isOver && !shown);

    Toast::ShowOnce(shown, toast, &page_.body, "Left behind");
    app.Run(0.4);
    // Hiding the page interrupts the toast, and showing the page again doesn't resume it, so it
    // has to be removed.
    for (bool isShown : {false, true}) page_.body.SetActive(isShown);
    app.Run(0.1);
    EXPECT_FALSE(shown) << "it would stay for good";
}

TEST_F(CardsTest, ACardOpensToItsHeightAndClosesAgain) {
    SceneObject& box = Pin(Column(page_.body, {.color = Tone::Card()}), {0.5f, 1}, {300, 200});
    // The two parts are set while the card is being added, so it has them before it does anything.
    auto card = box.Add<ExpandableInfoCard>([&](ExpandableInfoCard& made) {
        made.cardRootRect = box.Get<Rect>();
        SceneObject& inside = Stretch(Column(box));
        Write(inside, "What only an open card shows");
        made.expandedCanvas = inside.Add<CanvasGroup>();
    });
    std::vector<int> told;
    auto opened = ExpandableInfoCard::OnCardExpandComplete->Add([&](const Item&, int) { told.push_back(1); });
    auto closed = ExpandableInfoCard::OnCardCollapseComplete->Add([&](const Item&, int) { told.push_back(0); });
    // Initialize opens the card by itself; no tap is needed.
    card->Initialize(ReadItem("ann NFT"));
    app.Run(0.5);
    EXPECT_FLOAT_EQ(card->cardRootRect->Height(), 600);
    EXPECT_TRUE(card->expandedCanvas->alpha == 1 && card->expandedCanvas->interactable);
    card->CollapseCard();
    app.Run(0.5);
    EXPECT_FLOAT_EQ(card->cardRootRect->Height(), 200);
    EXPECT_TRUE(card->expandedCanvas->alpha == 0 && !card->expandedCanvas->interactable);
    // One message for each movement, sent when it is complete.
    EXPECT_EQ(told, (std::vector{1, 0}));
    // The movement may change the scale on its way but has to leave it at 1.
    EXPECT_EQ(card->cardRootRect->Place().LocalScale(), Vec3(1));
}

TEST_F(CardsTest, TheCardWithAllButtonsTellsWhoSells) {
    Own({"ann NFT"});
    Item champ = Store().Revealed().at(0);
    champ->listed = true;
    champ->CharacterConfig()->ownerAddress = "0x12345678";
    std::vector<Ref<CharacterInfoCard>> cards;
    for (bool market : {true, false}) cards.push_back(CharacterInfoCard::Make(page_.body, market));
    // The champ now belongs to another user, so the card offers to buy him and not to end the
    // sale. This is set before Initialize, which fills the card from it.
    champ->userId = "somebody";
    for (const auto& card : cards) card->Initialize(champ);
    app.Run(0.1);
    ExpectNoScreenFaults("card-of-another");
    // The short form keeps the first three and the last three characters.
    EXPECT_EQ(cards[0]->GetWalletAddress(true), "0x1...678");
    std::string bought;
    auto listening = CharacterInfoCard::BuyButtonClicked->Add([&](const Item& item) { bought = item->characterId; });
    cards[0]->cardButton->onClick();
    EXPECT_EQ(bought, "ann");
    EXPECT_FALSE(cards[0]->endSaleButton->Owner().ActiveSelf());
}

TEST_F(CardsTest, APagerHidesTheArrowsAtTheEnds) {
    SceneObject& row = Row(page_.body);
    auto pager = row.Add<CharacterPagination>([&](CharacterPagination& made) {
        // The parts are made from left to right because the row places them in the order they are
        // added.
        made.leftArrow = &SignButton(row, "‹")->Owner();
        made.countText = WriteLine(row, "");
        made.rightArrow = &SignButton(row, "›")->Owner();
    });
    // Writes the pager as the player sees it, an arrow for each one that is visible.
    auto look = [&] {
        return (pager->leftArrow->ActiveSelf() ? "<" : "") + pager->countText->text +
               (pager->rightArrow->ActiveSelf() ? ">" : "");
    };
    // The position counts from 0 and is shown from 1, so the only page reads 1/1 and has no
    // arrows.
    pager->Init(0, 1);
    EXPECT_EQ(look(), "1/1");
    pager->Init(1, 3);
    EXPECT_EQ(look(), "<2/3>");
    // Moves to another position and keeps the count of three.
    pager->updateItems(2);
    EXPECT_EQ(look(), "<3/3");
}

}
