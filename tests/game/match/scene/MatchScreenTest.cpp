// What a player sees of whole matches. With PICTURES=folder each look is saved.

#include "engine/paint/ScreenFaults.h"
#include "engine/ui/CanvasGroup.h"
#include "game/character/CharacterDataHandler.h"
#include "game/core/device/PerformanceManager.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/bullseye/BullseyeGoals.h"
#include "game/match/devtools/AutoPlayer.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/scene/Player.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Screens.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;
using testing::Contains;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

namespace {

constexpr const char* battleConfig =
    R"({"battleMatchData": {"StartingHealth": 1200, "BaseDamage": 450, "BonusDamage": 10,
        "CritMultiplier": 1, "AceMultiplier": 1, "SlamMultiplier": 1, "RoundPercent": 0}})";

using Words = std::multiset<std::string>;

// Plays matches and gathers every text on the screen, so a test can say what was shown at some
// time, by `read`, or what is shown now, by Texts.
struct MatchScreen : testing::Test, MatchHost {
    /// All that was read so far, with every number as "#".
    std::set<std::string> read;

    MatchScreen() {
        // Long names on both sides, so that a label with too little room shows up as a fault.
        match.myInfo->userName = "Maximiliane von Hohenberg";
        match.opponentArray->front().userName = "Bartholomew the Unbeatable";
        if (std::getenv("PICTURES")) // the crowd takes time and has no texts
            SceneObject::Make("Device")->Add<core::PerformanceManager>()->SetPerformanceLevel(
                core::DevicePerformanceLevel::High);
    }

    void PlayByItself() { SceneObject::Make("AutoPlayer")->Add<AutoPlayer>(); }

    /// Until the match has ended, or for so long. Looks for faults whenever a new set of texts has come to stay.
    void Watch(const std::string& name, double seconds = 900) {
        // `seconds` counts only the regular looks; the extra wait in LastingFaults comes on top.
        for (Words before; seconds > 0 && !host->ended; seconds -= pause) {
            app.Run(pause);
            Words texts = Texts();
            read.insert(texts.begin(), texts.end());
            // A set of texts is examined when two looks in a row find it and it wasn't examined
            // before. For the looks A, B, B, B that is the third: the second differs from A, and
            // at the fourth B is already in looked_. The order of the two conditions matters, or
            // passing texts would be entered as examined.
            if (std::exchange(before, texts) != texts || !looked_.insert(texts).second) continue;
            SavePictureIfAsked(fmt::format("{}-{:03}", name, looked_.size()));
            EXPECT_THAT(LastingFaults(), IsEmpty()) << name << " " << looked_.size();
        }
    }

    static Words Texts() {
        // A multiset, so the same label shown twice is a different screen from the label shown
        // once.
        Words texts;
        for (const std::string& text : ShownTexts()) {
            std::string plain;
            // A run of digits becomes one "#": "12 : 7" reads "# : #" and "1200" reads "#".
            // Without this each new score or speed would count as a new screen. The cast is needed
            // because isdigit takes no negative values, and bytes of letters beyond ASCII may be
            // negative in a char.
            for (char letter : text)
                if (!std::isdigit(static_cast<unsigned char>(letter)))
                    plain += letter;
                else if (!plain.ends_with('#'))
                    plain += '#';
            texts.insert(plain);
        }
        return texts;
    }

private:
    static constexpr double pause = 0.5;

    /// What slides in or fades out has none half a second later.
    std::vector<std::string> LastingFaults() {
        auto faults = FindScreenFaults();
        // Without faults the app isn't run on, so a clean screen costs no extra time.
        if (faults.empty()) return {};
        app.Run(pause);
        auto later = FindScreenFaults();
        // Faults are compared by their text, so one that is described differently at the second
        // look counts as gone.
        std::erase_if(faults, [&](const auto& fault) { return !std::ranges::count(later, fault); });
        return faults;
    }

    std::set<Words> looked_;
};

}

TEST_F(MatchScreen, ANormalMatchTellsAllAndLeavesNothingBehind) {
    EXPECT_THAT(Texts(), IsEmpty());
    Start();
    PlayByItself();
    Watch("normal");
    ASSERT_TRUE(host->ended);
    EXPECT_THAT(read, IsSupersetOf({"Racket ability unlocked!", "You serve in", "mph", "MATCHPOINT", "# : #"}));
    // Which words are due depends on the result that the host received: with 7 points "YOU WIN!",
    // with 5 "YOU LOSE".
    EXPECT_THAT(read, Contains(host->summary->myInfo->score >= 7 ? "YOU WIN!" : "YOU LOSE"));
    // Rounds are a matter of battles and have no place in a normal match.
    EXPECT_THAT(read, Not(Contains("ROUND #")));
    // The final words get 3 seconds to leave; after that the screen must be as empty as before the
    // start.
    app.Run(3);
    EXPECT_THAT(Texts(), IsEmpty());
}

TEST_F(MatchScreen, ABattleShowsItsRoundsAndItsWinner) {
    match.gameSpecificConfigJson = battleConfig;
    Start();
    PlayByItself();
    Watch("battle");
    ASSERT_TRUE(host->ended);
    // In the masked form of Texts: a label "450 DAMAGE" is found here as "# DAMAGE", and "/1200"
    // as "/#".
    EXPECT_THAT(read, IsSupersetOf({"ROUND #", "# DAMAGE", "# DMG", "/#", "ROUND SCORE", "FINAL SCORE", "WINNER"}));
    EXPECT_THAT(read, Not(Contains("# : #")));
    ExpectNoScreenFaults("battle-end");
}

