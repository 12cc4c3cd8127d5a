#include "game/match/scene/MatchScene.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/abilities/AbilityButtons.h"
#include "game/match/bot/AdaptiveBot.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bullseye/BullseyeScene.h"
#include "game/match/hud/AbilityEffects.h"
#include "game/match/hud/BattleScreens.h"
#include "game/match/hud/EncouragingText.h"
#include "game/match/hud/MatchHud.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"
#include "game/match/players/OpponentCharacter.h"
#include "game/match/players/PlayerCharacter.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/LoadCharacters.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/match/scene/Player.h"
#include "game/match/scene/PlayerMoveAcceptor.h"
#include "game/match/scene/ServiceCourt.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "game/match/simulation/BotPlay.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/stage/MatchStage.h"

namespace match {

namespace {

constexpr const char *ballTemplate = "match/Ball", *playerTemplate = "match/Player",
                     *opponentTemplate = "match/Opponent";
constexpr int courtCount = 7;
constexpr int tapLayer = 10;

template <class T>
Ref<T> Make(const char* name, const std::function<void(T&)>& init = nullptr) {
    return SceneObject::Make(name)->Add<T>(init);
}

Ref<SceneObject> MakeBall() {
    auto object = SceneObject::Make("Ball");
    object->tag = "Ball";
    auto body = object->Add<RigidBody>([](RigidBody& added) {
        added.isKinematic = true;
        added.mass = 0.06f;
    });
    object->Add<SphereCollider>([](SphereCollider& shape) { shape.radius = 0.1f; });
    auto trail = SceneObject::Make("Trail", object)->Add<TrailRenderer>();
    object->Add<Ball>([&](Ball& ball) {
        ball.ballRigidbody = body;
        ball.trail = trail;
    });
    return object;
}

Ref<PlayerSFX> MakeSounds(Ref<SceneObject> champ) {
    auto sounds = SceneObject::Make("Sounds", champ);
    auto clips = [](const char* name, float length) {
        return PlayerSFX::Clips{std::make_shared<AudioClip>(name, length)};
    };
    return sounds->Add<PlayerSFX>([&](PlayerSFX& sfx) {
        for (auto* source : {&sfx.hitSource, &sfx.footSource, &sfx.gruntSource, &sfx.chargeSource})
            *source = sounds->Add<AudioSource>();
        sfx.footSource->loop = true;
        sfx.hitNet = clips("hit_net", 0.3f);
        sfx.hitSoft = clips("hit_soft", 0.2f);
        sfx.hitMedium = clips("hit_medium", 0.2f);
        sfx.volley = clips("hit_volley", 0.2f);
        sfx.miss = clips("swing_miss", 0.3f);
        sfx.crit = clips("hit_crit", 0.4f);
        sfx.slam = clips("hit_slam", 0.3f);
        sfx.lob = clips("hit_lob", 0.3f);
        sfx.footstepLoop = clips("footsteps", 0.6f);
        sfx.shoeSqueek = clips("shoe_squeak", 0.3f);
    });
}

void FillChamp(CourtCharacter& champ) {
    champ.playerSfx = MakeSounds(&champ.Owner());
    champ.encouragingText = Ref<IEncouragingText>(MakeEncouragingText(champ.Owner(), "Texts"));
    champ.abilityText = Ref<IEncouragingText>(MakeEncouragingText(champ.Owner(), "AbilityTexts"));
}

Ref<SceneObject> MakePlayer() {
    auto object = SceneObject::Make("Player");
    object->Add<PlayerCharacter>(&FillChamp);
    auto circle = SceneObject::Make("Range", object)->Add<Animator>();
    object->Add<Player>([&](Player& player) {
        player.rangeCircle = circle;
        player.tapLayerMask = 1u << tapLayer;
    });
    return object;
}

/// The ball that comes into its reach is the one that the bot returns.
Ref<SceneObject> MakeOpponent() {
    auto object = SceneObject::Make("Opponent");
    object->Add<OpponentCharacter>(&FillChamp);
    object->Add<BoxCollider>([](BoxCollider& reach) {
        reach.isTrigger = true;
        reach.center = {0, 1.5f, 0};
        reach.size = {4, 3, 2};
    });
    object->Add<AdaptiveBot>();
    object->Add<BotAbilityHelper>();
    object->Add<BotPlay>();
    return object;
}

Ref<Collider> MakeTapZone(const char* name, Vec3 middle, Vec3 size) {
    auto object = SceneObject::Make(name);
    object->layer = tapLayer;
    object->transform.SetPosition(middle);
    return object->Add<BoxCollider>([&](BoxCollider& zone) {
        zone.isTrigger = true;
        zone.size = size;
        zone.SetEnabled(false);
    });
}

/// Left is as the player sees it, who looks to the far side.
Ref<PlayerMoveAcceptor> MakeTapZones() {
    constexpr float baseline = CourtBounds::courtOuterZEdge;
    return Make<PlayerMoveAcceptor>("TapZones", [](PlayerMoveAcceptor& zones) {
        zones.fullRange = MakeTapZone("FullRange", {0, 0, 8}, {17, 0.1f, 15});
        zones.serveRight = MakeTapZone("ServeRight", {-2.2f, 0, baseline + 0.5f}, {4, 0.1f, 1});
        zones.serveLeft = MakeTapZone("ServeLeft", {2.2f, 0, baseline + 0.5f}, {4, 0.1f, 1});
        zones.serveReceive = MakeTapZone("ServeReceive", {0, 0, 11}, {12, 0.1f, 7});
        zones.bullseyeMode = MakeTapZone("Bullseye", {0, 0, 8}, {17, 0.1f, 15});
    });
}

Ref<EnvironmentManager> MakeCourt() {
    auto ground = SceneObject::Make("Ground");
    ground->tag = "Ground";
    auto surface = ground->Add<BoxCollider>([](BoxCollider& box) {
        box.center = {0, -0.5f, 0};
        box.size = {60, 1, 80};
    });
    return Make<EnvironmentManager>("Court", [&](EnvironmentManager& court) {
        court.groundCollider = surface;
        court.courts.resize(courtCount);
    });
}

void Fill() {
    Make<Server>("Server");
    if (!*gear::GearAbilityManager::Instance) Make<gear::GearAbilityManager>("GearAbilities");
    auto characters = Make<LoadCharacters>("Characters", [](LoadCharacters& loader) {
        loader.playerTemplate = std::string(playerTemplate);
        loader.opponentTemplate = std::string(opponentTemplate);
    });
    auto manager = Make<GameManager>("GameManager", [&](GameManager& scene) {
        scene.loadCharacters = characters;
        scene.environmentManager = MakeCourt();
        scene.serviceCourt = Make<ServiceCourt>("ServiceCourt");
        scene.playerMoveAcceptor = MakeTapZones();
        scene.trajectoryDisplay = Make<TrajectoryDisplay>("TrajectoryDisplay");
        scene.fingerTrail = Make<FingerTrail>("FingerTrail");
        scene.ball = ballTemplate;
    });
    MakeStage(*manager);
    MakeMatchHud(*manager);
    MakeBattleScreens(*manager);
    MakeAbilityEffects(*manager);
    MakeAbilityButtons(*manager);
    MakeBullseye(*manager);
    Make<PellmarRalvanto>("PellmarRalvanto");
}

}

void MatchScene::Register() {
    NetworkManager::Register();
    Templates::Register(ballTemplate, &MakeBall);
    Templates::Register(playerTemplate, &MakePlayer);
    Templates::Register(opponentTemplate, &MakeOpponent);
    Scenes::Register(name, &Fill);
}

}
