/*
 * Builds the surroundings of a match and hangs them on the GameManager. For all but the practice
 * screen, Make creates an object in its place and adds the component, whose fill function sets the
 * fields. Camera, sounds and confetti are filled here, court, crowd and referees in Stadium.cpp.
 * The scene keeps all of them but the court through an interface such as IVisitors.
 */
#include "game/match/stage/MatchStage.h"

#include "engine/render/Camera.h"
#include "engine/ui/Button.h"
#include "engine/ui/Widgets.h"
#include "game/match/hud/HudKit.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/SceneKit.h"
#include "game/match/stage/CameraMovement.h"
#include "game/match/stage/Confetti.h"
#include "game/match/stage/EnvironmentSFX.h"
#include "game/match/stage/Practice.h"
#include "game/match/stage/RandomPitch.h"
#include "game/match/stage/Referees.h"
#include "game/match/stage/Stadium.h"
#include "game/match/stage/VisitorSpawner.h"

namespace match {

namespace {

/// Behind the near baseline, so that a swipe up the screen goes to the far court. It goes aside half as far as the
/// player.
void AddCamera(CameraMovement& rig) {
    rig.camera = SceneObject::Make("Camera", &rig.Owner())->Add<Camera>([&rig](Camera& camera) {
        camera.isMain = true;
        camera.fieldOfView = rig.standardFOV;
        camera.narrowest = 0.5f; // or a champ that runs wide leaves the picture of a long phone
        camera.background = {0.45f, 0.7f, 0.95f};
    });
    // The rig already stands at {0, 12, 26} here, so the camera looks 12 down over 24 along the
    // court, a tilt of about 27 degrees.
    rig.camera->Place().LookAt({0, 0, 2});
    rig.smoothTime = 0.5f;
    rig.rotateSmoothTime = rig.translateSmoothTime = 0.4f;
    rig.xPosMod = -0.5f;
    rig.lookAtZoomThreshold = 1;
    rig.yPosLookAtMod = rig.zPosLookAtMod = 1;
    rig.ballBehindWeight = 0.25f;
}

void AddSounds(EnvironmentSFX& sounds) {
    // All five sit on one object. They must exist before the lines below set their loops and
    // clips.
    for (auto* source : {&sounds.stadiumAmbiance, &sounds.crowdReaction, &sounds.effectsSource, &sounds.rallySource,
                         &sounds.cameraFlashSource})
        *source = sounds.Owner().Add<AudioSource>();
    sounds.ambianceVolumeAdjustMultiplier = 0.6f; // it can grow
    sounds.cheerVolumeAdjustMultiplier = 1;
    sounds.stadiumAmbiance->loop = sounds.rallySource->loop = true;
    sounds.rallySource->clip = Sound("crowd_long_rally", 6);
    sounds.cameraFlashSource->clip = Sound("camera_flashes", 2);
    sounds.ambiance = Sound("crowd_ambiance", 30);
    sounds.scorePoint = Sound("crowd_cheer", 3);
    sounds.losePoint = Sound("crowd_sigh", 2);
    sounds.faultSigh = Sound("crowd_fault", 1.5f);
    sounds.tutorialHitBall = Sound("crowd_clap", 3);
    sounds.tutorialMissBall = Sound("crowd_murmur", 2);
    sounds.riskyAffair = Sound("sting_risky", 1.5f);
    sounds.serveAces = Sound("sting_ace", 1.5f);
    sounds.winCheer = Sound("crowd_win", 6);
    sounds.lossCheer = Sound("crowd_loss", 5);
    sounds.excitedMaleCheer = Sound("fan_cheer", 2);
}

// The pitch component sits on the burst and the paper on a child of it. The motley burst is given
// no colour of its own.
Ref<SceneObject> MakeConfetti(SceneObject& holder, Color color, bool motley = false) {
    auto burst = MakeHidden("Burst", &holder);
    // Up to a tenth lower or higher than the plain sound.
    burst->Add<RandomPitch>([](RandomPitch& blast) { blast.min = 0.9f, blast.max = 1.1f; });
    AddBurst(*SceneObject::Make("Paper", burst), color,
             {.count = 50, .size = 0.12f, .speed = 1.3f, .rise = 6, .gravity = 4, .motley = motley}, 3);
    return burst;
}

void AddBursts(Confetti& confetti) {
    SceneObject& holder = confetti.Owner();
    // Two pairs, mirrored about the middle of the court and all on the camera's side of the net,
    // which stands at z = 0.
    for (Vec3 place : {Vec3(-3.5f, 0, 10), Vec3(3.5f, 0, 10), Vec3(-4.5f, 0, 2), Vec3(4.5f, 0, 2)})
        confetti.confettiPositions.push_back(MakeAt("ConfettiPosition", &holder, place));
    confetti.standardConfetti = MakeConfetti(holder, {}, true);
    confetti.goldConfetti = MakeConfetti(holder, HudColor::gold);
    confetti.redConfetti = MakeConfetti(holder, {0.95f, 0.25f, 0.25f});
    confetti.chromeConfetti = MakeConfetti(holder, {0.85f, 0.9f, 0.98f});
}

/// Above the HUD, with the way out in the upper left corner.
Ref<Practice> MakePractice() {
    SceneObject& screen = MakeCanvas("Practice", 1)->Owner();
    // Off until Practice::Initialize switches it on; Practice::Hide switches it off again.
    screen.SetActive(false);
    return screen.Add<Practice>([&](Practice& practice) {
        auto exit = Tappable(AddSafeArea(screen), "Exit");
        Dock(exit->GetRect(), Align::UpperLeft, {160, Touchable}, Vec2(HudSize::margin));
        exit->onClick.Bind(&practice, &Practice::Exit);
        // Practice shows and hides the button's object, not the button component.
        practice.exitButton = &exit->Owner();
    });
}

// T follows from the parameter of the fill function, so callers name no type. The object gets its
// place before the component is added, which AddCamera needs to aim from the right spot.
template <class T>
Ref<T> Make(const char* name, void (*fill)(T&), Vec3 place = Vec3(0)) {
    return MakeAt(name, {}, place)->Add<T>(fill);
}

}

Ref<CameraMovement> MakeMatchCamera() { return Make("CameraRig", &AddCamera, {0, 12, 26}); }

void MakeStage(GameManager& scene) {
    scene.environmentManager = Make("Court", &FillCourt);
    scene.cameraMovement = Ref<ICameraMovement>(MakeMatchCamera());
    scene.visitors = Ref<IVisitors>(Make("Crowd", &FillStands));
    scene.referees = Ref<IReferees>(Make("Referees", &FillReferees));
    scene.environmentSfx = Ref<IEnvironmentSfx>(Make("StadiumSounds", &AddSounds));
    scene.confetti = Ref<IConfetti>(Make("Confetti", &AddBursts));
    scene.practice = Ref<IPractice>(MakePractice());
}

}
