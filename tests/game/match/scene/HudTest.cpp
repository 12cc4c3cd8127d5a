// What the player reads and hears of a match besides the court.

#include "engine/picture/Png.h"
#include "engine/render/Sprite.h"
#include "engine/sound/AudioSource.h"
#include "engine/web/FakeWebClient.h"
#include "game/match/hud/BannerMessage.h"
#include "game/match/hud/EncouragingText.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/hud/PointScreen.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

namespace {

// Starts a match whose player has a picture and whose opponent has none, and keeps both displays
// at hand.
struct Hud : testing::Test, MatchHost {
    Ref<PlayerHUD> player, opponent;

    void SetUp() override {
        Bitmap face(3, 2);
        // The answer has to be ready before StartPlay, because the picture is asked for while the
        // match starts. Its unusual size of 3 by 2 lets a test recognise it.
        app.web.On("GET", "https://pictures.test/me.png", {.status = 200, .body = ToString(EncodePng(face))});
        match.myInfo->profileUrl = "https://pictures.test/me.png";
        StartPlay();
        player = Scene().playerHud.As<PlayerHUD>();
        opponent = Scene().opponentHud.As<PlayerHUD>();
    }
    static std::string ToString(const std::vector<uint8_t>& bytes) { return {bytes.begin(), bytes.end()}; }
    // Changes only the simulation. The displays keep their old numbers until the scene is told to
    // show the scores.
    void SetPoints(int mine, int theirs) {
        Scene().game()->player->playerPoints = mine;
        Scene().game()->opponent->playerPoints = theirs;
    }
};

}

TEST_F(Hud, ShowsWhoPlaysAndHowItStands) {
    EXPECT_EQ(player->name->text, "Me");
    EXPECT_EQ(opponent->name->text, "Bot");
    ASSERT_TRUE(player->profileImage->sprite);
    EXPECT_EQ(player->profileImage->sprite->size, Vec2(3, 2));
    EXPECT_EQ(opponent->profileImage->sprite->name, "scenes/opponent.png"); // who has no picture keeps the plain one
    auto banner = Scene().bannerMessage.As<BannerMessage>();
    for (bool mine : {true, false}) {
        // The banner carries the face of the side it is about, so the flag must pick the same
        // sprite as that side's display.
        banner->ShowBanner("FAULT", mine);
        EXPECT_EQ(banner->dino->sprite, (mine ? player : opponent)->profileImage->sprite);
    }

    SetPoints(7, 6);
    // The first argument asks for counting up. At 7 to 6 the leader reads as an advantage at once,
    // while the other number is between 0 and 6 after 0.25 seconds and complete after 0.75.
    Scene().SetScores(true, false);
    app.Run(0.25);
    EXPECT_EQ(player->score->text, "Adv.");
    EXPECT_GT(opponent->DisplayedScore(), 0);
    EXPECT_LT(opponent->DisplayedScore(), 6);
    app.Run(0.5);
    EXPECT_EQ(opponent->score->text, "6");
    SetPoints(8, 6);
    Scene().SetScores(false, false);
    app.Run(0.1);
    EXPECT_EQ(player->score->text, "8"); // at once
}

TEST_F(Hud, TheStaminaBarsAreMirroredAndNeverEmpty) {
    struct Case {
        float stamina, playerEnd, opponentStart;
    };
    // The player's bar ends at the stamina, and the opponent's starts at 1 minus the stamina, so
    // 0.6 gives 0.6 and 0.4. At least 0.05 stays filled: a stamina of 0 gives 0.05 and 0.95.
    for (auto [stamina, playerEnd, opponentStart] : {Case{0, 0.05f, 0.95f}, Case{0.6f, 0.6f, 0.4f}, Case{1, 1, 0}}) {
        player->SetStamina(stamina, false);
        opponent->SetStamina(stamina, false);
        EXPECT_FLOAT_EQ(player->staminaFill->anchorMax.x, playerEnd);
        EXPECT_FLOAT_EQ(opponent->staminaFill->anchorMin.x, opponentStart);
    }
    // A fall takes 0.3 seconds, a rise a whole one; a fall during a rise has the last word.
    player->SetStamina(0.2f, false);
    player->SetStamina(0.6f, true);
    app.Run(0.4);
    EXPECT_LT(player->staminaFill->anchorMax.x, 0.59f);
    // The rise towards 0.6 is still under way here, so 0.5 counts as a fall from it and is reached
    // within 0.35 seconds.
    player->SetStamina(0.5f, true);
    app.Run(0.35);
    EXPECT_FLOAT_EQ(player->staminaFill->anchorMax.x, 0.5f);
    // Long enough for the interrupted rise to have ended. If it were still running, it would carry
    // the bar on to 0.6.
    app.Run(1);
    EXPECT_FLOAT_EQ(player->staminaFill->anchorMax.x, 0.5f);
}

