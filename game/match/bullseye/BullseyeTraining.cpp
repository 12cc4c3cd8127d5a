/*
 * Runs a match against the ball machine as routines around one record of its standing.
 * PlayPatterns goes through the rounds, and in each one MoveTarget keeps the target moving while
 * SendBotHits aims and feeds one ball after another. Landings come back through the ball's
 * onCollision event, where they are scored and move the goal on. The clock only sets timeOver; the
 * next landing sets gameOver, and both flags make the loops run out. GameOver and Exit end in
 * Complete, which reports the result once.
 */
#include "game/match/bullseye/BullseyeTraining.h"

#include <numeric>

#include "engine/app/Random.h"
#include "engine/scene/Templates.h"
#include "engine/sound/AudioSource.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/common/threading/Timer.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/time/TimeUtility.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/bullseye/BallMachineGunAim.h"
#include "game/match/bullseye/BullseyeDisplay.h"
#include "game/match/bullseye/BullseyeHUD.h"
#include "game/match/bullseye/BullseyeSoloHighscoreToBeatPopup.h"
#include "game/match/players/CourtCharacter.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/PlayerMoveAcceptor.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace match {

namespace {

GameManager& Scene() { return **GameManager::Instance; }

/// Null before and after it.
Ref<GameInstance> Match() {
    // A match that lacks its player or its ball counts as none, so whoever gets a result may use
    // both without a check.
    Ref<GameInstance> match = GameManager::CurrentGame();
    return match && match->player && match->ball ? match : nullptr;
}

/// Also when there is no match any more.
bool BallIsGone() { return !Match() || (!Match()->ball->InPlay() && !*Ball::Instance); }

}

// The start.

void BullseyeTraining::Initialize(const BullseyeMatch& settings, const std::function<void(bool won)>& onComplete,
                                  bool isSoloMode) {
    Ref<GameInstance> match = Match();
    // Nothing is touched in this case, and onComplete isn't kept.
    if (!match) return;
    Owner().SetActive(false); // whatever a match before has left
    matchInfo_ = settings;
    onComplete_ = onComplete;
    // Every member not named here falls back to its default: score 0, no goal shown and all flags
    // off.
    standing_ = {.targetGoals = BullseyeGoals::Current()};
    // The first goal has to be the lowest, as it decides about winning. Without goals both targets
    // stay 0, which any score reaches.
    if (!standing_.targetGoals.empty())
        standing_.initialTargetScore = standing_.currentTargetScore = standing_.targetGoals.front().parameter;
    if (!isSoloMode) IsReadyToPlay = true; // else the popup says so, which may have been quicker than the loading
    cannonYRotationRange_ = GameServices::RemoteConfig().GetInt("cannon_y_rotation_limit", 0);
    // May be null. SendBotHits then turns nothing, and Feed shoots along the machine's own forward
    // axis.
    ballMachineAim_ = ballMachine->GetInChildren<BallMachineGunAim>(true);
    // With currentGoal still at -1 this shows the first goal as a plain one and not as just
    // unlocked.
    CheckAndUpdateGoal();
    // Exit takes this handler off again.
    match->ball->onCollision.Add(this, &BullseyeTraining::OnLanded);

    Owner().SetActive(true);
    SetVisible(bullseyeHolder, true);
    ballMachine->SetActive(true);
    SetVisible(victoryVfx, false);
    if (auto source = Get<AudioSource>()) source->clip = ballThrowerMachineaudio;
    PreparePlayers(*match);
    PrepareHud();
    StartRoutine(PlayPatterns());
    StartRoutine(HideLoadingScreen());
}

void BullseyeTraining::PreparePlayers(GameInstance& match) {
    GameManager& scene = Scene();
    if (scene.environmentManager) scene.environmentManager->SetCourt(matchInfo_.courtIndex);
    scene.opponentHud->SetActive(false);
    if (scene.playerMoveAcceptor) scene.playerMoveAcceptor->SetBullseyeMode();
    match.player->SetServe(false);
    match.player->Ready();
    match.player->SetPosition({0, 0, 12.8f});
    // The machine plays as the opponent of the simulation: it stands where the machine does and is
    // kept from moving.
    match.opponent->SetPosition(ballMachine->transform.Position());
    match.opponent->Ready();
    match.opponent->allowMovement = false;
    // Only a starting value, as Feed draws a new one for each ball.
    match.opponent->characterModelInfoData.Power = matchInfo_.maxBallSpeed;
    // From here on OnFrame watches the connection and PauseGame has an effect.
    gameInProgress_ = true;
    if (scene.opponent) scene.opponent->returnHits = false;
    SetPartEnabled(scene.fingerTrail, true);
    Trigger(scene.hudAnimator, "Show");
}

