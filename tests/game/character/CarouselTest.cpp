/*
 * Tests the row of champs on the selection screen and the portraits that are drawn of them. The
 * carousel tests put a champ stage on a screen, act through touches, store changes or events, let
 * time pass and then read the row as text, in which a star marks those in view. The portrait tests
 * queue drawings and read the finished PNG files back. Both start from the same three champs, and
 * since loading, sliding and drawing take time, the app has to run before a result can be checked.
 */
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/paint/Capture.h"
#include "engine/picture/Png.h"
#include "engine/storage/DataFolder.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CraftResponse.h"
#include "game/character/ShippedData.h"
#include "game/character/carousel/ChampStage.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/References.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/UiManager.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Touch.h"

using ui::UiManager;
using ui::UiPage;

namespace {

using Handler = CharacterDataHandler;
using UseCase = CharactersModelInfoUseCase;

/// The player owns the default champ Dadiz and the NFT champs Korva and Zed, the oldest first.
struct Champs : ChampTest {
    // The shipped data must come first, because Another clones a champ out of the store. The page
    // matters as well: on some others neither drags nor taps count.
    Champs() {
        ShippedData::Load();
        CharacterRenderer::Register();
        Store().revealedCharacterModelInfos->push_back(zed = Another("Zed", 20));
        UiManager::SetUiPage(UiPage::Playground);
    }

    static Item Another(const std::string& name, uint32_t id) {
        Item champ = Store().Revealed()[1]->Clone();
        champ->id = id;
        champ->characterId = name;
        // The id is added to a fixed time in milliseconds, so a champ with id 12 is older than one
        // with id 20 and stands before it in the row.
        champ->CreatedAt = champ->AddedAt = 1'700'000'000'000 + id;
        // Puts a new display in place instead of renaming the old one, so the champ that was
        // cloned keeps its name.
        champ->nft->display = std::make_shared<CharacterDisplay>(CharacterDisplay{.Name = name});
        return champ;
    }
    Item WithoutModel() {
        // Announces the error before the champ is used, since looking for its model logs it.
        app.Expect("characterType not found for Ghost");
        Item ghost = Another("Ghost", 5);
        ghost->SetName("Unknown");
        return ghost;
    }

    Item zed;
};

struct CarouselTest : Champs {
    void Open(double seconds = 1) {
        auto area = MakeWidget<Rect>("Area", MakeCanvas("Screen")->Owner());
        // Covers the middle half of the screen's height, so that a touch can also land outside it.
        area->anchorMin = {0, 0.25f};
        area->anchorMax = {1, 0.75f};
        spawner = MakeChampStage(area);
        carousel = spawner->carousel;
        tapping = spawner->OnCharacterTap.Add([this] { ++taps; });
        app.Run(seconds);
    }
    void Reopen() {
        // Switching off and on is what happens when a player leaves the screen and comes back; the
        // stage and its carousel stay the same objects.
        spawner->Owner().SetActive(false);
        spawner->Owner().SetActive(true);
        app.Run(1);
    }
    /// Those that are seen have a star.
    std::string Row() const {
        std::vector<std::string> names;
        for (const auto& item : carousel->ItemList)
            names.push_back(item->GetDisplayName() + (item->Owner().ActiveInHierarchy() ? "*" : ""));
        return Join(names, " ");
    }
    // Searches from the root and includes hidden models, so one that was left behind anywhere on
    // this screen is counted too.
    size_t CountModels() const { return spawner->Owner().Root()->GetAllInChildren<CharacterModel>(true).size(); }
    float Yaw() const { return ToEuler(carousel->CurrentItem()->Place().Rotation()).y; }
    // Raises the event as if the sale had been reported, without a purchase or a web call.
    void Sell(const std::string& id) { (*UseCase::NftSoldMsgEvent)({.CharacterId = id, .CharacterType = "NFT"}); }

