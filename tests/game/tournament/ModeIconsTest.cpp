/*
 * Plays the animations of the game mode icons and checks that their pictures move and come back to
 * where they began. All five animators sit on one object, which lets the test reach them through
 * their common interface, and each gets its own pictures, ten in all. Initialize runs once, after
 * the pictures are set and before the first Animate.
 */
#include "engine/ui/Widgets.h"
#include "game/tournament/icons/SelectMode1V1IconAnimator.h"
#include "game/tournament/icons/SelectModeBullseye1V1IconAnimator.h"
#include "game/tournament/icons/SelectModeBullseyeFfaIconAnimator.h"
#include "game/tournament/icons/SelectModeBullseyeSoloIconAnimator.h"
#include "game/tournament/icons/SelectModePracticeAnimator.h"
#include "tests/support/TestApp.h"

using namespace launchpad;

namespace {

TEST(ModeIcons, EveryPictureMovesAndEndsAtRestAlsoWhenPlayedAgainHalfway) {
    TestApp app;
    SceneObject& icon = MakeCanvas("Icons")->Owner();
    std::vector<Ref<Image>> pictures;
    auto picture = [&] {
        Ref<Image> made = pictures.emplace_back(MakeWidget<Image>("Picture", icon));
        // An unusual angle and size, so an animator that ends at 0 degrees or full scale, and not
        // at the values it found, is caught.
        made->Place().SetLocalEuler({0, 0, 40});
        made->Place().SetLocalScale(0.5f);
        return made;
    };
    icon.Add<SelectMode1V1IconAnimator>([&](auto& it) { it.swordIcon1 = picture(), it.swordIcon2 = picture(); });
    icon.Add<SelectModeBullseye1V1IconAnimator>(
        [&](auto& it) { it.targetArrow = picture(), it.swordIcon1 = picture(), it.swordIcon2 = picture(); });
    icon.Add<SelectModeBullseyeFfaIconAnimator>([&](auto& it) { it.targetArrow = picture(), it.players = picture(); });
    icon.Add<SelectModeBullseyeSoloIconAnimator>([&](auto& it) { it.targetArrow = picture(); });
    icon.Add<SelectModePracticeAnimator>([&](auto& it) { it.racketIcon = picture(), it.ballIcon = picture(); });
    // Compares exactly, so an animation has to finish on its starting values and not merely close
    // to them.
    auto isAtRest = [](const Ref<Image>& image) {
        const Transform& place = image->Place();
        return place.Euler().z == 40 && place.LocalScale().x == 0.5f && place.LocalPosition().y == 0;
    };

    for (const auto& animator : icon.GetAll<ISelectModeIconAnimator>()) animator->Initialize();
    // The second play starts 0.25 seconds into the first, while the pictures are out of place. An
    // animator that took its rest values from that moment would end wrongly.
    for (int plays = 0; plays < 2; ++plays) {
        for (const auto& animator : icon.GetAll<ISelectModeIconAnimator>()) animator->Animate();
        app.Run(0.25);
        EXPECT_TRUE(std::ranges::none_of(pictures, isAtRest));
    }
    // By now 0.55 seconds have passed since the second play began, enough for each animation to
    // end.
    app.Run(0.3);
    EXPECT_TRUE(std::ranges::all_of(pictures, isAtRest));
}

}
