/*
 * Turns the local player's touches into shots and walks. OnFrame follows the finger through the
 * states of swipe_: pressed, moving, then released with its length and duration measured.
 * OnFixedStep compares the ball with the champ's reach. A swipe released in range is sent at once;
 * otherwise, outside practice, the champ runs to the planned contact, and the fixed step sends the
 * shot when the ball comes. Both paths share swipe_, ballHitPosition_, ballHitTime_ and hitSent_,
 * and HitAnimation sets swipe_ back to None. Much of the code needs a complete match, so the two
 * entry points check Plays first.
 */
#include "game/match/scene/Player.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/render/Camera.h"
#include "engine/tween/Tween.h"
#include "engine/ui/HitTest.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/Effects.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/PlayerMoveAcceptor.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

constexpr double quickFrame = 1.0 / 60;

double Now() { return Time().GameTime(); }

bool IsShown(const Ref<Animator>& animator, const char* name) { return animator && animator->GetBool(name); }

void Show(const Ref<Animator>& animator, const char* name, bool show) {
    if (animator && animator->GetBool(name) != show) animator->SetBool(name, show);
}

}

GameManager& Player::Scene() const { return **GameManager::Instance; }
DarizePlayer& Player::Side() const { return *Match()->player; }

// Player, opponent and ball all exist in a match returned from here, so callers need to check only
// the match itself.
Ref<GameInstance> Player::Match() const {
    Ref<GameInstance> match = GameManager::CurrentGame();
    return match && match->player && match->opponent && match->ball ? match : nullptr;
}

bool Player::Plays() const { return Match() && Scene().player == this && Scene().playerView->Loaded(); }

// Every frame.

void Player::OnFrame() {
    if (!Plays() || !Match()->matchInProgress) return;
    if (accuracyFill) accuracyFill->fillAmount = Side().inaccuracy / Side().maxInaccuracy();
    bool isMoving = Side().allowMovement && Side().currentSpeed > 0;
    if (isMoving && !std::exchange(wasMoving_, isMoving)) playerWasInRange = false;
    wasMoving_ = isMoving;
    ShowStamina();
    if (Side().serving) FollowServe();
    if (TakesTouches()) CheckSwipe();
    // Only a shot that waits for the ball keeps its line.
    if (Input::Current->Released() && swipe_ != Swipe::Released && Scene().fingerTrail) Scene().fingerTrail->Hide();
}

// The comparison is with the value last shown, not that of the last frame, so slow changes add up
// until they show: from 0.50, 0.505 is skipped and 0.515 is drawn.
void Player::ShowStamina() {
    float stamina = Side().energy / DarizePlayer::fullEnergy;
    if (std::abs(stamina - lastStamina_) <= 0.01f) return;
    lastStamina_ = stamina;
    Scene().playerHud->SetStamina(stamina, true);
}

void Player::FollowServe() {
    Scene().cameraMovement->StartMoving();
    if (gamePanel && !gamePanel->ActiveSelf()) {
        Trigger(startPanel, "Hide");
        gamePanel->SetActive(true);
    }
    SetVisible(scoreTexts, true);
}

// A match against a person takes touches only in the normal and battle modes and with a network; a
// bot match takes them regardless.
bool Player::TakesTouches() const {
    if (MatchSetup::Current->botMatch) return true;
    bool isMatch = Match()->gameMode == GameMode::Normal || Match()->gameMode == GameMode::Battle;
    return isMatch && Device::Current->reachability != Reachability::NotReachable;
}

// What the finger does.

bool Player::CanHit() const {
    const BallStatus& ball = *Match()->ball;
    return ball.ballState == BallState::UNSERVED || (ball.InPlay() && !ball.playerHit);
}

// While the ball is neither in play nor waiting to be served, the finger is ignored except in
// practice. A release counts only while swipe_ says the finger is down, so lifting it after
// HitAnimation has ended the swipe does nothing.
void Player::CheckSwipe() {
    const Input& input = *Input::Current;
    bool isPlayed = Match()->ball->InPlay() || Match()->ball->ballState == BallState::UNSERVED;
    if (!isPlayed && !Match()->practiceGame()) {
        hitSent_ = Side().tappedMove = false;
        return;
    }
    if (input.Pressed())
        Press();
    else if (input.Released() && (swipe_ == Swipe::Pressed || swipe_ == Swipe::Moving))
        Release();
    else if (input.Held() && CanHit())
        Hold();
}

