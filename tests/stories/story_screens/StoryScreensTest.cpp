/*
 * Plays the story mode on a simulated phone and checks the map, the dialog and the mission brief
 * from outside, by the texts and buttons on the screen, and from inside, through the panels' own
 * objects. A test first sets the answers of the web, then launches, opens the map and taps a
 * stage, which leads through the talking champs to the brief and from there into a match. Answers
 * that shape the story have to be set before the map asks for them. Tests that end outside the
 * story often look for what it may leave behind: a held back key or a booth camera.
 */
#include "engine/input/Screen.h"
#include "engine/scene/World.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterModel.h"
#include "game/core/content/ContentPanelLookup.h"
#include "game/gear/GearModelInfo.h"
#include "game/story/FirstVisit.h"
#include "game/story/StoryMissionService.h"
#include "game/story/dialog/StoryDialogPanel.h"
#include "game/story/map/StoryPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "tests/support/PlayEvent.h"

namespace story {
namespace {

using enum MissionNodeState;
using testing::ElementsAre;

// Gives a reference into the stage itself, so an assignment to the result changes what the stage
// is served with.
authentication::LeanUser& OpponentOf(Stage& stage) {
    return stage.GameConfig.GameDataOverride.GameSpecificParams.OpponentModel;
}

class StoryScreens : public testing::Test {
protected:
    // Direct is enough for the screens alone. StoryMatchScreens hands over Memory, as its test
    // plays a match.
    explicit StoryScreens(TestPhone::Wire wire = TestPhone::Wire::Direct) : phone(wire) {}

    /// Before the launch.
    void ChangeFirstChapter(std::function<void(Chapter&)> change) {
        // The request first goes on to whoever would have answered it, and then the first chapter
        // in that answer is rewritten. So a test states just what differs from the usual story.
        // The function is captured by value because the handler runs long after this call has
        // returned.
        phone.Web().On("GET", "story-mode/chapters", [this, change](const WebRequest& request) {
            WebResponse answer = phone.PassOn(request);
            auto story = FromJson<StoryMissionData>(answer.body);
            auto chapter = std::make_shared<Chapter>(*story.Data.Chapters.at(0));
            change(*chapter);
            story.Data.Chapters[0] = chapter;
            answer.body = WriteJson(story);
            return answer;
        });
    }
    // Chapter and stage count from one, while missionNodes counts from zero. ServePlace(1, 3) thus
    // puts the player at missionNodes[2], with the nodes 0 and 1 complete.
    void ServePlace(int chapter, int stage, bool isFinished = false) {
        StoryModeUserProgression place;
        place.CurrentChapterId = chapter, place.CurrentStageLevel = stage;
        place.LastChapterAndStageCompleted = isFinished;
        phone.Web().On("GET", "userProgress", {.status = 200, .body = WriteJson(place)});
    }
    /// As one who has played the story before.
    void OpenMapAt(int chapter, int stage, bool isFinished = false) {
        ServePlace(chapter, stage, isFinished);
        LaunchAsRegular(phone);
        // Ended after the launch but before the map opens, so the map comes up with a back button
        // and a working back key. During a first visit it has neither.
        FirstVisit::End();
        OpenMap();
    }
    void OpenMap() {
        phone.Tap("Story");
        // The panel may be there before its nodes have settled, so tests that read the nodes
        // mostly wait for a stage's button as well.
        phone.WaitForPanel(PanelType::StoryPanel);
    }
    void OpenDialog(const std::string& stage) {
        phone.Tap(stage);
        phone.WaitForPanel(PanelType::StoryDialogPanel);
    }
    void WaitForLine(const std::string& text) {
        // Line and prompt must be there at the same time. The next tap then leads on to the
        // following line instead of completing the one being typed.
        phone.WaitFor(text, [&] { return phone.Shows(text) && phone.Shows("Tap to continue"); });
    }
    void TapAnywhere() { phone.TapAt(Screen::Current->Size() / 2.0f); }
    // Presses once and gives the panels half a second to change. Naming the panel that is already
    // on top turns this into a check that the key does nothing.
    bool BackKeyLeadsTo(PanelType panel) {
        phone.PressBack();
        phone.Run(0.5);
        return PanelManager::TopPanel() == panel;
    }

