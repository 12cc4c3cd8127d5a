/*
 * Builds pieces of the home page one at a time on an otherwise empty page and checks what a player
 * would see and could tap. Remote settings, stored values, seasons and subscriptions to hooks
 * stand in for the server, and app.Run moves time on so that countdowns and animations reach the
 * moment under test. Most checks therefore depend on the running time so far: a changed duration
 * shifts the steps after it. The price arithmetic is tested directly on an event read from JSON,
 * which the quick play and tile tests use too.
 */
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widgets.h"
#include "game/ads/ladder/WidgetHooks.h"
#include "game/challenges/screens/SeasonUiInfo.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/launchpad/home/QuickPlayView.h"
#include "game/launchpad/home/selector/ScrollingCharacter.h"
#include "game/launchpad/home/tiles/PlayGroundEvent.h"
#include "game/launchpad/home/tiles/PlayGroundTopElement.h"
#include "game/launchpad/home/widgets/HomeWidgetController.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/TestSeasons.h"
#include "tests/support/Touch.h"

using namespace launchpad;
using gameContent::BattleEvent;
using testing::HasSubstr;

namespace {

class HomeParts : public SignedInPlayer {
protected:
    static int64_t Now() { return TimeUtility::GetServerTime(); }
    static bool Shows(const std::string& part) {
        // A part of a text is enough, so pick words that occur in no other text on the page.
        return std::ranges::any_of(ShownTexts(), [&](const std::string& text) { return text.find(part) != text.npos; });
    }

    Page page = MakePage("Home");
};

// Ranks 2 to 5 share one entry, so its rewards count four times in a pool. The cash is given to
// those ranks and not to the first, and the list for two players is empty.
std::shared_ptr<BattleEvent> Cup() {
    return FromJson<std::shared_ptr<BattleEvent>>(R"({"id": 7, "displayName": " Sunrise Cup ", "maxEntryCount": 1,
        "isAsyncEnabled": true, "forcedAsyncPlayerCount": 5,
        "entryFeeList": [{"virtualAmountList": [{"amount": 50.0, "currencyType": "COINS"}]}],
        "playerCountToRewardList": {"5": [
            {"minRank": 1, "maxRank": 1, "virtualRewards": [{"amount": 2, "currencyType": "TICKETS"}, {"amount": 50, "currencyType": "COINS"}]},
            {"minRank": 2, "maxRank": 5, "virtualRewards": [{"amount": 10, "currencyType": "COINS"}],
             "realReward": {"winningAmount": {"amount": 1.50, "currency": "EUR"}, "bonusAmount": {"amount": 0.25}}}],
            "2": []}})");
}

TEST_F(HomeParts, APriceIsThatOfTheFirstRanksAndAPoolThatOfAll) {
    auto cup = Cup();
    EXPECT_EQ(EventPrice::Prize(*cup)->text, "2");
    EXPECT_EQ(EventPrice::CoinPrize(*cup), 50);
    // The amount and the bonus are added, 1.50 + 0.25, even though rank 1 itself wins no cash.
    EXPECT_EQ(EventPrice::CashPrize(*cup), "€1.75");
    EventPrice::Pool pool = EventPrice::PrizePool(*cup);
    // Cash is 4 * 1.50 = 6, bonus 4 * 0.25 = 1, tickets 2 from rank 1 alone, and coins 50 + 4 * 10
    // = 90.
    EXPECT_THAT((std::vector{pool.cash, pool.bonus, pool.tickets, pool.coins}), testing::ElementsAre(6, 1, 2, 90));
    // An event without rewards or fees must give an empty prize and an empty text instead of
    // failing.
    EXPECT_FALSE(EventPrice::Prize(BattleEvent()));
    EXPECT_EQ(EventPrice::Fee(BattleEvent()).text, "");
    EXPECT_EQ(EventPrice::Normalize(Decimal::Parse("10.50")).ToString(), "10.5");
    // Only zeros behind the decimal point may go; those of 100 itself have to stay.
    EXPECT_EQ(EventPrice::Normalize(Decimal::Parse("100.00")).ToString(), "100");
}

