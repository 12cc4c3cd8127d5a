/*
 * Drives the lobby of a tournament from opening to entry. Each test adjusts the shared event,
 * calls Open, lets the app run for a while, then reads the caption, the labels and the state of
 * the Play and back buttons. The callback given to the panel just counts starts, so no match is
 * played and tests end an entry by hand. Time matters throughout: start, end and repetition are
 * measured against the running app, so the length of each Run is chosen to fall before or after
 * such a moment.
 */
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/tournament/lobby/TournamentLobbyPanel.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"
#include "tests/game/tournament/Cup.h"
#include "tests/support/Touch.h"

namespace tournament {
namespace {

using battle::BattleFlowCoordinator;

class TournamentLobby : public Cup {
protected:
    // The template has to be registered before it can be instantiated. The handler is kept as well
    // because most checks read its labels directly.
    TournamentLobby() {
        TournamentLobbyPanel::Register();
        panel = Instantiate("panels/tournament_lobby")->Get<TournamentLobbyPanel>();
        lobby = panel->tournamentLobbyUiHandler;
        app.Run(0.1);
    }
    // May be called again on the same panel after the event has changed; the half second lets the
    // panel finish coming in.
    void Open() {
        panel->Initialize(event, [this](auto) { ++starts; });
        PanelManager::ShowPanel(PanelType::TournamentLobbyPanel);
        app.Run(0.5);
    }
    std::string Caption() const { return StripTags(lobby->playNowFeesText->text); }
    // Play and back are locked and freed together during an entry, so both have to be available.
    bool IsFree() const { return lobby->PlayButton->IsInteractable() && lobby->backButton->ActiveSelf(); }
    void TapPlay() { Tap(lobby->PlayButton); }