    // The map stays registered while the dialog covers it, so it can be asked for even when it is
    // not active.
    static Ref<StoryPanel> Map() { return PanelManager::GetRegisteredPanel<StoryPanel>(PanelType::StoryPanel); }
    static Ref<StoryDialogPanel> Dialog() {
        return PanelManager::GetRegisteredPanel<StoryDialogPanel>(PanelType::StoryDialogPanel);
    }
    static std::vector<MissionNodeState> States() {
        std::vector<MissionNodeState> states;
        for (const auto& node : Map()->missionNodes)
            if (node->ActiveAndEnabled()) states.push_back(node->State());
        return states;
    }
    static Ref<character::CharacterModel> ChampIn(const Ref<ChampWindow>& window) {
        // A container scaled to zero counts as no champ, although a model may still be inside it.
        // The missing container is tested first, since the scale is read through it.
        if (!window->container || window->container->transform.LocalScale().x == 0) return {};
        return window->container->GetInChildren<character::CharacterModel>();
    }
    /// Of the nodes; empty where nobody is seen.
    static std::vector<std::string> Champs() {
        std::vector<std::string> names;
        // Unlike States() this goes through the inactive nodes too, so an index here is the same
        // as in missionNodes.
        for (const auto& node : Map()->missionNodes) {
            auto champ = ChampIn(node->champWindow);
            names.push_back(champ ? champ->charOption->GetDisplayName(false).Str() : "");
        }
        return names;
    }
    static size_t BoothsAwake() {
        return std::ranges::count_if(Camera::All(), [](const auto& camera) {
            // The booth is recognised by the name of the camera's parent, and a camera without a
            // parent is skipped before the name is read. A count above zero after leaving the
            // story means that a booth camera was left behind.
            return camera->Owner().ParentObject() && camera->Owner().ParentObject()->name == "ChampBooth";
        });
    }

    TestPhone phone;
};

TEST_F(StoryScreens, TheFirstVisitLeadsOnlyForward) {
    LaunchAsRegular(phone);
    ExpectNoScreenFaults("story-lobby");
    OpenMap();
    phone.WaitForButton("Stage 1");
    // The newest node passes through Unlocking before it is Unlocked. These five seconds let that
    // end, so that the states below are the settled ones.
    phone.Run(5);
    EXPECT_THAT(States(), ElementsAre(Unlocked, Locked, Locked, Locked, Locked, Locked));
    EXPECT_TRUE(Map()->missionNodes[0]->tutorialFinger->ActiveInHierarchy());
    EXPECT_EQ(ReaderWriter::GetInt(Constant::MISSION_CHAPTER_LENGTH), 2);
    ExpectNoScreenFaults("story-map-first");
    EXPECT_FALSE(phone.Shows("‹"));
    // The map is on top already, so this expects the key to have no effect. Together with the
    // missing back button it leaves Stage 1 as the way on.
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::StoryPanel));

    OpenDialog("Stage 1");
    EXPECT_FALSE(phone.Shows("‹"));
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::StoryDialogPanel));

    // Makes the start of the match fail, which throws the player back to the launchpad. Even then
    // the first visit has to be over and the back key released, or the player would be stuck in a
    // visit that cannot be finished.
    phone.Web().On("POST", "startStage", {.status = 500});
    phone.Tap("Skip");
    phone.Tap("PLAY");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.Run(1);
    EXPECT_FALSE(FirstVisit::IsOn());
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    EXPECT_EQ(BoothsAwake(), 0);
}

