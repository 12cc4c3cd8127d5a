/*
 * Shows one side of the simulated match as an animated champ. The simulation decides where he
 * stands and what he hits; this code reads it through Side() and turns it into movement,
 * animation, sound and effects. It writes back in two places: a dive moves the side to its goal,
 * and the opponent's overhead flag is cleared after a hit. LoadModel has to end before frames
 * follow the match, and a stroke goes from Windup through HitAnimation to EndWindup. Routines look
 * for the match again after waiting, since it can end meanwhile.
 */
#include "game/match/players/CourtCharacter.h"

#include "engine/app/Random.h"
#include "engine/render/Camera.h"
#include "engine/scene/Templates.h"
#include "engine/tween/Tween.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/GearVFX.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/Effects.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

using character::CharacterDataHandler;
using character::Item;

// Null until both sides and the ball exist, so a caller that gets a match may use all three
// without further checks.
Ref<GameInstance> CourtCharacter::Match() const {
    Ref<GameInstance> match = GameManager::CurrentGame();
    return match && match->player && match->opponent && match->ball ? match : nullptr;
}

// Needs a match: callers check Match() first, or run where it has been checked.
DarizePlayer& CourtCharacter::Side() const { return Match()->Side(style_.isPlayer); }
Item CourtCharacter::Champ() const { return Side().characterConfig; }

// The model.

void CourtCharacter::OnStart() {
    if (playerSfx) playerSfx->SetSFXVolume();
    ShowMoveParticles(false);
    StartRoutine(LoadModel());
}

/// Ends also without a model: the match doesn't wait for one that can't be had.
Routine CourtCharacter::LoadModel() {
    if (!Match()) co_await Until([this] { return Match() != nullptr; });
    if (auto champ = Champ()) {
        // Kept for the end of the match, where an empty id leads to the plain "Win" animation.
        nftAnimationId_ = Side().characterModelInfoData.Animation.Str();
        if (auto maps = *CharacterDataHandler::NFTAttributeMaps) {
            auto* voice = character::NFTAttributeMapping::Find(maps->CharacterMaleVoiceMapping, champ->Name().Str());
            // A champ without an entry in the voice table gets the female voice; without the table
            // the field keeps its value.
            male_ = voice && voice->value;
        }
        if (auto asset = character::CharacterModel::TemplateOf(*champ)) {
            auto model = asset.Instantiate(&Owner());
            co_await model;
            if (model->Object()) SetupModel(model->Object(), champ);
        }
    }
    // Opens the way for OnFrame and OnLateFrame. It comes after SetupModel, so that neither meets
    // a half-prepared model.
    characterLoaded_ = true;
}

void CourtCharacter::SetupModel(Ref<SceneObject> model, const Item& champ) {
    model->transform.SetLocalPosition(style_.modelPosition);
    anim = model->GetInChildren<Animator>();
    characterModel = model->Get<character::CharacterModel>();
    // The animator is already set, so a model without this component can still be animated, but
    // has no head to turn and no hand for the racket's effect.
    if (!characterModel) return;
    head = characterModel->Head;
    characterModel->SetupCharacter(champ, true, false, true);
}

void CourtCharacter::Set(const std::string& parameter, bool value) const { SetBool(anim, parameter, value); }

void CourtCharacter::Trigger(const std::string& name) const { ui::Trigger(anim, name); }

// Running.

void CourtCharacter::OnFrame() {
    Ref<GameInstance> match = Match();
    if (characterLoaded_ && match && (match->matchInProgress || match->tutorialGame()))
        Follow();
    else
        ShowMoveParticles(false);
}