TEST_F(HomeParts, TheSeasonBannerGoesThroughItsPhases) {
    auto seasons = TestSeasons::Use();
    seasons->active = TestSeasons::Make("The Long Season of the Falling Leaves", 0, 10);
    auto banner = SeasonUiInfo::Make(page.body, SeasonBannerPlacement::Playground);
    int ends = 0;
    // Declared after the counter it refers to, so it is destroyed first and cannot call into a
    // dead variable.
    Subscription counting = SeasonUiInfo::OnSeasonTimerEnded->Add([&] { ++ends; });
    ExpectNoScreenFaults("season-running");
    EXPECT_TRUE(Shows("Ends in"));

    // Two seconds more than the season lasts, and the end must still be told just once.
    app.Run(12);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(banner->status->text, "Season Ended");
    EXPECT_TRUE(banner->button->interactable);
    ExpectNoScreenFaults("season-collecting");

    // With no active season the banner keeps the name of the last one, but at half opacity and
    // without a working button.
    seasons->active = nullptr;
    banner->UpdateUI();
    EXPECT_EQ(banner->GetLabelText(), "The Long Season of the Falling Leaves");
    EXPECT_EQ(banner->title->color.a, 0.5f);
    EXPECT_FALSE(banner->button->interactable);
    ExpectNoScreenFaults("season-over");

    // 90061 seconds are 86400 + 3600 + 60 + 1, one day, one hour, one minute and one second. The
    // spare minute keeps the text at "1d 01h" after the 2.1 seconds that run below.
    seasons->next = TestSeasons::Make("Winter", 90061, 100);
    EXPECT_EQ(PhaseOf(*seasons), SeasonPhase::Over) << "not announced yet";
    // The coming season counts only once its extra time reaches back from its start to the
    // present.
    seasons->next->extraTimeBeforeStart = 90061;
    banner->isSeasonTimer = true;
    // UpdateUI is not called here: the banner has to notice the new season by itself while time
    // runs.
    app.Run(2.1);
    EXPECT_EQ(banner->GetLabelText(), "Winter");
    EXPECT_EQ(banner->title->color.a, 1);
    EXPECT_THAT(banner->status->text, HasSubstr("SEASON STARTS IN: 1d 01h"));
    ExpectNoScreenFaults("season-coming");

    seasons->progress = {.seasonQuestUnlockLevel = 5};
    // The unlock level itself is enough: the banner is gone at 4 and back at 5.
    for (int level : {4, 5}) {
        wallet_and_xp::XP::Instance()->Set(FromJson<wallet_and_xp::UserXPResponse>(Json().Set("level", level)));
        banner->UpdateUI();
        EXPECT_EQ(Shows("Winter"), level == 5);
    }
}