    Ref<TournamentLobbyPanel> panel;
    Ref<TournamentLobbyUIHandler> lobby;
    int starts = 0;
};

TEST_F(TournamentLobby, ItTellsOfFeePrizesAndRules) {
    event->extraTimeBeforeStart = 100;
    Open();
    for (const char* text : {"Highest Score Wins", "100 Players", "Prize Pool", "11th - 100th place"})
        EXPECT_TRUE(LabelReading(text)) << text;
    EXPECT_THAT(Caption(), testing::MatchesRegex("PLAY NOW .*50"));
    // The description in the event is one string, split at "||||" into numbered rules.
    EXPECT_EQ(lobby->rulesText->text, "1. Hit the target.\n2. The best try counts.\n");
    // Taking each range once gives 100 + 20 + 5 = 125 tickets. The other label counts all places
    // but just the first prize of each, and tickets come first only for places 4 to 10: 7 * 5 =
    // 35.
    EXPECT_THAT(lobby->prizePoolText->text, testing::HasSubstr("125"));
    EXPECT_EQ(lobby->ticketPrizePoolText->text, "35");
    ExpectNoScreenFaults("tournament-lobby");
    TapButton("i");
    app.Run(0.5);
    // A prefixView of 1 comes out as a dash, and 2 as "2.".
    EXPECT_THAT(ShownTexts(), testing::Contains(testing::StartsWith("- Ties share their prizes.\n\n2. Prizes")));
}

TEST_F(TournamentLobby, ARunForOneShowsItsScoresAndNothingOfTheEventBefore) {
    event->extraTimeBeforeStart = 100;
    // The full tournament is opened first, so that its rows, rules and fee are there to be left
    // over.
    Open();
    event->forcedAsyncPlayerCount = 1;
    event->entryFeeIndex = 1;
    Game().bannerRulesText.reset();
    // In a run for one the bounds of a range are scores, not places: 100 to 199 points win 20
    // coins.
    Pay({Range(100, 199, {{20, "COINS"}}), Range(200, 999, {{1'000'000, "COINS"}})});
    Open();
    // The matcher wants exactly these texts, so anything left from the first opening fails the
    // test.
    EXPECT_THAT(ShownTexts(), testing::UnorderedElementsAre("‹", event->displayName, "Points", "Entry", "FREE",
                                                            "Max. Prize", "PLAY NOW", "Reach a score to win its prize",
                                                            "200 points", "1000000", "100 points", "20"));
    ExpectNoScreenFaults("tournament-lobby-solo");
}

TEST_F(TournamentLobby, ATemplateMayShowFeeAndBonusApart) {
    // The handler's label pointers are filled here with new empty labels, since the test needs all
    // three to exist before Open writes to them.
    for (Ref<Label>* part : {&lobby->topVirtualCurrencyText, &lobby->topTicketCurrencyText, &lobby->bonusText})
        *part = Write(*lobby->rulesHolder, "");
    event->entryFeeIndex = 1;
    event->additionalParams.emplace().gameIdToGameDataMap["ralvanto"].winQualificationJson = "";
    // The cash of 0 is needed because Range keeps a bonus only together with a cash amount.
    Pay({Range(1, 3, {}, 0, 5)});
    Open();
    EXPECT_EQ(lobby->topVirtualCurrencyText->text, "FREE");
    EXPECT_FALSE(lobby->topTicketCurrencyText->ActiveAndEnabled());
    EXPECT_TRUE(LabelReading("Bonus Cash") && LabelReading("Everybody wins"));
}

TEST_F(TournamentLobby, AnEventWithoutALimitIsNeverUsedUp) {
    // A limit of 0 means no limit. Index 7 lies beyond the two listed fees, and the lobby must
    // cope with that and still offer Play.
    event->maxEntryCount = 0;
    event->entryFeeIndex = 7;
    Open();
    EXPECT_THAT(Caption(), testing::StartsWith("PLAY NOW"));
    EXPECT_TRUE(IsFree());
}

TEST_F(TournamentLobby, PlayIsFreeFromTheStartToTheLastEntry) {
    event->extraTimeBeforeStart = 100;
    // Opening takes half a second and the next run four, so the start at three seconds falls in
    // between.
    StartIn(3);
    Open();
    EXPECT_THAT(Caption(), testing::StartsWith("STARTS IN : "));
    EXPECT_FALSE(IsFree());
    app.Run(4);
    EXPECT_THAT(lobby->timeDisplay->text, testing::StartsWith("Ends in"));
    EXPECT_TRUE(IsFree());
    // Both entries are used now, as the valid indexes are 0 and 1. The lobby is not opened again:
    // it has to notice this by itself within the next 1.1 seconds.
    event->entryFeeIndex = 2;
    app.Run(1.1);
    EXPECT_EQ(Caption(), "No Entries Left");
    EXPECT_FALSE(IsFree());
}

// The tournament began 10 seconds ago and is held every 20, so the next one starts 10 seconds from
// now, within the 12 that the test waits. With a pause of 5 the current one lasts 15 seconds and a
// gap follows; with 0 the next one follows directly. The caption then asks for 50 again, the fee
// of the first entry.
TEST_F(TournamentLobby, WhoHasNoEntriesLeftGetsNewOnesWhenItIsHeldAgain) {
    gameContent::StaticDataUseCase::Instance()->BattleEvents = {event};
    // The answer names event 7 without any entries played, which is what brings the fee index back
    // to the start.
    app.web.On("GET", "*userPlayEventCountDetail*", {.status = 200, .body = R"([{"eventId": 7}])"});
    for (int pause : {5, 0}) {
        SCOPED_TRACE(pause);
        StartIn(-10);
        // Taken after StartIn in each round, because StartIn replaces the map this refers to.
        auto& times = event->repetitions[0].repetitionKeyValueMap;
        times.duration = ToText(20 - pause);
        times.startTimeGapInSec = "20";
        event->extraTimeBeforeStart = pause;
        event->entryFeeIndex = 2;
        Open();
        EXPECT_EQ(Caption(), "No Entries Left");
        EXPECT_EQ(lobby->entryFeesText->text, "No Entries Left");
        app.Run(12);
        EXPECT_THAT(Caption(), testing::MatchesRegex("PLAY NOW .*50"));
        EXPECT_THAT(lobby->entryFeesText->text, testing::HasSubstr("50"));
        EXPECT_TRUE(IsFree());
    }
}

TEST_F(TournamentLobby, ALockedEventCannotBeEntered) {
    // The condition is JSON inside a JSON string, hence the escaped quotes. InitLockCondition has
    // to run after it is read and before the lobby opens.
    ReadJson(R"({"unlockLogic": "[{\">=\": [{\"var\": \"minXpLevel\"}, 5]}]"})", *event);
    event->InitLockCondition();
    Open();
    EXPECT_FALSE(lobby->PlayButton->IsInteractable());
}

TEST_F(TournamentLobby, WhateverEndsAnEntryWithoutAMatchFreesPlayAndBack) {
    event->extraTimeBeforeStart = 100;
    Open();
    // The hide action appears with both of its values, since either must free the lobby.
    const std::function<void()> ends[] = {[] { BattleFlowCoordinator::Instance()->OnClosePopup(false); },
                                          [] { (*wallet_and_xp::StarterPackPopup::OnHideAction)(true); },
                                          [] { (*wallet_and_xp::StarterPackPopup::OnHideAction)(false); },
                                          [] { BattleFlowCoordinator::Instance()->Unload(); },
                                          [] { BattleFlowCoordinator::Instance()->OnShowPopup(); }};
    for (int round = 1; const auto& end : ends) {
        TapPlay();
        app.Run(1.5);
        // The second tap must not count: Play stays locked for as long as the entry is open, not
        // just for a moment after the first tap.
        TapPlay();
        EXPECT_EQ(starts, round++);
        EXPECT_FALSE(lobby->backButton->ActiveSelf());
        // The back key of the device has to be ignored too, or the panel would close under a
        // running entry.
        panel->OnDeviceBack();
        EXPECT_TRUE(panel->IsShowing);
        end();
        app.Run(0.1);
        EXPECT_TRUE(IsFree());
    }
}

TEST_F(TournamentLobby, ItWorksWhenItIsOpenedAgainWhileItSlidesOut) {
    Open();
    // No time passes between this tap and the next Open, so the panel is reopened while it is
    // still leaving.
    TapButton("‹");
    Open();
    TapPlay();
    EXPECT_EQ(starts, 1);
    // One entry for each of the four ranges; eight would mean that those of the first opening were
    // kept.
    EXPECT_EQ(lobby->addedEntries.size(), 4u);
}

}
}