TEST_F(StoryScreens, OnANewPhoneAFinishedStoryLeadsBack) {
    // FirstVisit::End() is deliberately not called here, unlike in OpenMapAt(). The finished place
    // from the server alone has to be enough for the map to offer a way back.
    ServePlace(2, 6, true);
    LaunchAsRegular(phone);
    OpenMap();
    phone.Tap("‹");
    phone.WaitForButton("Story");
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
}

TEST_F(StoryScreens, MapAndBriefShowTheChestThatABossGives) {
    OpenMapAt(1, 6);
    phone.WaitForButton("Boss");
    // Index 5 is the sixth stage, the boss. On the map the chest is told by the name of the object
    // in the holder, in the brief by the size of its picture.
    EXPECT_EQ(Map()->missionNodes[5]->chestHolder->Child(0)->name, "Silver");
    ExpectNoScreenFaults("story-map-silver");
    OpenDialog("Boss");
    phone.Tap("Skip");
    phone.WaitForButton("PLAY");
    auto item = Dialog()->missionBrief->rewardsHolder->GetInChildren<tournament::TournamentLobbyPrizeRewardItem>();
    EXPECT_EQ(item->icon->sprite->size, Vec2(160));
    ExpectNoScreenFaults("story-brief-silver");
}

TEST_F(StoryScreens, TheMapShowsBeatenChampsTheNextOneAndWhatIsStillToWin) {
    OpenMapAt(1, 3);
    // Read straight after the map opens, without letting time pass, because the third node is
    // Unlocking for a while and then moves on.
    EXPECT_THAT(States(), ElementsAre(Complete, Complete, Unlocking, Locked, Locked, Locked));
    // The key is dead while the node unlocks. Further down, once the button of Stage 3 has been
    // there, the same key leads to the launchpad.
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::StoryPanel));
    phone.WaitForButton("Stage 3");
    ExpectNoScreenFaults("story-map-middle");
    // This reference is used before and after the visit to the dialog, so it relies on the map
    // panel living on while it is hidden.
    const auto& nodes = Map()->missionNodes;
    // A beaten champ is dizzy, the one to play next stands in front of his reward, and a locked
    // stage shows the reward at full opacity with no champ.
    EXPECT_EQ(ChampIn(nodes[0]->champWindow)->currentFaceExpression, "dizzy");
    EXPECT_FALSE(nodes[2]->rewardImage->ActiveAndEnabled());
    EXPECT_FALSE(ChampIn(nodes[3]->champWindow));
    EXPECT_EQ(nodes[3]->rewardImage->color.a, 1);

    // Neither a beaten nor a locked stage may open a dialog. The second that follows gives a
    // wrongly opened one time to appear.
    phone.TapAt(MiddleOf(nodes[1]->champWindow));
    phone.TapAt(MiddleOf(nodes[3]->selectorButton));
    phone.Run(1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::StoryPanel);
    // Champ and button of the open stage are tapped in direct succession. The single press of the
    // back key below must still lead to the map, so two taps may not stack two dialogs.
    phone.TapAt(MiddleOf(nodes[2]->champWindow));
    phone.TapAt(MiddleOf(nodes[2]->selectorButton));
    phone.WaitForPanel(PanelType::StoryDialogPanel);
    phone.Run(1);
    EXPECT_FALSE(Map()->ActiveAndEnabled());

    EXPECT_TRUE(BackKeyLeadsTo(PanelType::StoryPanel));
    phone.WaitForButton("Stage 3");
    // Showing the map again must not put a second model beside the one that is already in the
    // window.
    EXPECT_EQ(nodes[2]->champWindow->container->GetAllInChildren<character::CharacterModel>().size(), 1);
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::LaunchpadPanel));
    EXPECT_EQ(BoothsAwake(), 0);
    phone.WaitForButton("Story");
}

class LockedBoss : public StoryScreens, public testing::WithParamInterface<size_t> {};
INSTANTIATE_TEST_SUITE_P(Rewards, LockedBoss, testing::Values(1, 2));