void Player::Press() {
    if (ShouldRejectTap()) return;
    // Drops a released shot that still waits for the ball, since the new touch replaces it. The
    // finger trail stays for the new touch.
    ResetShot(false);
    swipe_ = Swipe::Pressed;
    startScreenPos_ = Input::Current->Position();
    startTime_ = Now();
    hitSent_ = false;
}

void Player::Hold() {
    Side().tappedMove = false;
    endDragPosition_ = Input::Current->Position();
    // While serving, pulling the finger back to a smaller y than it started at cancels the swipe.
    // ResetShot leaves the touch pressed, so it can become a new swipe without being lifted.
    if (Side().serving && endDragPosition_.y < startScreenPos_.y) {
        ResetShot(true);
        return;
    }
    if (swipe_ == Swipe::Moving)
        HoldPastTheBall();
    else if (swipe_ == Swipe::Pressed && HasMoved())
        BeginSwipe();
}

/// The ball waits a moment for a finger that is still swiping, then the shot goes as it is.
void Player::HoldPastTheBall() {
    BallStatus& ball = *Match()->ball;
    if (!ball.InPlay() || ball.continueToCollision || ball.position.z <= Side().position.z - 0.5f) return;
    // Zero means that the wait hasn't begun. The limit counts from the start of the swipe, not
    // from the pause, so a swipe that is already long gets little or no extra time.
    if (waitingForHitRelease_ == 0) {
        waitingForHitRelease_ = startTime_ + DarizePlayer::maxSwipeDuration;
        ball.motionPaused = true;
    } else if (Now() > waitingForHitRelease_) {
        MeasureSwipe();
        ballHitTime_ = ball.ballTime;
        ComputeShot(ball.position, true);
        SendHit();
    }
}

void Player::BeginSwipe() {
    const BallStatus& ball = *Match()->ball;
    // A swipe is refused when the ball in play is already past the champ, or when the other side
    // is to serve. The touch stays pressed, so Hold asks again while the ball can be hit.
    bool isLate = ball.InPlay() && ball.position.z > Side().position.z;
    if (isLate || (ball.ballState == BallState::UNSERVED && !Side().serving)) {
        ResetShot(true);
        return;
    }
    swipe_ = Swipe::Moving;
    waitingForHitRelease_ = 0;
    // A long frame shows late that the finger moves: the swipe would count as a shorter and harder one.
    startTime_ = Now() - std::max(0.0, Time().FrameTime() - quickFrame);
    (*NetworkManager::Instance)->SwipeStarted(true);
    if (!indicator || IsShown(indicator, "Active")) return;
    indicator->SetBool("Active", true);
    if (!powerIndicatorFill) return;
    powerIndicatorFill->fillAmount = 1;
    Tween::To(powerIndicatorFill, &Image::fillAmount, 0.1f, DarizePlayer::maxSwipeDuration).Delay(0.05);
}

void Player::Release() {
    endDragPosition_ = Input::Current->Position();
    if (swipe_ == Swipe::Pressed && CanHit() && HasMoved()) { // a flick between two frames
        BeginSwipe();
        // A press and release with no swipe seen between them count as one full frame. At 60
        // frames a second the start set by BeginSwipe would be now, and the swipe would last no
        // time.
        startTime_ = Now() - Time().FrameTime();
    }
    // Cleared before the branches, so ResetShot doesn't take the finger for one still down and
    // leave it pressed.
    bool isSwipe = std::exchange(swipe_, Swipe::None) == Swipe::Moving;
    if (Side().serving && endDragPosition_.y < startScreenPos_.y)
        ResetShot(true);
    else if (isSwipe)
        ReleaseSwipe();
    else
        Tap();
}