    const Vec2 middle{540, 1080};
    Ref<CharacterSpawner> spawner;
    Ref<Carousel> carousel;
    int taps = 0;
    Subscription tapping;
};

struct PortraitTest : Champs {
    static Bitmap PortraitOf(const Item& champ) {
        // A portrait that was not written ends the test here, as value() throws when there is
        // nothing to read.
        return DecodePng(Data().ReadBytes(CharacterRenderer::FileOf(*champ)).value());
    }
    // Adds the champ's name to done when the drawing is finished, so done shows both the order of
    // the queue and how often it reported. The callback holds its own copy of the handle to the
    // champ.
    void Render(const Item& champ, bool force = true) {
        CharacterRenderer::RenderCharacter(champ, force,
                                           [=, this] { done += champ->GetCharacterDisplayName(false).Str(); });
    }

    std::string done;
};

}

TEST_F(CarouselTest, OpensAtTheStoredChampAndStepsThroughTheOthers) {
    Handler::CharacterSelectionChanged(Store().Revealed()[1]);
    Open();
    EXPECT_EQ(Row(), "Dadiz Korva* Zed");
    EXPECT_NEAR(carousel->CurrentItem()->Place().Position().x, 0, 1e-4);

    carousel->MoveToItem(true);
    // No champ can be selected while the row slides; after 0.6 seconds the slide is over.
    EXPECT_FALSE(carousel->AllowItemSelect());
    app.Run(0.6);
    EXPECT_TRUE(carousel->AllowItemSelect());
    EXPECT_EQ(spawner->GetCurrentDisplayedCharacter(), zed);
    // Champs stand one unit apart towards negative x, and the row moves the other way by the index
    // in view. Zed at -2 is centred when the row is at 2. The champ in view is larger, at 1.9
    // against 1.2.
    EXPECT_EQ(carousel->ItemList[2]->LocalPosition(), Vec3(-2, 0.12f, 0));
    EXPECT_EQ(carousel->ItemList[2]->Place().LocalScale(), Vec3(1.9f));
    EXPECT_EQ(carousel->ItemList[1]->LocalPosition(), Vec3(-1, 0.1f, 0));
    EXPECT_EQ(carousel->ItemList[1]->Place().LocalScale(), Vec3(1.2f));
    // The row stops 0.05 beside the exact place of 2 for a champ who isn't selected, and
    // AdjustPosForActive takes that away.
    EXPECT_FLOAT_EQ(carousel->LocalPosition().x, 2.05f); // Zed isn't the selected one
    carousel->AdjustPosForActive();
    app.Run(0.2);
    EXPECT_FLOAT_EQ(carousel->LocalPosition().x, 2);

    // Zed is the last, so the next step wraps around to Dadiz. The step back straight after it is
    // ignored, because the row is still sliding.
    carousel->MoveToItem(true);
    EXPECT_EQ(Row(), "Dadiz* Korva Zed");
    carousel->MoveToItem(false);
    EXPECT_EQ(Row(), "Dadiz* Korva Zed");
    carousel->NumVisibleItems = 3;
    spawner->MoveToSelectedCharacter(); // in the middle of the slide
    app.Run(0.6);
    EXPECT_EQ(Row(), "Dadiz* Korva* Zed*");
    // Korva, the selected champ, has index 1. The call made during the slide takes over, and the
    // row ends at him with both neighbours in view.
    EXPECT_EQ(carousel->LocalPosition().x, 1);
    EXPECT_EQ(carousel->ItemList[0]->Place().LocalScale(), Vec3(1.2f));
    EXPECT_TRUE(carousel->AllowItemSelect());
}

TEST_F(CarouselTest, ADragSpinsTheChampWhereThatIsAllowed) {
    Open();
    carousel->swipeSpeed = 1;
    auto turnBy = [&](Vec2 from, float pixels) {
        float before = Yaw();
        Input::Current->Press(from);
        app.Run(0.1);
        Input::Current->Move(from + Vec2(pixels, 0));
        app.Run(1);
        Input::Current->Release(from + Vec2(pixels, 0));
        app.Run(0.1);
        // Brings the difference into the range from -180 to 180, so passing from 359 to 1 degree
        // reads as 2 and not as -358.
        return RoundToInt(std::remainder(Yaw() - before, 360.0f));
    };
    // At a swipe speed of 1 a pixel turns the champ by one degree against the drag. The 80 pixels
    // below give only 50, so a single move is capped.
    EXPECT_EQ(turnBy(middle, 20), -20);
    EXPECT_EQ(turnBy(middle, -80), 50);
    EXPECT_EQ(turnBy({540, 500}, 20), 0);
    UiManager::SetUiPage(UiPage::CharacterRecruitAnimation);
    EXPECT_EQ(turnBy(middle, 20), 0);
    // The drags on the champ above were not taken for taps.
    EXPECT_EQ(taps, 0);
}

