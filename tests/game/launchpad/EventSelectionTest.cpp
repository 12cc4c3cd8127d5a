/*
 * Checks the event lists of the launchpad: which events are listed and in what order, how locks
 * are worded, and what a card shows as time passes. Add puts events into the shared
 * StaticDataUseCase, Open builds a list from them, and Listed, Look and Time turn its cards into
 * short texts to compare. Those three read the list opened last, so Open has to come first. After
 * a change to the data, a test calls Initialize on the list, in places after dropping the filtered
 * lists. The last tests cover ShowPicture and the balance and token checks of EventStartPanel.
 */
#include "engine/ui/Canvas.h"
#include "game/bi/FakeStrellBi.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/gameContent/events/ModeOf.h"
#include "game/launchpad/events/EventStartPanel.h"
#include "game/launchpad/events/select/EventListTemplates.h"
#include "game/launchpad/events/select/EventModeSelectDailyInfo.h"
#include "game/launchpad/events/select/EventModeSelectSeasonalInfo.h"
#include "game/ui/SharedViews.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"
#include "tests/support/Touch.h"

using namespace gameContent;
using namespace launchpad;
using testing::ElementsAre;
using enum PlacementLocation;

namespace {

// Builds a JSON rule that holds if one of the names counts above zero. Pusher and Server become
// {"or": [{">": [{"var": "Pusher"}, 0]},{">": [{"var": "Server"}, 0]}]}. The names are taken by
// value because each is overwritten with its own clause.
std::string AnyOf(std::vector<std::string> names) {
    for (std::string& name : names) name = R"({">": [{"var": ")" + name + R"("}, 0]})";
    return R"({"or": [)" + Join(names, ",") + "]}";
}
// The wrapper turns a rule about the champ into one about gear: the same rarity names then read as
// a gear requirement.
std::string Gear(const std::string& rule) { return R"({"GearLock": )" + rule + "}"; }
constexpr const char* Level10 = R"({">=": [{"var": "minXpLevel"}, 10]})";

class EventSelection : public SignedInPlayer {
protected:
    EventSelection() {
        MakeSharedViews();
        // Level 3 keeps the Level10 rule unmet wherever a test uses it.
        wallet_and_xp::XP::Instance()->Set({.level = 3});
        app.web.On("GET", "*userPlayEventCountDetail*", {.status = 200, .body = R"([{"eventId": 1}])"});
    }

    /// Free, and open for an hour.
    BattleEvent& Add(std::string name, int64_t startsIn = -10, PlacementLocation list = Seasonal) {
        EventList& all = Data().BattleEvents;
        // Each event lives in its own shared_ptr, so the returned reference stays good while later
        // calls grow the list, until the list is cleared.
        BattleEvent& event = *all.emplace_back(std::make_shared<BattleEvent>());
        // Ids start at 1 because the size is read after the insertion; the event at index 150 has
        // id 151.
        event.id = static_cast<int>(all.size());
        event.displayName = std::move(name);
        event.gameIdToGameDataMap["ralvanto"];
        // The order matters: the first placement decides the game and its icon, and the second
        // puts the event on a tab.
        event.placementDataList = {{_1vs1, 0}, {list, event.id}};
        event.entryFeeList.emplace_back();
        // The event stays listed for 100 seconds on either side of its run. One starting in 50
        // seconds is already there, and one that ended 50 seconds ago is still there.
        event.extraTimeBeforeStart = event.extraTimeAfterEnd = 100;
        event.repetitions = {{1, {.end = ToText(now + startsIn + 3600), .start = ToText(now + startsIn)}}};
        return event;
    }
    // Takes rules as comma-separated JSON objects and makes them one array. The text has to be set
    // before InitLockCondition, and the check comes after that. The event is not added to the
    // static data, so an opened list does not show it.
    std::shared_ptr<EventModeSelectData> LockedBy(const std::string& rules) {
        auto event = std::make_shared<BattleEvent>();
        event->unlockLogic = "[" + rules + "]";
        event->InitLockCondition();
        event->CheckIfEventIsUnlocked();
        return std::make_shared<EventModeSelectData>(EventSelectModeType::OneVsOne, nullptr, event);
    }

