// What is heard and seen where the ball lands.

#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/BallBounceEffect.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;

// The cases fix which sound wins when several flags hold: a crit beats the rest, a slam beats an
// ace, and an ace beats a last bounce. The ace splat is the one case that leaves no mark.
TEST(Bounce, HasASoundOfItsKindAndLeavesOneMarkThatGoes) {
    MatchHost match;
    match.StartPlay();
    match.Scene().CreateBall({0, 1, 5}, true);
    match.app.Run(1);
    Ref<Ball> ball = *Ball::Instance;
    struct Case {
        bool crit, slam, isLast, isAce;
        const char* sound;
        size_t marks;
    };
    for (auto [crit, slam, isLast, isAce, sound, marks] :
         {Case{false, false, false, false, "bounce", 1}, Case{false, false, true, false, "bounce_end", 1},
          Case{true, true, true, true, "bounce_crit", 1}, Case{false, true, false, true, "bounce_slam", 1},
          Case{false, false, true, true, "bounce_splat", 0}}) {
        match.Scene().playerSplatBounce = isAce;
        ball->BallBounce({0, 0, 5}, crit, slam, isLast);
        EXPECT_EQ(AudioSource::PlayedNames().back(), sound);
        // The repeated call must not add a second mark, so the count below stays at 1, or at 0 for
        // the splat.
        ball->BallBounce({0, 0, 5}, crit, slam, isLast); // still the same touch
        EXPECT_EQ(FindAll<BallBounceEffect>().size(), marks) << sound;
        // 2.2 seconds are enough for the mark to go, so the next case starts counting from none.
        match.app.Run(2.2);
        EXPECT_EQ(FindAll<BallBounceEffect>().size(), 0u) << sound;
    }
}