TEST_P(LockedBoss, IsAShadowWithOneRewardAndElseShowsTheReward) {
    // Gives the sixth stage one or two copies of the same reward. The copied reward belongs to the
    // first stage, so assign() does not read from the list it is refilling.
    ChangeFirstChapter([](Chapter& story) { story.Stages[5].Rewards.assign(GetParam(), story.Stages[0].Rewards[0]); });
    OpenMapAt(1, 1);
    phone.WaitForButton("Stage 1");
    StoryMissionNode& boss = *Map()->missionNodes[5];
    // With one reward the boss is seen and the reward is hidden; with two it is the other way
    // round. The place 1, 1 keeps the sixth stage locked in both runs.
    EXPECT_EQ(static_cast<bool>(ChampIn(boss.champWindow)), GetParam() == 1);
    EXPECT_EQ(boss.rewardImage->ActiveAndEnabled(), GetParam() == 2);
}

TEST_F(StoryScreens, APlaceBeyondTheEndIsTheLastBoss) {
    // There is no ninth chapter. Instead of an empty map, the player gets the last stage as the
    // open one, with the five before it complete.
    OpenMapAt(9, 1);
    phone.WaitForButton("Boss");
    EXPECT_THAT(States(), ElementsAre(Complete, Complete, Complete, Complete, Complete, Unlocked));
    EXPECT_THAT(Champs(), testing::Each(testing::Ne("")));
    ExpectNoScreenFaults("story-map-last");
    // Set before the dialog opens, so that the brief is laid out for this height. Its content then
    // shrinks by 50 and 25, whereas at the phone's usual height the difference is zero.
    Screen::Current->height = 1920;
    OpenDialog("Boss");
    phone.Tap("Skip");
    phone.WaitForButton("PLAY");
    EXPECT_EQ(Dialog()->missionBrief->briefContent->sizeDelta, Vec2(-50, -25));
    ExpectNoScreenFaults("story-brief-boss");
    phone.Tap("‹");
    phone.WaitForButton("Boss");
}

TEST_F(StoryScreens, AFinishedShortChapterHidesSpareNodesReusesChampsAndLetsThePlayerGo) {
    ChangeFirstChapter([](Chapter& chapter) {
        chapter.Stages.resize(3);
        // Text that cannot be read as game data must not leave the node empty: the third stage is
        // expected to show the champ of the first again.
        OpponentOf(chapter.Stages[2]).CustomGameData = "rubbish";
    });
    // The finished flag makes the third stage Complete as well. Without it the place 1, 3 would
    // have that stage open.
    OpenMapAt(1, 3, true);
    phone.Run(5);
    EXPECT_THAT(States(), ElementsAre(Complete, Complete, Complete));
    EXPECT_NE(Champs()[0], Champs()[1]);
    EXPECT_EQ(Champs()[2], Champs()[0]);
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::LaunchpadPanel));
}

TEST_F(StoryScreens, WithoutChampsAndPicturesAStageCanStillBePlayed) {
    ChangeFirstChapter([](Chapter& chapter) {
        for (Stage& stage : chapter.Stages) OpponentOf(stage).CustomGameData = "";
    });
    phone.Web().On("GET", "story/*.png", {.status = 404});
    phone.Web().On("GET", "currencies/", {.status = 404});
    // Announced before the launch, because the loads that bring about this message can start with
    // it.
    phone.Expect("The server answered 404");
    OpenMapAt(1, 2);
    phone.WaitForButton("Stage 2");
    ExpectNoScreenFaults("story-map-bare");
    OpenDialog("Stage 2");
    phone.WaitForText("Tap to continue");
    // With no champ to wait for, the dialog must still uncover its content.
    EXPECT_EQ(Dialog()->contentBlocker->alpha, 0);
    ExpectNoScreenFaults("story-dialog-bare");
    phone.Tap("Skip");
    phone.WaitForButton("PLAY");
    ExpectNoScreenFaults("story-brief-bare");
}