/// The swipe is over: what it was is kept for the shot.
void Player::MeasureSwipe() {
    swipe_ = Swipe::Released;
    waitingForHitRelease_ = 0;
    dragTime_ = static_cast<float>(Now() - startTime_);
    // The order matters when a point has no ground below it: the end then takes the start's point,
    // because GetWorldTouchPosition falls back to the last one found.
    startWorldPos_ = GetWorldTouchPosition(startScreenPos_);
    endWorldPos_ = GetWorldTouchPosition(endDragPosition_);
}

void Player::ReleaseSwipe() {
    GameInstance& match = *Match();
    Side().tappedMove = false;
    if (!Side().serving && (!match.ball->InPlay() || match.ball->playerHit)) return;
    MeasureSwipe();
    bool inRange = IsShown(rangeCircle, "Show");
    // FindBallHitPosition also plans ballHitTime_, except for a serve. Out of range the shot is
    // only a forecast: dragTime_ stays as measured, since CanHitBall computes the shot again at
    // the contact and adjusts the time there.
    ComputeShot(FindBallHitPosition(), inRange);
    Tween::Kill(powerIndicatorFill);
    if (!match.practiceGame()) {
        Vec3 offset = Side().ballHitOffset();
        Vec3 stand(ballHitPosition_.x + offset.x, 0, ballHitPosition_.z + offset.z);
        match.SetPlayerTarget(stand, true, Side().energy);
        (*NetworkManager::Instance)->SetManualTarget(stand, true, Side().energy);
    }
    if (inRange) SendHit();
}

void Player::Tap() {
    if (ShouldRejectTap()) return;
    ResetShot(true);
    GameInstance& match = *Match();
    const BallStatus& ball = *match.ball;
    // Walking by tap is open before a serve, after the player's own hit and in practice. While the
    // opponent's ball comes, a tap moves nobody; the champ then runs by a swipe.
    bool isFree = ball.ballState == BallState::UNSERVED || (ball.InPlay() && ball.playerHit) || match.practiceGame();
    auto camera = Camera::Main();
    if (!Side().allowMovement || !isFree || Scene().resetting || !camera) return;
    auto hit = Physics::Current->CastRay(camera->ScreenToRay(endDragPosition_), 50, tapLayerMask);
    if (!hit) return;
    Vec3 target(hit->point.x, 0, hit->point.z);
    (*NetworkManager::Instance)->SetManualTarget(target, true, Side().energy);
    match.SetPlayerTarget(target, true, Side().energy);
    Side().tappedMove = true;
    if (auto marker = SpawnEffect(positionTapMarker, target)) Destroy(marker, 1);
}

bool Player::ShouldRejectTap() const {
    return std::ranges::any_of(HitsAt(Input::Current->Position()),
                               [this](const TouchHit& hit) { return hit.object->layer == nonTappableUiLayer; });
}

void Player::ResetShot(bool hideFingerTrail) {
    bool isDown = swipe_ == Swipe::Pressed || swipe_ == Swipe::Moving;
    swipe_ = isDown ? Swipe::Pressed : Swipe::None;
    ballHitTime_ = 0;
    if (Scene().trajectoryDisplay) Scene().trajectoryDisplay->Hide();
    if (hideFingerTrail && Scene().fingerTrail) Scene().fingerTrail->Hide();
    Show(indicator, "Active", false);
}

// The ball comes.

void Player::OnFixedStep() {
    if (Plays() && !Match()->paused) CheckBallRange();
}

void Player::CheckBallRange() {
    GameInstance& match = *Match();
    BallStatus& ball = *match.ball;
    float distance;
    bool inRange = Side().IsInRange(distance);
    bool comesNearer = distance < std::exchange(ballDistance_, distance);
    playerWasInRange |= inRange;
    bool isUnserved = ball.ballState == BallState::UNSERVED || Scene().opponentWaitForServeTimeout;
    bool serveReady = Side().serving && ball.ballState != BallState::WAITINGFORPLAYERSTOHOME && isUnserved;
    bool isBehind = ball.position.z > Side().position.z;
    // He may still reach a ball that flies high above him, or that he runs towards.
    bool isGone = isBehind && !comesNearer && ball.position.y < DarizePlayer::maxHitHeight;
    if (inRange || serveReady) {
        CanHitBall();
    } else if (IsShown(rangeCircle, "Show")) {
        Show(rangeCircle, "Show", false);
        Scene().playerView->ResetWindup();
        if (match.tutorialGame() && isBehind) StartRoutine(JudgeShot(false, 0));
    } else if (!match.practiceGame() && isGone && !hitSent_ && distance < DarizePlayer::ballRange + 1.5f &&
               ball.InPlay() && !Side().serving && (swipe_ == Swipe::Moving || swipe_ == Swipe::Released)) {
        // A swipe at a ball that has gone by becomes a swing at the air. HitAnimation sets swipe_
        // to None, so the next step doesn't swing again.
        HitAnimation(Vec3(0), true);
    }
    PauseBall(inRange);
}