void BullseyeTraining::PrepareHud() {
    const auto& balls = matchInfo_.ballsPerRound;
    bullseyeDisplay->Initialize();
    // A time of 0 makes the HUD count balls. Their number is the sum over the rounds: 3, 4 and 5
    // give 12.
    bullseyeHud->Initialize(standing_.currentTargetScore, IsTimeBased() ? matchInfo_.totalTime : 0,
                            std::accumulate(balls.begin(), balls.end(), 0));
    bullseyeHud->SetScoreboardVisibility(false);
}

Routine BullseyeTraining::HideLoadingScreen() {
    // The popup may be asked for before or after this point, so the flag is tested first and
    // waited for only if needed.
    if (!HasScoreToBeatPopupShown) co_await Until([this] { return HasScoreToBeatPopupShown; });
    ui::LoadingScreen::HideMmLoading();
}

void BullseyeTraining::ShowHighscoreToBeat(int score) {
    auto object = Instantiate(bullseyeSoloHighscoreToBeatPopup, gamePanel);
    auto popup = object ? object->Get<BullseyeSoloHighscoreToBeatPopup>() : nullptr;
    // Without a popup nothing would raise OnHide, so the rounds are released at once.
    IsReadyToPlay = !popup;
    // Set even if the popup couldn't be made, or the loading screen would stay up.
    HasScoreToBeatPopupShown = true;
    if (!popup) return;
    auto& hidden = *BullseyeSoloHighscoreToBeatPopup::OnHide;
    // The event is static and outlives a single popup. Removing first keeps a second call from
    // subscribing twice.
    hidden.Remove(this, &BullseyeTraining::OnHighscorePopupHidden);
    hidden.Add(this, &BullseyeTraining::OnHighscorePopupHidden);
    popup->ShowPopup(score, 1, 2);
}

void BullseyeTraining::OnHighscorePopupHidden() {
    BullseyeSoloHighscoreToBeatPopup::OnHide->Remove(this, &BullseyeTraining::OnHighscorePopupHidden);
    IsReadyToPlay = true;
}

Ref<BotPlay> BullseyeTraining::BallMachine() const { return ballMachine ? ballMachine->Get<BotPlay>() : nullptr; }

// The goals.

void BullseyeTraining::CheckAndUpdateGoal() {
    const auto& goals = standing_.targetGoals;
    if (goals.empty()) return;
    // Relies on goals in ascending order. A score equal to a goal has reached it: with goals 50
    // and 100, a score of 50 leads to 100. A hit that passes several goals shows only the next
    // open one.
    auto next = std::ranges::find_if(goals, [&](const auto& goal) { return goal.parameter > standing_.score; });
    // currentGoal and currentTargetScore keep the last goal, so later hits still have a target for
    // the bar.
    if (next == goals.end()) {
        CustomLogger::Log("BullseyeTraining", "No next goal found!");
        bullseyeHud->AllGoalsAchieved();
        return;
    }
    int index = static_cast<int>(next - goals.begin());
    // ScoreHit asks after each hit, and most hits needn't change the goal shown.
    if (index == standing_.currentGoal) return;
    standing_.currentTargetScore = next->parameter;
    // The last argument is true once an earlier goal has been shown, which means that one has now
    // been reached.
    bullseyeHud->SetReward(next->parameter, next->rewardsList, standing_.currentGoal >= 0);
    bullseyeHud->UpdateProgress(standing_.score, next->parameter, true);
    standing_.currentGoal = index;
}

// The rounds.

/// Until the time is over all rounds but the first are played again and again.
Routine BullseyeTraining::PlayPatterns() {
    // A match that needn't wait for the popup gets three seconds. After the popup one is enough,
    // as the player has already had time to look.
    if (IsReadyToPlay) {
        co_await Seconds(3);
    } else {
        co_await Until([this] { return IsReadyToPlay; });
        co_await Seconds(1);
    }
    int rounds = static_cast<int>(matchInfo_.ballsPerRound.size());
    // The body advances the round itself, because it may also jump back. Without rounds the match
    // goes straight to its end.
    for (int round = 0; round < rounds && !standing_.gameOver;) {
        standing_.lastRoundTime = TimeUtility::GetServerTime();
        // Once the time is over, the rounds that remain are passed over without being played.
        if (!standing_.timeOver) co_await PlayRound(round);
        // With three rounds, finishing round 2 makes round 3 and sets it back to 1, so rounds 1
        // and 2 repeat. A single round repeats as round 0. By ball count timerStarted stays false,
        // and the last round is the end.
        bool again = ++round == rounds && standing_.timerStarted && !standing_.timeOver;
        if (again) round = std::min(1, rounds - 1);
    }
    moveRoutine_.Stop();
    co_await RealSeconds(2);
    // Measured against the lowest goal, not against the one shown at the moment.
    GameOver(standing_.score >= standing_.initialTargetScore);
}

