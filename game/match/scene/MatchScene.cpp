#include "game/match/scene/MatchScene.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Widgets.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/abilities/AbilityButtons.h"
#include "game/match/bot/AdaptiveBot.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bot/BotPlay.h"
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
#include "game/match/scene/BallShadow.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/LoadCharacters.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/match/scene/Player.h"
#include "game/match/scene/PlayerMoveAcceptor.h"
#include "game/match/scene/ServiceCourt.h"
#include "game/match/scene/TrajectoryDisplay.h"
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

std::shared_ptr<Material> Paint(Color color) {
    auto material = std::make_shared<Material>("Paint");
    material->SetColor(color);
    return material;
}

Ref<SceneObject> MakeBall() {
    auto object = SceneObject::Make("Ball");
    object->tag = "Ball";
    auto body = object->Add<RigidBody>([](RigidBody& added) {
        added.isKinematic = true;
        added.mass = 0.06f;
    });
    object->Add<SphereCollider>([](SphereCollider& shape) { shape.radius = 0.1f; });
    object->Add<MeshRenderer>([](MeshRenderer& shown) {
        shown.mesh = std::make_shared<Mesh>(Mesh{"Ball", {{Solid::Kind::Ball, {0, 0, 0}, Vec3(0.3f)}}});
        shown.materials = {Paint({0.85f, 1, 0.2f})};
    });
    SceneObject::Make("Shadow", object)->Add<BallShadow>([](BallShadow& shadow) {
        shadow.shadowDecal = shadow.Owner().Add<MeshRenderer>([](MeshRenderer& decal) {
            decal.mesh = std::make_shared<Mesh>(Mesh{"Shadow", {{Solid::Kind::Ball, {0, 0, 0}, {0.4f, 0, 0.4f}}}});
            decal.materials = {Paint({0, 0, 0, 0.4f})};
        });
    });
    auto trail = SceneObject::Make("Trail", object)->Add<TrailRenderer>([](TrailRenderer& made) {
        made.time = 0.35f;
        made.materials = {Paint({0.9f, 1, 0.5f})};
    });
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

/// The edges of the box that a serve has to hit; the court turns them to the right place.
Ref<ServiceCourt> MakeServiceCourt() {
    constexpr float wide = CourtBounds::courtRightXEdge, deep = CourtBounds::serveBoxOuterZEdge, line = 0.25f;
    auto court = Make<ServiceCourt>("ServiceCourt");
    auto box = SceneObject::Make("ServiceBox", &court->Owner());
    box->SetActive(false);
    box->transform.SetLocalPosition({0, 0.02f, 0});
    using enum Solid::Kind;
    court->serviceBox = {box, box->Add<MeshRenderer>([&](MeshRenderer& edges) {
                             edges.mesh = std::make_shared<Mesh>(Mesh{"Edges",
                                                                      {{Box, {wide / 2, 0, -deep}, {wide, 0, line}},
                                                                       {Box, {wide / 2, 0, -0.2f}, {wide, 0, line}},
                                                                       {Box, {0, 0, -deep / 2}, {line, 0, deep}},
                                                                       {Box, {wide, 0, -deep / 2}, {line, 0, deep}}}});
                             edges.materials = {Paint({1, 0.85f, 0.2f, 0})};
                         })};
    return court;
}

Ref<FingerTrail> MakeFingerTrail() {
    auto trail = Make<FingerTrail>("FingerTrail");
    auto line = SceneObject::Make("Line", &MakeCanvas("FingerLine", 5)->Owner());
    line->SetActive(false);
    trail->lineRenderer =
        line->Add<LineRenderer>([](LineRenderer& made) { made.materials = {Paint({1, 1, 1, 0.8f})}; });
    return trail;
}

void Fill() {
    Make<Server>("Server");
    if (!*gear::GearAbilityManager::Instance) Make<gear::GearAbilityManager>("GearAbilities");
    auto characters = Make<LoadCharacters>("Characters", [](LoadCharacters& loader) {
        loader.playerTemplate = std::string(playerTemplate);
        loader.opponentTemplate = std::string(opponentTemplate);
        auto spot = [](const char* name, Vec3 place, float turn) {
            auto made = SceneObject::Make(name);
            made->transform.SetPosition(place);
            made->transform.SetEuler({0, turn, 0});
            return made;
        };
        loader.playerRight = spot("PlayerRight", {-2.1f, 0, 12.5f}, 180);
        loader.opponentRight = spot("OpponentRight", {2.1f, 0, -12.5f}, 0);
    });
    auto manager = Make<GameManager>("GameManager", [&](GameManager& scene) {
        scene.loadCharacters = characters;
        scene.environmentManager = MakeCourt();
        scene.serviceCourt = MakeServiceCourt();
        scene.playerMoveAcceptor = MakeTapZones();
        scene.trajectoryDisplay = Make<TrajectoryDisplay>("TrajectoryDisplay");
        scene.fingerTrail = MakeFingerTrail();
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