    template <class Content = EventModeSelectInfo>
    Ref<Content> Open() {
        // The list is filled while the content is being made, before Initialize asks it to show
        // events.
        auto content = Grow(Column(MakePage("Events").body)).Add<Content>([](Content& made) { FillEventList(made); });
        content->Initialize();
        // Opening a second tab redirects Card, Listed, Look and Time to that tab.
        list = content;
        app.Run(1);
        return content;
    }
    Ref<EventModeSelectCard> Card(int index) const {
        return list->loopGridView->ShownItem(index)->Get<EventModeSelectCard>();
    }
    // Asks for a card at each index, so it suits lists short enough to be shown whole; a long list
    // keeps cards for a few of its events.
    std::vector<std::string> Listed() const {
        std::vector<std::string> names;
        for (int i = 0; i < list->loopGridView->Count(); ++i) names.push_back(Card(i)->titleText->text);
        return names;
    }
    /// What differs from a card that can simply be played.
    std::string Look(int index) const {
        // The marks come in a fixed order, so a whole look can be compared as one text, such as
        // "poor, 2.50, Attempts: 2". An empty text means that nothing sets the card apart.
        const EventModeSelectCard& card = *Card(index);
        Ref<Component> lock = card.eventLockedView;
        std::vector<std::string> marks;
        if (!card.playButton->interactable) marks.push_back("dead");
        if (card.disabledCardUI->ActiveSelf()) marks.push_back("grey");
        if (card.requirementFailedGo->ActiveSelf()) marks.push_back("warning");
        if (lock->Owner().ActiveSelf()) marks.push_back(card.eventLockedView->GetLockedText());
        if (card.CurrentEventModeSelectData()->InsufficientBalance) marks.push_back("poor");
        // A label can be hidden through its parent, so the whole hierarchy is asked and not just
        // the label itself.
        for (const auto& label : {card.entryFeeIcon->amount, card.attemptsText, card.missionProgressText})
            if (label->Owner().ActiveInHierarchy()) marks.push_back(label->text);
        return Join(marks, ", ");
    }
    std::string Time(int index) const {
        Ref<Label> timer = Card(index)->eventTimerText;
        // Cuts off the markup up to the last tag and the one character after it: "<b> Ends"
        // becomes "Ends". A hidden timer gives an empty text.
        return timer->Owner().ActiveSelf() ? timer->text.substr(timer->text.rfind('>') + 2) : "";
    }
    static StaticDataUseCase& Data() { return *StaticDataUseCase::Instance(); }