TEST_F(HomeParts, WidgetsShowWhatAdsAndShopOfferForAsLongAsItLasts) {
    // A placement may be a name or a number in quotes. The type is case-sensitive, so "ads" is
    // dropped, as is the entry without a placement. For a shop widget one item still on offer is
    // enough: "gone" is unknown but "pack" is found.
    SetRemote("home_widgets_data", R"([
        {"type": "Ads", "placement": "Right", "label": "FREE", "animatedItem": "widgetimage", "cooldown": 2, "animationIntensity": 1.2},
        {"type": "Monetization", "placement": "1", "label": "-50%", "itemIds": ["gone", "pack"]},
        {"type": "Monetization", "placement": "Left", "label": "Sold out", "itemIds": ["gone"]},
        {"type": "ads", "placement": "Left", "label": "Unknown"}, {"type": "Ads", "label": "Nowhere"}])");
    auto pack = std::make_shared<gameContent::ShopItemDto>();
    pack->PurchaseConstraints.EndDate = Now() + 20;
    AdsLadderStatusForUser status;
    std::function<void(bool)> closeAd;
    // The answers read the local variables by reference, so the status that a fetch fills in is
    // what the ladder hook returns from then on.
    Subscription answers[] = {
        WidgetHooks::GetActiveShopItem->Add([&](const std::string& id) { return id == "pack" ? pack : nullptr; }),
        WidgetHooks::GetAdVariantDto->Add([] { return std::optional(WidgetHooks::Ladder()); }),
        WidgetHooks::AdsLadderStatus->Add([&] { return std::optional(status); }),
        WidgetHooks::ShowAdRewardInfoPopup->Add(
            [&](const WidgetHooks::Ladder&, std::function<void(bool)> onClose) { closeAd = onClose; }),
        WidgetHooks::FetchUsersAdMetaData->Add([&](std::function<void()> done) {
            status = {.endTime = Now() + 10, .Level = 3, .claimedAllLevels = true};
            done();
        })};
    auto widgets = HomeWidgetController::Make(Grow(MakeWidget<Rect>("Stage", page.body)->Owner()));
    app.Run(0.1);
    EXPECT_TRUE(Shows("FREE") && Shows("-50%"));
    EXPECT_FALSE(Shows("Sold out") || Shows("Unknown") || Shows("Nowhere"));
    auto ad = widgets->rightParent->GetInChildren<WidgetSlotUi>();

    for (bool watched : {false, true}) {
        Tap(ad->button);
        EXPECT_FALSE(CanBeReached(ad->button));
        // Taking the callback out leaves closeAd empty, so a tap that opens no popup makes the
        // next round throw instead of quietly calling the old callback again.
        std::exchange(closeAd, nullptr)(watched);
        app.Run(0.1);
        // Closing the ad early gives the button back; watching it to the end starts a wait.
        EXPECT_EQ(CanBeReached(ad->button), !watched);
    }
    ExpectNoScreenFaults("home-widgets");
    // Long enough to pass both the ladder's end, 10 seconds after the fetch, and the pack's, 20
    // seconds after the start: the ad returns and the offer goes.
    app.Run(30);
    EXPECT_TRUE(CanBeReached(ad->button));
    EXPECT_FALSE(Shows("-50%"));
}

