/*
 * Plays through the quests screen as a player would and checks what can be read, tapped and
 * claimed there. Most tests launch with an empty season, add quests in chosen states, open a tab
 * and then compare the cards' texts, order and buttons with what those states should give. Others
 * keep the shipped season and change its lock levels, its length or the server's answers. Time
 * matters throughout: schedules are set relative to the server's clock, and the phone must run on
 * before a countdown, an animation or an answer shows its effect.
 */
#include "tests/stories/quests/QuestScreen.h"

#include "engine/text/Fill.h"
#include "game/bi/FakeStrellBi.h"
#include "game/challenges/screens/QuestHooks.h"
#include "game/challenges/screens/QuestSeasonProgressBar.h"
#include "game/challenges/screens/popups/ChallengeHeroPopup.h"
#include "game/challenges/screens/popups/ChallengeWagerView.h"
#include "game/challenges/screens/rewards/ChallengeRewardView.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/character/model/References.h"
#include "game/core/platform/ShareSheet.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"

using namespace challenges;
using namespace engine;
using gameContent::GiftBoxType;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

TEST(QuestWords, FollowTheirNumber) {
    struct Case {
        const char* text;
        int number;
        const char* reads;
    };
    // The number 1 picks the first word and 2 the second. The rest must come back unchanged: one
    // word, three words, brackets in the wrong order and a bracket that never closes.
    for (auto [text, number, reads] : {Case{"Win [match, matches]!", 1, "Win match!"},
                                       {"Win [match, matches]!", 2, "Win matches!"},
                                       {"[a]", 2, "[a]"},
                                       {"[a,b,c]", 2, "[a,b,c]"},
                                       {"]a,b[", 2, "]a,b["},
                                       {"[a,b", 2, "[a,b"}})
        EXPECT_EQ(Quest::FormatStringForSingularPluralWords(text, number), reads);
}

TEST_F(QuestScreen, EveryTabAndPopupOfTheShippedSeasonCanBeRead) {
    LaunchAsRegular(phone);
    Open();
    EXPECT_EQ(Page().Tab(), QuestTab::KickOffQuest);
    // Toasts are held back while the quests are open. The same flag must be true again once the
    // back key has closed the screen.
    EXPECT_FALSE(ToastManager::Instance()->uiTrigger);
    ExpectNoScreenFaults("quests-kick-off");
    for (const char* tab : {"Daily", "Season", "Special"}) {
        OpenTab(tab);
        EXPECT_THAT(ShownQuests(), testing::Not(testing::IsEmpty())) << tab;
        ExpectNoScreenFaults("quests-" + ToLower(tab));
    }
    // The gift button has no text to tap by, so it is found by its object's name below the panel
    // shown last.
    TapOn(PanelManager::LastShownPanel()->Owner().FindBelow("Button gift")->Get<Button>());
    ExpectNoScreenFaults("quests-totals");
    phone.Tap("How it works");
    phone.WaitForButton("Got it");
    ExpectNoScreenFaults("quests-info");

    // The back key takes the popup, then the screen, which comes back on its last tab.
    phone.PressBack();
    phone.Run(1);
    EXPECT_FALSE(phone.Shows("Got it"));
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::ChallengeLobbyPanel);
    phone.PressBack();
    EXPECT_TRUE(ToastManager::Instance()->uiTrigger);
    Open();
    EXPECT_EQ(Page().Tab(), QuestTab::SpecialQuest);
    // There must be one section view for each section of the placement. If reopening the screen
    // kept the old views and added new ones, this list would be longer.
    EXPECT_EQ(Page().QuestSectionList.size(), Page().questPlacement->section.size());
}

