// From a swipe to the flight of the ball, and what a tired or strong champ makes of it.

#include "engine/app/Random.h"
#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/gear/GearAbilitiesData.h"
#include "game/match/simulation/Trajectory.h"
#include "game/match/simulation/TrajectoryConfig.h"
#include "tests/game/match/LocalMatch.h"

using namespace engine;
using namespace match;

namespace {

// Drags in the swiper's own view: falling z leads towards the net, rising z back to oneself. The
// same lists therefore do for both sides of the court.
const std::vector<Vec3> forwards{{0, 0, 8}, {0.3f, 0, 6}};
const std::vector<Vec3> backwards{{0, 0, 6}, {0, 0, 8}};

/// Both sides stand ready in a rally; nothing is left to chance.
struct Shots : LocalMatch {
    DarizePlayer &near = *game->player, &far = *game->opponent;

    Shots() {
        app.random = std::make_unique<ScriptedRandom>(std::vector{1.0});
        // Without a server on either side the shots are judged as rally shots. Tests that need a
        // serve set the flag on one side and take it back.
        near.serving = far.serving = game->serving = false;
        near.position = {0, 0, 10};
        far.position = {0, 0, -10};
    }
    DarizePlayer::Shot Swipe(DarizePlayer& side, const std::vector<Vec3>& drag, float seconds, float inches,
                             Vec3 ball) {
        return side.GetDragVelocityWithNetCheat(side.position, ball, drag, seconds, inches, false);
    }
};

}

TEST(Shots, ASwipeTowardsOneselfIsALobOrADropShotByItsLength) {
    Shots test;
    struct Row {
        float inches;
        bool serving, lob, drop;
    };
    // Below 0.1 a swipe is too short to mean anything, up to 0.74 it is a drop shot, from 0.76 a
    // lob, and 0.75 is neither. A server gets no lob. The row of 0.75 follows a drop shot, so it
    // also shows that the flags tell of the latest swipe alone.
    for (auto [inches, serving, lob, drop] :
         {Row{0.09f, false, false, false}, Row{0.74f, false, false, true}, Row{0.75f, false, false, false},
          Row{0.76f, false, true, false}, Row{0.76f, true, false, false}}) {
        test.near.serving = serving;
        test.Swipe(test.near, backwards, 0.3f, inches, {0, 1, 9});
        EXPECT_EQ(std::pair(test.near.lobShot, test.near.dropShot), std::pair(lob, drop)) << inches << serving;
    }
    test.near.serving = false;
    test.Swipe(test.near, forwards, 0.3f, 1, {0, 1, 9});
    EXPECT_FALSE(test.near.lobShot || test.near.dropShot);
}

TEST(Shots, ALongerSwipeAimsDeeper) {
    Shots test;
    auto aim = [&](float inches) { return test.near.GetTargetDistance({0, 1, 10}, inches); };
    EXPECT_FLOAT_EQ(aim(0.05f), 14);
    // Halfway along the range of swipes the aim is halfway too: 14 + 9.995 / 2 = 18.9975. Shorter
    // swipes stay at 14 and longer ones at 23.995.
    EXPECT_FLOAT_EQ(aim(1.25f), (14 + 23.995f) / 2);
    EXPECT_FLOAT_EQ(aim(2.4f), 23.995f);
    EXPECT_FLOAT_EQ(aim(5), 23.995f);
    test.near.serving = true;
    // A serve has to come down sooner, so the same swipe reaches only 17.105.
    EXPECT_FLOAT_EQ(aim(2.4f), 17.105f);
}

TEST(Shots, LandALittleShortOfTheirAimAndStrongerOnesSooner) {
    Shots test;
    for (float swipe : {0.1f, 0.25f, 0.5f}) {
        // Higher than any landing step expected here, so the weaker champ, who goes first, sets
        // the mark that the stronger one has to beat.
        float slower = 400;
        for (float power : {0.0f, 50.0f}) {
            test.near.characterModelInfoData.Power = power;
            float gravity;
            Vec3 velocity = test.near.GetVelocity({1, 1.5f, 9}, {-2, 1.5f, -8}, swipe, false, gravity);
            EXPECT_NEAR(gravity, power == 0 ? -5.2f : -15, 1e-3f);
            auto flight = test.game->ball->GetTrajectory({1, 1.5f, 9}, velocity, gravity, false, true);
            // A flight that ends at z 0 was stopped by the net and has no landing to compare.
            if (std::abs(flight->hitPoint().z) < 0.1f) continue;
            EXPECT_NEAR(flight->hitPoint().z, -8, 0.5f) << swipe << " " << power;
            // The aim is -8, so a greater z is on the near side of it: together with the tolerance
            // the landing must lie between -8 and -7.5.
            EXPECT_GT(flight->hitPoint().z, -8);
            // Counted in steps of the flight, which is enough to tell which of two balls is down
            // sooner.
            auto seconds = static_cast<float>(flight->bouncePositions.front().step);
            EXPECT_LT(seconds, slower);
            slower = seconds;
        }
    }
    float gravity;
    // The power is still 50 from the loop, which gave -15 there. With the flag set the ball is
    // pulled down by -35 instead.
    test.near.GetVelocity({1, 1.5f, 9}, {-2, 1.5f, -8}, 0.1f, true, gravity);
    EXPECT_FLOAT_EQ(gravity, -35);
}