TEST_F(StoryScreens, AChampWhoNeverComesHoldsNothingUp) {
    ServePlace(1, 1);
    LaunchAsRegular(phone);
    FirstVisit::End();
    // Cleared after the launch and before the map opens, so the champs asked for from here on do
    // not arrive. Dialog and brief have to go on without them.
    gear::GearModelInfo::AreAllTemplatesDataLoaded = false;
    OpenMap();
    OpenDialog("Stage 1");
    phone.WaitForText("Tap to continue");
    phone.Tap("Skip");
    phone.WaitForButton("PLAY");
    EXPECT_FALSE(ChampIn(Dialog()->missionBrief->opponentHolder));

    // The brief is already open at this point, so the champ has to turn up in it late, without the
    // player doing anything.
    gear::GearModelInfo::AreAllTemplatesDataLoaded = true;
    phone.Run(1);
    EXPECT_TRUE(ChampIn(Dialog()->missionBrief->opponentHolder));
}

TEST_F(StoryScreens, WithoutAPlaceTheMapFetchesItOrLeadsBack) {
    phone.Web().On("GET", "userProgress", {.status = 500});
    LaunchAsRegular(phone);
    // Three ways to fail: status 0, a server error, and a success whose body is not the expected
    // JSON. After each one the popup closes with Ok and neither a popup nor a held back key
    // remains.
    for (WebResponse failure : {WebResponse{.status = 0}, {.status = 500}, {.status = 200, .body = "<html>"}}) {
        phone.Web().On("GET", "userProgress", failure);
        phone.Tap("Story");
        phone.Tap("Ok");
        phone.Run(1);
        EXPECT_FALSE(PopUp::IsPopUpShowing() || BackKeyBlock::AnyHeld());
        EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
    }

    // The launch is not repeated. The map has to fetch the place itself when it opens, and so
    // starts at Stage 2.
    ServePlace(1, 2);
    OpenMap();
    phone.WaitForButton("Stage 2");
}

TEST_F(StoryScreens, TheChampsTalkLineByLineAndThenTheBriefShows) {
    const std::string boast =
        "I have returned every serve between here and the lighthouse, and I have never once needed my other hand. "
        "What makes you think that you are any different from the rest of them?";
    // The boast is captured by reference and read whenever the chapters are requested, so it has
    // to live as long as requests can come. The long names and texts put the layout under strain.
    ChangeFirstChapter([&](Chapter& chapter) {
        Stage& stage = chapter.Stages[1];
        stage.Name = "The Longest Afternoon That The Harbour Has Seen";
        stage.Description = "Two champs, one court, and far more words than anybody needs to describe a match.";
        OpponentOf(stage).UserName = "Bartholomew the Unreturnable of the Western Docks";
        stage.PreMatchDialogues = {{.DialogueText = boast, .Expression = "angry"},
                                   {.DialogueText = "Well?"},
                                   {.DialogueText = "I brought a racket.", .IsSelf = true}};
        // The reward of an unknown type has to be left out of the brief. Its amount, 77, occurs in
        // none of the other amounts, so looking for that text is enough to tell.
        stage.Rewards = {{.RewardType = "virtualcurrency", .Amount = 12'345'678, .CurrencyType = "COINS"},
                         {.RewardType = "Hugs", .Amount = 77},
                         {.RewardType = "DepositCurrency", .Amount = 2'000'000, .CurrencyType = "USD"},
                         {.RewardType = "LootBox", .Amount = 1, .DisplayName = "Gold"}};
    });
    OpenMapAt(1, 2);
    OpenDialog("Stage 2");
    // Makes sure that the tap falls into the typing. It must complete the line, not pass over it,
    // which is why the whole boast is expected afterwards.
    phone.WaitFor("typing", [] { return Dialog()->textTyping->currentMaxVisibleCharacters > 5; });
    TapAnywhere();
    WaitForLine(boast);
    ExpectNoScreenFaults("story-dialog-opponent");
    EXPECT_TRUE(phone.Shows(boast));
    EXPECT_EQ(Dialog()->right.champ->View->currentFaceExpression, "angry");

    TapAnywhere();
    WaitForLine("Well?");
    // The same champ goes on talking, so he is not brought in a second time. A line without an
    // expression also has to take the angry face away.
    EXPECT_FALSE(Dialog()->dialogAnimator->GetBool("AnimateCharacter"));
    EXPECT_NE(Dialog()->right.champ->View->currentFaceExpression, "angry");
    TapAnywhere();
    WaitForLine("I brought a racket.");
    EXPECT_TRUE(phone.Shows("Player Champ"));
    ExpectNoScreenFaults("story-dialog-player");

    TapAnywhere();
    phone.WaitForButton("PLAY");
    ExpectNoScreenFaults("story-brief");
    EXPECT_EQ(Dialog()->missionBrief->briefContent->sizeDelta, Vec2(0));
    EXPECT_FALSE(phone.Shows("Skip"));
    EXPECT_TRUE(phone.Shows("12345678"));
    EXPECT_FALSE(phone.Shows("77"));
    EXPECT_TRUE(ChampIn(Dialog()->missionBrief->opponentHolder));

    EXPECT_TRUE(BackKeyLeadsTo(PanelType::StoryPanel));
    // A second visit begins again at the first line. The champ has to be back in the dialog's
    // window, not left over in the brief where he stood last.
    OpenDialog("Stage 2");
    WaitForLine(boast);
    EXPECT_TRUE(ChampIn(Dialog()->right.window));
    EXPECT_FALSE(ChampIn(Dialog()->missionBrief->opponentHolder));
}