Routine BullseyeTraining::PlayRound(int round) {
    bullseyeDisplay->AnimateCircle(true);
    SetVisible(waypointLineRenderer, true);
    // MoveTarget never returns while it has waypoints. Without stopping it, the last round's
    // routine would go on pulling at the same target.
    moveRoutine_.Stop();
    StartRoutine(moveRoutine_, MoveTarget(Waypoints(round)));
    PlayMachineSound(true);
    if (round == 0) {
        co_await Seconds(1);
        // Shows the full count before the first ball is sent.
        CountBall();
    }
    co_await SendBotHits(matchInfo_.ballsPerRound[static_cast<size_t>(round)]);
    PlayMachineSound(false);
    SetVisible(waypointLineRenderer, false);
    bullseyeDisplay->AnimateCircle(false);
    co_await Seconds(0.5);
}

void BullseyeTraining::PlayMachineSound(bool play) {
    auto source = Get<AudioSource>();
    if (!source) return;
    source->loop = true;
    // Read anew at each start, so a changed setting counts from the next round. A volume of 0.7
    // becomes 0.7 / 3.5 = 0.2.
    source->volume = AudioManager::Instance()->GetSFXVolume() / BallMachineAudioNormalizer;
    play ? source->Play() : source->Stop();
}

// The ball machine.

bool BullseyeTraining::BotMayHit() const { return BallIsGone() && !Match()->player->moving && !isGamePaused_; }

Routine BullseyeTraining::SendBotHits(int count) {
    // Only a ball that was really fed raises the count. Each interrupted try comes back here,
    // where the match and the flags are tested again.
    for (int sent = 0; sent < count && Match() && !standing_.timeOver && !standing_.gameOver;) {
        if (!BotMayHit()) {
            co_await Until(&BallIsGone);
            continue;
        }
        co_await Seconds(1);
        // The player may have started to move during the second of waiting, in which case the try
        // starts over before the barrel turns.
        if (!Match() || Match()->player->moving || standing_.gameOver) continue;
        // Whole degrees to both sides of straight ahead. A limit of 10 asks for Range(-10, 11),
        // the extra one being there to keep 10 itself within reach.
        int yaw = Chance().Range(-cannonYRotationRange_, cannonYRotationRange_ + 1);
        cannonRotation_ = {CANNON_X_ROTATION, static_cast<float>(yaw), 0};
        if (ballMachineAim_) ballMachineAim_->UpdateRotation(cannonRotation_);
        // Gives the player a second to see where the barrel points before the ball comes.
        co_await Seconds(1);
        if (!Match()) co_return;
        Feed();
        if (standing_.gameOver) co_return;
        // The pause lies only between balls. The wait below also applies to the last one, so a
        // round doesn't end while its ball is still in play.
        if (++sent < count) co_await Seconds(5);
        co_await Until(&BallIsGone);
    }
}

void BullseyeTraining::Feed() {
    Vec3 direction = ballMachineAim_ ? ballMachineAim_->GetCannonDirection() : ballMachine->transform.Forward();
    // Has to be set before the hit below, so that this ball goes out with its own speed.
    Match()->opponent->characterModelInfoData.Power = Chance().Range(matchInfo_.minBallSpeed, matchInfo_.maxBallSpeed);
    if (auto machine = BallMachine()) machine->TargetPracticeHit(HIT_HEIGHT, direction, cannonRotation_.y);
    CountBall();
    // The clock starts with the first ball, so the wait before it costs no time, and timerStarted
    // keeps later balls from starting it again.
    if (IsTimeBased() && !standing_.timerStarted && !standing_.timeOver) StartTimer();
}