TEST(Shots, CanBeTypedIn) {
    Shots test;
    TrajectoryConfig typed{.Target = {1, 0, -8}};
    float gravity;
    Vec3 target;
    // The flight is started from the player's hitting position at the typed height and uses the
    // velocity and gravity just handed back, so the landing can be held against the target.
    auto lands = [&](const std::vector<Vec3>& drag) {
        Vec3 velocity = test.near.GetPlaygroundDragVelocity(drag, 0.3f, 1.25f, typed, gravity, target);
        Vec3 from = test.near.ballHitPosition();
        from.y = typed.BallHeight;
        return test.game->ball->GetTrajectory(from, velocity, gravity, false, true)->hitPoint();
    };
    EXPECT_LT(glm::length(lands({}) - typed.Target), 0.5f);
    lands({{0, 0, 8}, {0, 0, 6}});
    // With a drag the typed target no longer counts. The length of 1.25 gives 9.33 + 6.9975 =
    // 16.3275, and from z 10 that leads to -6.3275. The length is also written back into the
    // config.
    EXPECT_NEAR(target.z, 10 - (9.33f + 13.995f / 2), 1e-3f);
    EXPECT_EQ(typed.DragDistance, 1.25f);
}

TEST(Shots, AreTheSameForBothSides) {
    Shots test;
    auto near = test.Swipe(test.near, forwards, 0.25f, 1.2f, {1, 1.2f, 9});
    // The ball is turned half round the middle of the court. The velocities come out equal,
    // without a change of sign, because each is told in the hitter's own view; only the landing
    // places are opposite.
    auto far = test.Swipe(test.far, forwards, 0.25f, 1.2f, {-1, 1.2f, -9});
    EXPECT_NEAR(glm::length(near.velocity - far.velocity), 0, 1e-4f);
    EXPECT_NEAR(near.trajectory->hitPoint().z, -far.trajectory->hitPoint().z, 1e-3f);
    EXPECT_GT(near.velocity.x, 0);
    EXPECT_LT(near.velocity.z, 0);
}

TEST(Shots, ALowBallIsLiftedOverTheNetByALongerSwipe) {
    Shots test;
    // Hit from a height of 0.3 this swipe would be too flat, so its time is stretched until the
    // ball clears the net, but to less than 0.25.
    auto shot = test.Swipe(test.near, forwards, 0.15f, 1.5f, {0, 0.3f, 9});
    EXPECT_GT(shot.adjustedSwipeTime, 0.15f);
    EXPECT_LT(shot.adjustedSwipeTime, 0.25f);
    EXPECT_LT(shot.trajectory->hitPoint().z, -1);
    // Half a unit from the net no longer time gets so low a ball across. The search must then give
    // up its stretching and end near the swiped 0.05, at 0.055.
    shot = test.Swipe(test.near, forwards, 0.05f, 0.1f, {0, 0.3f, 0.5f});
    EXPECT_NEAR(shot.adjustedSwipeTime, 0.055f, 1e-4f) << "nothing helps: as it was swiped";
}

TEST(Shots, ATiredChampRunsSlowerAndAimsWorse) {
    Shots test;
    DarizePlayer& side = test.near;
    EXPECT_NEAR(side.minInaccuracy(), 0.1f, 1e-6f);
    float rested = side.acceleration();
    side.energy = 0;
    EXPECT_FLOAT_EQ(side.minInaccuracy(), 2.5f);
    EXPECT_FLOAT_EQ(side.maxInaccuracy(), 6);
    EXPECT_FLOAT_EQ(side.acceleration(), rested / 2);
    side.energy = 35;
    test.game->ball->ballState = BallState::INPLAY;
    // The way is five long (3, 0, 4) and costs 2.5 energy, half a point per unit. The shot of 20
    // after it costs 2, a tenth of its value.
    side.ProcessMovement(side.position + Vec3(3, 0, 4));
    EXPECT_FLOAT_EQ(side.energy, 32.5f);
    side.ProcessShot(20);
    EXPECT_FLOAT_EQ(side.energy, 30.5f);
}