    // Read once, so that all start times of a test count from the same moment.
    int64_t now = TimeUtility::GetServerTime();
    Ref<EventListContent> list;
};

TEST_F(EventSelection, EachKindOfLockIsPutIntoWords) {
    // Champ grades count from 0 in the rules and from 1 in the words, so at least 2 reads as Grade
    // 3 Or Higher. Several rarities in a row are shortened if they reach an end of the scale:
    // EPIC, LEGENDARY and RARE become RARE Or Higher. COMMON with RARE leaves a gap, and RARE with
    // EPIC touches neither end, so both are spelled out.
    const std::pair<std::string, const char*> cases[] = {
        {R"({"==": [{"var": "genesisNft"}, "Owl"]})", "Dedarev Azoro required"},
        {AnyOf({"Pusher"}), "Pusher Champ"},
        {AnyOf({"Pusher", "Server"}), " Pusher, Server Champ"},
        {R"({">=": [{"var": "minCharacterTier"}, 5]})", "Champ level 4 and up required"},
        {R"({"==": [{"var": "CHAMP_GENERATION"}, 2]})", "Champ Generation 2"},
        {R"({">=": [{"var": "CHAMP_GRADE"}, 2]})", "Grade 3 Or Higher Champ"},
        {R"({"==": [{"var": "CHAMP_GRADE"}, 0]})", "Grade 1 Champ"},
        {AnyOf({"EPIC"}), "EPIC Champ"},
        {AnyOf({"EPIC", "LEGENDARY", "RARE"}), "RARE Or Higher Rarity Champ"},
        {AnyOf({"UNCOMMON", "COMMON"}), "UNCOMMON Or Lower Rarity Champ"},
        {AnyOf({"COMMON", "UNCOMMON", "RARE", "EPIC", "LEGENDARY"}), "COMMON Or Higher Rarity Champ"},
        {AnyOf({"COMMON", "RARE"}), "COMMON, or RARE Champ"},
        {AnyOf({"RARE", "EPIC"}), "RARE, or EPIC Champ"},
        {Gear(R"({"<": [{"var": "GEAR_GRADE"}, 3]})"), "Grade 4 Or Lower Gear"},
        {Gear(AnyOf({"EPIC", "LEGENDARY"})), "EPIC Or Higher Rarity Gear"},
        {Gear(AnyOf({"Pusher", "Server", "Balanced"})), "Pusher, or Server, or Balanced Gear"},
        {Gear(AnyOf({"Ice"})), "Ice Gear Set"}};
    // Each rule stands alone in its event, so its words are those of requirement 0.
    for (const auto& [rule, text] : cases) EXPECT_EQ(EventRequirements(*LockedBy(rule)).GetRequirementAt(0).Text, text);
}

TEST_F(EventSelection, OnlyTheFirstThreeLocksBesideTheLevelAreRequirements) {
    auto data = LockedBy(Join(std::vector<std::string>{Level10, AnyOf({"EPIC"}), AnyOf({"Pusher"}),
                                                       Gear(AnyOf({"Ice"})), Gear(AnyOf({"RARE"}))},
                              ","));
    // Lock 0 is the level and is passed over, so locks 1 to 3 are the ones that count. The result
    // turns true with lock 3, although 0 and 4 are still locked.
    auto& locks = data->CurrentBattleEvent->EventLockDataList;
    locks[1].IsUnlocked = locks[2].IsUnlocked = true;
    EXPECT_FALSE(EventRequirements(*data).AllRequirementsMet());
    locks[3].IsUnlocked = true;
    EXPECT_TRUE(EventRequirements(*data).AllRequirementsMet());
    // The RARE gear rule is lock 4, beyond the three, so it cannot be found as a requirement.
    EXPECT_FALSE(EventRequirements(*data).GetLockRequirement(LockType::GearRarity));
}

TEST_F(EventSelection, TheEntryCheckAsksTheLobbyAlsoOnAHiddenTab) {
    SceneObject& tab = MakePage("Tab").body;
    auto view = EventRequirementsView::Make(tab);
    // The view has to work out its requirements and answer without being active.
    tab.SetActive(false);
    auto data = LockedBy(AnyOf({"EPIC"}));
    view->Initialize(*data);
    EXPECT_EQ(ToJson(view->GetPreTourneyRequirementBiData()).ToString(),
              R"([{"RequirementText":"EPIC Champ","IsRequirementMet":false}])");
    Subscription champ = EventModeSelectHooks::VerifySelectedCharacter->Add([](auto&, auto&) { return true; });
    // The champ hook agrees, but nobody answers for the gear yet, and that counts as a refusal.
    EXPECT_FALSE(view->AllRequirementsMet(data));
    bool gearSuits = true;
    Subscription gear = EventModeSelectHooks::VerifySelectedGear->Add([&](auto&, auto&) { return gearSuits; });
    // Both hooks now agree, and that outweighs the EPIC lock, which the data still holds as unmet.
    EXPECT_TRUE(view->AllRequirementsMet(data));

    gearSuits = false;
    // With nothing but a level rule the view has no requirement to ask about, so the unsuitable
    // gear no longer matters. The data passed below is the old one: what counts is the data the
    // view was initialized with.
    view->Initialize(*LockedBy(Level10));
    EXPECT_TRUE(view->AllRequirementsMet(data));
}

TEST_F(EventSelection, TheFirstPlacementAndTheGameChooseIconAndTemplate) {
    using enum EventSelectModeType;
    BattleEvent& event = Add("");
    // Both enums have a Mission, and the one brought in by this function hides the other, so each
    // is written with its type. A mission is played as OneVsOne and differs just in its icon.
    for (auto [place, mode, icon] : {std::tuple(_1vsMany, BullseyeFFA, BullseyeFFA),
                                     {PlacementLocation::Mission, OneVsOne, EventSelectModeType::Mission},
                                     {Daily, OneVsOne, OneVsOne}}) {
        event.placementDataList = {{place, 0}};
        EXPECT_EQ(ModeOf(event), mode);
        EXPECT_EQ(IconModeOf(event), icon);
    }
    // Three rules, but the level is not counted, which gives the TwoRequirement template.
    auto data = LockedBy(AnyOf({"EPIC"}) + "," + Level10 + "," + AnyOf({"Pusher"}));
    BattleEvent& locked = *data->CurrentBattleEvent;
    // The title has seven characters but eight bytes in UTF-8. It still gets a single line, while
    // the eight characters of the next title get two, so characters are what is counted.
    locked.title = "Séance!";
    EXPECT_EQ(EventModeSelectInfo::GetEventCardTemplateName(locked), "EventCardSingleLineDescriptionTwoRequirement");
    event.title = "8 letter";
    EXPECT_EQ(EventModeSelectInfo::GetEventCardTemplateName(event), "EventCardDoubleLineDescriptionNoneRequirement");
}

TEST_F(EventSelection, TheServersSlotsPutTheNextMissionAmongTheEvents) {
    // Over ended 50 seconds ago and Soon starts in 50, both within the extra 100 seconds. Gone
    // ended 400 seconds ago and is dropped. Running events come first, then coming ones, then
    // those that are over.
    Add("Over", -3650);
    Add("Soon", 50);
    Add("Open");
    Add("Gone", -4000);
    for (const char* name : {"First", "Second"}) Add(name, -10, Mission);
    Open();
    EXPECT_THAT(Listed(), ElementsAre("Open", "Soon", "Over"));

    // Until slots are given, missions are left out. The names of the slots are matched whatever
    // their case: a later test writes mission in small letters.
    Data().EventPlacementData = {{{"MISSION", 1}, {"events", 2}}};
    // Progress 1 leads to the second mission, shown as 2/2 and without a timer.
    ReaderWriter::SetInt("user_mission_progress", 1);
    list->Initialize();
    EXPECT_THAT(Listed(), ElementsAre("Second", "Open", "Soon", "Over"));
    EXPECT_EQ(Look(0) + Time(0), "Mission 2/2");

    // Progress 2 goes past the last of the two missions, so the slot stays empty and the events
    // move up.
    ReaderWriter::SetInt("user_mission_progress", 2);
    list->Initialize();
    EXPECT_THAT(Listed(), ElementsAre("Open", "Soon", "Over"));
    EXPECT_EQ(Look(0), "");
}

TEST_F(EventSelection, TheEventThatSuitsThePlayerBestStandsOut) {
    ReadJson(R"({"entryFeeList": [{"virtualAmountList": [{"amount": 50, "currencyType": "COINS"}]}]})",
             Add("Too dear"));
    Add("Locked").unlockLogic = std::string("[") + Level10 + "]";
    Add("Free");
    BattleEvent& daily = Add("Daily");
    daily.maxEntryCount = 1;
    auto standOut = [&] {
        // The filtered lists are kept between calls; without dropping them, the list would not be
        // sure to see the changed events.
        Data().DropFilteredLists();
        list->Initialize();
        std::vector<std::string> names;
        for (int i = 0; i < list->loopGridView->Count(); ++i)
            if (Card(i)->ribbon->ActiveSelf()) names.push_back(Card(i)->titleText->text);
        return names;
    };
    Open();
    EXPECT_THAT(standOut(), ElementsAre("Daily"));
    // The one entry allowed is now used up, so the ribbon moves on to Free, passing over the event
    // that costs 50 coins and the one locked by level.
    daily.entryFeeIndex = 1;
    EXPECT_THAT(standOut(), ElementsAre("Free"));
    Add("Mission", -10, Mission);
    // The mission takes the ribbon even though its slot comes after the events.
    Data().EventPlacementData = {{{"events", 1}, {"mission", 2}}};
    EXPECT_THAT(standOut(), ElementsAre("Mission"));
}

TEST_F(EventSelection, ACardShowsWhatKeepsThePlayerOut) {
    // The first step can be paid with 0 tickets or 50 coins, the second costs 2.50. After one
    // entry a card limited to 3 attempts asks for 2.50, while one without a limit still asks for
    // 50.
    const char* steps = R"("entryFeeList": [{"virtualAmountList": [{"amount": 0, "currencyType": "TICKETS"},
        {"amount": 50, "currencyType": "COINS"}]}, {"realAmount": {"amount": 2.50, "currency": "QEL"}}])";
    const struct {
        std::string fields, rule;
        int entries;
        const char* look;
    } cases[] = {{R"("maxEntryCount": 5)", "", 2, "Attempts: 3"},
                 {R"("maxEntryCount": 2)", "", 2, "dead, grey, Attempts: 0"},
                 {R"("tier": 1)", Level10, 0, "dead, grey, unlocks at\n XP Level 10\n"},
                 {R"("tier": 1)", AnyOf({"EPIC"}), 0, "warning"},
                 {R"("isAsyncEnabled": true, "forcedAsyncPlayerCount": 3)", "", 0, "warning"},
                 {steps, "", 1, "poor, 50"},
                 {steps + std::string(R"(, "maxEntryCount": 3)"), "", 1, "poor, 2.50, Attempts: 2"},
                 {steps + std::string(R"(, "isNoLimitOnAttempts": true)"), "", 1, "poor, 50"},
                 {R"("tier": 1)", "", 0, ""}};
    Open();
    for (const auto& one : cases) {
        // Clearing first makes the new event the only one, so card 0 belongs to it.
        Data().BattleEvents.clear();
        BattleEvent& event = Add("Cup");
        ReadJson("{" + one.fields + "}", event);
        if (!one.rule.empty()) event.unlockLogic = "[" + one.rule + "]";
        event.entryFeeIndex = one.entries;
        // The player count is the same in each case, but it brings a warning just where the forced
        // async count is 3 too.
        event.PlayerCount = {.Count = 3};
        Data().DropFilteredLists();
        list->Initialize();
        EXPECT_EQ(Look(0), one.look) << one.fields << one.rule;
    }
}