TEST_F(HomeParts, AWidgetListThatCannotBeReadLeavesTheColumnsEmpty) {
    // This is valid JSON for a string, but the text inside it is a broken list.
    SetRemote("home_widgets_data", R"("[{")");
    app.Expect("Error while parsing widgets data");
    auto widgets = HomeWidgetController::Make(page.body);
    app.Run(0.1);
    // A second attempt on the same unreadable value must leave the columns empty as well.
    widgets->Initialize();
    EXPECT_FALSE(widgets->Owner().GetInChildren<WidgetSlotUi>());
}

TEST_F(HomeParts, TheLivelyQuickPlayTakesTurnsComesToRestAndTellsOfItsEventsEnd) {
    auto cup = Cup();
    gameContent::StaticDataUseCase::Instance()->BattleEvents = {cup};
    auto view = QuickPlayView::Make(page.body);
    view->UpdateQuickPlayView({.ModeIcon = NamedPicture("target"), .CurrentBattleEvent = cup});
    EXPECT_EQ(view->maxPlayersText->text, "5");
    ExpectNoScreenFaults("quick-play-view");

    auto lights = [&] {
        return std::pair(view->quickPlayMask->Owner().ActiveSelf(), view->changeMask->Owner().ActiveSelf());
    };
    view->StartIntroAnimation();
    // Each time is added to those before it, so the lights are looked at after 0.4, 0.6, 4.6, 9.2
    // and 9.65 seconds. The last look finds the first light on again, which shows that the turns
    // repeat.
    for (auto [seconds, quickPlay, change] : {std::tuple(0.4, false, false),
                                              {0.2, true, false},
                                              {4, false, true},
                                              {4.6, false, false},
                                              {0.45, true, false}}) {
        app.Run(seconds);
        EXPECT_EQ(lights(), std::pair(quickPlay, change)) << seconds;
    }
    view->ResetQuickPlayView();
    // Longer than the wait between two lights, so a sequence that survived the reset would show
    // itself.
    app.Run(5);
    EXPECT_EQ(lights(), std::pair(false, false));
    EXPECT_EQ(view->quickPlayTitle->Place().LocalScale(), Vec3(1));

    int ends = 0;
    Subscription counting = view->OnEventEnded.Add([&] { ++ends; });
    using enum gameContent::EventDisplayStatus;
    // Nothing is stored as last played yet, so this ending is ignored. Once "7", the cup's id, is
    // stored, going live still tells nothing, while the next ending is told once and clears the
    // stored value.
    cup->OnEventStatusChanged(concluded, false);
    ReaderWriter::SaveData(Constant::LAST_PLAYED_BATTLE, "7");
    cup->OnEventStatusChanged(live, false);
    EXPECT_EQ(ends, 0);
    cup->OnEventStatusChanged(concluded, false);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(ReaderWriter::HasData(Constant::LAST_PLAYED_BATTLE));
}

TEST_F(HomeParts, ATileFlipsIntoItsSlotAndTheSpinnerCountsDown) {
    auto spinner = PlayGroundTopElement::Make(Centered(page.body));
    spinner->Initialize(0, PGTopType::Spinner);
    EXPECT_TRUE(Shows("Free Spin"));
    ReaderWriter::SetInt(Constant::SPIN_RESET_TIME_KEY, 60);
    ReaderWriter::SetInt(Constant::LAST_SPIN_TIME_KEY, int(Now()));
    spinner->SetSpinnerLauncher();
    EXPECT_EQ(spinner->timerText->text, "1m ");
    // With a stored spin count of 0 the wait runs until midnight and no longer follows the 60
    // seconds set above.
    ReaderWriter::SetInt(Constant::SPIN_COUNT, 0);
    EXPECT_EQ(spinner->GetRemainTimeToUnlockFreeSpin(), TimeUtility::GetSecondsToMidNight());

    auto tile = PlayGroundEvent::Make(FixSize(MakeWidget<Rect>("Slot", page.body)->Owner(), {-1, 140}));
    tile->Initialize(4, Cup());
    std::vector<int> taps;
    Subscription listening = tile->OnClicked.Add([&](int index) { taps.push_back(index); });
    tile->Show(true, true);
    EXPECT_EQ(tile->Get<Rect>()->anchorMin, Vec2(0, 1));
    ExpectNoScreenFaults("home-tiles");
    EXPECT_EQ(tile->entryFeeText->text, "50");
    TapButton("Sunrise Cup");
    tile->SetState(PlaygroundEventState::Disabled);
    Tap(tile);
    // One tap with the tile's index 4, not four taps: the tap on the disabled tile is not
    // reported.
    EXPECT_THAT(taps, testing::ElementsAre(4));

    tile->Bounce(false);
    app.Run(0.4);
    EXPECT_EQ(tile->Get<Rect>()->anchorMin, Vec2(0, 0));
    tile->Hide(true, true);
    // The tile is switched off only after its way out, so it needs this time before the check.
    app.Run(0.6);
    EXPECT_FALSE(tile->Owner().ActiveSelf());
}

TEST_F(HomeParts, AScrollingChampGrowsTowardsTheMiddle) {
    auto row = SceneObject::Make("Row");
    auto champ = SceneObject::Make("Champ", row)->Add<ScrollingCharacter>();
    champ->Place().SetLocalPosition({1, 0, 0});
    // The champ stays at x = 1 in its row and only the row moves, which puts it 1, 0.25 and 0 from
    // the middle. At 0.25 both values are halfway: 1.4 between 1.2 and 1.6, and 0.15 between -0.3
    // and 0.6.
    for (auto [rowX, scale, z] : {std::tuple(0.0f, 1.2f, -0.3f), {-0.75f, 1.4f, 0.15f}, {-1, 1.6f, 0.6f}}) {
        row->transform.SetLocalPosition({rowX, 0, 0});
        app.Run(0.05);
        EXPECT_NEAR(champ->Place().LocalScale().x, scale, 1e-5);
        EXPECT_NEAR(champ->Place().LocalPosition().z, z, 1e-5);
    }
}

}
