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

std::shared_ptr<Material> Look(const char* name, Color color = {}) {
    auto look = std::make_shared<Material>(name);
    look->SetColor(color);
    return look;
}

/// Ground, lines, net and the steps that the crowd sits on.
void MakeSurface() {
    using enum Solid::Kind;
    constexpr float side = 4.315f, back = 11.995f, service = 6.605f, line = 0.09f;
    const Color grass{0.13f, 0.36f, 0.27f}, apron{0.12f, 0.45f, 0.36f}, court{0.16f, 0.36f, 0.66f},
        white{0.97f, 0.97f, 0.97f}, wall{0.1f, 0.16f, 0.3f}, step{0.32f, 0.35f, 0.45f};
    Mesh mesh{"Court"};
    auto flat = [&](float x, float z, float width, float length, Color color) {
        mesh.solids.push_back({Box, {x, 0, z}, {width, 0, length}, color});
    };
    flat(0, 0, 90, 90, grass);
    flat(0, 0, 15, 36, apron);
    flat(0, 0, 2 * side, 2 * back, court);
    for (float z : {-back, -service, service, back}) flat(0, z, 2 * side + line, line, white);
    for (float x : {-side, side}) flat(x, 0, line, 2 * back, white);
    flat(0, 0, line, 2 * service, white);
    for (float z : {-back, back}) flat(0, z * 0.99f, line, 0.3f, white);
    flat(0, -0.3f, 10.4f, 0.5f, {0, 0, 0, 0.25f});
    for (int i = 0; i < 10; ++i) {
        float x = -4.5f + static_cast<float>(i);
        mesh.solids.push_back({Box, {x, 0.42f, 0}, {1, 0.84f, 0.02f}, Color{0.05f, 0.08f, 0.12f, 0.45f}});
        mesh.solids.push_back({Box, {x, 0.88f, 0}, {1, 0.09f, 0.04f}, white});
    }
    for (float x : {-5.0f, 5.0f}) mesh.solids.push_back({Tube, {x, 0.5f, 0}, {0.12f, 1, 0.12f}, wall});
    for (int i = 0; i < 12; ++i)
        mesh.solids.push_back({Box,
                               {-16.5f + 3 * static_cast<float>(i), 0.5f, -18},
                               {2.96f, 1, 0.2f},
                               i % 2 ? wall : Color{0.85f, 0.3f, 0.2f}});
    for (float end : {-1.0f, 1.0f})
        for (int row = 0; row < 8; ++row)
            for (int i = 0; i < 6; ++i)
                mesh.solids.push_back({Box,
                                       {-15 + 6 * static_cast<float>(i), 0.3f + 0.3f * static_cast<float>(row),
                                        end * (29 - 9.5f * (end < 0) + 0.9f * static_cast<float>(row))},
                                       {6, 0.6f + 0.6f * static_cast<float>(row), 0.9f},
                                       step});
    SceneObject::Make("Surface")->Add<MeshRenderer>(
        [&](MeshRenderer& surface) { surface.mesh = std::make_shared<Mesh>(mesh); });
}

/// Behind the near baseline, so that a swipe up the screen goes to the far court. It goes aside half as far as the
/// player.
void AddCamera(CameraMovement& rig) {
    rig.camera = SceneObject::Make("Camera", &rig.Owner())->Add<Camera>([&rig](Camera& camera) {
        camera.isMain = true;
        camera.fieldOfView = rig.standardFOV;
        camera.background = {0.45f, 0.7f, 0.95f};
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
    using enum Solid::Kind;
    const Color skin{0.87f, 0.67f, 0.5f};
    auto body = visitor->Add<MeshRenderer>([&](MeshRenderer& figure) {
        figure.mesh = std::make_shared<Mesh>(Mesh{
            "Visitor", {{Box, {0, 0.4f, 0}, {0.5f, 0.7f, 0.3f}}, {Box, {0, 0.95f, 0}, {0.32f, 0.34f, 0.3f}, skin}}});
    });
    visitor->Add<MeshAnimator>([&](MeshAnimator& figure) { figure.meshRenderer = body; });
    SceneObject::Make("Flash", visitor)->Add<ParticleSystem>([](ParticleSystem& flashes) {
        flashes.playOnEnabled = false;
        flashes.loop = true;
        flashes.lifetime = 0.1f;
    });
    return visitor;
}

/// Behind the far baseline, where the camera looks.
void AddStands(VisitorSpawner& crowd) {
    auto stand = MakeAt("Stand", {10, 0.6f, -19.5f}, Vec3(0), &crowd.Owner());
    crowd.visitorSections.push_back({stand, 8, 24, 0.6f, 0.9f});
    auto behind = MakeAt("Stand", {-8, 0.6f, 29}, {0, 180, 0}, &crowd.Owner()); // seen when the winner is shown
    crowd.visitorSections.push_back({behind, 8, 18, 0.6f, 0.9f});
    crowd.visitorAM = MakeVisitor();
    crowd.randomPos = 0.15f;
    crowd.sizeVariance = 0.05f;
    crowd.kidSize = 0.8f;
    crowd.visitorChance = 4;
    crowd.bodyMaterialList = {Look("Shirt", {0.9f, 0.3f, 0.3f}), Look("Jacket", {0.95f, 0.8f, 0.3f}),
                              Look("Dress", {0.35f, 0.6f, 0.95f}), Look("Vest", {0.95f, 0.95f, 0.95f})};
    crowd.faceMaterialList = {Look("Calm")};
    crowd.happyFaceMaterialList = {Look("Laughing"), Look("Amazed")};
    crowd.sadFaceMaterialList = {Look("Sad"), Look("Shocked")};
    crowd.SetEnabled(false);
}

void AddReferees(Referees& team) {
    using enum Solid::Kind;
    auto figure = std::make_shared<Mesh>(Mesh{"Referee",
                                              {{Tube, {0, 0.8f, 0}, {0.5f, 1.2f, 0.35f}, Color{0.1f, 0.15f, 0.35f}},
                                               {Ball, {0, 1.65f, 0}, Vec3(0.42f), Color{0.87f, 0.67f, 0.5f}}}});
    auto chair =
        std::make_shared<Mesh>(Mesh{"Chair", {{Box, {0, -0.5f, 0}, {0.8f, 1.6f, 0.8f}, Color{0.9f, 0.9f, 0.9f}}}});
    for (Vec3 place : {Vec3(-5.9f, 1.5f, 0), Vec3(5.6f, 0, 12), Vec3(-5.6f, 0, -12)}) {
        auto referee = MakeAt("Referee", place, Vec3(0), &team.Owner());
        referee->Add<MeshRenderer>([&](MeshRenderer& shown) { shown.mesh = figure; });
        if (place.y > 0) referee->Add<MeshRenderer>([&](MeshRenderer& shown) { shown.mesh = chair; });
        team.referees.push_back(referee->Add<Animator>());
    }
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
            paper.startColor = {1, 0.8f, 0.3f};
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
    MakeSurface();
    scene.cameraMovement = Ref<ICameraMovement>(Make("CameraRig", &AddCamera, {0, 12, 26}));
    scene.visitors = Ref<IVisitors>(Make("Crowd", &AddStands));
    scene.referees = Ref<IReferees>(Make("Referees", &AddReferees));
    scene.environmentSfx = Ref<IEnvironmentSfx>(Make("StadiumSounds", &AddSounds));
    scene.confetti = Ref<IConfetti>(Make("Confetti", &AddBursts));
    scene.practice = Ref<IPractice>(MakePractice());
}

}