TEST_F(EventSelection, CardsFollowTheirEventsAlsoWhenTheEndIsHidden) {
    // It started 3595 seconds ago and lasts 3600, so it ends five seconds from now, as Coming
    // starts.
    Add("Ending", -3595);
    Add("Ending unseen", -3595).hideEndTime = true;
    BattleEvent& coming = Add("Coming", 5);
    coming.hideEndTime = true;
    coming.unlockLogic = std::string("[") + Level10 + "]";
    Open();
    EXPECT_THAT(Time(0), testing::StartsWith("Ends in 00m 0"));
    EXPECT_EQ(Time(1), "");
    EXPECT_THAT(Time(2), testing::StartsWith("Starts in 00m 0"));
    // The level lock of Coming is not shown before the event has started.
    EXPECT_EQ(Look(0) + Look(1) + Look(2), "");

    // With the second spent in Open, about seven seconds have passed, so the first two have ended
    // and Coming is running. Its timer goes, since a hidden end leaves nothing to count down to,
    // and its lock appears.
    app.Run(6);
    EXPECT_EQ(Time(0), "Event Ended");
    EXPECT_EQ(Look(0), "dead, grey");
    EXPECT_EQ(Look(1), "dead, grey");
    EXPECT_EQ(Time(2), "");
    EXPECT_THAT(Look(2), testing::HasSubstr("XP Level 10"));
}

