/*
 * Drives the developers' menu scene by the texts on its buttons: matches against a bot, target
 * practice, practice, lessons, cheats, the bracket and a match server. The fixture opens the scene
 * once, then each test presses a button and lets simulated time pass until a text or a match state
 * appears. The state of a match is read through the current GameManager, whose OnGameCompleted is
 * also called directly where a match has to end without being played. The last test builds three
 * apps of its own on one shared wire and steps them in turn.
 */
#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Widgets.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/References.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/bullseye/BullseyeTraining.h"
#include "game/match/devtools/menu/CharacterSelector.h"
#include "game/match/devtools/overlays/CheatHUD.h"
#include "game/match/devtools/overlays/FPSDisplay.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/devtools/ToolApp.h"

using namespace engine;
using namespace match;
using testing::Contains;

namespace {

struct Harness : ToolApp {
    Harness() { Open(Tools::harness); }
    // Dereferences the instance without a check, so a scene with a GameManager has to be loaded
    // before this is called.
    static GameManager& Scene() { return **GameManager::Instance; }
    // False while there is no game as well as while one is not in progress, so it can be polled
    // from the press of a button onwards. It is static and captures nothing, so that it can be
    // handed to RunUntil as it is and be asked inside another machine's app.
    static bool Plays() {
        Ref<GameInstance> match = GameManager::CurrentGame();
        return match && match->matchInProgress;
    }
    static bool Shows(std::string_view text) { return static_cast<bool>(LabelReading(text)); }
    // Keeps only the pointer, which is enough for string literals. If the text does not come
    // within RunUntil's 60 simulated seconds, the test fails there.
    void WaitFor(const char* text) {
        RunUntil([text] { return Shows(text); });
    }
};

}

TEST_F(Harness, PlaysOneMatchAfterTheOtherFromItsMenu) {
    ASSERT_TRUE(Shows("Against a bot")) << testing::PrintToString(ShownTexts());
    ExpectNoScreenFaults("harness-menu");
    auto menu = Find<CharacterSelector>();
    ASSERT_EQ(menu->characterItems.size(), 1u);
    EXPECT_EQ(menu->selectedCharacterModelData->Name(), "Athlete ♀");

    Press("Against a bot");
    RunUntil(&Plays);
    EXPECT_FALSE(Shows("Against a bot"));
    ExpectNoScreenFaults("harness-match");
    EXPECT_THAT(ShownTexts(), Contains("ImABot"));
    // Ends the match before a point was played, which is why the score shown further down is 0-0.
    Scene().OnGameCompleted(true, false);
    WaitFor("Another game");
    ExpectNoScreenFaults("harness-game-over");
    EXPECT_TRUE(Shows("0-0"));

    Press("Another game");
    RunUntil(&Plays);
    Scene().OnGameCompleted(false, false);
    WaitFor("Another game");
    Press("Menu");
    WaitFor("Against a bot");
}

TEST_F(Harness, TheBotIsTheOneThatWasChosen) {
    Press("Menu");
    Press("Bot");
    ExpectNoScreenFaults("harness-bot");
    auto chooseBot = [this](int index) {
        // The menu is searched for the right dropdown by its first option, so each dropdown in the
        // scene needs at least one option for front() to be valid.
        for (const auto& dropdown : FindAll<Dropdown>())
            if (dropdown->Options().front() == "DON'T OVERRIDE") dropdown->Set(index);
        app.Run(0.1);
    };
    // The second one also when the first match is still played.
    for (int option : {4, 6}) {
        chooseBot(option);
        // The index of an option is not taken for the bot's ID. The ID is read back after the
        // choice and must be 0 or more, because -1 means that no bot is forced.
        int chosen = character::References::Instance->debugBotID;
        EXPECT_GE(chosen, 0);
        // Called on the component and not by its button, since the menu's buttons are not on the
        // screen while the first match is still played.
        Find<CharacterSelector>()->PlayBot();
        RunUntil(&Plays);
        EXPECT_EQ(Scene().opponent->botConfig->id, chosen);
    }
    // Option 0 is the "DON'T OVERRIDE" entry by which the dropdown was found, and it has to take
    // the forced bot back.
    chooseBot(0);
    EXPECT_EQ(character::References::Instance->debugBotID, -1);
}

TEST_F(Harness, CheatsEndTargetPracticeAndCountForQuests) {
    Press("Target practice");
    RunUntil(&Plays);
    Press("Cheats");
    ExpectNoScreenFaults("harness-cheats");
    Press("Choose a counter");
    ExpectNoScreenFaults("harness-counters");
    Press("Service aces");
    Press("Count");
    EXPECT_EQ(Scene().game()->ServiceAceCount, 1);
    Press("Won");
    // The cheat ends the match within the 0.1 seconds of the press, while the screen with the
    // result may come later and is waited for.
    EXPECT_FALSE(Plays());
    WaitFor("Another game");
    EXPECT_TRUE(Shows("You win!"));
    // The HUD outlives the match, so a listener left here would still be told about a game that is
    // over.
    EXPECT_FALSE(Find<CheatHUD>()->OnDebugMatchStateChanged.HasListeners());
}

TEST_F(Harness, CheatsEndAMatchAgainstABotToo) {
    Press("Against a bot");
    RunUntil(&Plays);
    Press("Cheats");
    Press("Lost");
    EXPECT_FALSE(Plays());
    WaitFor("Another game");
    EXPECT_TRUE(Shows("0-7"));
}