TEST_F(CarouselTest, OnlyAFreeTapOnTheChampCounts) {
    Open();
    auto counts = [&](Vec2 at, float slip = 0) {
        Input::Current->Press(at);
        app.Run(0.05);
        Input::Current->Move(at + Vec2(0, slip));
        app.Run(0.05);
        Input::Current->Release(at + Vec2(0, slip));
        app.Run(0.05);
        // Hands back the number of taps and sets it to 0, so every check starts afresh.
        return std::exchange(taps, 0);
    };
    EXPECT_EQ(counts(middle), 1);
    // The finger may slip by 10 pixels; at 10.5 the touch is no longer a tap.
    EXPECT_EQ(counts(middle + Vec2(0, 400), 10), 1); // its head
    EXPECT_EQ(counts(middle, 10.5f), 0);
    EXPECT_EQ(counts({60, 1080}), 0);
    spawner->BlockCharacterSelection = true;
    EXPECT_EQ(counts(middle), 0);
    spawner->BlockCharacterSelection = false;
    UiManager::SetUiPage(UiPage::CharacterInfo);
    EXPECT_EQ(counts(middle), 0);
    UiManager::SetUiPage(UiPage::Playground);
    // An image on another canvas lies over the champ and takes the tap.
    MakeWidget<Image>("Cover", MakeCanvas("Popup")->Owner());
    EXPECT_EQ(counts(middle), 0);
}

TEST_F(CarouselTest, NeitherAChampWithoutAModelNorAnInterruptionSpoilsTheRow) {
    Store().revealedCharacterModelInfos->push_back(WithoutModel());
    // Interrupts the opening after 0 to 11 frames, so that the break falls at different stages of
    // loading. Three models at the end mean that none was lost and none was loaded twice.
    for (int frames = 0; frames < 12; ++frames) {
        Open(frames / 60.0);
        Reopen();
        EXPECT_EQ(Row(), "Dadiz* Korva Zed") << frames;
        EXPECT_EQ(CountModels(), 3) << frames;
        EXPECT_TRUE(*Handler::AreAllCharactersLoaded);
        // Clears the screen, as Open makes a new one in each round.
        Destroy(spawner->Owner().Root());
    }
}

TEST_F(CarouselTest, NewChampsJoin) {
    Store().revealedCharacterModelInfos->push_back(WithoutModel());
    Open();
    (*UseCase::OnChampRewardDataReceived)({Another("Gift", 15)});
    // On this page a rewarded champ does not join by himself, not even after six seconds; he is
    // there once the screen is opened again.
    app.Run(6);
    EXPECT_EQ(Row(), "Dadiz* Korva Zed");
    Reopen();
    EXPECT_EQ(Row(), "Dadiz* Korva Gift Zed");

    auto recruit = std::make_shared<CraftResponse>(CraftResponse{.craftedNft = Another("Recruit", 30)});
    (*UseCase::OnNftCraftResponse)(true, recruit);
    // The second purchase is a piece of gear, which must not end up among the champs.
    for (Item bought : {Another("Bought", 12), Store().GearModelInfoDatas[0]}) {
        Store().BuyNFTOnMarketplace(bought);
        (*UseCase::NftPurchasedEvent)(bought);
    }
    UiManager::SetUiPage(UiPage::CharacterInfo);
    (*UseCase::OnChampRewardDataReceived)({Another("Late", 13)});
    // After 4.9 seconds Late is still missing from the six champs; within the next second he
    // joins, without the screen being reopened. The row follows the age: 12, 13, 15, 20, 30.
    app.Run(4.9);
    EXPECT_EQ(carousel->GetItemCount(), 6);
    app.Run(1);
    EXPECT_EQ(Row(), "Dadiz* Korva Bought Late Gift Zed Recruit");
    EXPECT_EQ(CountModels(), 7);
}