TEST_F(EventSelection, AnEventAtIntervalsLeavesAndReturnsWithOneTimer) {
    Add("Always");
    BattleEvent& hourly = Add("Again");
    hourly.extraTimeBeforeStart = 5;
    auto& plan = hourly.repetitions[0].repetitionKeyValueMap;
    // The gap runs from start to start. Begun 10 seconds ago and lasting 13, the event leaves at
    // second 3, starts again at 20 and is listed from 15 because of the 5 extra seconds.
    plan.duration = "13";
    plan.startTimeGapInSec = "30";
    Open();
    EXPECT_THAT(Listed(), ElementsAre("Always", "Again"));
    app.Run(4);
    EXPECT_THAT(Listed(), ElementsAre("Always"));

    // Starting the timer twice must not leave two running: the return of the event then costs one
    // request, not two.
    list->RunIntervalBasedEvent();
    list->RunIntervalBasedEvent();
    app.web.CountNew();
    app.Run(12);
    EXPECT_THAT(Listed(), ElementsAre("Always", "Again"));
    EXPECT_EQ(app.web.CountNew(), 1);

    // This reaches about second 35, after the second run. The next return would fall at 45, but a
    // hidden list has to stay quiet and send nothing.
    app.Run(18);
    list->Owner().SetActive(false);
    app.web.CountNew();
    app.Run(20);
    EXPECT_EQ(app.web.CountNew(), 0);
}

