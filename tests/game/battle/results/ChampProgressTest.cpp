/*
 * Tests what the result screen does for a champ's progress and upgrade. ChampProgress replaces the
 * two champ views with recording stubs, so a test decides when the bar is full and counts what the
 * screen asks of them. TierSection keeps the real views and goes through the upgrade as a player
 * would, including the server's side.
 */
#include "game/authentication/UserService.h"
#include "game/backend/books/Books.h"
#include "game/backend/champs/Training.h"
#include "game/battle/results/scripts/GameResultScreenPanel.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/messaging/GlobalMessageReceiver.h"
#include "tests/game/battle/results/ShownResult.h"

namespace battle {
namespace {

using character::Item;

// Counts how often it is shown and never reports a full bar by itself; FillBar announces the
// completion instead.
struct Bar : Component, ICharacterLevelInfoView {
    int shows = 0;
    std::function<void()> tap;

    void Initialize(const Item&) override {}
    void Show(const Item&, bool, bool) override { ++shows; }
    void Hide(bool) override {}
    bool IsProgressFull() const override { return false; }
    bool IsStartingProgressFull() const override { return false; }
    void SetLevelProgressButtonInteractability(bool, std::function<void()> onClick) override { tap = onClick; }
};

// The test sets isAvailable, while isDisplayed follows Show and Hide. A collection is merely
// counted and its callback is not called.
struct Offer : Component, ICharacterUpgradeInfoView {
    bool isAvailable = false, isDisplayed = false;
    int collections = 0;

    void Initialize(const Item&, std::shared_ptr<ResultViewModelBase>) override {}
    void Show(const Item&, const std::string&, bool) override { isDisplayed = true; }
    void Hide(bool) override { isDisplayed = false; }
    bool IsDisplayed() const override { return isDisplayed; }
    bool UpgradeAvailable() const override { return isAvailable; }
    void SetUpgradeButtonConfettiVisibility(bool) override {}
    void ShowAutoUpgradeRewards(character::ItemFees::Fee,
                                std::function<void(rewards::LootBoxType, const std::string&)>) override {
        ++collections;
    }
};

/// The result with the two views of the champ screens.
class ChampProgress : public ShownResult {
protected:
    // One result is shown and left first so that the panel exists. The stubs then take the place
    // of its views and serve the results that follow.
    ChampProgress() {
        Play(GameResult::WIN);
        Show();
        Leave();
        Ref<GameResultScreenPanel> result = panel.As<GameResultScreenPanel>();
        result->levelInfoView = bar = SceneObject::Make("Bar")->Add<Bar>();
        result->upgradeInfoView = offer = SceneObject::Make("Offer")->Add<Offer>();
        champ->PreviousTier = 3;
    }

    // Leaves the result open with its buttons visible, half a second after the bar has finished.
    // Tests that measure time must count that half second.
    void FillBar() {
        Play(GameResult::WIN);
        ShowWhole();
        EXPECT_FALSE(phone.Shows("CONTINUE")) << "the buttons wait for the bar";
        bar->OnCharacterXpProgressCompleted();
        phone.Run(0.5);
        EXPECT_TRUE(phone.Shows("CONTINUE"));
    }
    static std::string AtLevel(const std::string& id, int level) {
        // Doubled braces stand for single ones in a fmt format string.
        return fmt::format(R"({{"characterId": "{}", "level": {}}})", id, level);
    }

