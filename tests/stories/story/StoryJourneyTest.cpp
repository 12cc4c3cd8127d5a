/*
 * Plays the story through the app's own buttons and compares what the screens show with what the
 * back end has booked. The fixture shortens the stages before the app launches; a test then sets
 * the player's place on the server, enters a match with Play, ends it with Win or Lose and taps on
 * from the last words to the result. Booked reads the server and not the app, so a win that is
 * only shown can be told from one that counts. The later tests let calls fail or close the app to
 * find out when a win is booked, and that it is booked once.
 */
#include <deque>

#include "engine/device/Device.h"
#include "engine/scene/World.h"
#include "game/authentication/UserService.h"
#include "game/backend/story/Story.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/bi/FakeStrellBi.h"
#include "game/challenges/UserChallengeUseCase.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/GameData.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/story/StoryMissionService.h"
#include "game/story/StoryOpponent.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using battle::GameResult;
using match::GameManager;
using ui::PanelManager;
using ui::PanelType;

namespace {

/// The shipped story against the real back end, with matches of two points.
class StoryJourney : public Test {
protected:
    // The story is replaced before the launch, so that the app meets the short matches from the
    // start. Only the points and the chapters that hold them are written anew; the rest of the
    // document stays as shipped. The user's id can be read only after the launch.
    StoryJourney() {
        phone.Server()([](backend::Backend& backend) {
            Json document = backend::Backend::ReadContent("backend/Story.json");
            auto story = FromJson<story::ChapterData>(document);
            for (const auto& chapter : story.Chapters)
                for (story::Stage& stage : chapter->Stages)
                    stage.GameConfig.GameDataOverride.GameSpecificParams.PointsToWin = 2;
            backend.Get<backend::Story>().Replace(document.Set("chapters", ToJson(story.Chapters)));
        });
        LaunchAsRegular(phone);
        me = authentication::UserService::GetUserId();
    }

    // Moves the place in chapter 1 on the server alone. The app is not told and no coins are
    // booked, just as the tests need it for a win on another phone.
    void WinElsewhere(int stage) {
        phone.Server()(
            [&](backend::Backend& backend) { backend.Get<backend::Story>().Of(me).progression = {1, stage}; });
    }
    // Unlike WinElsewhere this also makes the app forget the place it knows, so that it does not
    // go on from the old one.
    void JumpTo(int chapter, int stage) {
        phone.Server()(
            [&](backend::Backend& backend) { backend.Get<backend::Story>().Of(me).progression = {chapter, stage}; });
        story::StoryMissionService::Instance()->ForgetProgression();
    }
    /// What the back end says: "stage 2, 550 coins".
    std::string Booked() {
        std::string text;
        phone.Server()([&](backend::Backend& backend) {
            text = Fill("stage {0}, {1} coins", *backend.Get<backend::Story>().Of(me).progression.CurrentStageLevel,
                        backend.Get<backend::Wallets>().Of(me).Virtual("COINS").Amount);
        });
        return text;
    }
    // Reads the app's own view of the match, while Booked gives the server's. It needs a battle
    // session that already has a summary, so ask for it only once a result is there.
    static const battle::UserPvpSessionSummary& OwnResult() {
        return *battle::BattleFlowCoordinator::Instance()->battleSession->GetMyResultSummary();
    }
    static GameManager& Court() { return **GameManager::Instance; }