TEST_F(StoryScreens, EachStepIsReportedAndASkipBeforeTheFirstLineIsNot) {
    // Exactly two lines make the expected steps certain: two tooltips with one continue between
    // them.
    ChangeFirstChapter([](Chapter& chapter) { chapter.Stages[0].PreMatchDialogues.resize(2); });
    auto analytics = FakeStrellBi::Use();
    auto newSteps = [&] {
        std::vector<std::string> steps;
        for (const std::string& line : analytics->Sent())
            for (const char* step : {"=view_open", "=node", "=tooltip", "=continue", "=skip", "=battle_info", "=play "})
                if ((line.starts_with("story_mode_view") || line.starts_with("pvp_battle")) && Contains(line, step))
                    steps.push_back(step);
        // Emptied on each call, so the next one returns just the steps that came after it.
        analytics->events.clear();
        return steps;
    };
    OpenMapAt(1, 1);
    OpenDialog("Stage 1");
    phone.WaitForText("Tap to continue");
    TapAnywhere();
    phone.Tap("Skip");
    phone.WaitForButton("PLAY");
    EXPECT_THAT(newSteps(),
                ElementsAre("=view_open", "=node", "=tooltip", "=continue", "=tooltip", "=skip", "=battle_info"));

    // With no champ arriving, Skip comes before the first line is shown. The list below therefore
    // has neither a tooltip nor a skip, and goes from the node straight to the brief.
    gear::GearModelInfo::AreAllTemplatesDataLoaded = false;
    phone.Tap("‹");
    OpenDialog("Stage 1");
    phone.Tap("Skip");
    phone.Tap("PLAY");
    EXPECT_THAT(newSteps(), ElementsAre("=view_open", "=node", "=battle_info", "=play "));
}

TEST_F(StoryScreens, MapAndDialogCanBeTriedAlone) {
    OpenMapAt(1, 1);
    // In this mode a tap on the stage completes it and opens the next one on the map itself, with
    // no dialog between.
    Map()->debug = true;
    phone.Tap("Stage 1");
    phone.WaitForButton("Stage 2");
    EXPECT_THAT(States(), ElementsAre(Complete, Unlocked, Locked, Locked, Locked, Locked));

    // No stage has been chosen for this dialog. With the flag set in the callback it brings lines
    // and a stage of its own.
    PanelManager::GetOrInstantiatePanel<StoryDialogPanel>(PanelType::StoryDialogPanel,
                                                          [](Ref<StoryDialogPanel> dialog) { dialog->debug = true; });
    WaitForLine("Ready to lose?");
    phone.Tap("Skip");
    phone.WaitForText("Sample stage");
}

