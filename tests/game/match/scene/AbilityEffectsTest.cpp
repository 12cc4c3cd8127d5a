// How the match shows gear abilities at work.

#include "engine/animation/ParticleSystem.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/ui/Widgets.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/GearVFX.h"
#include "game/gear/GearAbilities.h"
#include "game/gear/GearAbilityManager.h"
#include "game/gear/GearModelInfoData.h"
#include "game/match/hud/DebugActivatedAbilitiesUI.h"
#include "game/match/hud/GearAbilityFxHandler.h"
#include "game/match/hud/GearVFXManager.h"
#include "game/match/hud/GearVFXTracker.h"
#include "game/match/hud/RandomCurseObjectSpawner.h"
#include "game/match/players/CourtCharacter.h"
#include "tests/game/match/scene/MatchHost.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace match;
using character::VFXTarget;

namespace {

// Runs a match whose effects manager knows two made-up effects. The tests send the scene's ability
// events by hand and look at which effect trackers exist then.
struct AbilityEffects : testing::Test, MatchHost {
    Ref<GearVFXManager> manager;
    gear::GearAbilities ability;

    void SetUp() override {
        StartPlay();
        app.Run(2);
        manager = FindAll<GearVFXManager>().at(0);
        Templates::Register("glow", [] {
            auto object = SceneObject::Make("Glow");
            // A looping effect does not end by itself, so when it goes, it was taken away.
            object->Add<ParticleSystem>()->loop = true;
            return object;
        });
        // The list is copied, extended and then put in place of the old one, so that the shared
        // assets stay as they were for others.
        auto effects = std::make_shared<character::GearVFX>(*manager->gearVFXAssets);
        effects->GearVFXAssets.push_back({.effectID = "Feet", .VfxTarget = VFXTarget::Foot, .VFXAsset = "glow"});
        effects->GearVFXAssets.push_back(
            {.effectID = "Bounce", .VfxTarget = VFXTarget::BallBounce, .VFXAsset = "glow"});
        manager->gearVFXAssets = effects;
        ability.Metadata = {.Name = "Heavy Legs", .ActivationEffectId = "Bounce", .PersistantEffectId = "Feet"};
    }
    // The IDs of all effects in the scene, whoever they belong to, so a test also sees effects
    // that should not be there.
    static std::vector<std::string> Shown() {
        std::vector<std::string> ids;
        for (const auto& effect : FindAll<GearVFXTracker>()) ids.push_back(effect->EffectID);
        return ids;
    }
    Ref<CourtCharacter> Champ(bool player) {
        return (player ? Scene().playerView : Scene().opponentView).As<CourtCharacter>();
    }
};

}

TEST_F(AbilityEffects, StayOnTheirChampAsLongAsTheAbilityWorks) {
    Scene().OnStatModificationsStarted(ability, true, false);
    // Only the persistent effect is there. The one for activation belongs to the bounce of the
    // ball and is not shown at the start.
    ASSERT_THAT(Shown(), testing::ElementsAre("Feet"));
    // The effect hangs on the champ's own object and so moves along with it.
    EXPECT_EQ(FindAll<GearVFXTracker>()[0]->Owner().Parent(), Ref(&Champ(true)->Owner()));
    // The end of the same ability on the other side must not touch this effect. Six seconds are
    // longer than an effect needs to go, so a wrong removal would be seen.
    Scene().OnStatModificationsEnded(ability, false); // another one's
    app.Run(6);
    EXPECT_EQ(Shown().size(), 1u);
    Scene().OnStatModificationsEnded(ability, true);
    // The effect stays for about 5 seconds after the end: it is still there after 4.9 and gone
    // after 5.1.
    app.Run(4.9);
    EXPECT_EQ(Shown().size(), 1u);
    app.Run(0.2);
    EXPECT_EQ(Shown().size(), 0u);
}

TEST_F(AbilityEffects, ACurseFliesToItsVictimWhichFlashes) {
    for (bool toPlayer : {true, false}) {
        // An ability without any effects of its own, so the dots are what the manager adds for a
        // curse.
        Scene().OnStatModificationsStarted(gear::GearAbilities(), toPlayer, toPlayer);
        ASSERT_THAT(Shown(), testing::ElementsAre("Curse_Dots"));
        // The reference becomes empty once the object is destroyed, which the end of the loop
        // checks. The second pass relies on that, as it expects a single effect.
        Ref<SceneObject> trail = &FindAll<GearVFXTracker>()[0]->Owner();
        Vec3 victim = Champ(toPlayer)->Place().Position();
        EXPECT_GT(glm::distance(trail->transform.Position(), victim), 10);
        // The dots start more than 10 away and reach the victim within a second.
        app.Run(1.01);
        EXPECT_LT(glm::distance(trail->transform.Position(), victim), 0.5f);
        auto skin = Champ(toPlayer)->characterModel->characterBase->meshes->GetInChildren<SkinnedMeshRenderer>();
        // The flash begins on arrival, so the next frame shows it at full strength, and 0.4
        // seconds later it is over.
        app.Run(0.02);
        EXPECT_EQ(skin->OwnMaterial()->Get<float>("_HitFlashAmount"), 1);
        app.Run(0.4);
        EXPECT_EQ(skin->OwnMaterial()->Get<float>("_HitFlashAmount"), 0);
        app.Run(5);
        EXPECT_FALSE(trail);
    }
}

