/*
 * Builds the match scene in code. Register makes the templates and the scene's Fill function known
 * by name, and Fill creates the server, the character loader and the GameManager with its court
 * parts. The remaining Make functions then add stage, displays and bullseye parts to the finished
 * manager. Ball and characters aren't created here: manager and loader only get template names,
 * which must be the ones that Register used.
 */
#include "game/match/scene/MatchScene.h"

#include "engine/physics/BoxCollider.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/abilities/AbilityButtons.h"
#include "game/match/bullseye/BullseyeScene.h"
#include "game/match/hud/AbilityEffects.h"
#include "game/match/hud/BattleScreens.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/MatchHud.h"
#include "game/match/hud/SwipeHint.h"
#include "game/match/hud/SwipeMeter.h"
#include "game/match/lesson/LessonTemplate.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"
#include "game/match/players/ChampTemplates.h"
#include "game/match/scene/BallTemplate.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/LoadCharacters.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/match/scene/PlayerMoveAcceptor.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/scene/ServiceCourt.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/stage/MatchStage.h"

namespace match {

namespace {

// Used both to register the templates and to refer to them, so the two can't drift apart.
constexpr const char *ballTemplate = "match/Ball", *playerTemplate = "match/Player",
                     *opponentTemplate = "match/Opponent";

template <class T, class... Init>
Ref<T> Make(const char* name, const Init&... init) {
    return SceneObject::Make(name)->Add<T>(init...);
}

// The zone starts disabled and has to be enabled before it can take taps. Size is the full extent
// around the middle.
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
        // The player looks towards negative z, so right is negative x. This zone spans x from -4.2
        // to -0.2 and the left one 0.2 to 4.2, leaving a gap of 0.4 at the centre. Both reach from
        // the baseline to 1 behind it.
        zones.serveRight = MakeTapZone("ServeRight", {-2.2f, 0, baseline + 0.5f}, {4, 0.1f, 1});
        zones.serveLeft = MakeTapZone("ServeLeft", {2.2f, 0, baseline + 0.5f}, {4, 0.1f, 1});
        zones.serveReceive = MakeTapZone("ServeReceive", {0, 0, 11}, {12, 0.1f, 7});
        zones.bullseyeMode = MakeTapZone("Bullseye", {0, 0, 8}, {17, 0.1f, 15});
    });
}

/// A part of the far court with a bright edge, unseen at first.
ServiceCourt::Highlight MakeHighlight(const char* name, SceneObject& court, Vec2 from, Vec2 to) {
    constexpr float edge = 0.2f, level = GroundLevel::marks;
    Vec2 middle = (from + to) / 2.0f, size = glm::abs(to - from);
    std::vector<Solid> solids{Patch({middle.x, level, middle.y}, size, Color().WithAlpha(0.2f))};
    // Each corner adds one strip along z and one along x, which makes four edges. They are centred
    // on the border and longer by one edge width, so that they meet at the corners: an area of 4
    // by 6 gets strips of 0.2 by 6.2 and 4.2 by 0.2.
    for (Vec2 corner : {from, to}) {
        solids.push_back(Patch({corner.x, level, middle.y}, {edge, size.y + edge}));
        solids.push_back(Patch({middle.x, level, corner.y}, {size.x + edge, edge}));
    }
    auto holder = MakeHidden(name, &court);
    return {holder, AddShape(*holder, solids, HudColor::gold.WithAlpha(0))};
}

/// The court mirrors its highlights to the side that they are meant for.
void FillServiceCourt(ServiceCourt& court) {
    constexpr float side = CourtBounds::courtRightXEdge, service = CourtBounds::serveBoxOuterZEdge,
                    baseline = CourtBounds::courtOuterZEdge;
    // Covers half the court's width, whereas front and back take all of it and meet at the service
    // line, so together they fill one side from net to baseline.
    court.serviceBox = MakeHighlight("ServiceBox", court.Owner(), {0, 0}, {side, -service});
    court.front = MakeHighlight("Front", court.Owner(), {-side, 0}, {side, service});
    court.back = MakeHighlight("Back", court.Owner(), {-side, service}, {side, baseline});
}

void FillCharacters(LoadCharacters& loader) {
    constexpr Vec3 serving{2.1f, 0, -12.5f};
    loader.playerTemplate = std::string(playerTemplate);
    loader.opponentTemplate = std::string(opponentTemplate);
    // Negating the spot gives {-2.1, 0, 12.5}, diagonally across from the opponent at {2.1, 0,
    // -12.5}. The turn by 180 degrees makes the player face the other side.
    loader.playerRight = MakeAt("PlayerRight", {}, -serving, {0, 180, 0});
    loader.opponentRight = MakeAt("OpponentRight", {}, serving);
    loader.swipeLabel = SwipeHint::Make()->nudge;
    SwipeMeter::Make();
}

void Fill() {
    Make<Server>("Server");
    // The manager may exist already when the scene is filled, and a second one must not be made.
    if (!*gear::GearAbilityManager::Instance) Make<gear::GearAbilityManager>("GearAbilities");
    // Made before the GameManager, whose setup below stores it.
    auto characters = Make<LoadCharacters>("Characters", &FillCharacters);
    auto manager = Make<GameManager>("GameManager", [&](GameManager& scene) {
        scene.loadCharacters = characters;
        scene.serviceCourt = Make<ServiceCourt>("ServiceCourt", &FillServiceCourt);
        scene.playerMoveAcceptor = MakeTapZones();
        scene.trajectoryDisplay = TrajectoryDisplay::Make();
        scene.fingerTrail = FingerTrail::Make();
        scene.ball = ballTemplate;
    });
    MakeStage(*manager);
    MakeMatchHud(*manager);
    MakeBattleScreens(*manager);
    MakeAbilityEffects(*manager);
    MakeAbilityButtons(*manager);
    MakeBullseye(*manager);
    fue::LessonTemplate::AddLoader(*manager);
    Make<PellmarRalvanto>("PellmarRalvanto");
}

}

// Has to run before the scene is opened, since its name and the template names are looked up in
// these registries.
void MatchScene::Register() {
    NetworkManager::Register();
    Templates::Register(ballTemplate, &MakeBall);
    Templates::Register(playerTemplate, &MakePlayer);
    Templates::Register(opponentTemplate, &MakeOpponent);
    fue::LessonTemplate::Register();
    Scenes::Register(name, &Fill);
}

}