// Each quest stands for one state. With the targets 1, 5 and 25, "Ready" has progress 7 and one
// claim, so its second level waits to be claimed. "Begun" has claimed what 1.5 reaches and is on
// its way to 5. "Done" has claimed both of its levels.
TEST_F(QuestScreen, WhatCanBeClaimedComesFirstAndWhatIsDoneLast) {
    LaunchWithEmptySeason();
    AddQuest("Done", 2, 5, 2);
    AddQuest("Ready", 3, 7, 1);
    AddQuest("Begun", 3, 1.5f, 1).challengeRedirection = "SpecialEvents";
    AddQuest("Ready too", 1, 1).challengeLevelsList[0].giftbox = GiftBoxType::gold;
    AddQuest("Unknown", 2);
    // This removes the record just added for "Unknown", leaving a quest that the player's data
    // doesn't mention. It has to come before the next AddQuest, which would put another record at
    // the end.
    Record().seasonChallengeList.pop_back();
    AddQuest("Without levels", 0);
    OpenTab("Season");
    EXPECT_FALSE(phone.Shows("Kick-off") || phone.Shows("Special"));
    EXPECT_THAT(ShownQuests(), ElementsAre("Ready too", "Ready", "Begun", "Unknown", "Done", "Without levels"));

    auto reads = [](const char* name) {
        Card card = CardOf(name);
        // The go button is asked first, since a card that shows it can't be claimed from.
        // Otherwise the claim button counts as "claim" only while it can be pressed.
        const char* button = card->goButton->Owner().ActiveSelf() ? "go"
                             : card->collectButton->interactable  ? "claim"
                                                                  : "off";
        return Fill("{0}, {1}, {2}, {3}", card->levelLabel->text, card->descriptionLabel->text, card->pointsLabel->text,
                    button);
    };
    EXPECT_EQ(reads("Ready"), "2/3, Win 5 matches, COMPLETE, claim");
    // The level shown is the one being worked on: one claimed out of three gives 2/3. The card has
    // a go button because the quest got a redirection, whereas "Unknown" kept "None" and reads
    // "off".
    EXPECT_EQ(reads("Begun"), "2/3, Win 5 matches, 1.5/5, go");
    // Without a record the card falls back to level 0 and progress 0, and describes the first
    // level.
    EXPECT_EQ(reads("Unknown"), "0/2, Win 1 match, 0/1, off");
    EXPECT_EQ(reads("Done"), "2/2, Win 5 matches, ALL MILESTONES COMPLETE, off");
    // The fill is the progress over the current target, 1.5 / 5.
    EXPECT_FLOAT_EQ(CardOf("Begun")->progressSlider->Value(), 0.3f);
    ExpectNoScreenFaults("quests-states");
    // Position 0 is the bottom of the list, so the second check covers the cards that the first
    // one couldn't see.
    Page().questScrollRect->SetVerticalPosition(0);
    ExpectNoScreenFaults("quests-states-end");
}

TEST_F(QuestScreen, LongNamesAndMillionsFit) {
    LaunchWithEmptySeason();
    Rewards rich{Reward(RewardType::VirtualCurrency, 12500000, "COINS"),
                 Reward(RewardType::XPMultiplier, 2.5f, {}, 5400), Reward(RewardType::CPPoints, 5)};
    // Eleven levels end at the target 5^10 = 9,765,625. Progress 2,000,000 has passed 5^9 =
    // 1,953,125, so ten levels are completed and claimed, and the card shows the last one.
    auto& hero = AddQuest("The Very Long Championship of the Northern Coast", 11, 2000000, 10, rich);
    hero.challengeType = "PREMIUM";
    hero.heroChallenge = true;
    hero.challengeRedirection = "SpecialEvents";
    hero.challengeDescription =
        "Score {0} points in rallies by the sea, against the best that the northern clubs have sent out";
    hero.heroChallengeData = {"The Very Long Championship of the Northern Coast", hero.challengeDescription,
                              "Points scored by the sea"};
    // The hero reference isn't used from here on, because adding a quest may move the list's
    // elements.
    AddQuest("A gift", 1, 0, 0, rich).challengeLevelsList[0].giftbox = GiftBoxType::silver;
    AddQuest("Money", 1, 0, 0, {Reward(RewardType::DepositCurrency, 2.5f), Reward(RewardType::PercentXP, 15)});
    // The long section name must be in place before the tab opens and builds its headings.
    Season().UIMetaData->Placements[1].section[0].sectionDisplayName =
        "All through the long season by the northern sea";
    OpenTab("Season");
    ExpectNoScreenFaults("quests-extremes");
    Card card = Page().QuestCardViewList[0];
    EXPECT_EQ(card->pointsLabel->text, "2000000/9765625");
    // The quest pays three rewards, but the card's holder has only two children.
    EXPECT_EQ(card->rewardHolder->ChildCount(), 2);

    TapOn(CardOf("A gift")->rewardHolder->GetInChildren<ChallengeRewardView>());
    // The multiplier lasts 5400 seconds, which the gift's popup shows as 90m.
    EXPECT_TRUE(phone.Shows("90m") && phone.Shows("Inside"));
    SavePictureIfAsked("quests-gift");
    // Opening the hero popup must also close the gift's popup, which is still open.
    TapOn(card->heroButton);
    EXPECT_FALSE(phone.Shows("Inside"));
    ExpectNoScreenFaults("quests-hero-long");
    // Eleven levels are too many for the popup, so its list scrolls. The five levels in the next
    // test fit, and there it doesn't.
    EXPECT_TRUE(card->heroPopup->scrollView->vertical);
}

