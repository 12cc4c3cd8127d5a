/*
 * Checks where the match camera stands and what it sees, using bare objects for the player and the
 * opponent instead of a whole match. CameraStory builds a rig with its camera and moves the
 * player, and the tests then read the rig's place, the field of view and points projected into the
 * viewport. They cover following the player, a taller screen, the flight to the winner and
 * shaking.
 */
#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "game/match/stage/CameraMovement.h"
#include "game/match/stage/MatchStage.h"
#include "tests/support/TestApp.h"

using namespace engine;
using match::CameraMovement;

namespace {

struct CameraStory {
    TestApp app;
    Ref<SceneObject> player = SceneObject::Make("Player"), opponent = SceneObject::Make("Opponent");
    Ref<CameraMovement> rig = SceneObject::Make("Rig")->Add<CameraMovement>([](CameraMovement& added) {
        added.camera = SceneObject::Make("Camera", &added.Owner())->Add<Camera>();
        added.camera->fieldOfView = 38;
        added.xPosMod = 0;
    });

    CameraStory() {
        opponent->transform.SetPosition({0, 0, -12});
        rig->Initialize(player, opponent);
    }
    void PlayerAt(float x, float z) {
        player->transform.SetPosition({x, 0, z});
        // The rig follows in its update, so the app has to run before its place is read.
        app.Run(0.1);
    }
    bool Sees(Vec3 place) const {
        Vec3 seen = rig->camera->WorldToViewport(place);
        // Viewport coordinates run from 0 to 1 across the picture. A point behind the camera can
        // fall into that range too, so the depth must be positive.
        return seen.z > 0 && seen.x > 0 && seen.x < 1 && seen.y > 0 && seen.y < 1;
    }
};

}

TEST(MatchCamera, FollowsThePlayerAndWidensTheViewOnTheEdges) {
    CameraStory story;
    struct {
        // The rig's z in these cases fits 20 + z / 2 + |x|: for x 4 and z 16 that is 20 + 8 + 4 =
        // 32. The view widens more on the negative side, by 1.5 degrees at -4.5 against 0.75 at
        // 4.5.
        float x, z, view, rigZ;
    } cases[] = {{0, 12, 38, 26}, {4.5f, 12, 38.75f, 30.5f}, {-4.5f, 12, 39.5f, 30.5f}, {4, 16, 38.5f, 32}};
    for (auto [x, z, view, rigZ] : cases) {
        story.PlayerAt(x, z);
        EXPECT_NEAR(story.rig->camera->fieldOfView, view, 1e-3) << x;
        Vec3 rig = story.rig->Place().Position();
        EXPECT_NEAR(rig.x, x, 1e-3);
        EXPECT_NEAR(rig.y, 12 + std::abs(x) / 2, 1e-3);
        EXPECT_NEAR(rig.z, rigZ, 1e-3);
        EXPECT_TRUE(story.Sees({0, 0, -11})) << x;
    }
}

TEST(MatchCamera, SeesAsFarAsideOnALongPhone) {
    TestApp app;
    Ref<Camera> camera = match::MakeMatchCamera()->camera;
    auto aside = [&] { return camera->WorldToViewport({4, 0, 12}).x; };
    float usual = aside();
    // Only the height changes, so a point to the side must keep its horizontal place in the
    // picture.
    Screen::Current->height = 2640;
    EXPECT_NEAR(aside(), usual, 1e-5);
}

TEST(MatchCamera, FliesToTheWinnerAndLeavesThePlayerAlone) {
    for (bool playerWins : {true, false}) {
        CameraStory story;
        story.PlayerAt(2, 12);
        story.rig->LookAtPlayer(playerWins);
        story.app.Run(2);
        Vec3 winner = (playerWins ? story.player : story.opponent)->transform.Position();
        // The camera stops 20 units from the winner on the side towards the net, hence the sign
        // that changes with the winner.
        EXPECT_NEAR(glm::distance(story.rig->Place().Position(), winner + Vec3(0, 4.5f, playerWins ? -20 : 20)), 0,
                    1e-3);
        EXPECT_NEAR(story.rig->camera->fieldOfView, 13, 1e-3);
        EXPECT_TRUE(story.Sees(winner + Vec3(0, 1, 0)));
        // The rig has let go of the player, so following cannot pull it away from the winner.
        EXPECT_FALSE(story.rig->player);
    }
}

TEST(MatchCamera, ShakesOnceAtATime) {
    CameraStory story;
    story.rig->GoHome(false);
    Vec3 before = story.rig->Place().Position();
    story.rig->Shake(10, 5, 0.1f);
    // The second call comes while the first shake has just begun. A second later the rig must be
    // displaced, but by less than 2 units.
    story.rig->Shake(0.1f, 0.125f, 0);
    story.app.Run(1);
    float moved = glm::distance(story.rig->Place().Position(), before);
    EXPECT_GT(moved, 0);
    EXPECT_LT(moved, 2);
}