    void OpenBrief(const std::string& node = "Stage 1") {
        phone.Tap("Story");
        phone.Tap(node);
        phone.Tap("Skip");
        phone.WaitForButton("PLAY");
    }
    void WaitForServe() {
        // CurrentGame is asked first, because Court goes through the GameManager's instance, and
        // that has to exist before it is followed.
        phone.WaitFor("the match", [] { return GameManager::CurrentGame() && Court().game()->matchInProgress; }, 60);
    }
    void Play(const std::string& node = "Stage 1") {
        OpenBrief(node);
        phone.Tap("PLAY");
        WaitForServe();
    }
    /// The bot misses every ball, and the player none.
    void Win() {
        Court().opponent->botConfig->chanceToNotSwing = 1;
        auto player = SceneObject::Make()->Add<match::AutoPlayer>(
            [](match::AutoPlayer& made) { made.chanceToMiss = made.chanceToFault = 0; });
        WaitForLastWords();
        // Without this the player would still be there to swing beside the one that a later Win or
        // Lose brings in.
        Destroy(&player->Owner());
    }
    void Lose() {
        PlayBadly();
        WaitForLastWords();
        // No handle to the player is kept here, so every AutoPlayer that is found goes.
        for (const auto& player : FindAll<match::AutoPlayer>()) Destroy(&player->Owner());
    }
    void WaitForLastWords() {
        // The match is over when the story dialog lies on top. Win and Lose both stop there,
        // before the dialog is skipped, and the tests rely on that: the end call has not gone out
        // yet.
        phone.WaitFor("the dialog", [] { return PanelManager::TopPanel() == PanelType::StoryDialogPanel; }, 600);
    }
    // Which rewards come, and how many, depends on the stage, so each round taps whatever button
    // is there until HOME appears. After 30 rounds it gives up without failing, and the caller's
    // next step on HOME finds that out.
    void CollectUntilResult() {
        for (int second = 0; second < 30 && !ButtonReading("HOME"); ++second) {
            for (const char* text : {"Continue", "Collect", "COLLECT"})
                if (ButtonReading(text)) phone.Tap(text);
            phone.Run(1);
        }
    }
    void ExpectFreeLobby() {
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        phone.WaitForButton("Story");
    }
    // Calls that fail and a device that reports no network are two separate things in the app.
    // Both are switched together, as they would be on a real phone.
    void SetOnline(bool online) {
        phone.SetOffline(!online);
        Device::Current->reachability = online ? Reachability::LocalNetwork : Reachability::NotReachable;
    }