TEST_F(CarouselTest, WhomTheInventorysFilterHidesStandsThereAllTheSame) {
    Subscription filter =
        CharacterModelInfo::FilterChamps->Add([this](const Items&) { return std::optional(Items{zed}); });
    Open();
    // The champs that pass the filter come first and the others follow, so Zed leads although
    // Dadiz is the one in view.
    EXPECT_EQ(Row(), "Zed Dadiz* Korva");
    Store().BuyNFTOnMarketplace(Another("Bought", 30));
    spawner->RefreshCarousel();
    app.Run(1);
    EXPECT_EQ(Row(), "Zed Dadiz* Korva Bought");
}

TEST_F(CarouselTest, AChampWhoIsRevealedJoinsAndCanBeScrapped) {
    Open();
    Items all = Store().Revealed();
    all.push_back(Another("Revealed", 30));
    // Goes through JSON as an answer from the server does, so the store works with champs that it
    // has read and not with the ones made here.
    Store().HandleCharactersModelInfo(WriteJson(all));
    Store().OnNewCharacterRevealed();
    Reopen();
    EXPECT_EQ(Row(), "Dadiz* Korva Zed Revealed");
    spawner->CharacterName = "Revealed"; // he is shown, but another one plays
    spawner->RemoveCharacter("Revealed");
    EXPECT_EQ(Ids(Store().Revealed()), "default-1 nft-11 Zed");
    // The selection must point to the champ that the store holds now, not to one from before the
    // list was replaced.
    EXPECT_EQ(*Handler::SelectedCharacter, Store().Revealed()[0]);
    EXPECT_EQ(Row(), "Dadiz* Korva Zed");
}

TEST_F(CarouselTest, WhoWasScrappedOnAnotherPhoneLeavesAlsoWhenHeIsInUse) {
    Handler::CharacterSelectionChanged(zed);
    Open();
    Items left = Store().Revealed();
    std::erase(left, zed);
    Store().HandleCharactersModelInfo(WriteJson(left));
    Store().OnNewCharacterRevealed();
    spawner->CharacterName = "Dadiz"; // he only looks at him
    Reopen();
    EXPECT_EQ(Row(), "Dadiz* Korva");
    // The selection passes from Zed to Korva, while Dadiz, whom the player is looking at, stays in
    // view.
    EXPECT_EQ(*Handler::SelectedCharacter, Store().Revealed()[1]);
}

TEST_F(CarouselTest, ASaleTakesTheChampAndItsPortraitAway) {
    Handler::CharacterSelectionChanged(zed);
    Store().revealedCharacterModelInfos->push_back(Another("Last", 21));
    Store().revealedCharacterModelInfos->push_back(Another("Listed", 2));
    Store().Revealed().back()->listed = true;
    Open(2);
    std::string told, url;
    Subscription selecting = spawner->OnCharacterSelection.Add(
        [&](const Item& champ, bool, bool sold) { told += champ->characterId.Str() + (sold ? " after a sale" : ""); });
    // Selling a champ who isn't in view only takes him out of the row: Zed stays, and no selection
    // is reported.
    Sell("nft-11");
    EXPECT_EQ(Row(), "Dadiz Listed Zed* Last");
    EXPECT_EQ(spawner->GetCurrentDisplayedCharacter(), zed);
    EXPECT_TRUE(CharacterRenderer::TryGetRenderUrl(*zed, url, false));
    // Zed was in view and selected, so the next in the row takes over, the change is reported as
    // one after a sale, and the portrait goes too.
    Sell("Zed");
    EXPECT_EQ(Row(), "Dadiz Listed Last*");
    EXPECT_EQ(told, "Last after a sale");
    EXPECT_FALSE(CharacterRenderer::TryGetRenderUrl(*zed, url, false));
    Sell("Last");
    // The choice falls on Dadiz and not on the champ who is listed for sale.
    EXPECT_EQ(Row(), "Dadiz* Listed");
    EXPECT_EQ(Ids(Store().SoldNftInfoDatas), "nft-11 Zed Last");
    // A refresh builds the row from the store again and must not bring the sold champs back.
    spawner->RefreshCarousel();
    app.Run(1);
    EXPECT_EQ(Row(), "Dadiz* Listed");
}