TEST_F(QuestScreen, AHeroQuestListsItsLevels) {
    LaunchWithEmptySeason();
    auto& hero = AddQuest("Hero", 5, 6, 2);
    hero.heroChallenge = true;
    hero.challengeRedirection = "SpecialEvents";
    hero.heroChallengeData = {"Hero of the Court", "The more you win, the more you get.", "Wins"};
    // These three levels cover a reward with a duration, one in money and none at all. They read
    // "30 min" for 1800 seconds, "$5" and "No Reward".
    hero.challengeLevelsList[2].rewardsList = {Reward(RewardType::XPMultiplier, 2, {}, 1800)};
    hero.challengeLevelsList[3].rewardsList = {Reward(RewardType::BonusCurrency, 5)};
    hero.challengeLevelsList[4].rewardsList = {};
    OpenTab("Season");
    TapOn(CardOf("Hero")->heroButton);
    ExpectNoScreenFaults("quests-hero");
    Ref<ChallengeHeroPopup> popup = CardOf("Hero")->heroPopup;
    std::vector<std::string> rows;
    // A row with a tick is claimed and reads "+"; one with a border is the current level and reads
    // ">"; later ones get no sign. Two claims out of five put the border on the third row, with
    // the target 25.
    for (const auto& row : popup->Owner().GetAllInChildren<ChallengeWagerView>())
        rows.push_back((row->tickIcon->ActiveSelf()     ? "+"
                        : row->borderIcon->ActiveSelf() ? ">"
                                                        : "") +
                       row->keyLabel->text + " " + row->valueLabel->text);
    EXPECT_THAT(rows, ElementsAre("+1 30", "+5 30", ">25 30 min", "125 $5", "625 No Reward"));
    EXPECT_FALSE(popup->scrollView->vertical);
    phone.Tap("OK");
    phone.Run(0.6);
    // The popup is switched off and not destroyed, so the reference taken earlier can still be
    // asked.
    EXPECT_FALSE(popup->Owner().ActiveSelf());
}

// Special quests have no level of their own here and open at the seasonal quests' level, 8. A
// refused tap must change neither the page nor the remembered tab.
TEST_F(QuestScreen, ALockedTabSaysWhenItOpensAndLeavesThePage) {
    LaunchAsRegular(phone);
    Record().dailyQuestUnlockLevel = 5;
    Record().seasonQuestUnlockLevel = 8;
    // The recorder is put in before the taps, or their events would be missed.
    auto analytics = bi::FakeStrellBi::Use();
    OpenTab("Special");
    EXPECT_TRUE(phone.Shows("These quests open at level 8"));
    OpenTab("Daily");
    EXPECT_TRUE(phone.Shows("Daily quests open at level 5"));
    EXPECT_THAT(ShownQuests(), Contains("Step on Court"));
    EXPECT_EQ(character::References::Instance->SelectedQuestTab, "KickOff");
    // The change of tab is reported even though the tab is locked, with the tab the player stays
    // on and the one that was asked for.
    EXPECT_THAT(analytics->Sent(), Contains(testing::AllOf(HasSubstr("str_field1=change_tab str_field2=kickoff"),
                                                           HasSubstr("str_field6=daily"))));
    ExpectNoScreenFaults("quests-locked");
    // A tap somewhere else on the page takes the message away.
    TapOn(LabelReading("Warmed Up"));
    EXPECT_FALSE(phone.Shows("Daily quests open at level 5"));
}