    TestPhone phone{TestPhone::Wire::Memory};
    std::string me;
};

TEST_F(StoryJourney, AStageIsLostPlayedAgainAndWonAndTheNextOneOpens) {
    JumpTo(1, 3);
    auto analytics = bi::FakeStrellBi::Use();
    phone.Tap("Events");
    phone.WaitForPanel(PanelType::EventModeSelectPanel);
    phone.Tap("‹");
    ExpectFreeLobby();
    // As a look at a tournament of the match history leaves it.
    launchpad::EventModeSelectHooks::LastSelectedBattle =
        gameContent::StaticDataUseCase::Instance()->BattleEvents.front();
    // Checked in the first match and again in the rematch, as a battle selected earlier could
    // bring in another opponent, bot or court.
    auto expectSunnyOnHerBeach = [] {
        EXPECT_EQ(Court().game()->opponent->characterConfig->GetCharacterDisplayName(false), "Sunny");
        EXPECT_EQ(Court().opponent->botConfig->id, 11);
        EXPECT_EQ(Court().environmentManager->courtIndex, 0);
    };
    Play("Stage 3");
    expectSunnyOnHerBeach();
    SavePictureIfAsked("story-court");
    Lose();
    phone.WaitForText("Chin up! You look great in second place.");
    phone.Tap("Skip");
    phone.WaitForButton("REMATCH");
    ExpectNoScreenFaults("story-lost");
    // A loss books nothing: the stage and the 500 coins are those from before the match.
    EXPECT_EQ(Booked(), "stage 3, 500 coins");

    phone.Tap("REMATCH");
    phone.WaitForPanel(PanelType::GamePlayPanel);
    WaitForServe();
    expectSunnyOnHerBeach();
    Win();
    phone.WaitForText("I lost, and I still got a tan.");
    phone.Tap("Skip");
    phone.WaitForButton("NEXT MISSION");
    ExpectNoScreenFaults("story-won");
    EXPECT_TRUE(phone.Shows("Coins") && phone.Shows("100"));
    EXPECT_EQ(Booked(), "stage 4, 600 coins");
    // All four parts must be in one and the same event; spread over several events they would not
    // match.
    EXPECT_THAT(analytics->Sent(), Contains(AllOf(StartsWith("pvp_gameplay"), HasSubstr("=game_over"),
                                                  HasSubstr("=rematch"), HasSubstr("=Beach Weather"))));

    phone.Tap("NEXT MISSION");
    phone.WaitForButton("Stage 4");
    phone.Run(1);
    phone.PressBack();
    ExpectFreeLobby();
}

TEST_F(StoryJourney, WhoHasGoneOnOnAnotherPhoneGoesOnFromThereWhenHeTakesUpThisOne) {
    // The app counts stages from 0 and the back end from 1, so index 2 is stage 3.
    auto stage = [] { return story::StoryMissionService::Instance()->Place().stageIndex + 1; };
    phone.WaitForButton("Story");
    WinElsewhere(3);
    // Leaving the app and coming back to it is what makes it ask for the place again.
    phone.App().Focus(false);
    phone.App().Focus(true);
    phone.Run(1);
    EXPECT_EQ(stage(), 3);

    // This time the app stays in front, and the return of the connection alone must bring the new
    // stage.
    phone.SetOffline(true);
    phone.Run(10);
    WinElsewhere(4);
    phone.SetOffline(false);
    phone.WaitFor("the new stage", [&] { return stage() == 4; });
    Play("Stage 4");
}

TEST_F(StoryJourney, AStageThatHisOtherPhoneWinsMeanwhileDoesNotCountAsTheNextOne) {
    OpenBrief();
    // The brief of stage 1 is already open when the server moves on to stage 2, so the app starts
    // a stage that is behind him.
    WinElsewhere(2);
    phone.Tap("PLAY");
    WaitForServe();
    Win();
    for (const char* button : {"Skip", "NEXT MISSION", "Stage 2", "Skip"}) phone.Tap(button);
    // The win of stage 1 neither moves him on to stage 3 nor pays its coins a second time.
    EXPECT_EQ(Booked(), "stage 2, 500 coins");

    // The same again with a loss in between. The server is at stage 3 when the match begins, and
    // the win after the rematch takes him from 3 to 4 with 100 coins, the sum that stage 3 also
    // pays in the first test.
    WinElsewhere(3);
    phone.Tap("PLAY");
    WaitForServe();
    Lose();
    for (const char* button : {"Skip", "REMATCH"}) phone.Tap(button);
    WaitForServe();
    Win();
    for (const char* button : {"Skip", "NEXT MISSION", "Stage 4"}) phone.Tap(button);
    EXPECT_EQ(Booked(), "stage 4, 600 coins");
}

TEST_F(StoryJourney, GearAndABossesChestAreCollectedBeforeTheResult) {
    JumpTo(1, 4);
    Play("Stage 4");
    Win();
    phone.Tap("Skip");
    phone.WaitForButton("Collect");
    EXPECT_TRUE(phone.Shows("NEW GEAR") && phone.Shows("Sunday Visor"));
    ExpectNoScreenFaults("story-gear");
    CollectUntilResult();
    // New gear is added at the end, so the visor he has just won must be the last entry.
    EXPECT_EQ(character::CharacterModelInfo::Instance()->GearModelInfoDatas.back()->nftTemplateName, "sun_visor");
    phone.Tap("HOME");
    ExpectFreeLobby();

    JumpTo(2, 6);
    Play("Boss");
    Win();
    phone.Tap("Skip");
    phone.Tap("Tap to open");
    phone.WaitForText("1K");
    ExpectNoScreenFaults("story-chest");
    CollectUntilResult();
    phone.Tap("COLLECT"); // his new level
    phone.WaitForButton("HOME");
    ExpectNoScreenFaults("story-end");
    // No stage follows this boss, so the result offers only the way home, and the stage booked
    // below is still 6.
    EXPECT_FALSE(phone.Shows("NEXT MISSION"));
    EXPECT_EQ(Booked(), "stage 6, 1550 coins");
}

TEST_F(StoryJourney, AChestWhoseContentsDoNotComeHoldsNobodyOnTheCourt) {
    JumpTo(2, 6);
    Play("Boss");
    Win();
    // Held only after the win and never let go, so the contents of the chest cannot arrive. He
    // must still get out by way of the popup's Ok.
    phone.Channel().isHeld = true;
    for (const char* button : {"Skip", "Tap to open", "Ok"}) phone.Tap(button);
    phone.WaitForButton("HOME");
}

TEST_F(StoryJourney, ABattleIsWonWithTheHealthThatIsLeft) {
    JumpTo(2, 2);
    Play("Stage 2");
    Win();
    phone.Tap("Skip");
    phone.WaitForButton("NEXT MISSION");
    ExpectNoScreenFaults("story-battle-won");
    // The score is not the number of points here: two points end a match in this fixture, yet 600
    // is expected.
    EXPECT_EQ(OwnResult().FinalScore, 600);
}

TEST_F(StoryJourney, TheResultNamesTheCoinsThatABoostHasDoubled) {
    phone.Server()([&](backend::Backend& backend) {
        // Twice the coins for 3600 seconds, which outlasts the match. Stage 1 pays 50 without it,
        // as other tests show, so 100 are booked and the result must name 100 and not 50.
        backend.Get<backend::Wallets>().Of(me).Extend("VirtualCurrencyMultiplier", 2, 3600);
    });
    Play();
    Win();
    phone.Tap("Skip");
    phone.WaitForButton("NEXT MISSION");
    EXPECT_EQ(Booked(), "stage 2, 600 coins");
    EXPECT_EQ(OwnResult().VirtualRewards.at(0).AmountValue(), 100);
}

TEST_F(StoryJourney, AStageWithoutAChampCanBePlayed) {
    auto& stage = story::StoryMissionService::Instance()->StoryData()->Data.Chapters[0]->Stages[0];
    // Changed in the data that the app has already loaded, so the server still has the shipped
    // stage. The selected opponent is cleared as well, or one chosen earlier could stand in for
    // the champ that cannot be read.
    stage.GameConfig.GameDataOverride.GameSpecificParams.OpponentModel.CustomGameData = "rubbish";
    character::CharacterDataHandler::OpponentCharacterSelected(nullptr);
    Play();
}

TEST_F(StoryJourney, TheMatchGoesOnThroughALostConnectionAndALongPause) {
    Play();
    auto trailBefore = FindAll<match::FingerTrail>().at(0)->lineRenderer->points;
    SetOnline(false);
    phone.Run(20);
    phone.App().Focus(false);
    // The clock jumps a minute while the app is out of focus and no step is run, so it meets the
    // whole pause at once when it returns.
    Time().realTime += 60;
    phone.App().Focus(true);
    phone.Run(1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::GamePlayPanel);
    SavePictureIfAsked("story-offline");
    Lose();
    // The trail must have changed since before the loss of the connection, which shows that
    // strokes are still drawn.
    EXPECT_NE(FindAll<match::FingerTrail>().at(0)->lineRenderer->points, trailBefore);
    phone.Tap("Skip");
    phone.WaitForButton("REMATCH");
    EXPECT_EQ(OwnResult().Result, GameResult::LOSE);
    // A rematch has to be started by the server, so without a network it ends in a popup, and
    // after that in the lobby.
    phone.Tap("REMATCH");
    phone.Tap("Ok");
    SetOnline(true);
    ExpectFreeLobby();
}

TEST_F(StoryJourney, TheResultWaitsForExperienceThatComesAfterTheAnswer) {
    Play();
    Lose();
    // Holds back what comes over the channel while web calls still get through. The end call is
    // therefore answered, but the experience is missing.
    phone.Channel().isHeld = true;
    phone.Tap("Skip");
    phone.WaitFor("the end call", [this] { return phone.CountCalls("endStage") == 1; });
    // A second for the answer to come in alone. A result shown now would lack the XP that is
    // looked for below.
    phone.Run(1);
    phone.Channel().isHeld = false;
    phone.WaitForButton("REMATCH");
    EXPECT_TRUE(phone.Shows("XP"));
}

TEST_F(StoryJourney, AnAppThatIsClosedHasWonOnlyAfterItsEndCall) {
    Play();
    Win();
    phone.Restart();
    // The match was won, but the app was closed at the last words, before the end call, so nothing
    // is booked.
    EXPECT_EQ(Booked(), "stage 1, 500 coins");

    Play();
    Win();
    phone.Tap("Skip");
    // Waits for the server's booking and not for a button, so the app may be closed before it has
    // shown the result. The win must count all the same.
    phone.WaitFor("the end call", [this] { return Booked() != "stage 1, 500 coins"; });
    phone.Restart();
    phone.Tap("Story");
    phone.WaitForButton("Stage 2");
    EXPECT_EQ(Booked(), "stage 2, 550 coins");
}

// The three ways a call can fail here: no answer at all, an error from the server, and an answer
// that says it went well but cannot be read.
const WebResponse Failures[] = {{.status = 0}, {.status = 500}, {.status = 200, .body = "<html>"}};

TEST_F(StoryJourney, AStartThatFailsEndsInOnePopupAndTheLobby) {
    for (const WebResponse& failure : Failures) {
        phone.Web().On("POST", "startStage", failure);
        OpenBrief();
        phone.Tap("PLAY");
        // One Ok must be enough. The next round starts again from the lobby, so a popup left over
        // would get in its way as well.
        phone.Tap("Ok");
        ExpectFreeLobby();
    }
}

TEST_F(StoryJourney, SoDoesAGameThatCannotBeLoaded) {
    OpenBrief();
    phone.Expect("Nowhere");
    // Every game that has asset data gets the wrong address, so it does not matter which one the
    // stage uses. It happens after the brief has opened, so the failure comes with PLAY.
    for (const auto& game : gameContent::StaticDataUseCase::Instance()->GameDataArray)
        if (game->engineData.AssetData()) game->engineData.platformAssetData->addressableName = "Nowhere";
    phone.Tap("PLAY");
    phone.Tap("Okay");
    ExpectFreeLobby();
}

TEST_F(StoryJourney, AnEndThatFailsShowsTheWinWithoutRewards) {
    JumpTo(1, 4);
    phone.Tap("Story");
    for (const WebResponse& failure : Failures) {
        // The unreadable answer is that of a server that has counted the win.
        phone.Web().On("POST", "endStage", [&](const WebRequest& request) {
            if (failure.status == 200) phone.PassOn(request);
            return failure;
        });
        // Read at the start of each round, so it checks the rounds before: neither the lost call
        // nor the error has moved the stage or paid anything. The third failure is the one that
        // counts on the server, and it comes last.
        EXPECT_EQ(Booked(), "stage 4, 500 coins");
        for (const char* button : {"Stage 4", "Skip", "PLAY"}) phone.Tap(button);
        WaitForServe();
        Win();
        phone.Tap("Skip");
        phone.WaitForButton("NEXT MISSION");
        EXPECT_THAT(OwnResult().VirtualRewards, IsEmpty());
        phone.Tap("NEXT MISSION");
        phone.Run(2); // the map tells the server of the win once more, and fails alike
    }
    // The server has counted the third win, and the map shows it although the app could not read
    // the answer.
    phone.WaitForButton("Stage 5");
}

TEST_F(StoryJourney, AWinThatTheServerDidNotHearOfIsBookedWhenTheMapOpens) {
    std::deque<int> failures{0, 500, 500}; // without a network, and then twice in a server that has trouble
    phone.Web().On("POST", "endStage", [&](const WebRequest& request) {
        // Once the three failures are used up, every further end call goes through to the server.
        if (failures.empty()) return phone.PassOn(request);
        WebResponse failure{.status = failures.front()};
        failures.pop_front();
        return failure;
    });
    Play();
    Win();
    phone.Tap("Skip");
    phone.WaitForButton("NEXT MISSION");
    phone.Tap("NEXT MISSION");
    phone.WaitForButton("Stage 1");
    EXPECT_EQ(Booked(), "stage 1, 500 coins");
    // Time for the map to try again while the server still has trouble. He leaves it and opens it
    // anew, and only then must the win be booked, with its 50 coins paid once.
    phone.Run(6);
    phone.PressBack();
    ExpectFreeLobby();
    phone.Tap("Story");
    phone.WaitForButton("Stage 2");
    EXPECT_EQ(Booked(), "stage 2, 550 coins");
}

TEST_F(StoryJourney, AWinThatIsToldLateCountsAlsoWhenTheStageWasLostMeanwhile) {
    int failures = 3;
    phone.Web().On("POST", "endStage", [&](const WebRequest& request) {
        // Counts down with each call and passes on everything from 0 downwards. Setting it to 0
        // below therefore opens the way to the server at once, even if fewer than three calls have
        // failed.
        return failures-- > 0 ? WebResponse{.status = 500} : phone.PassOn(request);
    });
    Play();
    Win();
    for (const char* button : {"Skip", "NEXT MISSION", "Stage 1", "Skip", "PLAY"}) phone.Tap(button);
    WaitForServe();
    // From here on the server can be reached, so the end call of the loss gets there. It must not
    // wipe out the earlier win, which the server has yet to hear of.
    failures = 0;
    Lose();
    for (const char* button : {"Skip", "HOME", "Story"}) phone.Tap(button);
    phone.WaitForButton("Stage 2");
    EXPECT_EQ(Booked(), "stage 2, 550 coins");
}

TEST_F(StoryJourney, AWinWhoseAnswerTheAppDidNotLiveToHearIsBookedWhenItStartsAgain) {
    TestPhone::Files files;
    phone.Web().On("POST", "endStage", [&](const WebRequest&) {
        // Keeps what the app had stored when the call went out, before any answer. Each call
        // overwrites the last copy, so the one used below is from the latest end call.
        files = phone.ReadFiles();
        return WebResponse{.status = 500};
    });
    Play();
    Win();
    phone.Tap("Skip");
    phone.Tap("NEXT MISSION");
    for (const char* button : {"Stage 1", "Skip", "PLAY"}) phone.Tap(button);
    WaitForServe();
    Win();
    phone.Tap("Skip");
    phone.WaitForButton("NEXT MISSION");
    EXPECT_EQ(Booked(), "stage 1, 500 coins");
    // The app goes down with the files of that moment, as if it had been killed while waiting for
    // the answer.
    phone.Kill(files);
    phone.Launch();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_EQ(Booked(), "stage 2, 550 coins");
    // The app's own wallet must agree with the server: he won stage 1 twice, but its 50 coins come
    // once.
    EXPECT_EQ(wallet_and_xp::Wallet::Instance()->AmountOf("COINS"), 550);
    phone.Tap("Quests");
    phone.Run(1);
    EXPECT_EQ(challenges::UserChallengeUseCase::Instance()->UserChallengeData()->totalCp, 10);
    phone.PressBack();
    phone.Tap("Story");
    phone.WaitForButton("Stage 2");
    // Both wins made their calls before the kill, so the count starts afresh with the launch. The
    // one call is that of the start; opening the map must not tell the server again.
    EXPECT_EQ(phone.CountCalls("endStage"), 1u);
}

TEST_F(StoryJourney, EveryShippedStageHasItsChampItsBotAndItsLines) {
    for (const auto& chapter : story::StoryMissionService::Instance()->StoryData()->Data.Chapters)
        for (const story::Stage& stage : chapter->Stages) {
            SCOPED_TRACE(stage.Name.Str());
            story::StoryOpponent opponent(stage);
            // An assertion and not an expectation, since the champ is followed in the next line.
            // It ends the whole test, so the stages after a missing champ are not looked at.
            ASSERT_TRUE(opponent.champ);
            EXPECT_TRUE(opponent.champ->FindWornGear("Racket"));
            EXPECT_NE(stage.GetRewardUrl(), "");
            // Each outcome needs at least one line of its own, since a match can end either way.
            for (const char* outcome : {"WIN", "LOSS"})
                EXPECT_THAT(stage.PostMatchDialogues, Contains(Field(&story::Dialogue::DialogueType, outcome)));
        }
}

}