TEST_F(AbilityEffects, ChangedStatsAreListedOneAfterAnother) {
    for (int i = 1; i <= 3; ++i) Scene().powerUpFeeds->AddPlayerPowerUpEntry("Power", 0.5f * float(i), false);
    Scene().powerUpFeeds->AddOpponentPowerUpEntry("Serve accuracy", -2, false);
    auto feeds = Scene().powerUpFeeds.As<GearAbilityFxHandler>();
    // The second entry has 0.5 × 2 = 1 and is written with its sign and without decimals.
    EXPECT_EQ(feeds->playerPowerUpFeed->PowerUpEntries[1].pointsText, "+1");
    // The value of -2 makes it a curse, although the last argument is false.
    EXPECT_TRUE(feeds->opponentPowerUpFeed->PowerUpEntries[0].isCurse);
    SceneObject& list = feeds->playerPowerUpFeed->Owner();
    int most = 0, before = 0, steps = 0;
    // Goes frame by frame, because entries that come together would otherwise look like one step.
    // At most one may be added in a frame, three frames add one, and after 13 seconds the list is
    // empty again.
    for (int frame = 0; frame < 60 * 13; ++frame) {
        app.Step(1.0 / 60);
        int shown = list.ChildCount();
        if (shown > before) ++steps;
        most = std::max(most, shown - before);
        before = shown;
    }
    EXPECT_EQ(most, 1);
    EXPECT_EQ(steps, 3);
    EXPECT_EQ(before, 0);
}

TEST(CurseObjects, DropAroundTheirSpawnerUntilItIsStopped) {
    TestApp app;
    auto drop = SceneObject::Make("Drop");
    // The template is inactive, so that only the copies made from it take part in the scene.
    drop->SetActive(false);
    auto spawner = SceneObject::Make()->Add<RandomCurseObjectSpawner>([&](auto& made) { made.objectTemplate = drop; });
    spawner->Place().SetPosition({10, 1, 0});
    app.Run(10);
    int dropped = spawner->Owner().ChildCount();
    EXPECT_GE(dropped, 5);
    EXPECT_LE(dropped, 10);
    for (const auto& each : spawner->Owner().Children()) {
        Vec3 away = each->transform.Position() - Vec3(10, 1, 0);
        // Along x and z each drop may lie up to 3 away, so the area is a square around the spawner
        // and not a circle. The height stays that of the spawner.
        EXPECT_LE(std::max(std::abs(away.x), std::abs(away.z)), 3);
        EXPECT_EQ(away.y, 0);
    }
    spawner->StopSpawning();
    app.Run(5);
    // One drop was already on its way when the spawner was stopped and still comes. After it there
    // are no more.
    EXPECT_EQ(spawner->Owner().ChildCount(), dropped + 1);
}

TEST(PowerUpEntries, AreAsWideAsTheirNamesNeed) {
    TestApp app;
    // The width grows from 0.3 to 0.375 of the parent and no further: 5 and 12 letters both get
    // the least, 30 get the most, and 15 lie halfway at 0.3375.
    for (auto [length, width] : {std::pair{5, 0.3f}, {12, 0.3f}, {15, 0.3375f}, {30, 0.375f}}) {
        auto entry = SceneObject::Make()->Add<PowerUpFeed_Entry>([](PowerUpFeed_Entry& made) {
            made.entryText = MakeLabel("Name", made.Owner(), "");
            made.BG = MakeWidget<Rect>("Background", made.Owner());
        });
        entry->entryText->text = std::string(static_cast<size_t>(length), 'a');
        entry->ScaleBackgroundBasedOnTextLength(false);
        EXPECT_FLOAT_EQ(entry->BG->anchorMax.x, width);
        // For the other side the background is mirrored: it ends at the right edge and its left
        // anchor moves, so a width of 0.3 begins at 0.7.
        entry->ScaleBackgroundBasedOnTextLength(true);
        EXPECT_FLOAT_EQ(entry->BG->anchorMin.x, 1 - width);
    }
}

TEST_F(AbilityEffects, DevelopersMayTryOtherDurations) {
    auto panel = FindAll<DebugActivatedAbilitiesUI>().at(0);
    EXPECT_EQ(panel->myCanvasGrp->alpha, 0);
    panel->Initialize("Racket");
    auto& row = panel->abilityOne;
    ASSERT_FALSE(row.label->text.empty());
    // Moved while the row is off, so the text still says 0. The value is kept all the same, and
    // the log shows 12 once the row is switched on.
    row.duration->Set(12);
    EXPECT_EQ(row.durationText->text, "Duration: 0"); // off
    row.toggle->Set(true);
    // The text is rounded to two decimals.
    row.cooldown->Set(3.456f);
    EXPECT_EQ(row.cooldownText->text, "Cooldown: 3.46");
    app.Run(0.1);
    EXPECT_TRUE(app.Logged("Duration: 12"));
}