TEST_F(MatchScreen, BullseyeShowsItsGoalAndItsScore) {
    // Stands in for an event that is going on, with a single goal of 1500 and a reward of 25000,
    // so that the goal and its reward have something to show.
    auto event = BullseyeGoals::CurrentEvent->Add([] { return 1; });
    auto goals = BullseyeGoals::LevelsOfEvent->Add([](const std::string&) {
        gameContent::RewardsList reward;
        reward.amount = 25000;
        return std::vector<BullseyeGoal>{{1500, {reward}}};
    });
    // No opponents at all, which goes with the single player mode set next.
    match.opponentArray.reset();
    match.gameplayMode = gameInteraction::GameplayMode::SinglePlayer;
    match.gameSpecificConfigJson = R"({"bullsEye": true, "bullsEyeMatchData": {"gameMode": 1, "bullseyeSpeed": 1,
        "courtIndex": 2, "ballsPerRound": [3, 2], "bullsEyeSequence": ["Vertical", "Square"]}})";
    Start();
    PlayByItself();
    app.Run(1);
    ExpectNoScreenFaults("bullseye-popup");
    EXPECT_THAT(Texts(), Contains("BULLSEYE SOLO"));
    // Stops after 10 seconds so that the screen is also judged in the middle of play. The next
    // Watch continues to the end and skips the sets of texts already examined here.
    Watch("bullseye", 10);
    ExpectNoScreenFaults("bullseye");
    Watch("bullseye");
    ASSERT_TRUE(host->ended);
    EXPECT_THAT(read, IsSupersetOf({"Goal #", "NEW HIGH SCORE!", "NEW!", "# points"}));
}

TEST_F(MatchScreen, PracticeAndLessonsShowNoScore) {
    // Practice is started on the scene itself and not through Start, so both champs have to be
    // chosen by hand.
    MatchSetup::Current->selectedChamp = (*character::CharacterDataHandler::CharactersInfo)->back();
    MatchSetup::Current->opponentChamp = (*character::CharacterDataHandler::CharactersInfo)->front();
    Scene().StartPractice({});
    Watch("practice", 8);
    // The list is complete: any further text, such as a score or a name, fails the test. The "#"
    // is the speed that belongs to "mph".
    EXPECT_THAT(read, testing::UnorderedElementsAre("Exit", "Swipe up to hit", "#", "mph"));
    ExpectNoScreenFaults("practice");

    // Follows in the same scene, so it also shows whether practice cleans up after itself. The
    // check below uses Texts and not `read`, which still holds the words from practice.
    Scene().StartFTUE({});
    app.Run(3);
    Scene().ShowOpponentBounds(3);
    ExpectNoScreenFaults("lesson");
    EXPECT_LT(Scene().player->Place().Forward().z, -0.9f); // towards the net
    EXPECT_THAT(Texts(), Not(Contains(testing::AnyOf("Exit", "Swipe up to hit", "Swipe to serve"))));
}

TEST_F(MatchScreen, TheHintShowsEachSwipeUntilThePlayerKnowsIt) {
    StartPlay();
    app.Run(4.5);
    EXPECT_THAT(Texts(), Contains("Swipe to serve"));
    ExpectNoScreenFaults("serve");
    // The opponent's slam must leave the hint alone; only the player's own, which comes next,
    // takes its place.
    Scene().opponentView->SlamShot();
    app.Run(0.4);
    EXPECT_THAT(Texts(), Contains("Swipe to serve"));
    Scene().playerView->SlamShot();
    app.Run(0.4);
    EXPECT_THAT(Texts(), Not(Contains("Swipe to serve"))) << "his champ's words stand there";
    PlayByItself();
    // `read` is emptied first, so only the texts of this stretch are judged. Looking every 0.1
    // seconds catches a hint that is taken away soon.
    auto playUntil = [&](int hits) {
        read.clear();
        while (Scene().game()->player->BallHitCount < hits && !host->ended) {
            app.Run(0.1);
            read.merge(Texts());
        }
        app.Run(0.3);
    };
    playUntil(4);
    EXPECT_THAT(read, Contains("Swipe up to hit"));
    // From the fourth to the eighth hit no hint may come, whatever swipe it is about.
    playUntil(8);
    EXPECT_THAT(read, Not(Contains(testing::StartsWith("Swipe"))));
}

TEST_F(MatchScreen, ABadConnectionIsShownAlsoInABattle) {
    match.gameSpecificConfigJson = battleConfig;
    StartPlay();
    Scene().SetBadPingVisible(true, false);
    Scene().ShowWaitingForOpponentMessage(true);
    ExpectNoScreenFaults("waiting");
    EXPECT_THAT(Texts(), Contains("Waiting for opponent..."));
    const Image& warning = *Scene().opponentHud.As<PlayerHUD>()->badPingIndicator;
    // What the eye sees is the image's own alpha times that of its groups: a fully opaque image in
    // a group at 0.2 would show at 0.2 and fail.
    EXPECT_GT(warning.color.a * GroupState::Of(warning.Owner()).alpha, 0.3f);
}

// While the opponent is revealed and new abilities are presented.
TEST_F(MatchScreen, TheChampsWaitOnTheirOwnSides) {
    // MatchHost sets this to true, so it has to be cleared before Start for the champs to be kept
    // waiting.
    PellmarRalvanto::MatchmakingRevealComplete = false;
    Start();
    app.Run(8);
    ASSERT_TRUE(host->isReady);
    // The player's half is where z is positive and the opponent's where it is negative; both must
    // stand well away from the middle.
    EXPECT_GT(Scene().player->Place().Position().z, 5);
    EXPECT_LT(Scene().opponent->Place().Position().z, -5);
}