void CourtCharacter::Move() {
    // During a dive the tween moves the object; Approach would pull against it.
    if (diving_) return;
    const DarizePlayer& side = Side();
    Approach(side.position);
    bool isMoving = side.allowMovement && side.currentSpeed > 0;
    // Acts on a change alone, so footsteps and effects start once per run and stop once, though
    // this is called again and again.
    if (std::exchange(wasMoving_, isMoving) != isMoving) isMoving ? StartRunning() : StopRunning();
    ShowMoveParticles(isMoving);

    Vec3 way = side.targetPosition - side.position;
    float across = way.x * Right();
    // Keeps the last direction while the champ stands, because Dive uses it to choose a side.
    if (isMoving) right_ = across > 0;
    constexpr float nearlySideways = 0.8660254f; // within 30 degrees
    // The constant is the cosine of 30 degrees. A way of 3 across and 1 along is 3.16 long, and 3
    // exceeds 2.74: a side step. With 2 along the limit is 3.12, and he runs normally.
    bool sideStep = isMoving && allowSideStep_ && std::abs(across) > nearlySideways * glm::length(Vec2(way.x, way.z));
    Set("Moving", isMoving);
    Set("Move left", isMoving && across < 0);
    Set("Side step", sideStep);
    // Celebrating goes before everything else. A champ who has wound up keeps his direction until
    // the stroke is over; otherwise he faces the net when standing or side-stepping, and his way
    // when running.
    if (playingNFTAnimation_)
        FaceCamera();
    else if (!woundUp_)
        Turn(sideStep || !isMoving);
}

/// A stroke puts its side beside the ball, up to some metres away. The champ is seen on his way there.
void CourtCharacter::Approach(Vec3 place) {
    constexpr float speed = 25, farthest = 8; // no champ runs as fast
    Vec3 here = Place().Position();
    bool isNear = glm::length(place - here) < farthest;
    // At 60 frames a second a step is at most about 0.42 metres. A gap of 8 metres or more is
    // jumped at once, as when the sides take new places.
    Place().SetPosition(isNear ? MoveTowards(here, place, speed * Time().FrameTime()) : place);
}

void CourtCharacter::StartRunning() {
    // Drawn once per run, not per frame, or the champ would flicker between side step and normal
    // run.
    allowSideStep_ = Chance().Range(0, 2) == 0;
    if (playerSfx) playerSfx->StartFootsteps();
    if (characterModel && characterModel->characterBase) characterModel->characterBase->PlayVFX();
}

void CourtCharacter::StopRunning() {
    if (playerSfx) playerSfx->StopFootsteps();
    if (characterModel && characterModel->characterBase) characterModel->characterBase->StopVFX();
}

/// Towards the net, or else as it runs.
void CourtCharacter::Turn(bool facesNet) {
    Vec3 towardsNet(0, style_.isPlayer ? 180 : 0, 0);
    Quat goal = FromEuler(facesNet ? towardsNet : Side().rotation);
    // Covers a share of the remaining angle in each frame, so the turn starts fast and eases out.
    Place().SetRotation(Slerp(Place().Rotation(), goal, Time().FrameTime() * turnSpeed));
}

/// The camera is still on its way when he begins to celebrate.
void CourtCharacter::FaceCamera() {
    auto camera = Camera::Main();
    if (!camera) return;
    Vec3 place = camera->Place().Position();
    // Looks at the camera's place at his own height, so that he turns without tilting.
    Place().LookAt({place.x, Place().Position().y, place.z});
}

void CourtCharacter::ShowMoveParticles(bool show) const {
    if (!moveParticles) return;
    // Asks whether the particles are already running, since Move calls this continually and should
    // not restart them.
    if (!show)
        moveParticles->Stop();
    else if (!moveParticles->Emitting())
        moveParticles->Play();
}

void CourtCharacter::OnLateFrame() {
    if (characterLoaded_ && followBall && head && *Ball::Instance)
        head->transform.LookAt((*Ball::Instance)->Place().Position(), {Right(), 0, 0});
}

// Hits.

void CourtCharacter::Windup() {
    // Further calls during the same windup do nothing. The mark is set for serves and dives too,
    // though they return before the pose.
    if (woundUp_ || !Match()) return;
    woundUp_ = true;
    Set(Side().hitBackhand ? "Forehand" : "Backhand", false);
    if (Match()->serving || Side().diveShot) return;
    // A trigger left over from an earlier stroke would release the new windup at once.
    if (anim) anim->ResetTrigger("Release Hit");
    Set("Forehand", true);
    followBall = false;
}

Routine CourtCharacter::EndWindup() {
    // Two frame ends pass before the pose is dropped, which gives the animator time to take up the
    // stroke's trigger while the windup still holds.
    co_await EndOfFrame();
    co_await EndOfFrame();
    Set("Forehand", false);
    Set("Backhand", false);
    woundUp_ = false;
}