/// Shows the balls that were left before: one count ahead of the first ball makes up for it.
void BullseyeTraining::CountBall() {
    // Passes the old value and lowers it afterwards. From 12, the count ahead shows 12 and the
    // first ball then shows 11.
    if (!IsTimeBased()) bullseyeHud->UpdateDarizeBall(bullseyeHud->TotalDarizeShot--);
}

void BullseyeTraining::StartTimer() {
    standing_.timerStarted = true;
    // Each tick subtracts the present from this fixed end, so uneven ticks can't add up to an
    // error.
    double end = Time().realTime + matchInfo_.totalTime;
    auto tick = [this, end] { bullseyeHud->UpdateTimer(static_cast<float>(end - Time().realTime)); };
    auto over = [this] {
        CustomLogger::Log("BullseyeTraining", "TimeUp!");
        // Doesn't end the match by itself: a ball in flight may still land and score, and no
        // further one is sent.
        standing_.timeOver = true;
        bullseyeHud->TimeUp();
    };
    timer_ = Timer::Get();
    timer_->StartTimer(matchInfo_.totalTime, false, WhileAlive(this, tick), WhileAlive(this, over));
}

// The target.

/// A pattern that the scene doesn't know is replaced by its first one.
std::vector<Vec3> BullseyeTraining::Waypoints(int round) const {
    if (movePatterns.empty()) return {};
    const auto& sequence = matchInfo_.bullsEyeSequence;
    // The sequence starts over when it is shorter than the rounds: of three names, round 4 takes
    // the one at index 1.
    std::string name = sequence.empty() ? "" : ToLower(sequence[static_cast<size_t>(round) % sequence.size()]);
    auto found = std::ranges::find(movePatterns, name, [](const auto& one) { return ToLower(one.patternName); });
    const auto& pattern = found == movePatterns.end() ? movePatterns.front() : *found;
    std::vector<Vec3> waypoints;
    pattern.positionHolder->EachChild(
        [&](const SceneObject& waypoint) { waypoints.push_back(waypoint.transform.Position()); });
    return waypoints;
}

Routine BullseyeTraining::MoveTarget(std::vector<Vec3> waypoints) {
    if (waypoints.empty()) co_return;
    if (waypointLineRenderer) {
        waypointLineRenderer->points = waypoints;
        // Lifts only the line's copy of the points, so that it lies above the ground while the
        // target keeps to the real ones.
        for (Vec3& point : waypointLineRenderer->points) point.y += 0.1f;
    }
    int count = static_cast<int>(waypoints.size());
    bullseyeDisplay->SetPosition(waypoints.front());
    // The index stays one ahead of the waypoint being approached. The remainder keeps a single
    // waypoint at 0 instead of reading past the end.
    targetIndex_ = 1 % count;
    while (true) {
        float seconds = 0;
        if (!isGamePaused_) {
            seconds =
                bullseyeDisplay->SetTarget(waypoints[static_cast<size_t>(targetIndex_)], matchInfo_.bullseyeSpeed);
            targetIndex_ = (targetIndex_ + 1) % count;
        }
        // Sleeps for as long as SetTarget says the way takes. During a pause, or when there is no
        // way to go, it looks again every tenth of a second; without that minimum the loop would
        // spin.
        co_await RealSeconds(seconds > 0 ? seconds : 0.1f);
    }
}

// What the player hits.

void BullseyeTraining::OnLanded(BallState, bool playerHit, Vec3 point) {
    if (playerHit) ScoreLanding(point);
    // Comes after the scoring so that the last ball still counts. Any landing will do, also one
    // that isn't from the player's hit.
    if (standing_.timeOver) standing_.gameOver = true;
}

void BullseyeTraining::ScoreLanding(Vec3 point) {
    // Below zero means that no ring was hit. Such a landing still adds a 0 to BullsEyeScore, which
    // gets one entry for each landing of the player's.
    int ring = bullseyeDisplay->GetHitPosition(point);
    bool isHit = ring >= 0;
    Clip sound = bullseyeMiss;
    if (isHit)
        sound = ScoreHit(ring);
    else
        Match()->BullsEyeScore.push_back(0);
    // Set only now, because ScoreHit needs to know how the landing before went.
    standing_.prevHit = isHit;
    // The server's clock gives seconds and the host gets thousandths: 12 seconds after the round
    // began are passed as 12000.
    if (auto host = *gameInteraction::PellmarGame::instance)
        host->AddPlayedRoundTime(static_cast<double>(TimeUtility::GetServerTime() - standing_.lastRoundTime) * 1000);
    AudioManager::Instance()->PlaySfxType(sound, false);
}