TEST_F(EventSelection, AnEventThatIsHeldAgainHasNewEntriesOnceTheListOpensOrWhileItIsOpen) {
    BattleEvent& event = Add("Hourly", -3580);
    event.maxEntryCount = 1;
    // The run ends 20 seconds from now and the next follows at once, as duration and gap are
    // equal.
    event.repetitions[0].repetitionKeyValueMap.duration = "3600";
    event.repetitions[0].repetitionKeyValueMap.startTimeGapInSec = "3600";
    event.repetitions[0].repetitionKeyValueMap.end = ToText(now + 9000);
    event.SetEventCountDetail({.occurenceCount = 1});
    Open();
    // The entry recorded before opening no longer counts once the list is open.
    EXPECT_EQ(Look(0), "Attempts: 1");
    // The open card follows the new count without another Initialize.
    event.SetEventCountDetail({.occurenceCount = 1});
    EXPECT_THAT(Look(0), testing::HasSubstr("Attempts: 0"));
    // Past second 20 the next run has begun, and its attempt is available again.
    app.Run(21);
    EXPECT_EQ(Look(0), "Attempts: 1");
}

TEST_F(EventSelection, ANewEventIsMarkedOnceAndItsChoiceIsReported) {
    auto analytics = FakeStrellBi::Use();
    Add("Fresh", 50, Daily);
    // Has to run before the list opens for the card to carry its NEW label.
    Data().checkNewEventNotfication();
    auto content = Open();
    EXPECT_TRUE(LabelReading("NEW"));
    std::vector<bool> forced;
    Subscription chosen = content->OnShowTournamentPanel.Add([&](auto&, bool force) { forced.push_back(force); });
    // The two taps count as one choice and one report. The event starts in 50 seconds, yet it can
    // be chosen already.
    Tap(Card(0)->playButton);
    Tap(Card(0)->playButton);
    EXPECT_THAT(forced, ElementsAre(true));
    EXPECT_THAT(analytics->Sent(), ElementsAre(testing::HasSubstr("daily")));
    // The first showing used up the mark, so showing the list again drops the label.
    content->Initialize();
    EXPECT_FALSE(LabelReading("NEW"));
}

TEST_F(EventSelection, AFarCardComesToTheFrontOfALongListOfFewCards) {
    for (int i = 0; i < 200; ++i) Add("Cup " + ToText(i));
    auto content = Open();
    Ref<EventModeSelectCard> lifted;
    // Card 150 lies far outside the shown part, so the list has to scroll there before it can hand
    // over a card.
    content->StartRoutine(
        content->BringEventToFront(Data().BattleEvents[150], true, [&](auto card) { lifted = card; }));
    app.Run(0.1);
    ASSERT_TRUE(lifted);
    EXPECT_EQ(lifted->titleText->text, "Cup 150");
    EXPECT_EQ(lifted->Get<Canvas>()->sortingOrder, 5);
    // Cards exist for a few of the 200 events, which is why a card cannot be looked up before
    // scrolling.
    EXPECT_LT(content->ModeCards().size(), 10);

    // Without an event the routine must end quietly and never call back; the run below gives it
    // time to do so.
    content->StartRoutine(content->BringEventToFront(nullptr, true, [](auto) { ADD_FAILURE(); }));
    app.Run(1.2);
}