TEST(Shots, RunningBackFromTheNetIsHalfAsFast) {
    Shots test;
    // From z 10 to 12 leads away from the net and is halved; towards the net or straight sideways
    // is full speed. For the far side the signs are turned round.
    EXPECT_FLOAT_EQ(test.near.GetMoveSpeedMultiplier({0, 0, 12}), 0.5f);
    EXPECT_FLOAT_EQ(test.near.GetMoveSpeedMultiplier({0, 0, 5}), 1);
    EXPECT_FLOAT_EQ(test.near.GetMoveSpeedMultiplier({4, 0, 10}), 1);
    EXPECT_FLOAT_EQ(test.far.GetMoveSpeedMultiplier({0, 0, -12}), 0.5f);
}

namespace {

float SpeedOfShot(DarizePlayer& side) {
    float gravity;
    // Ball, target and swipe are fixed, so only the stats of the side can change the result.
    return glm::length(side.GetVelocity({1, 1.5f, 9}, {-2, 1.5f, -8}, 0.1f, false, gravity));
}
float SpeedOfServe(DarizePlayer& side) {
    // Set just for this measurement and taken back, since the same side is measured again after
    // the ability is added.
    side.serving = true;
    float speed = SpeedOfShot(side);
    side.serving = false;
    return speed;
}
// GetAccuracy grows as the aim gets worse. The reciprocal turns it round, so that for every figure
// here more is better.
float Exactness(DarizePlayer& side) { return 1 / side.GetAccuracy({0, 1, 10}, 0.1f, 15); }
float Stamina(DarizePlayer& side) { return side.GetStatModValue(gear::StatModifiers::Stamina); }
float EnergyWhenTiredAndActivated(DarizePlayer& side) {
    // Starts from the same 10 each time; otherwise the second measurement would begin with what
    // the first one left.
    side.energy = 10;
    side.StartEnergyDrain(12);
    return side.energy;
}

}

TEST(Shots, EachAbilityOfTheShippedGearDoesWhatItSays) {
    using Figure = float (*)(DarizePlayer&);
    // Which figures must move for which ability. The lookup uses at(), which throws for an id that
    // is not listed, so gear added to the shipped file fails here until it has an entry.
    const std::map<std::string, std::vector<Figure>> promises{
        {"power", {SpeedOfShot, SpeedOfServe}},
        {"accuracy", {Exactness}},
        {"mobility", {[](DarizePlayer& side) { return side.maxMoveSpeed(); }}},
        {"stamina", {Stamina}},
        {"crit", {[](DarizePlayer& side) { return side.critChance(); }}},
        {"thunder_swing", {SpeedOfShot}},
        {"eagle_eye", {Exactness}},
        {"second_wind", {EnergyWhenTiredAndActivated}},
        {"quick_feet", {[](DarizePlayer& side) { return side.acceleration(); }}},
        {"brain_fog", {Exactness}},
        {"heavy_legs", {[](DarizePlayer& side) { return side.acceleration(); }}},
        {"bonus_rally", {SpeedOfShot}},
    };
    gear::GearAbilitiesData abilities;
    {
        // In a scope of its own: this app is gone before the matches below bring up theirs, while
        // the abilities read with it stay.
        TestApp app;
        Json shipped = Json::Parse(Packaged().ReadText("server/GEAR_ABILITIES.json").value());
        ReadJson(shipped["GEAR_ABILITIES"].AsJson(), abilities.SetMap);
    }
    for (const auto& [id, ability] : abilities.SetMap)
        for (Figure figure : promises.at(id)) {
            Shots test;
            // A curse works on the other side. It is added to the opponent's mods and measured on
            // the far champ, everything else on the near one.
            bool isCurse = abilities.IsCurse(id);
            DarizePlayer& side = isCurse ? test.far : test.near;
            auto& mods =
                isCurse ? test.game->gearAbilities->opponentStatMods : test.game->gearAbilities->playerStatMods;
            side.characterModelInfoData.Accuracy = side.characterModelInfoData.Mobility = 18;
            side.characterModelInfoData.Stamina = 18;
            test.game->Side(isCurse).LastHitStat = 60;
            float before = figure(side);
            for (auto [stat, amount] : ability->StatMods.StatModMap) mods.Add(stat, float(amount) * 12);
            // The relative change, for example 20 to 21 gives 0.05. A curse has to lower the
            // figure, so its sign is turned, and either way more than two percent is asked for.
            float gain = figure(side) / before - 1;
            EXPECT_GT(isCurse ? -gain : gain, 0.02f) << id << ": " << ability->Metadata.Description;
        }
}
