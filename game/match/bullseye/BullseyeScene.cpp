#include "game/match/bullseye/BullseyeScene.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/scene/Templates.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Widgets.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/bullseye/BallMachineGunAim.h"
#include "game/match/bullseye/BullseyeDisplay.h"
#include "game/match/bullseye/BullseyeHUD.h"
#include "game/match/bullseye/BullseyeSoloHighscoreToBeatPopup.h"
#include "game/match/bullseye/BullseyeTraining.h"
#include "game/match/bullseye/NewHighscoreNotification.h"
#include "game/match/bullseye/NewHighscoreNotificationOnScoreMeter.h"
#include "game/match/hud/MatchHud.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/players/OpponentCharacter.h"
#include "game/match/scene/GameManager.h"

namespace match {

namespace {

constexpr const char* highscorePopup = "match/BullseyeSoloHighscoreToBeatPopup";

Ref<SceneObject> MakeAt(const char* name, SceneObject& parent, Vec3 place, Vec3 euler = Vec3(0)) {
    auto object = SceneObject::Make(name, &parent);
    object->transform.SetLocalPosition(place);
    object->transform.SetLocalEuler(euler);
    return object;
}

Ref<SceneObject> MakeHidden(const char* name, Ref<SceneObject> parent = {}) {
    auto object = SceneObject::Make(name, parent);
    object->SetActive(false);
    return object;
}

Ref<SceneObject> MakeEffect(const char* name, SceneObject& parent) {
    auto effect = MakeHidden(name, &parent);
    effect->Add<ParticleSystem>([](ParticleSystem& sparks) { sparks.duration = sparks.lifetime = 1; });
    return effect;
}

// On the court.

/// Behind the far baseline. The barrel's own forward axis points up.
Ref<SceneObject> MakeBallMachine() {
    auto machine = MakeHidden("BallMachine");
    machine->transform.SetPosition({0, 1.2f, -11.9f});
    machine->Add<OpponentCharacter>();
    machine->Add<BotPlay>();
    auto barrel = MakeAt("Barrel", *machine, Vec3(0), {BullseyeTraining::CANNON_X_ROTATION, 0, 0});
    auto muzzle = MakeAt("Muzzle", *barrel, Vec3(0), {-BullseyeTraining::CANNON_X_ROTATION, 0, 0});
    barrel->Add<BallMachineGunAim>([&](BallMachineGunAim& aim) { aim._cannonDirection = muzzle; });
    return machine;
}

Ref<BullseyeDisplay> MakeTarget(SceneObject& holder) {
    SceneObject& target = *SceneObject::Make("Target", &holder);
    return target.Add<BullseyeDisplay>([&](BullseyeDisplay& display) {
        for (auto& ring : display.regions) ring = SceneObject::Make("Ring", &target);
        for (auto& effect : display.hitVfx) effect = MakeEffect("Hit", target);
    });
}

std::vector<BullseyeMovePattern> MakePatterns(SceneObject& holder) {
    const std::pair<const char*, std::vector<Vec3>> ways[] = {
        {"Horizontal", {{-2.5f, 0, -7}, {2.5f, 0, -7}}},
        {"Vertical", {{0, 0, -4}, {0, 0, -9.5f}}},
        {"Diagonal", {{-2.5f, 0, -4}, {2.5f, 0, -9.5f}}},
        {"Square", {{-2.5f, 0, -4}, {2.5f, 0, -4}, {2.5f, 0, -9.5f}, {-2.5f, 0, -9.5f}}},
        {"Zigzag", {{-2.5f, 0, -4}, {2.5f, 0, -6}, {-2.5f, 0, -8}, {2.5f, 0, -9.5f}}},
    };
    std::vector<BullseyeMovePattern> patterns;
    for (const auto& [name, waypoints] : ways) {
        auto way = SceneObject::Make(name, &holder);
        for (Vec3 waypoint : waypoints) MakeAt("Waypoint", *way, waypoint);
        patterns.push_back({name, way});
    }
    return patterns;
}

// On the screen.

/// At the top of the screen: the goal, below it the clock.
Ref<BullseyeHUD> MakeHud(SceneObject& canvas) {
    auto area = MakeWidget<Rect>("BullseyeHud", canvas, {600, 400});
    area->anchorMin = area->anchorMax = area->pivot = {0.5f, 1};
    SceneObject& object = area->Owner();
    object.SetActive(false);
    auto at = [](const auto& widget, float height) {
        widget->GetRect().anchoredPosition = {0, height};
        return widget;
    };
    auto hud = object.Add<BullseyeHUD>([&](BullseyeHUD& made) {
        made.scoreBoardRoot = &MakeWidget<Image>("ScoreBoard", object, {600, 120})->Owner();
        made.goalText = at(MakeLabel("Goal", object, ""), 170);
        made.goalReward = at(MakeLabel("Reward", object, ""), 130);
        auto bar = at(MakeWidget<Image>("Progress", object, {500, 20}), 90);
        made.progressFill = &MakeWidget<Image>("Fill", bar->Owner())->GetRect();
        made.progressFill->FillParent();
        made.timerRoot = MakeWidget<Rect>("Timer", object, {200, 60});
        made.timer = MakeLabel("Text", made.timerRoot->Owner(), "");
        made.darizeBallIcon = &MakeWidget<Image>("Ball", made.timerRoot->Owner(), {50, 50})->Owner();
    });
    LetTouchesThrough(object);
    return hud;
}

Ref<SceneObject> MakePopup() {
    auto object = SceneObject::Make("BullseyeSoloHighscoreToBeatPopup");
    object->Add<Rect>()->FillParent();
    auto shade = MakeWidget<Image>("Shade", *object);
    shade->GetRect().FillParent();
    auto root = MakeWidget<Rect>("Root", *object, {900, 600});
    object->Add<BullseyeSoloHighscoreToBeatPopup>([&](BullseyeSoloHighscoreToBeatPopup& popup) {
        popup.transparentBGImage = shade;
        popup.transparentBGColor = {0, 0, 0, 0.7f};
        popup.popupRoot = root;
        popup.showTweenType = ui::ShowTweenTypes::FromLeft;
        popup.hideTweenType = ui::HideTweenTypes::ToRight;
        popup.titleText = MakeLabel("Title", root->Owner(), "");
        popup.beatHighscoreText = MakeLabel("Beat", root->Owner(), "");
        popup.highscoreText = MakeLabel("Highscore", root->Owner(), "");
    });
    return object;
}

/// One in the middle of the screen, one below the player's score.
void AddHighscoreNotices(PlayerHUD& hud, SceneObject& canvas) {
    SceneObject& onScreen = MakeWidget<Rect>("NewHighscore", canvas)->Owner();
    SceneObject& onMeter = MakeWidget<Rect>("NewHighscore", hud.Owner())->Owner();
    hud.newHighscoreNotification =
        Ref<INewHighscoreNotice>(onScreen.Add<NewHighscoreNotification>([&](NewHighscoreNotification& notice) {
            auto text = MakeLabel("Notice", onScreen, "NEW HIGH SCORE!");
            notice.newHighscoreNotification = &text->Owner();
            notice.newHighscoreNotificationRect = &text->GetRect();
            notice.sunburst = &MakeWidget<Image>("Sunburst", text->Owner(), {400, 400})->GetRect();
            notice.offscreenPosition = {0, 1500};
        }));
    hud.newHighscoreNotificationOnScoreMeter = Ref<INewHighscoreNotice>(
        onMeter.Add<NewHighscoreNotificationOnScoreMeter>([&](NewHighscoreNotificationOnScoreMeter& notice) {
            auto text = MakeLabel("Notice", onMeter, "NEW!");
            text->GetRect().anchoredPosition = {0, -60};
            notice.newHighscoreNotification = &text->Owner();
            notice.newHighscoreNotificationRect = &text->GetRect();
        }));
    LetTouchesThrough(onScreen);
    LetTouchesThrough(onMeter);
}

void AddSounds(BullseyeTraining& training) {
    auto clip = [](const char* name, float length) { return std::make_shared<AudioClip>(name, length); };
    training.bullseyeHits = {clip("bullseye_center", 1), clip("bullseye_middle", 1), clip("bullseye_outer", 1)};
    training.bullseyeMiss = clip("bullseye_miss", 1);
    training.winGame = clip("bullseye_win", 4);
    training.loseGame = clip("bullseye_lose", 4);
    training.ConsecutiveHit = clip("bullseye_again", 1);
    training.ballThrowerMachineaudio = clip("ball_machine", 3);
    training.Owner().Add<AudioSource>();
}

}

void MakeBullseye(GameManager& scene) {
    Templates::Register(highscorePopup, &MakePopup);
    auto object = MakeHidden("Bullseye");
    object->Add<BullseyeTraining>([&](BullseyeTraining& training) {
        auto holder = MakeHidden("BullseyeHolder");
        training.bullseyeHolder = holder;
        training.bullseyeDisplay = MakeTarget(*holder);
        training.movePatterns = MakePatterns(*holder);
        training.waypointLineRenderer = MakeHidden("Way", holder)->Add<LineRenderer>();
        training.victoryVfx = MakeEffect("Victory", *holder);
        training.ballMachine = MakeBallMachine();
        training.bullseyeHud = MakeHud(*scene.canvas);
        training.gamePanel = scene.canvas;
        training.bullseyeSoloHighscoreToBeatPopup = highscorePopup;
        AddSounds(training);
    });
    scene.bullseyeTraining = Ref<IBullseyeTraining>(object->Get<BullseyeTraining>());
    if (auto hud = scene.playerHud.As<PlayerHUD>()) AddHighscoreNotices(*hud, *scene.canvas);
}

}
