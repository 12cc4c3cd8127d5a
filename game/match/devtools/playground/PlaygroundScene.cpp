/*
 * Builds a court on which single shots can be tried out, and wires its parts together. The player,
 * ball and marker are objects of the scene, the figures are fields on the page, and a
 * TrajectoryPlayground on the page's root holds references to them. Typed figures go through its
 * setters into its trajectoryConfig, and the Simulate button leads through it to the player.
 */
#include "game/match/devtools/playground/PlaygroundScene.h"

#include "engine/ui/InputField.h"
#include "game/match/devtools/Scenery.h"
#include "game/match/devtools/ShownChamp.h"
#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/playground/PlaygroundBall.h"
#include "game/match/devtools/playground/PlaygroundPlayer.h"
#include "game/match/devtools/playground/TrajectoryPlayground.h"
#include "game/match/hud/SwipeMeter.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/stage/CameraMovement.h"
#include "game/match/stage/MatchStage.h"
#include "game/match/stage/Stadium.h"

namespace match {

namespace {

// The meter is made apart from the player, who keeps references to two of its parts.
Ref<PlaygroundPlayer> MakePlayer() {
    auto object = MakeAt("Player", {}, DarizePlayer::serveRightPos, {0, 180, 0});
    AddShape(*SceneObject::Make("Shadow", object), {Disc(1, GroundLevel::shadows)}, {0, 0, 0, 0.25f});
    object->Add<ShownChamp>([](ShownChamp& shown) { shown.champ = ShippedChamp(0); });
    auto meter = SwipeMeter::Make();
    return object->Add<PlaygroundPlayer>([&](PlaygroundPlayer& player) {
        player.indicator = meter->indicator;
        player.powerIndicatorFill = meter->timeLeft;
        player.cameraMovement = MakeMatchCamera();
    });
}

Ref<PlaygroundBall> MakeShownBall() {
    // Half of the ball's size of 0.34 is 0.17, so at that height it rests on the ground.
    auto object = MakeAt("Ball", {}, {-3, 0.17f, 11});
    AddShape(*object, {{Solid::Kind::Ball, Vec3(0), Vec3(0.34f)}}, {0.88f, 1, 0.2f});
    return object->Add<PlaygroundBall>();
}

// Both shapes are centred on the object, so its position alone is the point that
// TrajectoryPlayground copies into the config's Target.
Ref<SceneObject> MakeTarget() {
    auto target = MakeAt("Target", {}, {2, 0, -10});
    constexpr Color color{1, 0.84f, 0.2f};
    AddShape(*target, {Disc(0.5f, GroundLevel::marks), Circle(1.4f, 0.12f, GroundLevel::marks)}, color);
    return target;
}

using Setter = void (TrajectoryPlayground::*)(const std::string&);

// Taking the setter as a member pointer lets one function build all four fields. It runs when
// editing ends, so a half-typed number isn't read.
Ref<InputField> MakeFigure(SceneObject& row, const char* name, TrajectoryPlayground& playground, Setter set) {
    SceneObject& column = Share(Column(row, {.gap = 4}));
    WriteLine(column, name, Small)->alignment = Align::Center;
    auto field = TextField(column, "");
    field->content = InputField::Content::Decimal;
    field->onEndEdit.Bind(&playground, set);
    return field;
}

void AddFigures(TrajectoryPlayground& playground, Page& page) {
    SceneObject& row = Row(page.body, {.inset = 20, .color = Tone::Card()});
    using P = TrajectoryPlayground;
    playground.swipeDistance = MakeFigure(row, "Swipe (in)", playground, &P::SetSwipeDistance);
    playground.swipeTime = MakeFigure(row, "Time (s)", playground, &P::SetSwipeTime);
    playground.ballHeight = MakeFigure(row, "Ball height", playground, &P::SetBallHeight);
    playground.handedStat = MakeFigure(row, "Power", playground, &P::SetHandedStat);
    SceneObject& serve = Column(row, {.gap = 4, .align = Align::Center});
    Write(serve, "Serve", Small);
    Switch(serve)->onChanged.Bind(&playground, &P::SetServing);
    Tappable(page.header, "Simulate", Tone::Good())->onClick.Bind(&playground, &P::Simulate);
}

}

void FillPlayground() {
    SceneObject::Make("Court")->Add<EnvironmentManager>(&FillCourt);
    AreaHue hue(ToolHue);
    Page page = MakeToolPage("Trajectories", false);
    Spacer(page.body);
    // OnCreated uses the finger trail, the fields and the marker without checking them, so this
    // callback has to fill them all.
    page.root.Add<TrajectoryPlayground>([&](TrajectoryPlayground& playground) {
        playground.trajectoryDisplay = TrajectoryDisplay::Make();
        playground.fingerTrail = FingerTrail::Make();
        playground.target = MakeTarget();
        playground.ball = MakeShownBall();
        playground.player = MakePlayer();
        // The two need each other: the playground calls the player's Simulate, and the player gets
        // this way back to the playground.
        playground.player->playground = &playground;
        AddFigures(playground, page);
    });
}

}