void CourtCharacter::HitAnimation(Vec3 velocity, bool serve, Vec3 ballPosition, bool missed) {
    if (Match()) StartRoutine(Hit(velocity, serve, ballPosition, missed));
}

Routine CourtCharacter::Hit(Vec3 velocity, bool serve, Vec3 ballPosition, bool missed) {
    ShowHitVFX();
    if (serve) {
        if (auto flash = SpawnEffect(ballServeVfx, ballPosition)) Destroy(flash, 1);
        Trigger("Serve");
        co_await Seconds(style_.serveHit);
        // The match may have ended during the toss, and the lines below use it unchecked.
        if (!Match()) co_return;
        if (style_.isPlayer) { // its racket leaves a trace at the toss and at the hit
            ShowHitVFX();
            followBall = false;
        }
    } else {
        followBall = false;
        Swing(ballPosition);
    }
    SoundHit(velocity, serve, missed);
    // Has to follow Swing, which still reads this flag to choose the smash.
    if (!style_.isPlayer) Side().overheadShot = false; // or a miss would look like another smash
    co_await FollowBall(serve ? style_.followAfterServe : style_.followAfterHit);
}

void CourtCharacter::Swing(Vec3 ballPosition) {
    const DarizePlayer& side = Side();
    const BallStatus& ball = *Match()->ball;
    // Overhead goes before a dive, so a high ball is smashed even when a dive was planned. Height
    // alone gives the animation; SlamShot also needs the side's flag and a ball that is no crit.
    if (side.overheadShot || ball.position.y > DarizePlayer::overheadHeight) {
        if (side.overheadShot && !ball.critShot) SlamShot();
        Trigger("Overhead slam");
        ResetWindup();
    } else if (side.diveShot) {
        Dive(ballPosition);
    } else {
        Trigger("Release Hit");
        ResetWindup();
    }
}

void CourtCharacter::Dive(Vec3 ballPosition) {
    DarizePlayer& side = Side();
    float distance;
    // Called for the distance that it writes; its answer is not used.
    side.IsInRange(distance);
    Vec3 here = Place().Position();
    Vec3 stand = ballPosition + side.ballHitOffset();
    Vec3 way = Vec3(stand.x, 0, stand.z) - here;
    float length = glm::length(way);
    // He goes at least ballRange towards the ball, even when it is nearer. If the range were 2, a
    // distance of 1 would move him 2 metres and one of 3.5 the full 3.5. Standing exactly on the
    // spot gives no direction, and he stays.
    Vec3 goal = length > 0 ? here + way / length * std::max(distance, DarizePlayer::ballRange) : here;
    CustomLogger::Log(
        Fill("Ball distance: {0}, ball range: {1}, ballHitPosition: {2}, playerHitPosition: {3}, "
             "moveTo: {4}",
             distance, DarizePlayer::ballRange, Show(ballPosition), Show(stand), Show(goal)));
    diving_ = true;
    Tween::Move(this, goal, 0.3)
        .Ease(Ease::InOutQuad)
        .OnStart(WhileAlive(this,
                            [this, goal] {
                                // The simulation is put at the goal when the tween starts, so that
                                // Move finds both in the same place afterwards and doesn't pull
                                // him back.
                                if (Match()) Side().SetPosition(goal);
                            }))
        .OnComplete(WhileAlive(this, [this] { diving_ = false; }));

    Vec3 apart = Match()->ball->position - side.position;
    // Compares the gap along the court with the sideways gap, measured from a point 0.45 metres to
    // his right. With Right() at 1, a ball 1 to the right and 0.6 ahead gives 0.55 against 0.6:
    // forward. One 1 to the left gives 1.45: sideways.
    bool isAhead = std::abs(apart.z) > std::abs(apart.x - 0.45f * Right());
    Trigger(isAhead ? "Dive forward" : right_ ? "Dive right" : "Dive left");
}