/// Answers how it sounds.
BullseyeTraining::Clip BullseyeTraining::ScoreHit(int ring) {
    constexpr Color textColor(0x20 / 255.0f, 0xAF / 255.0f, 1, 1);
    constexpr int textSize = 120;
    GameInstance& match = *Match();
    // Rings 0, 1 and 2 give 30, 20 and 10 points.
    int points = 30 - 10 * ring;
    if (auto champ = Scene().playerView.As<CourtCharacter>())
        champ->encouragingText->ShowText(ToText(points), textColor, textSize, 0);
    // This sum decides about goals and winning, while playerPoints carries the same points into
    // the match. Both must grow together.
    standing_.score += points;
    match.player->playerPoints += points;
    if (ring == 0) ++match.BullseyeCenterHitCount;
    // Runs before CheckAndUpdateGoal, so the bar first moves towards the old goal, even when this
    // hit has just reached it.
    bullseyeHud->UpdateProgress(standing_.score, standing_.currentTargetScore, true);
    match.BullsEyeScore.push_back(points);
    CheckAndUpdateGoal();

    if (ring == 0) Scene().visitors->Cheer(true, 3.5f);
    // The centre keeps its own sound. Elsewhere a hit right after another one sounds as a series.
    if (ring > 0 && standing_.prevHit) return ConsecutiveHit;
    auto index = static_cast<size_t>(ring);
    // A ring without a sound of its own gives a null clip.
    return index < bullseyeHits.size() ? bullseyeHits[index] : nullptr;
}

// The end.

void BullseyeTraining::GameOver(bool win) {
    if (win) {
        Scene().visitors->Cheer(false, 15);
        SetVisible(victoryVfx, true);
    } else {
        Scene().visitors->Disbelief();
    }
    AudioManager::Instance()->PlaySfxType(win ? winGame : loseGame, true);
    Complete(win);
}

void BullseyeTraining::Exit() {
    // The match may already be gone, as when OnFrame calls this, and its ball with it.
    if (Ref<GameInstance> match = Match()) match->ball->onCollision.Remove(this, &BullseyeTraining::OnLanded);
    bullseyeHud->Owner().SetActive(false);
    Scene().opponentHud->SetActive(true);
    for (const auto& part : {exitButton, Ref(&Owner()), bullseyeHolder, ballMachine}) SetVisible(part, false);
    bullseyeDisplay->Cleanup();
    // If GameOver has already reported, the callback is used up and this tells nobody a second
    // time.
    Complete(standing_.score >= standing_.initialTargetScore);
}

/// The match that follows runs on game time, so no pause may outlast this one.
void BullseyeTraining::Complete(bool won) {
    gameInProgress_ = false;
    SetPaused(false);
    // The callback is taken out before it is called. It can't run twice, and if it starts another
    // match, the callback set by that one isn't wiped out.
    if (auto tell = std::exchange(onComplete_, nullptr)) tell(won);
}

void BullseyeTraining::OnDisabled() {
    // Otherwise the clock could still announce the end of the time to a match that is no longer
    // shown.
    if (timer_) timer_->EndTimer();
    SetPaused(false);
}

// Pauses.

void BullseyeTraining::OnFrame() {
    Ref<GameInstance> match = Match();
    if (!match) { // over, or left by the host
        // Dropped before Exit, so that a match that has vanished reports no result.
        onComplete_ = nullptr;
        Exit();
    } else if (gameInProgress_) {
        match->NoticeNetworkReturn();
        // Equal values are the mismatch here: connected but paused, or cut off but still running.
        // Only then is there something to change.
        if (match->networkConnected == isGamePaused_) PauseGame(!match->networkConnected);
    }
}

void BullseyeTraining::PauseGame(bool pause) {
    Ref<GameInstance> match = Match();
    // A wish to go on is refused while the connection is down, since OnFrame would pause again at
    // once.
    if (!gameInProgress_ || !match || (!pause && !match->networkConnected)) return;
    if (!pause && isGamePaused_ && targetIndex_ > 0) --targetIndex_; // on to where it was going
    SetPaused(pause);
}

void BullseyeTraining::SetPaused(bool paused) {
    // The time scale belongs to the whole game. Leaving early lets Complete and OnDisabled call
    // this freely without overwriting a scale that wasn't set here.
    if (paused == isGamePaused_) return;
    isGamePaused_ = paused;
    Time().timeScale = paused ? 0 : 1;
}

}
