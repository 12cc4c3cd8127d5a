/*
 * Opens the champ demo and works it as a user would, through its buttons and selection lists, then
 * reads the outcome from the scene: gear worn, rackets shown, animation state, clock hands and
 * colours. The fixture opens the screen anew for each test. Where a change needs frames to show,
 * the test lets the app run before it looks.
 */
#include "engine/render/MeshRenderer.h"
#include "game/match/devtools/demo/Clock.h"
#include "game/match/devtools/demo/RacketRandomizer.h"
#include "game/match/devtools/demo/SplitCharacterDemo.h"
#include "tests/game/match/devtools/ToolApp.h"

using namespace engine;
using namespace match;
using gear::GearLocation;

namespace {

struct ChampDemo : ToolApp {
    Ref<SplitCharacterDemo> demo;

    ChampDemo() {
        // Has to be set before the screen opens, as the clock is read without letting time pass.
        // The 210 minutes are added to noon.
        app.clock.zone = std::chrono::minutes(210); // it is 15:30
        Open(Tools::champs);
        demo = Find<SplitCharacterDemo>();
    }
    std::string Worn(GearLocation location) { return demo->characterBase->loadedGearItems[location]; }
};

}

TEST_F(ChampDemo, DressesAChampPieceByPiece) {
    ExpectNoScreenFaults("champ-demo");
    EXPECT_EQ(Worn(GearLocation::Body), "base_body");
    Press("0001");
    Press("0003");
    EXPECT_EQ(demo->characterBase->gearSlotItems[GearLocation::Body]->materialId, "0001") << "for the next piece only";
    Press("base_hair");
    ExpectNoScreenFaults("champ-demo-list");
    Press("dragon_horns");
    EXPECT_EQ(Worn(GearLocation::HeadAccessories), "dragon_horns");
    // The head takes the last material pressed, 0003, even though the horns were put on in
    // between.
    demo->headSelect->Set(1);
    app.Run(0.1);
    EXPECT_EQ(demo->characterBase->gearSlotItems[GearLocation::Head]->materialId, "0003");
    demo->racketSelect->Set(5);
    app.Run(0.5);
    ExpectNoScreenFaults("champ-demo-dressed");
}

TEST_F(ChampDemo, ShowsOneRacketAtMost) {
    auto shown = [&] {
        std::vector<std::string> names;
        // Rackets are switched on and off rather than created, so the active ones are those on
        // show. Entry 0 of the list stands for no racket.
        for (const auto& racket : demo->rackets)
            if (racket->ActiveSelf()) names.push_back(racket->name);
        return names;
    };
    EXPECT_THAT(shown(), testing::IsEmpty());
    demo->racketSelect->Set(2);
    EXPECT_THAT(shown(), testing::ElementsAre("sun_racket"));
    demo->racketSelect->Set(0);
    EXPECT_THAT(shown(), testing::IsEmpty());
}

TEST_F(ChampDemo, AnimationsEndInAPauseOfSixSeconds) {
    auto animator = demo->characterBase->Get<Animator>();
    demo->animSelect->Set(1);
    app.Run(0.1);
    EXPECT_EQ(animator->Clip()->name, "Spin");
    // The pause flag is up 5.1 seconds after the choice and down again at 6.1.
    app.Run(5);
    EXPECT_TRUE(animator->GetBool("Post_NFT_Idle"));
    app.Run(1);
    EXPECT_FALSE(animator->GetBool("Post_NFT_Idle"));
}

TEST_F(ChampDemo, TheClockShowsTheDevicesTime) {
    auto clock = Find<match::Clock>();
    EXPECT_EQ(clock->clockText->text, "15:30");
    // Half past three is 3.5 hours of 30 degrees each, so 105. The minute hand stands at 30 times
    // 6, and since half a turn can be told as 180 or -180, only its size is compared.
    EXPECT_NEAR(ToEuler(clock->hourHand->transform.LocalRotation()).z, 105, 0.01f);
    EXPECT_NEAR(std::abs(ToEuler(clock->minuteHand->transform.LocalRotation()).z), 180, 0.01f);
    app.Run(60);
    EXPECT_EQ(clock->clockText->text, "15:31");
}

TEST_F(ChampDemo, ARacketByChanceIsBrightWithPaleStrings) {
    auto racket = Find<RacketRandomizer>(true);
    // The racket is inactive in the scene, hence the search that includes such objects, and is
    // switched on before its colours are read.
    racket->Owner().SetActive(true);
    auto saturation = [&](size_t slot) {
        Color color = racket->Get<MeshRenderer>()->materials[slot]->GetColor();
        float most = std::max({color.r, color.g, color.b}), least = std::min({color.r, color.g, color.b});
        EXPECT_GE(most, 0.8f);
        // Saturation as the distance of the weakest channel from the strongest: 0.8 and 0.16 give
        // 0.8, a pure grey gives 0.
        return 1 - least / most;
    };
    // Slot 0 has to be strongly coloured and slot 1, the strings, pale, with a hundredth of slack
    // around 0.8 and 0.2.
    EXPECT_GE(saturation(0), 0.79f);
    EXPECT_LE(saturation(1), 0.21f);
}