/// A ball that has reached the planned contact waits there for the shot.
void Player::PauseBall(bool inRange) {
    BallStatus& ball = *Match()->ball;
    if (ball.playerHit) return;
    // A ballHitTime_ of 0 means that no contact is planned, and pauses nothing. Out of reach, a
    // paused ball is let go, so it doesn't hang where the champ can't hit it.
    if (inRange && ballHitTime_ != 0 && ballHitTime_ <= ball.ballTime)
        ball.motionPaused = true;
    else if (!inRange && ball.motionPaused)
        ball.motionPaused = false;
}

void Player::CanHitBall() {
    GameInstance& match = *Match();
    const BallStatus& ball = *match.ball;
    if (!IsShown(rangeCircle, "Show")) {
        Show(rangeCircle, "Show", true);
        bool isNew = ReaderWriter::GetInt("Match") == 0 && !Side().serving && swipeLabelCount_ <= 1;
        if (isNew && swipeLabel) {
            swipeLabel->SetTrigger("Play");
            ++swipeLabelCount_;
        }
    }
    if (!match.serving && !Side().moving) Scene().playerView->Windup();

    if (swipe_ != Swipe::Released || ball.playerHit || hitSent_) return;
    // The champ may still be on its way: to where a serve comes, or back from the net.
    Vec3 away = ballHitPosition_ - Side().position;
    bool isReached = glm::length(Vec2(away.x, away.z)) <= DarizePlayer::ballRange && away.z < DarizePlayer::rangeBehind;
    // The planned contact can't be reached from where the champ stands now, so a new one is sought
    // from there.
    if (!Side().serving && !isReached) ballHitPosition_ = FindBallHitPosition();
    // The planned time isn't the only sign: the shot also goes when the ball is level with the
    // champ's hitting place or has sunk to the contact height.
    bool hasCome = ball.ballTime >= ballHitTime_ || ball.position.z >= Side().ballHitPosition().z ||
                   ball.position.y <= ballHitPosition_.y;
    if (!hasCome) return;
    ComputeShot(ballHitPosition_, true);
    SendHit();
}

// Takes the ball's own position when it is in reach, else the point that GetInRangePosition finds.
// A zero vector means there is no such point, and the champ's usual hitting place stays. For a
// serve ballHitTime_ is left alone.
Vec3 Player::FindBallHitPosition() {
    const BallStatus& ball = *Match()->ball;
    Vec3 place = Side().ballHitPosition();
    if (!Side().serving) {
        float distance;
        Vec3 reachable = Side().IsInRange(distance) ? ball.position : Side().GetInRangePosition();
        ballHitTime_ = ball.ballTime;
        if (reachable != Vec3(0)) {
            place = reachable;
            if (ball.trajectory) ballHitTime_ = ball.trajectory->GetBallTime(place);
        }
    }
    // Raises low contacts: with a minimum of 2, a ball at height 0.8 is hit at 2.
    place.y = std::max(place.y, minHitHeight);
    return place;
}

// The shot.

float Player::SwipeInches() const { return glm::distance(endDragPosition_, startScreenPos_) / Screen::Current->dpi; }

// Needs the values that MeasureSwipe stores. The contact may come back moved, and dragTime_ is
// overwritten only on request, because a later call would then start from the adjusted time.
void Player::ComputeShot(Vec3 ballPosition, bool updatesDragTime) {
    auto shot = Side().GetDragVelocityWithNetCheat(Side().position, ballPosition, {startWorldPos_, endWorldPos_},
                                                   dragTime_, SwipeInches(), false);
    ballHitPosition_ = shot.startBallPosition;
    if (updatesDragTime) dragTime_ = shot.adjustedSwipeTime;
    if (shot.trajectory) ShowTrajectory(*shot.trajectory);
}