// "Announced" can be seen from 6 seconds before the start and ends 4 seconds after it. "Sudden"
// appears only at the start and lasts 90 seconds. The checks at -5, +1 and +5 therefore find the
// first alone, then both, then the second alone.
TEST_F(QuestScreen, QuestsComeUnlockAndGoByTheirSchedule) {
    LaunchWithEmptySeason();
    int64_t start = ServerTime() + 12;
    auto schedule = [&](const char* name, int before, int duration) {
        auto& quest = AddQuest(name, 1);
        quest.startAt = start, quest.extraTimeBeforeStart = before, quest.duration = duration;
    };
    schedule("Announced", 6, 4);
    schedule("Sudden", 0, 90);
    // The wait ends as soon as the server's clock reaches the second. The extra 0.9 seconds let
    // the screen catch up and stay short of the next full second.
    auto runTo = [&](int64_t time) { phone.WaitFor("the time", [&] { return ServerTime() >= time; }), phone.Run(0.9); };
    OpenTab("Season");
    // The start is 12 seconds away and the earliest quest shows 6 seconds before it, so opening
    // the tab must take less than the other 6.
    EXPECT_TRUE(phone.Shows("No quests right now"));
    runTo(start - 5);
    EXPECT_THAT(ShownQuests(), ElementsAre("Announced"));
    // The last digit is left open, because the exact second depends on how long the steps before
    // took. The same goes for "01m 2", with about 88 of the 90 seconds left.
    EXPECT_THAT(CardOf("Announced")->questTimer->timerText->text, testing::StartsWith("Unlocks in 00m 0"));
    EXPECT_TRUE(CardOf("Announced")->disabledOverlay->ActiveSelf());
    SavePictureIfAsked("quests-unlocks");
    runTo(start + 1);
    EXPECT_THAT(ShownQuests(), ElementsAre("Announced", "Sudden"));
    EXPECT_FALSE(CardOf("Announced")->disabledOverlay->ActiveSelf());
    EXPECT_THAT(CardOf("Sudden")->questTimer->timerText->text, testing::StartsWith("Ends in 01m 2"));
    runTo(start + 5);
    EXPECT_THAT(ShownQuests(), ElementsAre("Sudden"));
}

TEST_F(QuestScreen, ASharedCountdownDoesNotBringBackWhatIsOver) {
    LaunchWithEmptySeason();
    AddQuest("Over", 1).duration = 1;
    auto& soon = AddQuest("Soon", 1);
    // The quest starts in 100 seconds but may be seen 300 seconds ahead, so it is shown at once
    // and still locked.
    soon.startAt = ServerTime() + 100, soon.extraTimeBeforeStart = 300;
    OpenTab("Season");
    EXPECT_THAT(ShownQuests(), ElementsAre("Soon"));
    // The countdown stands at the section's heading and the card's own timer stays empty. The 100
    // seconds read "01m" as long as opening the tab takes less than 40.
    EXPECT_THAT(Page().QuestSectionList[0]->questTimer->timerText->text, testing::StartsWith("Unlocks in 01m"));
    EXPECT_EQ(CardOf("Soon")->questTimer->timerText->text, "");
}

TEST_F(QuestScreen, ANewSeasonHasBeenSeenWhicheverWayLedToIt) {
    LaunchAsRegular(phone);
    auto isNew = [] {
        // The badge is one of the labels inside the lobby's button, so its texts are searched for
        // "NEW".
        auto labels = ButtonReading("Quests")->Owner().GetAllInChildren<Label>();
        return std::ranges::count(labels, "NEW", &Label::text) > 0;
    };
    phone.WaitForButton("Quests");
    EXPECT_TRUE(isNew());
    // The quests are opened from code and not by the button, which must count as having seen the
    // season just the same.
    Seasons().ShowChallengeViewScreen("result");
    phone.WaitForPanel(PanelType::ChallengeLobbyPanel);
    phone.PressBack();
    phone.WaitForButton("Quests");
    EXPECT_FALSE(isNew());
}

TEST_F(QuestScreen, ASeasonThatIsOverSaysSo) {
    LaunchWithEmptySeason();
    AddQuest("Unfinished", 1);
    Open();
    // The time since the start minus 60 puts the end a minute into the past. This happens after
    // the screen has opened, so the change of tab has to notice it.
    Season().duration = static_cast<int>(ServerTime() - Season().nextStartAt - 60);
    OpenTab("Season");
    EXPECT_TRUE(phone.Shows("The season is over") && phone.Shows("No quests right now"));
    ExpectNoScreenFaults("quests-season-over");
}

