/*
 * Builds the target practice out of primitive shapes and HUD plates, with no scene asset behind
 * it. MakeBullseye is the way in: it registers the popup's template, fills the fields of a
 * BullseyeTraining from the helpers above it, and then hands the result to the GameManager and the
 * player's HUD. The world objects, the HUD group and the notices start out hidden, and
 * BullseyeTraining::Initialize brings up the machine and the target when a match begins. The
 * player's HUD, the canvas and the HUD animator of the scene are used as they are, so they have to
 * be set first.
 */
#include "game/match/bullseye/BullseyeScene.h"

#include "engine/scene/Templates.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Mask.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/bullseye/BallMachineGunAim.h"
#include "game/match/bullseye/BullseyeDisplay.h"
#include "game/match/bullseye/BullseyeHUD.h"
#include "game/match/bullseye/BullseyeSoloHighscoreToBeatPopup.h"
#include "game/match/bullseye/BullseyeTraining.h"
#include "game/match/bullseye/NewHighscoreNotification.h"
#include "game/match/bullseye/NewHighscoreNotificationOnScoreMeter.h"
#include "game/match/hud/HudKit.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/players/OpponentCharacter.h"
#include "game/match/scene/ClipFollower.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/SceneKit.h"

namespace match {

namespace {

// The key under which the template is registered and by which the training later instantiates it,
// so both must use this one constant.
constexpr const char* highscorePopup = "match/BullseyeSoloHighscoreToBeatPopup";

// On the court.

using Kind = Solid::Kind;

/// Behind the far baseline. The barrel's own forward axis points up.
Ref<SceneObject> MakeBallMachine() {
    // The machine's origin hangs this far above the ground, and its parts are placed relative to
    // it. The shadow disc takes the height off again and so ends up at GroundLevel::shadows.
    constexpr float height = 1.2f;
    constexpr Color shell{0.95f, 0.4f, 0.25f}, steel{0.2f, 0.23f, 0.32f}, felt{0.88f, 1, 0.2f};
    auto machine = MakeHidden("BallMachine");
    // The player is put at z 12.8 on the other side. Initialize also moves the simulated opponent
    // to this position, so shots start where the machine is seen.
    machine->transform.SetPosition({0, height, -11.9f});
    machine->Add<OpponentCharacter>();
    machine->Add<BotPlay>();
    std::vector<Solid> body{Disc(1.8f, GroundLevel::shadows - height, Color{0, 0, 0, 0.25f}),
                            {Kind::Box, {0, -0.6f, 0}, {1, 0.8f, 0.9f}, shell},
                            {Kind::Ball, Vec3(0), Vec3(0.9f), shell}};
    // Adds each pair mirrored: side -1 and 1 put the flat steel shapes at x -0.58 and 0.58, and
    // two felt balls on top at -0.17 and 0.17.
    for (float side : {-1.0f, 1.0f}) {
        body.push_back({Kind::Ball, {0.58f * side, -0.9f, 0.1f}, {0.2f, 0.6f, 0.6f}, steel});
        body.push_back({Kind::Ball, {0.17f * side, 0.52f, -0.1f}, Vec3(0.32f), felt});
    }
    AddShape(*machine, body);

    // The barrel is pitched by -90 degrees and the muzzle by 90, so the two cancel out and the
    // muzzle faces the way the machine does, while still turning along with the barrel.
    auto barrel = MakeAt("Barrel", machine, Vec3(0), {BullseyeTraining::CANNON_X_ROTATION, 0, 0});
    auto muzzle = MakeAt("Muzzle", barrel, Vec3(0), {-BullseyeTraining::CANNON_X_ROTATION, 0, 0});
    AddShape(*muzzle, {{Kind::Tube, {0, 0.1f, 0.7f}, {0.45f, 0.7f, 0.45f}, steel, {80, 0, 0}}});
    // The aim sits on the barrel but takes its direction from the muzzle, because the barrel's own
    // forward points up.
    barrel->Add<BallMachineGunAim>([&](BallMachineGunAim& aim) { aim._cannonDirection = muzzle; });
    return machine;
}

/// The display scales the rings down from the width of the whole target.
Ref<BullseyeDisplay> MakeTarget(SceneObject& holder) {
    // Each further ring lies 0.001 lower than the one before: ring 0, the centre, is on top and
    // ring 2 is 0.002 below it. At equal height the discs would flicker through each other.
    constexpr float width = 5, step = 0.001f;
    // Indexed by ring from the centre outwards, so the display may not have more regions than
    // there are colors here.
    constexpr Color colors[] = {HudColor::gold, HudColor::opponent, {0.95f, 0.96f, 1}};
    SceneObject& target = *SceneObject::Make("Target", &holder);
    return target.Add<BullseyeDisplay>([&](BullseyeDisplay& display) {
        for (size_t ring = 0; ring < display.regions.size(); ++ring) {
            display.regions[ring] = MakeAt("Ring", &target, {0, GroundLevel::target - step * float(ring), 0});
            AddShape(*display.regions[ring], {Disc(width, 0)}, colors[ring]);
            display.hitVfx[ring] = MakeHidden("Hit", &target);
            // The burst widens with its ring: radius 0.8 at the centre, then 1.6 and 2.4.
            AddBurst(*display.hitVfx[ring], colors[ring],
                     {.count = 30, .size = 0.3f, .radius = 0.8f * float(ring + 1), .speed = 1, .rise = 5, .gravity = 8},
                     1);
        }
    });
}

// Starts without points. MoveTarget fills them in for each round, and PlayRound shows the line
// only while balls are being sent.
Ref<LineRenderer> MakeWay(SceneObject& holder) {
    return MakeHidden("Way", &holder)->Add<LineRenderer>([](LineRenderer& line) {
        line.width = 0.08f;
        line.materials = {Paint({1, 1, 1, 0.35f})};
    });
}

// Waits hidden near the player's end of the court until GameOver shows it for a win. Initialize
// hides it again for the next match.
Ref<SceneObject> MakeFireworks(SceneObject& holder) {
    auto fireworks = MakeHidden("Victory", &holder);
    fireworks->transform.SetPosition({0, 0, 12});
    AddBurst(*fireworks, {},
             {.count = 80, .size = 0.12f, .radius = 2.5f, .speed = 0.8f, .rise = 5, .gravity = 3, .motley = true}, 4);
    return fireworks;
}

// The names are what a match's bullsEyeSequence refers to, compared without regard to case. The
// first entry also stands in for a name that isn't found, so its place in the list matters.
std::vector<BullseyeMovePattern> MakePatterns(SceneObject& holder) {
    // The target goes from the last waypoint straight back to the first. Square therefore needs
    // only four points for its four sides, and Horizontal with two goes back and forth. All points
    // lie on the machine's half, where z is negative.
    const std::pair<const char*, std::vector<Vec3>> ways[] = {
        {"Horizontal", {{-2.5f, 0, -7}, {2.5f, 0, -7}}},
        {"Vertical", {{0, 0, -4}, {0, 0, -9.5f}}},
        {"Diagonal", {{-2.5f, 0, -4}, {2.5f, 0, -9.5f}}},
        {"Square", {{-2.5f, 0, -4}, {2.5f, 0, -4}, {2.5f, 0, -9.5f}, {-2.5f, 0, -9.5f}}},
        {"Zigzag", {{-2.5f, 0, -4}, {2.5f, 0, -6}, {-2.5f, 0, -8}, {2.5f, 0, -9.5f}}},
        {"Rectangular", {{-2.5f, 0, -5.5f}, {2.5f, 0, -5.5f}, {2.5f, 0, -8}, {-2.5f, 0, -8}}},
        {"Triangular", {{-2.5f, 0, -9.5f}, {0, 0, -4}, {2.5f, 0, -9.5f}}},
        {"Polygonal", {{-1.5f, 0, -9.5f}, {-2.5f, 0, -6}, {0, 0, -4}, {2.5f, 0, -6}, {1.5f, 0, -9.5f}}},
    };
    std::vector<BullseyeMovePattern> patterns;
    for (const auto& [name, waypoints] : ways) {
        // The points are kept as child objects, and BullseyeTraining::Waypoints reads them back
        // from there, so they are added in the order of travel.
        auto way = SceneObject::Make(name, &holder);
        for (Vec3 waypoint : waypoints) MakeAt("Waypoint", way, waypoint);
        patterns.push_back({name, way});
    }
    return patterns;
}

// On the screen.

/// Narrow enough for the speed of a serve to fit beside it.
constexpr float hudWidth = 260;

/// Seen only while there is a goal.
void AddGoal(BullseyeHUD& hud, const Ref<Animator>& hudAnimator) {
    // Leaves 18 on either side of the centred texts and the bar: 260 - 36 = 224.
    constexpr float inside = hudWidth - 36;
    // The offset of one panel height plus the margin puts the plate just below the counter, which
    // is HudSize::side.y high.
    SceneObject& plate =
        Plate("Goal", hud.Owner(), {Align::UpperRight, {hudWidth, 124}, {0, HudSize::side.y + HudSize::margin}})
            ->Owner();
    hud.goalText = Caption("Goal", plate, {Align::UpperCenter, {inside, 40}, {0, 10}}, Normal, HudColor::gold);
    hud.goalReward = Caption("Reward", plate, {Align::UpperCenter, {inside, 32}, {0, 50}}, Small);
    auto groove = Plate("Progress", plate, {Align::LowerCenter, {inside, 18}, {0, 16}}, HudColor::groove);
    hud.progressFill = Filling("Fill", groove->Owner(), HudColor::gold);
    // Ignores the clip and its time and only looks at the goal's text, so the plate comes and goes
    // with the label and BullseyeHUD needn't know about it.
    ClipFollower::Add(hudAnimator, [plate = Ref(&plate), goal = hud.goalText](std::string_view, float) {
        plate->SetActive(!goal->text.empty());
    });
}

/// Where the opponent would be: the clock or the balls that are left, and below it the goal.
Ref<BullseyeHUD> MakeHud(SceneObject& area, const Ref<Animator>& hudAnimator) {
    SceneObject& object = Group("BullseyeHud", area, {Align::UpperRight, HudSize::side, Vec2(HudSize::margin)});
    object.SetActive(false);
    // The same name that PreparePlayers triggers on this animator, which is how the group appears
    // when a match starts.
    ShowDuring(object, hudAnimator, {"Show"});
    return object.Add<BullseyeHUD>([&](BullseyeHUD& hud) {
        SceneObject& counter = Plate("Timer", object, {Align::UpperRight, {hudWidth, HudSize::side.y}})->Owner();
        // The rect of the whole plate, so that moving it takes the number and the ball along.
        hud.timerRoot = counter.Get<Rect>();
        hud.timer = Caption("Text", counter, {Align::MiddleRight, {160, 80}, {36, 0}}, 64, {}, Align::MiddleRight);
        auto ball = Picture("Ball", counter, {Align::MiddleLeft, Vec2(56), {40, 0}}, DiscSprite({0.88f, 1, 0.2f}, {}));
        // Kept apart from the number because the same label also serves as a clock, where a ball
        // would be out of place.
        hud.darizeBallIcon = &ball->Owner();
        AddGoal(hud, hudAnimator);
    });
}

Ref<SceneObject> MakePopup() {
    auto object = SceneObject::Make("BullseyeSoloHighscoreToBeatPopup");
    object->Add<Rect>()->FillParent();
    auto shade = Cover(*object, Tone::Shade);
    shade->Owner().Add<Mask>(); // the card waits beside the screen
    SceneObject& card = Column(shade->Owner(), {.gap = 20, .inset = 36, .color = Tone::Card()});
    // Only the width is fixed. The height of 0 is a placeholder that FitHeight replaces according
    // to the lines in the card.
    Dock(*card.Get<Rect>(), Align::Center, {600, 0});
    FitHeight(card);
    // The labels start empty, and ShowPopup writes them. They stack in the order in which they are
    // made, below the icon.
    auto line = [&](float size, Color color) {
        auto label = Write(card, "", size, color);
        label->alignment = Align::Center;
        return label;
    };
    object->Add<BullseyeSoloHighscoreToBeatPopup>([&](BullseyeSoloHighscoreToBeatPopup& popup) {
        popup.transparentBGImage = shade;
        popup.transparentBGColor = Tone::Shade;
        popup.popupRoot = card.Get<Rect>();
        popup.showTweenType = ui::ShowTweenTypes::FromLeft;
        popup.hideTweenType = ui::HideTweenTypes::ToRight;
        Icon(card, "target", 140);
        popup.titleText = line(Title, HudColor::gold);
        popup.beatHighscoreText = line(Large, Tone::Text());
        popup.highscoreText = line(2 * Title, HudColor::gold);
    });
    return object;
}

Ref<NewHighscoreNotification> MakeHighscoreNotice(SceneObject& area) {
    // The component goes on this holder, which stays active, while only the inner Notice is
    // switched off. On the hidden object itself it couldn't run to show it.
    SceneObject& holder = Group("NewHighscore", area, {});
    SceneObject& shown = Group("Notice", holder, {.inset = {0, 170}});
    shown.SetActive(false);
    return holder.Add<NewHighscoreNotification>([&](NewHighscoreNotification& notice) {
        // Made before the headline so that it is drawn behind it.
        auto rays = Picture("Sunburst", shown, {.size = Vec2(700)}, RaysSprite());
        rays->color = HudColor::gold;
        Headline("Text", shown, "NEW HIGH SCORE!", 72);
        notice.newHighscoreNotification = &shown;
        notice.newHighscoreNotificationRect = shown.Get<Rect>();
        notice.sunburst = &rays->GetRect();
        notice.offscreenPosition = {0, 1500};
        // A point at 86 percent of the panel's width and half its height, moved in by the margin.
        constexpr Vec2 score = HudSize::side * Vec2(0.86f, 0.5f) + HudSize::margin; // the player's
        // An empty rect without size that merely marks where the notice flies to.
        notice.targetRectToMoveTowards = Group("Score", area, {Align::UpperLeft, Vec2(0), score}).Get<Rect>();
    });
}

/// Below the player's score.
Ref<NewHighscoreNotificationOnScoreMeter> MakeHighscoreTag(SceneObject& side) {
    SceneObject& tag = Plate("NewHighscore", side, {Align::LowerRight, {80, 36}, {10, -30}}, HudColor::gold)->Owner();
    Caption("Text", tag, {.size = {72, 34}}, Small, HudColor::plate.WithAlpha(1))->text = "NEW!";
    tag.SetActive(false);
    // Added to the player's panel instead of the tag, since the tag is inactive until there is
    // something to show.
    return side.Add<NewHighscoreNotificationOnScoreMeter>([&](NewHighscoreNotificationOnScoreMeter& notice) {
        notice.newHighscoreNotification = &tag;
        notice.newHighscoreNotificationRect = tag.Get<Rect>();
    });
}

void AddSounds(BullseyeTraining& training) {
    // In the order of the rings from the centre outwards, because ScoreHit uses the ring as the
    // index.
    training.bullseyeHits = {Sound("bullseye_center", 1), Sound("bullseye_middle", 1), Sound("bullseye_outer", 1)};
    training.bullseyeMiss = Sound("bullseye_miss", 1);
    training.winGame = Sound("bullseye_win", 4);
    training.loseGame = Sound("bullseye_lose", 4);
    training.ConsecutiveHit = Sound("bullseye_again", 1);
    training.ballThrowerMachineaudio = Sound("ball_machine", 3);
    // Initialize gives this source the machine's clip. The other sounds go through the
    // AudioManager.
    training.Owner().Add<AudioSource>();
}

}

void MakeBullseye(GameManager& scene) {
    Templates::Register(highscorePopup, &MakePopup);
    auto side = scene.playerHud.As<PlayerHUD>();
    // The new HUD parts become siblings of the player's panel, so their anchors refer to the same
    // area.
    SceneObject& area = *side->Owner().Parent();
    auto object = MakeHidden("Bullseye");
    object->Add<BullseyeTraining>([&](BullseyeTraining& training) {
        auto holder = MakeHidden("BullseyeHolder");
        training.bullseyeHolder = holder;
        training.bullseyeDisplay = MakeTarget(*holder);
        training.movePatterns = MakePatterns(*holder);
        training.waypointLineRenderer = MakeWay(*holder);
        training.victoryVfx = MakeFireworks(*holder);
        training.ballMachine = MakeBallMachine();
        training.bullseyeHud = MakeHud(area, scene.hudAnimator);
        training.gamePanel = scene.canvas;
        training.bullseyeSoloHighscoreToBeatPopup = highscorePopup;
        AddSounds(training);
    });
    // The scene sees the training only through its interface, so it must be set after the
    // component has been added.
    scene.bullseyeTraining = Ref<IBullseyeTraining>(object->Get<BullseyeTraining>());
    side->newHighscoreNotification = Ref<INewHighscoreNotice>(MakeHighscoreNotice(area));
    side->newHighscoreNotificationOnScoreMeter = Ref<INewHighscoreNotice>(MakeHighscoreTag(side->Owner()));
}

}