void Player::ShowTrajectory(const Trajectory& flight) {
    if (!Scene().trajectoryDisplay) return;
    auto first = flight.positions.begin();
    // The line ends at the first bounce: a bounce at step 30 gives the 31 points 0 to 30, and a
    // flight without one gives none. The limit below keeps the copy within the recorded positions.
    int contact = flight.bouncePositions.empty() ? 0 : flight.bouncePositions.front().step + 1;
    std::vector<Vec3> points(first, first + std::min<ptrdiff_t>(contact, std::ssize(flight.positions)));
    float distance = Side().GetTargetDistance(ballHitPosition_, SwipeInches());
    Scene().trajectoryDisplay->Show(std::move(points), flight.hitPoint(),
                                    Side().GetAccuracy(ballHitPosition_, dragTime_, distance));
}

void Player::SendHit() {
    GameInstance& match = *Match();
    // hitSent_ stays false on this return, so CanHitBall tries again in a later step.
    if (match.processCollisionInProgress || match.ball->continueToCollision) return;
    ++Side().BallHitCount;
    hitSent_ = true;
    if (ballHitTime_ <= match.ball->ballTime) match.ball->motionPaused = true;
    (*NetworkManager::Instance)
        ->HitBallNew(Side().position, ballHitPosition_, {startWorldPos_, endWorldPos_}, dragTime_, SwipeInches(), true,
                     ballHitTime_, Side().inaccuracy, Side().hitBackhand);
    const BallStatus& ball = *match.ball;
    if (!match.tutorialGame() || !ball.playerHit || !ball.trajectory) return;
    bool isGood = match.ball->IsInBounds(ball.trajectory->hitPoint(), false, !match.playerRightPosition, match.serving);
    StartRoutine(JudgeShot(isGood, isGood ? 0.1 : 0.3));
}

/// In lessons the crowd tells how each shot went.
Routine Player::JudgeShot(bool isGood, double delay) {
    co_await Seconds(delay);
    if (isGood)
        Scene().visitors->Cheer(false, 3.5f);
    else
        Scene().visitors->Disbelief();
    Scene().environmentSfx->TutorialHit(isGood);
}

void Player::HitAnimation(Vec3 velocity, bool missed) {
    if (Scene().playerMoveAcceptor && Match()->gameMode != GameMode::Bullseye)
        Scene().playerMoveAcceptor->UpdateTouchable(false, false, false);
    if (Scene().fingerTrail) Scene().fingerTrail->Hide();
    Show(indicator, "Active", false);
    swipe_ = Swipe::None;
    missedLastShot = missed;
    // The serve flag is read now and handed over, because it may change while Swing waits.
    StartRoutine(Swing(velocity, missed, Side().serving));
}

/// A serve is struck a little after its animation began.
Routine Player::Swing(Vec3 velocity, bool missed, bool serves) {
    Scene().playerView->HitAnimation(velocity, serves, Match()->ball->position, missed);
    if (serves) co_await Seconds(0.29);
    // Fetched again after the wait, during which the match may have ended.
    Ref<GameInstance> match = Match();
    if (!match) co_return;
    match->isPlayerFirstServed = true;
    ballHitTime_ = 0;
    // A ball marked as both counts as a crit shot only, and a miss counts as neither.
    if (!missed && match->ball->critShot)
        ++match->CritShotCount;
    else if (!missed && match->ball->slamShot)
        ++match->SlamShotCount;
    Scene().cameraMovement->Shake(0.12f, 0.125f, 0.2f);
    if (serves) Scene().cameraMovement->Shake(0.12f, 0.125f, 0);
}

// Without a camera, or where the ray misses the ground, the last point found is returned, which is
// zero at first.
Vec3 Player::GetWorldTouchPosition(Vec2 screenPosition) {
    auto camera = Camera::Main();
    auto ground = camera ? camera->ScreenToRay(screenPosition).Meet({0, 1, 0}) : std::nullopt;
    if (ground) lastPosition_ = *ground;
    return lastPosition_;
}

}