TEST_F(CarouselTest, AnEventPutsItsChampsBehindTheSelectedOne) {
    SceneObject::Make()->Add<References>();
    Handler::CharacterSelectionChanged(Store().Revealed()[1]);
    Open();
    auto event = std::make_shared<gameContent::BattleEvent>();
    event->filteredCharacterModelInfoData = {zed};
    spawner->UpdateCharacterList(event);
    // The selected champ leads, the champs of the event follow and the rest come last. Without an
    // event the others are in their usual order again, but Korva still leads.
    EXPECT_EQ(Row(), "Korva* Zed Dadiz");
    EXPECT_EQ(References::Instance->BattleEventChampFilterSet, Items{zed});
    spawner->UpdateCharacterList(nullptr);
    EXPECT_EQ(Row(), "Korva* Dadiz Zed");
    EXPECT_TRUE(References::Instance->BattleEventChampFilterSet.empty());
    // Sorting the row anew uses the models that are there and leaves none over.
    EXPECT_EQ(CountModels(), 3);
}

TEST_F(PortraitTest, ShowsTheChampBeforeItsRarityAndIsMadeOnlyOnce) {
    PaintRenderTexturesWhenRead();
    Item dadiz = Store().Revealed()[0];
    Render(zed, false);
    Render(WithoutModel());
    Render(dadiz, false);
    app.Run(1);
    // Ghost reports as well, although he has no model and gets no file. Otherwise Dadiz, who waits
    // behind him, would not get his turn.
    EXPECT_EQ(done, "ZedGhostDadiz");
    EXPECT_THAT(Data().List("CharRender"), testing::ElementsAre("1_Inventory.png", "20_Inventory.png"));
    Bitmap rare = PortraitOf(zed), common = PortraitOf(dadiz);
    EXPECT_EQ(Vec2(rare.Width(), rare.Height()), Vec2(315, 512));
    // A point in the corner shows the background, which differs with the rarity.
    EXPECT_NE(rare.At(2, 2), common.At(2, 2));
    EXPECT_GT(rare.At(157, 130).r, rare.At(157, 130).b); // a face before the blue

    // The portrait exists and is not forced, so nothing is drawn or reported; the one name that
    // done gains is from the forced drawing below. A rarity that isn't known gets the same picture
    // as a common one.
    Render(zed, false);
    dadiz->SetRarity("UNHEARD_OF");
    Render(dadiz);
    app.Run(1);
    EXPECT_EQ(done, "ZedGhostDadizDadiz");
    EXPECT_EQ(PortraitOf(dadiz), common);

    zed->displayGear = false;
    (*Handler::OnPortraitOutdated)(zed);
    app.Run(1);
    EXPECT_NE(PortraitOf(zed), rare);
}

TEST_F(PortraitTest, AStrangersNameChoosesNoOtherFile) {
    // With the id 0 the name chooses the file. Dots and slashes are escaped so that no name leads
    // out of the folder. The underscore stays in "Korva 2-b_c" but not in "20_Inventory", which
    // would be the portrait of the champ with id 20. An empty name becomes "%".
    for (const char* name : {"Korva 2-b_c", "../up", ".hidden", "20_Inventory", ""}) Render(Another(name, 0));
    app.Run(2);
    EXPECT_THAT(Data().List("CharRender"),
                testing::UnorderedElementsAre("Korva 2-b_c.png", "%2E%2E%2Fup.png", "%2Ehidden.png",
                                              "20%5FInventory.png", "%.png"));
    std::string url;
    EXPECT_TRUE(CharacterRenderer::TryGetRenderUrl(*Another("../up", 0), url, true));
    EXPECT_EQ(url, Data().Path() + "/CharRender/%2E%2E%2Fup.png");
}

TEST_F(PortraitTest, TheQueueGoesOnWhenTheAppStartsOverInTheMiddleOfOne) {
    for (int frames = 0; frames < 10; ++frames) {
        Render(zed);
        app.Run(frames / 60.0);
        // Takes down the persistent objects after 0 to 9 frames of drawing. The name must come
        // exactly once: none would mean a stuck queue, two a drawing that was reported again.
        common::PersistentObjectManager::DestroyAll();
        app.Run(1);
        ASSERT_EQ(std::exchange(done, ""), "Zed") << frames;
    }
}
