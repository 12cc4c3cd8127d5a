#include "game/match/stage/MatchStage.h"

#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Widgets.h"
#include "game/match/scene/GameManager.h"
#include "game/match/stage/CameraMovement.h"
#include "game/match/stage/Confetti.h"
#include "game/match/stage/EnvironmentSFX.h"
#include "game/match/stage/Practice.h"
#include "game/match/stage/Referees.h"
#include "game/match/stage/VisitorSpawner.h"

namespace match {

namespace {

Ref<SceneObject> MakeAt(const char* name, Vec3 place, Vec3 euler = Vec3(0), Ref<SceneObject> parent = {}) {
    auto object = SceneObject::Make(name, parent);
    object->transform.SetLocalPosition(place);
    object->transform.SetLocalEuler(euler);
    return object;
}

std::shared_ptr<Material> Look(const char* name) {
    auto look = std::make_shared<Material>();
    look->name = name;
    return look;
}

/// Behind the near baseline, so that a swipe up the screen goes to the far court. It goes aside half as far as the
/// player.
void AddCamera(CameraMovement& rig) {
    rig.camera = SceneObject::Make("Camera", &rig.Owner())->Add<Camera>([&rig](Camera& camera) {
        camera.isMain = true;
        camera.fieldOfView = rig.standardFOV;
    });
    rig.camera->Place().LookAt({0, 0, 2});
    rig.smoothTime = 0.5f;
    rig.rotateSmoothTime = rig.translateSmoothTime = 0.4f;
    rig.xPosMod = -0.5f;
    rig.lookAtZoomThreshold = 1;
    rig.yPosLookAtMod = rig.zPosLookAtMod = 1;
    rig.ballBehindWeight = 0.25f;
}

Ref<SceneObject> MakeVisitor() {
    auto visitor = SceneObject::Make("Visitor");
    visitor->SetActive(false);
    auto body = visitor->Add<MeshRenderer>();
    visitor->Add<MeshAnimator>([&](MeshAnimator& figure) { figure.meshRenderer = body; });
    SceneObject::Make("Flash", visitor)->Add<ParticleSystem>([](ParticleSystem& flashes) {
        flashes.playOnEnabled = false;
        flashes.loop = true;
        flashes.lifetime = 0.1f;
    });
    return visitor;
}

/// One stand on each long side.
void AddStands(VisitorSpawner& crowd) {
    for (float side : {-1.0f, 1.0f}) {
        auto stand = MakeAt("Stand", {side * 14, 1, side * 12}, {0, -side * 90, 0}, &crowd.Owner());
        crowd.visitorSections.push_back({stand, 4, 24, 0.6f, 0.9f});
    }
    crowd.visitorAM = MakeVisitor();
    crowd.randomPos = 0.15f;
    crowd.sizeVariance = 0.05f;
    crowd.kidSize = 0.8f;
    crowd.visitorChance = 4;
    crowd.bodyMaterialList = {Look("Shirt"), Look("Jacket"), Look("Dress")};
    crowd.faceMaterialList = {Look("Calm")};
    crowd.happyFaceMaterialList = {Look("Laughing"), Look("Amazed")};
    crowd.sadFaceMaterialList = {Look("Sad"), Look("Shocked")};
    crowd.SetEnabled(false);
}

void AddReferees(Referees& team) {
    for (Vec3 place : {Vec3(-6.5f, 1.5f, 0), Vec3(6.5f, 0, 12), Vec3(-6.5f, 0, -12)})
        team.referees.push_back(MakeAt("Referee", place, Vec3(0), &team.Owner())->Add<Animator>());
}

void AddSounds(EnvironmentSFX& sounds) {
    auto clip = [](const char* name, float length) { return std::make_shared<AudioClip>(name, length); };
    for (auto* source : {&sounds.stadiumAmbiance, &sounds.crowdReaction, &sounds.effectsSource, &sounds.rallySource,
                         &sounds.cameraFlashSource})
        *source = sounds.Owner().Add<AudioSource>();
    sounds.stadiumAmbiance->loop = sounds.rallySource->loop = true;
    sounds.rallySource->clip = clip("crowd_long_rally", 6);
    sounds.cameraFlashSource->clip = clip("camera_flashes", 2);
    sounds.ambiance = clip("crowd_ambiance", 30);
    sounds.scorePoint = clip("crowd_cheer", 3);
    sounds.losePoint = clip("crowd_sigh", 2);
    sounds.tutorialHitBall = clip("crowd_clap", 3);
    sounds.tutorialMissBall = clip("crowd_murmur", 2);
    sounds.riskyAffair = clip("sting_risky", 1.5f);
    sounds.serveAces = clip("sting_ace", 1.5f);
    sounds.winCheer = clip("crowd_win", 6);
    sounds.lossCheer = clip("crowd_loss", 5);
    sounds.excitedMaleCheer = clip("fan_cheer", 2);
}

void AddBursts(Confetti& confetti) {
    for (Vec3 place : {Vec3(-5, 0, 10), Vec3(5, 0, 10), Vec3(-5, 0, 2), Vec3(5, 0, 2)})
        confetti.confettiPositions.push_back(MakeAt("ConfettiPosition", place, Vec3(0), &confetti.Owner()));
    for (auto* kind :
         {&confetti.standardConfetti, &confetti.goldConfetti, &confetti.redConfetti, &confetti.chromeConfetti}) {
        *kind = SceneObject::Make("Burst", &confetti.Owner());
        (*kind)->SetActive(false);
        SceneObject::Make("Paper", *kind)->Add<ParticleSystem>([](ParticleSystem& paper) {
            paper.duration = 0.5f;
            paper.lifetime = 3;
        });
    }
}

/// Above the HUD, with the way out in the upper left corner.
Ref<Practice> MakePractice() {
    SceneObject& screen = MakeCanvas("Practice", 1)->Owner();
    screen.SetActive(false);
    return screen.Add<Practice>([&](Practice& practice) {
        auto exit = MakeButton("Exit", screen, "Exit");
        Rect& place = exit->GetRect();
        place.anchorMin = place.anchorMax = place.pivot = {0, 1};
        place.anchoredPosition = {20, -20};
        exit->onClick.Bind(&practice, &Practice::Exit);
        practice.exitButton = &exit->Owner();
    });
}

template <class T>
Ref<T> Make(const char* name, void (*fill)(T&), Vec3 place = Vec3(0)) {
    return MakeAt(name, place)->Add<T>(fill);
}

}

void MakeStage(GameManager& scene) {
    scene.cameraMovement = Ref<ICameraMovement>(Make("CameraRig", &AddCamera, {0, 12, 26}));
    scene.visitors = Ref<IVisitors>(Make("Crowd", &AddStands));
    scene.referees = Ref<IReferees>(Make("Referees", &AddReferees));
    scene.environmentSfx = Ref<IEnvironmentSfx>(Make("StadiumSounds", &AddSounds));
    scene.confetti = Ref<IConfetti>(Make("Confetti", &AddBursts));
    scene.practice = Ref<IPractice>(MakePractice());
}

}