TEST_F(Hud, ABadConnectionThatComesBackAtOnceStaysShown) {
    const SceneObject& warning = player->badPingIndicator->Owner();
    Scene().SetBadPingVisible(true, true);
    EXPECT_TRUE(warning.ActiveSelf());
    Scene().SetBadPingVisible(false, true);
    // Hiding takes a moment, and showing the warning again in the meantime must call the hiding
    // off. Without that, the warning would vanish within the next 0.2 seconds in spite of the bad
    // connection.
    Scene().SetBadPingVisible(true, true);
    app.Run(0.2);
    EXPECT_TRUE(warning.ActiveSelf());
    Scene().SetBadPingVisible(false, true);
    app.Run(0.2);
    EXPECT_FALSE(warning.ActiveSelf());
}

TEST_F(Hud, APointIsAnnouncedAndCountedOn) {
    app.Run(2);
    // Remembers how much was played before the point, so that the count at the end leaves out
    // earlier announcements.
    size_t before = AudioSource::PlayedNames().size();
    SetPoints(3, 2);
    Scene().OfficiateBanner("OUT", false, true);
    Scene().PointOver(true, false, false);
    app.Run(4);
    EXPECT_EQ(Scene().bannerMessage.As<BannerMessage>()->bannerText->text, "OUT");
    auto screen = Scene().pointScreen.As<PointScreen>();
    // The simulation already stands at 3 to 2 when the point is over. The screen works out the
    // score before it by taking one from the winner, so the old texts read 2 and 2, and the new
    // ones 3 and 2.
    EXPECT_EQ(screen->playerPointsOld->text + screen->opponentPointsOld->text, "22");
    EXPECT_EQ(screen->playerPointsNew->text + screen->opponentPointsNew->text, "32");
    EXPECT_EQ(screen->playerScoreAnim->TriggerCalls().size(), 1u);
    auto heard = AudioSource::PlayedNames();
    // The new score must be called out exactly once, however long the point screen stays.
    EXPECT_EQ(std::count(heard.begin() + static_cast<ptrdiff_t>(before), heard.end(), "announcer_3"), 1);
}

TEST_F(Hud, TextsAboveAChampTakeTheirUsualSizeAndTime) {
    auto texts = SceneObject::Make()->Add<EncouragingText>([](EncouragingText& made) {
        made.Label = made.Owner().Add<engine::Label>();
        made.Shadow = made.Owner().Add<engine::Shadow>();
        made.Anim = made.Owner().Add<Animator>();
        made.Duration = 1;
    });
    // A size and a duration of 0 stand for the usual ones: 80 for the size and the Duration of 1
    // second set above. The text is therefore still shown at 0.9 seconds and gone at 1.1.
    texts->ShowText("Slam!", {1, 0.5f, 0, 1}, 0, 0);
    EXPECT_EQ(texts->Label->fontSize, 80);
    // The shadow is the text's colour times 0.7, alpha included: 1, 0.5, 0 and 1 become 0.7, 0.35,
    // 0 and 0.7.
    EXPECT_EQ(texts->Shadow->color, (Color{0.7f, 0.35f, 0, 0.7f}));
    app.Run(0.9);
    EXPECT_TRUE(texts->Anim->GetBool("Show"));
    app.Run(0.2);
    EXPECT_FALSE(texts->Anim->GetBool("Show"));
    texts->ShowText("Try longer swipes", {}, 60, 3.5f);
    EXPECT_EQ(texts->Label->fontSize, 60);
    // The given 3.5 seconds replace the usual one, so the text is still there after 3.4.
    app.Run(3.4);
    EXPECT_TRUE(texts->Anim->GetBool("Show"));
}