TEST_F(QuestScreen, NoCountdownStaysWhenTheSeasonEndsWhileThePlayerLooksOn) {
    LaunchAsRegular(phone);
    for (const char* tab : {"Daily", "Season"}) {
        // The end is set five seconds ahead again for each tab, since the round before has already
        // let the season run out.
        Season().duration = static_cast<int>(ServerTime() - Season().nextStartAt + 5);
        OpenTab(tab);
        // Leaving out the first letter matches both "Ends in" and "ends in".
        EXPECT_THAT(ShownTexts(), Contains(HasSubstr("nds in"))) << tab;
        phone.Run(6);
        EXPECT_THAT(ShownTexts(), testing::Not(Contains(HasSubstr("00m 0")))) << tab;
    }
}

TEST_F(QuestScreen, ARewardThatWaitsOutlastsItsQuest) {
    LaunchWithEmptySeason();
    int64_t now = ServerTime();
    auto add = [&](const char* name, float progress, int secondsLeft) {
        auto& quest = AddQuest(name, 1, progress);
        // The quest began 100 seconds ago, so a duration of 100 + secondsLeft ends it that many
        // seconds from now. With -50 it has been over for 50 seconds.
        quest.startAt = now - 100, quest.duration = 100 + secondsLeft;
    };
    add("Earned", 1, -50), add("Missed", 0, -50), add("Just earned", 1, 8), add("Just missed", 0, 9);
    OpenTab("Season");
    // "Missed" is over with nothing to claim, so it is gone. "Earned" has been over just as long
    // but stays for its reward. Ten seconds later "Just missed" has gone too, and "Just earned"
    // remains.
    EXPECT_THAT(ShownQuests(), ElementsAre("Just earned", "Earned", "Just missed"));
    phone.Run(10);
    EXPECT_THAT(ShownQuests(), ElementsAre("Just earned", "Earned"));
}

TEST_F(QuestScreen, AClaimThatFailsCanBeMadeAgainAndThenShowsTheNextLevel) {
    LaunchWithEmptySeason();
    // Progress 5 completes the levels with the targets 1 and 5, and neither is claimed, so two
    // claims can follow one another.
    AddQuest("Ladder", 3, 5);
    OpenTab("Season");
    auto analytics = bi::FakeStrellBi::Use();
    // The answer is set before the tap that asks for it. The half second lets it arrive but ends
    // before the points have finished flying.
    auto claim = [&](engine::WebResponse answer) {
        phone.Web().On("POST", "/redeemRewards", answer);
        phone.Tap("CLAIM");
        phone.Run(0.5);
    };
    claim({.status = 500, .body = "rubbish"});
    EXPECT_TRUE(CardOf("Ladder")->collectButton->interactable);

    claim(
        {.status = 200,
         .body = R"({"redeemedChallengeLevel": 1, "rewardDtoList": [{"dailyRewardType": "CPPoints", "Amount": 30}]})"});
    // The claim has succeeded and its animation is still playing, so the button must refuse a
    // second tap. One second later the card has moved on to level 2.
    EXPECT_FALSE(CardOf("Ladder")->collectButton->interactable);
    SavePictureIfAsked("quests-points-fly");
    phone.Run(1);
    EXPECT_EQ(CardOf("Ladder")->levelLabel->text, "2/3");
    EXPECT_THAT(analytics->Sent(), Contains(HasSubstr("str_field0=popup str_field1=cppoints")));

    // This answer lists no rewards, and still the card has to go on to the third level, 5 of 25.
    claim({.status = 200, .body = R"({"redeemedChallengeLevel": 2})"});
    EXPECT_EQ(CardOf("Ladder")->pointsLabel->text, "5/25");
}

TEST_F(QuestScreen, APremiumRewardOffersThePassAndIsScrolledToOnlyOnce) {
    LaunchWithEmptySeason();
    Season().UIMetaData->Placements[1].section.push_back({"later", "Later", 5});
    // Six quests fill the first section and push "Premium", in the section after it, out of sight.
    // Its section name is in capitals while the section's is not, so the match must ignore case.
    for (int i = 0; i < 6; ++i) AddQuest("Open " + ToText(i), 1);
    auto& premium = AddQuest("Premium", 1, 1);
    premium.challengeType = "premium";
    premium.ChallengesUiMetaData->SectionName = "LATER";
    std::string offered;
    Subscription offers =
        QuestHooks::OnBattlePassBuyPopupWanted->Add([&](const std::string& trigger, int) { offered = trigger; });
    OpenTab("Season");
    phone.Run(0.5);
    // The first visit scrolls down to the reward by itself. On coming back to the tab the list
    // must stay at the top, since the player has already been shown it.
    EXPECT_GT(Page().questScrollRect->Offset(1), 300);
    OpenTab("Daily");
    OpenTab("Season");
    EXPECT_NEAR(Page().questScrollRect->Offset(1), 0, 1);

    Page().questScrollRect->SetVerticalPosition(0);
    phone.Run(0.1);
    // The reward is earned but needs the pass, so the tap must lead to the offer and send no
    // request to the server.
    TapOn(CardOf("Premium")->collectButton);
    EXPECT_EQ(offered, "challenge_card");
    EXPECT_EQ(phone.CountCalls("/redeemRewards"), 0u);
}