TEST_F(EventSelection, ATabListsItsOwnPlacementAndClearsItsBadge) {
    Add("Today", -10, Daily).title = "One match a day keeps the rust away.";
    // Just the first placement changes, so the game is another one while the second placement
    // keeps the event on the daily tab.
    Add("Targets", -10, Daily).placementDataList[0].placementLocation = _1vsMany;
    Add("This season").unlockLogic = "[" + AnyOf({"EPIC"}) + "]";
    std::vector<NewNotificationId> cleared;
    Subscription badges =
        NewNotificationHandler::OnNotificationReceived->Add([&](NewNotificationId id, bool show, auto&&...) {
            if (!show) cleared.push_back(id);
        });

    auto daily = Open<EventModeSelectDailyInfo>();
    EXPECT_THAT(Listed(), ElementsAre("Today", "Targets"));
    ExpectNoScreenFaults("events-daily");
    // Each tab has its own event for a choice, and a tap on the seasonal tab must not reach the
    // daily one.
    Subscription wrong = daily->OnShowTournamentPanel.Add([](auto&) { ADD_FAILURE(); });

    auto seasonal = Open<EventModeSelectSeasonalInfo>();
    std::string chosen;
    Subscription right =
        seasonal->OnShowTournamentPanel.Add([&](auto& data) { chosen = data->CurrentBattleEvent->displayName; });
    // Open has pointed the list at the seasonal tab, so card 0 is found there. The unmet EPIC rule
    // does not keep it from being tapped.
    Tap(Card(0)->playButton);
    EXPECT_EQ(chosen, "This season");
    // Opening a tab clears its own badge and leaves the other alone, hence one id for each tab in
    // the order of opening.
    EXPECT_THAT(cleared, ElementsAre(NewNotificationId::NEW_DAILY_EVENT, NewNotificationId::NEW_SEASONAL_EVENT));
}

TEST_F(EventSelection, APictureEndsOnceHoweverItGoes) {
    Ref<Image> image = Icon(MakePage("Page").body, "star");
    int ends = 0;
    ShowPicture(image, "", [&] { ++ends; });
    ShowPicture(image, "https://pictures.test/missing.png", [&] { ++ends; });
    app.Run(0.1);
    EXPECT_EQ(ends, 2);
    // Held back, the picture gets no answer, and the callback still comes within six seconds. The
    // answer released afterwards must not bring a second one.
    app.web.Hold();
    ShowPicture(image, "https://pictures.test/slow.png", [&] { ++ends; });
    app.Run(6);
    EXPECT_EQ(ends, 3);
    app.web.Release();
    app.Run(1);
    EXPECT_EQ(ends, 3);
}

TEST_F(EventSelection, TheBalancePopupIsLaidOutForItsCurrency) {
    // The amount is shortened from 1500 to 1.50K, the second argument picks the sprite, and the
    // flag chooses the size and the spacing around it.
    EXPECT_EQ(EventStartPanel::InsufficientBalanceText(1500, "2", true),
              "You need 1.50K more <space=+35><voffset=10><size=150%><sprite=2><size=100%><voffset=0><space=-30> to "
              "play this match. Choose another contest to play instead.");
    EXPECT_THAT(EventStartPanel::InsufficientBalanceText(5, "1", false),
                testing::HasSubstr("<space=+30><voffset=10><size=160%><sprite=1><size=100%><voffset=0><space=-20>"));
}

TEST_F(EventSelection, TokenMatchesStopOnlyWhenARecordSaysSo) {
    app.Step(0.1);
    BattleEvent& tokens = Add("Tokens");
    // The real amount is what makes this a token event; the event named Free below has none and
    // stays allowed whatever the record says.
    tokens.entryFeeList[0].realAmount = {.Amount = 2, .Currency = "QEL"};
    EXPECT_TRUE(EventStartPanel::AllowsTokenMatch(tokens));
    SetRemote("token_match_maintenance_data", R"({"AllowTokenMatch": false})");
    EXPECT_TRUE(EventStartPanel::AllowsTokenMatch(Add("Free")));
    *RemoteConfig::TokenMaintenanceData = {.Cta = "Fine", .Message = "Back soon.", .Title = "Paused"};
    // A refusal does more than answer false: it also brings up the popup with the title, message
    // and button text of the record.
    EXPECT_FALSE(EventStartPanel::AllowsTokenMatch(tokens));
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("Paused") && LabelReading("Back soon.") && ButtonReading("Fine"));
}

}