TEST_F(StoryScreens, BackWhileThePlaceOrTheDialogIsOnItsWayStaysBack) {
    OpenMapAt(1, 2);
    phone.Tap("Stage 2");
    // The key is pressed while the dialog is still on its way. The two seconds after it give the
    // late dialog a chance to appear over the launchpad, which it must not take.
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::LaunchpadPanel));
    phone.Run(2);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);

    // Forgetting the place forces the map to ask for it again, and holding the web keeps that
    // answer back. The map is left while still empty, and the late answer may neither bring it
    // back nor hold the back key.
    StoryMissionService::Instance()->ForgetProgression();
    phone.Web().Hold();
    OpenMap();
    EXPECT_FALSE(phone.Shows("Stage 2"));
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::LaunchpadPanel));
    phone.Web().Release();
    phone.Run(6);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    EXPECT_EQ(BoothsAwake(), 0);
}

TEST_F(StoryScreens, TheDialogLeavesWhenTheWayIntoTheMatchEndsEarly) {
    OpenMapAt(1, 1);
    OpenDialog("Stage 1");
    phone.Tap("Skip");
    // Both steps are needed: unloading removes the panel that exists, and erasing the entry keeps
    // a new one from being loaded. PLAY then ends in a popup instead of a match.
    PanelManager::Unload({PanelType::MatchMakingPanel});
    ContentPanelLookup::panelsLookup->erase(PanelType::MatchMakingPanel);
    phone.Expect("MatchMakingPanel");
    phone.Tap("PLAY");
    phone.Tap("Ok");
    phone.WaitForButton("Story");
    EXPECT_EQ(BoothsAwake(), 0);
}

class StoryMatchScreens : public StoryScreens {
protected:
    StoryMatchScreens() : StoryScreens(TestPhone::Wire::Memory) {}
};

TEST_F(StoryMatchScreens, AfterAMatchTheLinesOfItsOutcomeComeBeforeTheResult) {
    ChangeFirstChapter([](Chapter& chapter) {
        // A single point decides the match, which keeps it short.
        chapter.Stages[0].GameConfig.GameDataOverride.GameSpecificParams.PointsToWin = 1;
        // One line for each outcome. The player loses on purpose, so the second has to show,
        // although its type is written in small letters.
        chapter.Stages[0].PostMatchDialogues = {{.DialogueText = "Well played.", .DialogueType = "WIN"},
                                                {.DialogueText = "Come back tomorrow.", .DialogueType = "loss"}};
    });
    LaunchAsRegular(phone);
    OpenMap();
    OpenDialog("Stage 1");
    phone.Tap("Skip");
    phone.Tap("PLAY");
    WaitForCourt(phone);
    EXPECT_EQ((*character::CharacterDataHandler::OpponentCharacter)->GetCharacterDisplayName(false), "Coach");
    PlayBadly();
    phone.WaitForPanel(PanelType::StoryDialogPanel, 300);
    WaitForLine("Come back tomorrow.");
    ExpectNoScreenFaults("story-dialog-after");
    // The back key must not skip the lines after a match. The court is still showing behind them.
    EXPECT_TRUE(BackKeyLeadsTo(PanelType::StoryDialogPanel));
    EXPECT_TRUE(PanelManager::GetRegisteredPanel(PanelType::GamePlayPanel)->IsShowing);

    TapAnywhere();
    phone.WaitForPanel(PanelType::ResultsScreenPanel);
    // Neither the dialog nor the court may stay in the stack, or HOME would not lead straight to
    // the launchpad.
    EXPECT_THAT(PanelManager::GetStack(), ElementsAre("ResultsScreenPanel", "LaunchpadPanel"));
    phone.Tap("HOME");
    phone.WaitForButton("Story");
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    EXPECT_EQ(BoothsAwake(), 0);
}

}
}