TEST_F(QuestScreen, AnInvitationSharesTheWordsThatAreMeantForTheFriend) {
    LaunchWithEmptySeason();
    auto& quest = AddQuest("Friends", 1);
    quest.challengeKey = {.challengeTask = "invite"};
    // The part before "<>" is what the card shows, with the singular chosen for the target 1. The
    // part after it is the text for the friend.
    quest.challengeDescription = "Invite {0} [friend, friends]<>Come and play";
    std::string shared;
    Subscription sheet =
        core::ShareSheet::Open->Add([&](const std::string& text, const core::ShareSheet::Answer&) { shared = text; });
    OpenTab("Season");
    EXPECT_TRUE(phone.Shows("Invite 1 friend"));
    phone.Tap("INVITE");
    EXPECT_THAT(shared, HasSubstr("Come and play"));
}

TEST_F(QuestScreen, APendingRefreshCoversTheScreenUntilAnyAnswerComes) {
    LaunchAsRegular(phone);
    phone.WaitForButton("Quests");
    // The failure will be logged, so the message is announced to the phone beforehand.
    phone.Expect("GetUserChallengeData failed with status code: 500");
    phone.Web().On("GET", "/getUserChallengeData", {.status = 500});
    UserChallengeUseCase::Instance()->RequiresChallengeRefresh = true;
    // The answer is held back before the tap, so the loading cover is certain to be still there
    // after two seconds. Once released, the failed answer must uncover the screen with the data
    // the game already had.
    phone.Web().Hold();
    phone.Tap("Quests");
    phone.Run(2);
    EXPECT_TRUE(phone.Shows("Loading..."));
    phone.Web().Release();
    phone.WaitForButton("Daily");
    EXPECT_THAT(ShownQuests(), Contains("Step on Court"));
}

// The milestones need 100, 400 and 900 points, so the steps between them are 100, 300 and 500. At
// 130 points the bar reads 30/300, a fill of 0.1. Beyond the last milestone it stays full at
// 500/500, even with 5000 points.
TEST_F(QuestScreen, TheSeasonBarCountsFromTheLastMilestone) {
    LaunchAsRegular(phone);
    Season().rewardsDashboard.clear();
    for (int step : {1, 2, 3})
        for (const char* tier : {"free", "premium"})
            Season().rewardsDashboard.push_back({.milestone = step,
                                                 .requiredCPPoints = 100 * step * step,
                                                 .rewardsTier = tier,
                                                 .rewardsList = {Reward(RewardType::AbsoluteXP, 5)}});
    // The milestones are worked out from the dashboard, so this has to follow its replacement.
    Seasons().UpdateMilestoneData();
    auto bar = FindAll<QuestSeasonProgressBar>().at(0);
    struct Case {
        int points;
        const char* text;
        float fill;
        bool showsReward;
    };
    for (auto [points, text, fill, showsReward] : {Case{0, "0/100", 0, true},
                                                   {40, "40/100", 0.4f, false},
                                                   {130, "30/300", 0.1f, true},
                                                   {5000, "500/500", 1, false}}) {
        // The order matters: the next milestone is chosen from the points, and the bar is drawn
        // from both. The 1.6 seconds let the bar finish moving before it is read.
        Seasons().SetCurrentCpPoints(points);
        Seasons().SetNextUnlockingMilestone();
        bar->UpdateSeasonProgress();
        phone.Run(1.6);
        EXPECT_EQ(bar->challengePointsLabel->text, text);
        EXPECT_FLOAT_EQ(bar->seasonProgressSlider->Value(), fill);
        // The next reward is expected at the fills 0 and 0.1, and hidden at 0.4 and 1.
        EXPECT_EQ(bar->nextRewardParent->ActiveSelf(), showsReward) << points;
    }
}

}