void CourtCharacter::SoundHit(Vec3 velocity, bool serve, bool missed) {
    using Type = PlayerSFX::HitType;
    const BallStatus& ball = *Match()->ball;
    if (missed) ShowText("Miss!", missColor, 0);
    if (!playerSfx) return;
    // The first match wins: a miss hides a crit, a crit a slam, a slam a lob. Of the rest, a ball
    // taken before its bounce is a volley, unless it is a serve.
    auto type = [&] {
        if (missed) return Type::Miss;
        if (ball.critShot) return Type::Crit;
        if (ball.slamShot) return Type::Slam;
        if (ball.lobShot) return Type::Lob;
        return serve || ball.bouncedInBounds ? Type::Hit : Type::Volley;
    }();
    constexpr float gentle = 8, hard = 25;
    // Speed is mapped in a straight line: 8 gives 0, 16.5 gives 0.5 and 25 gives 1. A miss has no
    // useful speed and counts as 1.
    float speed = glm::length(velocity), force = missed ? 1 : (speed - gentle) / (hard - gentle);
    bool isHard = !missed && speed > hard;
    // The ball leaves the racket at 0, which is seen a step later.
    float untilContact = std::max(-ball.ballTime, 0.0f) + Clock::FixedStep;
    // With a ballTime of -0.2 the contact is 0.2 seconds and one fixed step away; from 0 on, the
    // step alone remains.
    playerSfx->Hit(type, isHard ? PlayerSFX::HitStrength::Medium : PlayerSFX::HitStrength::Soft, male_, untilContact,
                   force);
}

Routine CourtCharacter::FollowBall(double delay) {
    co_await Seconds(delay);
    // Read after the wait, so a champ who has begun to celebrate meanwhile doesn't look back at
    // the ball.
    followBall = !playingNFTAnimation_;
}

void CourtCharacter::NetHit() {
    if (playerSfx) playerSfx->Hit(PlayerSFX::HitType::Net, PlayerSFX::HitStrength::Soft, male_);
}

void CourtCharacter::Score(bool wonPoint) {
    if (playerSfx) playerSfx->Grunt(male_, wonPoint ? PlayerSFX::GruntType::Score : PlayerSFX::GruntType::Miss);
    // A point can end while he is still wound up, with no stroke to release him.
    ResetWindup();
}

// Effects.

/// What the racket leaves in the air.
void CourtCharacter::ShowHitVFX() {
    std::string racket = RacketEffectOf(Side());
    if (racket.empty() || !gearVFXAssets || !characterModel) return;
    // Fastened to the hand, so that the trace follows the swing.
    if (auto effect = gearVFXAssets->GetVFX(racket, character::VFXCategory::RacketSwing))
        StartRoutine(EndEffect(Instantiate(effect->VFXAsset, characterModel->rightHandPropAttach), 1, true));
}

void CourtCharacter::ShowAbility(const std::string& name, bool isCurse, int fontSize) {
    abilityText->ShowAbility(name, isCurse, fontSize);
    Ref<SceneObject> circle = isCurse ? curseCircleVfx : buffCircleVfx;
    SetVisible(circle, true);
    // The circle belongs to the champ and is used again, so it passes false where the spawned
    // racket effect passes true.
    StartRoutine(EndEffect(circle, 2, false));
}

void CourtCharacter::ShowServeIndicator(bool show) { SetVisible(serveIndicator, show); }

// The end of the match.

std::optional<float> CourtCharacter::PlayNFTAnimation() {
    HideTexts();
    followBall = false;
    playingNFTAnimation_ = true;
    FaceCamera();
    auto options = *CharacterDataHandler::CharacterAnimationOptions;
    if (!anim) return 0;
    if (nftAnimationId_.empty() || !options) {
        Trigger("Win");
        return {};
    }
    // The controller is exchanged first, because the parameters and the trigger below are meant
    // for the menu's one.
    anim->controller = options->menuAnimatorController;
    anim->avatar = options->menuAvatar;
    Set("Idling", false);
    Set("Post_NFT_Idle", false);
    Trigger(nftAnimationId_);
    float animTime = anim->ClipLength(nftAnimationId_, 4);
    if (style_.holdsLastPose) StartRoutine(HoldLastPose(animTime));
    return animTime;
}

void CourtCharacter::Lose() {
    HideTexts();
    Trigger("Lose");
}

void CourtCharacter::HideTexts() {
    encouragingText->Hide();
    abilityText->Hide();
}

Routine CourtCharacter::HoldLastPose(float animTime) {
    // Stops shortly before the end, so that the animator can't leave the clip: 4 seconds give
    // 3.65, and a clip of 0.6 is held at 0.5.
    co_await Seconds(std::max(0.5f, animTime - 0.35f));
    if (anim) anim->speed = 0;
}

}