    Item champ = *character::CharacterDataHandler::SelectedCharacter;
    Ref<Bar> bar;
    Ref<Offer> offer;
};

TEST_F(ChampProgress, AFullTierOffersItsUpgradeASecondLaterUnlessTheChampIsForSale) {
    offer->isAvailable = true;
    for (bool listed : {true, false}) {
        champ->listed = listed;
        FillBar();
        EXPECT_FALSE(offer->isDisplayed);
        // Together with the 0.5 seconds in FillBar this makes 1.1, just past the second after
        // which the offer appears.
        phone.Run(0.6);
        EXPECT_EQ(offer->isDisplayed, !listed);
        // The flow's end is announced once while the result is open and once after leaving. A
        // total of one more show proves that a closed result no longer reacts.
        int shows = bar->shows;
        (*ICharacterUpgradeInfoView::OnUpgradeFlowComplete)(true);
        Leave();
        (*ICharacterUpgradeInfoView::OnUpgradeFlowComplete)(true);
        EXPECT_EQ(bar->shows, shows + 1);
    }
}

TEST_F(ChampProgress, OnlyThisChampsOwnUpgradeIsCollectedAndOnce) {
    auto& announce = *character::CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent;
    auto queue = messaging::GlobalMessageReceiver::Instance();
    // Queued before the result opens. The count of 0 below covers this message as well as the
    // other champ's upgrade.
    queue->AddDataToQueue("CHARACTER_AUTO_UPDATE", Json::Parse(AtLevel(champ->characterId, 2)));
    FillBar();
    announce(AtLevel("another", 4));
    EXPECT_EQ(offer->collections, 0);
    announce(AtLevel(champ->characterId, 4));
    // The same level announced twice is collected once.
    announce(AtLevel(champ->characterId, 4));
    EXPECT_EQ(offer->collections, 1);
    Leave();

    // The push is kept for screens that come later, and a late result begins anew.
    for (auto [level, collections] : {std::pair(4, 1), {5, 2}}) {
        // Level 4 was collected above, so the count stays at 1 even in a new result; level 5 is
        // new and raises it to 2.
        queue->AddDataToQueue("CHARACTER_AUTO_UPDATE", Json::Parse(AtLevel(champ->characterId, level)));
        FillBar();
        EXPECT_EQ(offer->collections, collections);
        Leave();
    }
    EXPECT_FALSE(queue->GetDataFromQueue("CHARACTER_AUTO_UPDATE"));
}

/// The result as players see it.
struct TierSection : ShownResult {
    // The experience is set after Play and before ShowWhole, so the screen opens with these
    // values.
    void Win(int64_t from, int64_t to) {
        Play(GameResult::WIN);
        champ->previousXp = from;
        champ->xp = to;
        ShowWhole();
    }

    Item champ = *character::CharacterDataHandler::SelectedCharacter;
};

TEST_F(TierSection, AFullOneOffersTheNextGradeAndAnyOtherTellsHowToEarnMore) {
    auto analytics = bi::FakeStrellBi::Use();
    // 480 is shown as 80 of 100, so this tier starts at 400 and the 500 of the second win fills it
    // exactly.
    Win(470, 480);
    phone.WaitForText("80/100");
    ExpectNoScreenFaults("result-tier");
    phone.Tap("80/100");
    EXPECT_THAT(analytics->Sent(), testing::Contains(testing::HasSubstr("str_field1=nft_xp_progress_bar")));
    phone.Run(1);
    phone.PressBack();
    phone.Run(1);
    Leave();

    Win(490, 500);
    phone.WaitForButton("UPGRADE 250");
    ExpectNoScreenFaults("result-upgrade");
    // Win changes just the champ object on the client's side. The server keeps its own training
    // record, which gets its points here before the upgrade is requested.
    phone.Server()([user = authentication::UserService::GetUserId().Str()](backend::Backend& server) {
        backend::TheBooks().Do([&] {
            Json& trained = server.Get<backend::Collections>().Get(user, "default-1");
            server.Get<backend::Training>().AddPoints(user, trained, 30);
        });
    });
    phone.Tap("UPGRADE 250");
    phone.Tap("CONFIRM");
    EXPECT_THAT(analytics->Sent(), testing::Contains(testing::HasSubstr("str_field1=upgrade")));
    phone.Tap("SEE REWARDS");
    phone.Tap("Collect");
    phone.Run(4);
    SavePictureIfAsked("result-upgraded");
    EXPECT_TRUE(phone.Shows("TIER 1"));
    EXPECT_FALSE(phone.Shows("UPGRADE 250"));
}

}
}