TEST_F(Harness, TheTargetTakesAnotherWayInEachRound) {
    Press("Target practice");
    auto line = Scene().bullseyeTraining.As<BullseyeTraining>()->waypointLineRenderer;
    // Begins with one empty way, so that a line without points is not counted as a way. Five
    // entries therefore mean four different ways.
    std::vector<std::vector<Vec3>> ways{{}};
    // The condition also collects, once before the first step and then after every 0.1 seconds.
    // RunUntil asks it one last time at the end, but no time has passed then, so the same points
    // are found and the size stays 5.
    RunUntil([&] {
        if (std::ranges::find(ways, line->points) == ways.end()) ways.push_back(line->points);
        return ways.size() == 5;
    });
}

TEST_F(Harness, LeavesItsResultToTheOldGame) {
    Press("Against a bot");
    RunUntil(&Plays);
    Scene().OnGameCompleted(true, false);
    WaitFor("Another game");
    // The result has to survive the way back through the menu: the bracket then shows the winner
    // without anyone telling it who won.
    Press("Menu");
    WaitFor("Bracket");
    Press("Bracket");
    WaitFor("Winner");
}

TEST_F(Harness, PracticeAndLessonBeginAndEnd) {
    Press("Practice");
    WaitFor("Exit");
    app.Run(0.5); // the menu goes
    // Exit is pressed while the next round is still due after this point. The four seconds that
    // follow show that the round does not bring the button back.
    Scene().PointOver(true, false, false);
    Press("Exit");
    app.Run(4); // then the next round would have begun
    EXPECT_FALSE(Shows("Exit"));
    WaitFor("Lesson");
    app.Expect("cms config data"); // there is no server that could have other steps
    // The second pass shows that a lesson can be begun again after it was left.
    for (int lesson = 0; lesson < 2; ++lesson) {
        Press("Lesson");
        WaitFor("DARIZE");
        app.Run(0.5); // the menu goes
        EXPECT_FALSE(Shows("Cheats"));
        // The first Skip only brings up the question with "Go on" as its other answer. The second
        // one really leaves the lesson.
        Press("Skip");
        WaitFor("Go on");
        app.Run(0.5); // the question comes
        Press("Skip");
        WaitFor("Lesson");
        EXPECT_FALSE(Shows("Skip"));
        EXPECT_TRUE(Shows("Cheats"));
    }
}

TEST_F(Harness, FigureShowsHowManyFramesASecondHas) {
    // The display and the label have to sit on the same object, because the figure is written into
    // the label beside it.
    auto figure = MakeLabel("Frames", MakeCanvas("Test")->Owner(), "")->Owner().Add<FPSDisplay>();
    // Frames of 0.02 seconds make 1 / 0.02 = 50 a second.
    app.Run(2, 0.02);
    EXPECT_EQ(figure->Get<Label>()->text, "50");
}

TEST_F(Harness, AnUnknownServerLeavesTheAddress) {
    auto menu = Find<CharacterSelector>();
    menu->OnServerSelected(2);
    EXPECT_EQ(Scene().gameServerAddress, "127.0.0.1");
    Scene().gameServerAddress = "elsewhere";
    // Choice 2 sets the local address, but nothing belongs to choice 3, so the address set by hand
    // just before has to stay.
    menu->OnServerSelected(3);
    EXPECT_EQ(Scene().gameServerAddress, "elsewhere");
}

// Three machines: the third one is their server.
TEST(Harnesses, MeetOnAMatchServerOfTheirOwn) {
    auto wire = std::make_shared<LoopbackTransport::Wire>();
    // The base class leaves TestBody abstract, so it needs a body here before a machine can be
    // made outside TEST_F.
    struct Machine : ToolApp {
        void TestBody() override {}
    };
    // Emptied from the back at the end of the test, so that the machines go in the reverse order
    // of their making. The destructor of a vector promises no such order.
    std::vector<std::unique_ptr<Machine>> machines;
    // Network(), Scenes and the touch helpers are not told which machine they work on, so each
    // action runs inside the app of the machine that it is meant for.
    auto all = [&](const std::function<void(Machine&)>& act) {
        for (auto& machine : machines) machine->app([&] { act(*machine); });
    };
    // All machines advance by one frame in turn. If one ran its whole time alone, the others would
    // stand still and could not answer it.
    auto run = [&](double seconds) {
        for (; seconds > 0; seconds -= 1.0 / 60)
            for (auto& machine : machines) machine->app.Step(1.0 / 60);
    };
    for (int i = 0; i < 3; ++i) machines.push_back(std::make_unique<Machine>());
    all([&](Machine&) {
        // Set before the scene is loaded, so that the scene finds the shared wire from its first
        // frame.
        Network().transport = std::make_unique<LoopbackTransport>(wire);
        Scenes::Load(Tools::harness);
    });
    run(1);
    machines[2]->app([] { TapButton("Be a match server"); });
    run(1);
    machines[2]->app([] { ExpectNoScreenFaults("harness-server"); });
    for (int i : {0, 1}) machines[i]->app([] { TapButton("Online"); });
    run(15);
    for (int i : {0, 1}) machines[i]->app([] { EXPECT_TRUE(Harness::Plays()); });
    while (!machines.empty()) machines.pop_back();
}
