/*
 * Opens the mode selection panel on events made up by each test and follows them through their
 * states: open, locked, closed, used up and returning. Add puts an event into the shared static
 * data, the test adjusts it through the returned reference, and Open then shows the panel and lets
 * it settle. Later changes to an event need a notification or the passing of time to be seen. The
 * remaining tests cover the guided steps, the texts that explain a lock, and the bubble that shows
 * them over the list.
 */
#include "engine/input/Screen.h"
#include "engine/paint/ScreenFaults.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TouchReceiver.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/Links.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/spare/modes/SelectModePanel.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/SortingOrder.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/Touch.h"

using namespace gameContent;
using namespace launchpad;
using testing::ElementsAre;
using testing::IsEmpty;
using enum PlacementLocation;

namespace {

// The fixture's player is at level 3, so an event with this condition is locked.
constexpr const char* Level5 = R"([{">=": [{"var": "minXpLevel"}, 5]}])";

class SelectMode : public SignedInPlayer {
protected:
    SelectMode() {
        // The manager and the shared views have to exist before the panel is made and shown.
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        wallet_and_xp::XP::Instance()->Set({.level = 3});
        panel = SelectModePanel::Make();
    }

    /// It costs 50 coins and is open for so many seconds.
    BattleEvent& Add(PlacementLocation place, int64_t endsIn = 3600, const char* lock = "", int prize = 90) {
        EventList& all = StaticDataUseCase::Instance()->BattleEvents;
        // The reference is to the event itself and not to its place in the list, so it stays valid
        // when later calls make the list grow.
        BattleEvent& event = *all.emplace_back(std::make_shared<BattleEvent>());
        ReadJson(R"({"entryFeeList": [{"virtualAmountList": [{"amount": 50, "currencyType": "COINS"}]}],
                     "hideEndTime": false, "playerCountToRewardList": {"2": [{"minRank": 1, "maxRank": 1,
                     "virtualRewards": [{"currencyType": "COINS", "amount": )" +
                     ToText(prize) + "}]}]}}",
                 event);
        // Ids count from 1 in the order of adding.
        event.id = static_cast<int>(all.size());
        event.gameIdToGameDataMap["ralvanto"];
        event.placementDataList = {{place, event.id}};
        event.unlockLogic = lock;
        event.extraTimeBeforeStart = 100;
        // The event began ten seconds ago, so it is already running when the panel opens.
        event.repetitions = {{1, {.end = ToText(now + endsIn), .start = ToText(now - 10)}}};
        return event;
    }
    void Open() {
        panel->Show();
        // These 1.5 seconds count towards the events' times; tests that compute an end have to
        // include them.
        app.Run(1.5);
    }
    Ref<SelectModeEvent> Widget(int card, int index) const { return panel->ModeCards().at(card)->Events().at(index); }
    static bool IsShown(const Ref<SceneObject>& part) { return part->ActiveInHierarchy(); }

    // Taken once before the constructor's body, so that events added one after another with the
    // same length end at the very same second.
    int64_t now = TimeUtility::GetServerTime();
    Ref<SelectModePanel> panel;
};

}

TEST_F(SelectMode, EachModeWithEventsHasACardWithThreeAtMost) {
    character::CharacterModelInfo::Instance()->GradeLevelMappingData.SetMap = {{"0", 4}, {"1", 9}, {"2", 14}};
    // Four events for one mode, of which its card may show three.
    Add(_1vs1), Add(_1vs1, 3600, "", 12'500'000), Add(_1vs1, 3600, Level5), Add(_1vs1);
    Add(Battle, 500);
    // With the map set above, a required tier of 8 is worded as "Tier 3".
    Add(Battle, 90000, R"([{">=": [{"var": "minCharacterTier"}, 8]}])");
    BattleEvent& usedUp = Add(Battle);
    // Both fields become 3: as many entries used as are allowed, which closes the event and reads
    // "Entries 3/3".
    usedUp.maxEntryCount = usedUp.entryFeeIndex = 3;
    Add(Practice).playerCountToRewardList = {};
    Open();

    ASSERT_EQ(panel->ModeCards().size(), 3);
    EXPECT_EQ(panel->ModeCards()[0]->Events().size(), 3);
    EXPECT_THAT(ShownTexts(),
                testing::IsSupersetOf({"Level 5", "Character Req", "Tier 3", "Entries 3/3", "No Rewards"}));
    EXPECT_EQ(Widget(1, 2)->State(), EventState::Closed);
    ExpectNoScreenFaults("select-mode");

    std::vector<bool> hidden;
    Subscription hiding = panel->OnHide.Add([&](bool filter) { hidden.push_back(filter); });
    TapButton("‹");
    EXPECT_THAT(hidden, ElementsAre(false));
    Open();
    // Opening a second time must not add the cards again to those of the first time.
    EXPECT_EQ(panel->scrollContent->ChildCount(), 3);
}

TEST_F(SelectMode, EventsThatEndTogetherShareOneTimer) {
    Add(_1vs1), Add(_1vs1);
    // The assignment belongs to the second event alone. As one of the two hides its end, the card
    // cannot speak for both, and the first widget shows its own timer.
    Add(Battle), Add(Battle).hideEndTime = true;
    Open();
    // An hour less the time that Open takes.
    EXPECT_THAT(panel->ModeCards()[0]->statusText->text, testing::HasSubstr("Ends in 59m 59s"));
    EXPECT_FALSE(IsShown(Widget(0, 0)->openView.eventTimer));
    EXPECT_FALSE(IsShown(&panel->ModeCards()[1]->statusText->Owner()));
    EXPECT_TRUE(IsShown(Widget(1, 0)->openView.eventTimer));
    EXPECT_FALSE(IsShown(Widget(1, 1)->openView.eventTimer));
}

TEST_F(SelectMode, AnEventClosesAtItsEndAlsoWhenItHidesThat) {
    Add(_1vs1, 5).hideEndTime = true;
    Open();
    EXPECT_EQ(Widget(0, 0)->State(), EventState::Open);
    // With the 1.5 seconds of Open this makes 7.5, past the end at 5.
    app.Run(6);
    EXPECT_EQ(Widget(0, 0)->State(), EventState::Closed);
}

TEST_F(SelectMode, TheLastEntryTakesTheFeeAwayAndATapSaysWhy) {
    BattleEvent& event = Add(_1vs1);
    event.maxEntryCount = 3;
    event.entryFeeIndex = 2;
    int asked = 0;
    // It would agree if asked; the count proves that the tap never gets as far as the character
    // check.
    panel->VerifySelectedCharacter = [&](auto&, bool) { return ++asked > 0; };
    Open();
    event.entryFeeIndex = 3;
    // Setting the field tells nobody, so the change is announced by hand for the widget to follow.
    event.OnEntryFeeIndexChanged();
    app.Run(0.1);
    TapButton("No Entry Left");
    app.Run(0.5);
    EXPECT_EQ(asked, 0);
    EXPECT_FALSE(CanBeReached(ButtonReading("‹"))) << "a popup covers the list";
}

TEST_F(SelectMode, AnIntervalEventReturnsOnceHoweverOftenTheAppWasPaused) {
    BattleEvent& event = Add(_1vs1);
    event.extraTimeBeforeStart = 0;
    // Runs last 14 seconds and start 30 apart. Having begun at -10, the first ends at 4, the
    // second lasts from 20 to 34 and the third would start at 50, all counted from the fixture's
    // start.
    event.repetitions[0].repetitionKeyValueMap.duration = "14";
    event.repetitions[0].repetitionKeyValueMap.startTimeGapInSec = "30";
    Open();
    app.Run(5);
    EXPECT_FALSE(IsShown(&Widget(0, 0)->Owner()));
    // Each return from a pause could start a further wait for the next run; the single request
    // below shows that they do not add up.
    for (int i = 0; i < 3; ++i) panel->ModeCards()[0]->OnAppPaused(false);
    // Called for its effect: it forgets the requests so far, so the next count covers only the
    // return of the event.
    app.web.CountNew();
    // From 6.5 to 22.5 seconds, across the second start at 20.
    app.Run(16);
    EXPECT_EQ(app.web.CountNew(), 1);
    EXPECT_TRUE(CanBeReached(Widget(0, 0)->openView.button));

    app.Run(14);
    panel->ModeCards()[0]->OnAppPaused(false);
    panel->Hide();
    // From 36.5 to 56.5 seconds, across the third start at 50: a hidden panel must not ask the
    // server for it.
    app.Run(20);
    EXPECT_EQ(app.web.CountNew(), 0);
}

TEST_F(SelectMode, NothingStartsWithoutBothChecksOrWhileTokenMatchesPause) {
    BattleEvent& event = Add(_1vs1);
    // The coin fee is replaced by one in QEL, the kind of match that the setting below puts on
    // hold.
    ReadJson(R"({"entryFeeList": [{"realAmount": {"amount": 2, "currency": "QEL"}}]})", event);
    SetRemote("token_match_maintenance_data", R"({"AllowTokenMatch": false})");
    auto agree = [](auto&, bool) { return true; };
    panel->VerifySelectedCharacter = agree;
    Open();
    Ref<Button> play = Widget(0, 0)->openView.button;
    Tap(play);
    // Only the character check is in place, so the tap disables the button and the start goes no
    // further.
    EXPECT_FALSE(play->interactable);

    panel->VerifySelectedGear = agree;
    // Reports the failed start before the second tap, which now meets both checks and ends at the
    // popup.
    Widget(0, 0)->OnBattleRequirementFailed();
    Tap(play);
    app.Run(0.5);
    EXPECT_TRUE(play->interactable);
    EXPECT_FALSE(CanBeReached(play)) << "a popup covers the list";
    EXPECT_FALSE(battle::BattleFlowCoordinator::Instance()->battleSession);
}

TEST_F(SelectMode, AGuidedStepScrollsToItsCardAndTurnsItsArrow) {
    // The five places used here give five cards, so there have to be as many templates.
    panel->cardTemplates.resize(5);
    for (auto place : {_1vs1, Battle, PvpMultiEntry, BattleMultiEntry, ContestPvp}) Add(place);
    Open();
    struct Case {
        int index;
        float position;
        bool pointsUp;
    };
    auto step = std::make_shared<fue::FueSettings>();
    // Position 1 is the start of the list and 0 its end. Card 2, the middle one of five, comes to
    // rest at 0.5, and only the card at the far end turns the arrow.
    for (Case c : {Case{1, 1, true}, {2, 0.5f, true}, {3, 0, false}}) {
        panel->StartRoutine(panel->AutoScroll(c.index, step));
        app.Run(1.2);
        EXPECT_NEAR(panel->PanelScrollRect->VerticalPosition(), c.position, 0.01);
        EXPECT_EQ(step->pointUpSide, c.pointsUp);
    }
}

TEST_F(SelectMode, AGuidedStepLiftsAWidgetAndHidesItsEndForAWhile) {
    BattleEvent& event = Add(_1vs1);
    // A different end from the first event's, so that each widget has a timer of its own to hide.
    Add(_1vs1, 500);
    Open();
    auto widget = Widget(0, 0);
    widget->ForceTimerOff();
    EXPECT_FALSE(IsShown(widget->openView.eventTimer));
    auto [canvas, receiver] = widget->SetupSortOrderForFue();
    ASSERT_TRUE(canvas && receiver);
    EXPECT_GT(canvas->sortingOrder, SortingOrder::Guide);
    widget->ResetEvent();
    // The hiding was for the guided step only; the event itself must come out as it went in.
    EXPECT_EQ(event.hideEndTime, false);
    EXPECT_TRUE(IsShown(widget->openView.eventTimer));
}

// ---- the bubble of a locked event

TEST_F(SelectMode, EachUnmetConditionIsExplained) {
    struct Case {
        const char *lock, *conditions, *description;
    };
    character::CharacterModelInfo::Instance()->GearModelInfoDatas = {
        std::make_shared<character::CharacterModelInfoData>()};
    // The wording turns a condition into the lowest value that meets it: above 4 is level 5.
    // Grades count from 0 and are shown one higher, so 3 reads "Grade 4", while generations are
    // shown as they are. Alternatives are joined by "or" and share one description. A condition
    // already met, such as level 3 here, leaves both texts empty.
    const Case cases[] = {
        {R"({">": [{"var": "minXpLevel"}, 4]})", "Account Level 5\n",
         "How to get *Account Level 5*\n<indent=5%>-<indent=10%>Play</indent></indent>\n"},
        {R"({">=": [{"var": "CHAMP_GRADE"}, 3]})", "Grade 4 Or Higher Champ\n",
         "How to get *Grade 4 Or Higher Champ*\n\n"},
        {R"({"==": [{"var": "CHAMP_GRADE"}, 3]})", "Grade 4 Champ\n", "How to get *Grade 4 Champ*\n\n"},
        {R"({"or": [{">": [{"var": "EPIC"}, 0]}, {">": [{"var": "RARE"}, 0]}]}, {"==": [{"var": "CHAMP_GENERATION"}, 2]})",
         "EPIC\n or \nRARE Champ\nGen 2 Champ\n", "How to get required rarity NFT?\n\nHow to get *Gen 2 Champ*\n"},
        {R"({"or": [{">": [{"var": "Server"}, 0]}, {">": [{"var": "Pusher"}, 0]}]})",
         "Playstyle Server\n or \nPlaystyle Pusher\n", "How to get required playstyle NFT?\n"},
        {R"({"GearLock": {">": [{"var": "RARE"}, 0]}})", "RARE Gear\n", "How to get *RARE Gear*\n\n"},
        {R"({">=": [{"var": "minCharacterTier"}, 8]})", "", ""},
        {R"({">=": [{"var": "minXpLevel"}, 3]})", "", ""},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.lock);
        BattleEvent& event = Add(_1vs1, 3600, fmt::format("[{}]", c.lock).c_str());
        // The condition has to be set up from the lock text and then checked before the
        // explanation can tell what is unmet.
        event.InitLockCondition();
        event.CheckIfEventIsUnlocked();
        // Tips are given for levels only, so the other conditions have just their heading. The
        // asterisks show which words went through the formatter.
        auto texts = LockExplanation::Of(event, {{"level_lock_tips", {"Play"}}},
                                         [](std::string text) { return "*" + text + "*"; });
        EXPECT_EQ(texts.conditions, c.conditions);
        EXPECT_EQ(texts.description, c.description);
    }
}

TEST_F(SelectMode, TheBubbleStandsWhereThereIsRoomAndPutsTheWidgetBack) {
    SetRemote("level_lock_tips", R"(["Every match brings experience.", "A win brings more."])");
    Add(_1vs1, 3600, Level5), Add(_1vs1), Add(_1vs1);
    Add(Battle), Add(Battle, 3600, Level5);
    Open();
    EventLockInfoPopup& popup = *panel->lockedTooltip;
    // The locked event of the first card has its bubble below it, that of the second card above.
    for (auto [card, index, below] : {std::tuple(0, 0, true), {1, 1, false}}) {
        auto widget = Widget(card, index);
        // Measured before the tap, since the widget is lifted out of its card while the bubble is
        // open and has to come back to this very place.
        Vec2 place = MiddleOf(widget);
        Tap(place);
        app.Run(0.5);
        EXPECT_EQ(popup.IsDownOriented(), below);
        const auto& bubble = below ? popup.down : popup.up;
        float middle = Screen::Current->Size().x / 2;
        EXPECT_NEAR(MiddleOf(bubble.cloudBaseTip).x, place.x, 1);
        // Below, the content stands halfway between the widget and the middle of the screen;
        // above, it is centred on the widget. The tip points at the widget either way.
        EXPECT_NEAR(MiddleOf(bubble.content).x, below ? (place.x + middle) / 2 : place.x, 1);
        EXPECT_THAT(FindScreenFaults(), IsEmpty());
        SavePictureIfAsked(below ? "lock-below" : "lock-above");

        EXPECT_EQ(widget->State(), EventState::Open);
        Tap(widget->openView.button);
        app.Run(0.3);
        EXPECT_FALSE(IsShown(&popup.Owner())) << "the button only looks open";
        EXPECT_EQ(widget->State(), EventState::Locked);
        EXPECT_LT(glm::distance(MiddleOf(widget), place), 1);
        EXPECT_TRUE(CanBeReached(widget->lockedView.button));
    }

    auto lifted = Widget(0, 0);
    Tap(lifted);
    panel->OnDeviceBack();
    // Going back while a widget is lifted must destroy it too; the reference then reads as empty.
    EXPECT_FALSE(lifted);
}

TEST_F(SelectMode, ALinkInTheBubbleOpensOnlyWhenItIsHit) {
    Links::Current->marketplaceCollection = "https://market.test/collection/{0}";
    SetRemote("level_lock_tips", R"(["Buy from the marketplace"])");
    std::vector<std::string> opened;
    Subscription device = UrlOpener::OnOpen->Add([&](const std::string& url) { opened.push_back(url); });
    Add(_1vs1, 3600, Level5);
    Open();
    Label& text = *panel->lockedTooltip->down.descriptionText;
    // The miss comes first, so if it opened the link there would be two entries in the list.
    for (bool onLink : {false, true}) {
        Tap(Widget(0, 0));
        app.Run(0.5);
        // Glyphs outside a link carry -1, those of the first link 0.
        auto glyph = std::ranges::find(text.Glyphs(), onLink ? 0 : -1, &Label::Glyph::link);
        ASSERT_NE(glyph, text.Glyphs().end());
        // Two opposite corners averaged give the middle of the glyph, which is then brought from
        // the label's space to the screen's.
        Tap(Vec2(text.Place().ToWorld((glyph->corners[0] + glyph->corners[2]) / 2.0f)));
        app.Run(0.3);
    }
    // The placeholder is filled from the event's game id: "ralvanto" becomes "ralvanto-genesis".
    EXPECT_THAT(opened, ElementsAre("https://market.test/collection/ralvanto-genesis"));
}
