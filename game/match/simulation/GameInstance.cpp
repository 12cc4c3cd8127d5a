/*
 * Runs a match from its preparation to its end, on a server, on a phone alone or on a networked
 * phone. PrepareMatch builds the sides and the ball, StartMatch opens play, and Tick then moves
 * the ball, watches pings and serve deadlines, and hands time-outs to the officiating. Messages
 * from outside mostly just set fields, such as a reported contact, that the next Tick acts on.
 * `networkConnected` and each side's `networkResponsive` hold the deadlines back while somebody is
 * out of reach. PrepareMatch must come before StartMatch, since a running Tick uses both sides
 * unchecked.
 */
#include "game/match/simulation/GameInstance.h"

#include "engine/app/Clock.h"
#include "engine/device/Device.h"
#include "engine/routine/Routines.h"
#include "engine/text/Parse.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/time/TimeUtility.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/CourtOption.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/IMatchSession.h"
#include "game/match/simulation/MatchView.h"
#include "game/messaging/LSMessageService.h"

namespace match {

namespace {

constexpr float dt = Clock::FixedStep;

/// Of the serve and the run home, by what kind of machine counts them.
constexpr double clientServeTime = 10, serverServeTime = 12.5, homeTime = 10;
/// A phone waits 20 seconds for the back end's word that a match begins, and then shows who plays. In a battle it shows
/// the score before each serve.
constexpr double timeToBegin = 45;

// One view shared by every match that was given none, so calls through `view` need no null check.
MatchView& NoView() {
    static MatchView view;
    return view;
}

// Deadlines are stored as absolute times on this clock; 0 means that none is set.
double Now() { return Time().GameTime(); }

bool IsOffline() { return Device::Current->reachability == Reachability::NotReachable; }

// The event belongs to the service, not to the match, so a match must take its handler off again
// before it goes.
auto& Connection() { return messaging::LSMessageService::Instance()->OnLsConnectionStateChanged; }

}

std::string Show(Vec3 place) { return fmt::format("({:.4f}, {:.4f}, {:.4f})", place.x, place.y, place.z); }

GameInstance::GameInstance() : view(&NoView()) {}
// Defined here because the header only declares the types its unique pointers hold, and deleting
// them needs the full types.
GameInstance::~GameInstance() = default;

const CourtOption& GameInstance::Court() const {
    static const CourtOption plain;
    return court ? *court : plain;
}

// Uses `logger` unchecked: Log and LogWarning test it first, which also saves them filling in the
// text for nobody.
void GameInstance::WriteLine(std::string_view tag, const std::string& text, bool isWarning) const {
    if (tag.empty())
        isWarning ? logger->GameLogWarning(text) : logger->GameLog(text);
    else
        isWarning ? logger->GameLogWarning(tag, text) : logger->GameLog(tag, text);
}

// Derived values.

bool GameInstance::practiceGame() const {
    return gameMode == GameMode::Tutorial || gameMode == GameMode::Practice || gameMode == GameMode::Bullseye;
}

bool GameInstance::isAsync() const {
    return session && session->GetConnectionToken().gameplayMode == gameInteraction::GameplayMode::AsyncMultiPlayer;
}

// BecomeReady, WaitForReady, WaitForHome and TimeOutServe all ask this, so a silent side or a lost
// network brings no verdict for lateness. Both sides must exist.
bool GameInstance::PlayersResponsive() const {
    return player->networkResponsive && opponent->networkResponsive && networkConnected;
}

// The receiver is the side that did not hit the ball. SlowDown limits its slow motion by this time
// and AdvanceBallOnServer derives its patience from it, so a change here moves both.
float GameInstance::MaxSlowTime() const {
    const DarizePlayer& receiver = Side(!ball->playerHit);
    return 1.4f * gear::GearAbilityManager::ExErp_Frac(receiver.Mod(gear::StatModifiers::Awareness));
}

// A dedicated server and a pure client always get true. A machine that is both server and client
// gets true unless its session is marked `isFue`; one without a role gets false unless the mode is
// Tutorial. Those two exceptions return nothing, and the callers then read the remote setting.
std::optional<bool> GameInstance::AllowedWithoutSetting() const {
    if (role.IsDedicated() || role.IsPureClient()) return true;
    bool hasRole = role.server || role.client;
    bool isTutorial = hasRole ? session && session->GetConnectionToken().isFue : tutorialGame();
    return isTutorial ? std::nullopt : std::optional(hasRole);
}

// The setting here says "disabled" and the one for faults says "allow", so their opposite defaults
// both mean no.
bool GameInstance::AllowOpponentScoring() const {
    std::optional<bool> allowed = AllowedWithoutSetting();
    return allowed ? *allowed : !GameServices::RemoteConfig().GetBool("practice_match_opponent_scoring_disabled", true);
}

bool GameInstance::AllowPlayerFault() const {
    std::optional<bool> allowed = AllowedWithoutSetting();
    return allowed ? *allowed : GameServices::RemoteConfig().GetBool("practice_match_allow_player_fault", false);
}

// No answer from the profile means no tips. With the default of 1, tips show at 0 kept matches and
// stop at 1.
bool GameInstance::ShowPracticeTips() const {
    if (!role.client) return false;
    std::optional<int> matches = (*KeptMatchCount)();
    return matches && *matches < GameServices::RemoteConfig().GetInt("practice_match_tip_matches", 1);
}

// Takes the new total, not an increase: TimeOutServe passes the old count plus one, BallServed
// passes 0.
void GameInstance::SetServeTimeouts(bool ofPlayer, int count) {
    (ofPlayer ? playerServeTimeouts_ : opponentServeTimeouts_) = static_cast<uint8_t>(count);
    Log("",
        ofPlayer ? "playerServeTimeouts: {0}, maxServeTimeouts: {1}"
                 : "opponentServeTimeouts: {0}, maxServeTimeouts: {1}",
        count, maxServeTimeouts);
}

// The match's course.

void GameInstance::PrepareSide(DarizePlayer& side, bool isPlayer, const GameplayCharacterInfo& info,
                               const Champ& champ) {
    // The two places mirror each other through the court's centre, so the sides start diagonally
    // opposite, the player at positive z.
    side.characterModelInfoData = info;
    side.position = isPlayer ? Vec3(-2.1f, 0, 12.46f) : Vec3(2.1f, 0, -12.46f);
    side.energy = side.startRallyEnergy = DarizePlayer::fullEnergy;
    // Without a champ the side still has its place and full energy, but no gear is set up for it.
    if (!champ) return;
    // The champ is a shared object, so other holders see this change too. It comes first so that
    // SetChamp and the gear find the right style.
    champ->PlayStyle = info.PlayStyle;
    side.SetChamp(champ);
    if (gearAbilities) gearAbilities->InitializeGearAbilities(champ, isPlayer, true, false, false);
}

void GameInstance::PrepareMatch(IMatchSession& networkManager, const GameplayCharacterInfo& playerConfigData,
                                const GameplayCharacterInfo& opponentConfigData, Champ playerInfoData,
                                Champ opponentInfoData) {
    // Only the address is kept, so the session must outlive its use by the match.
    session = &networkManager;
    BaselineCount = BullseyeCenterHitCount = LobWinnerCount = 0;
    lastServeTurn = true;
    // NoticeMissingPings skips values up to 0, so a side isn't watched until its first ping
    // arrives.
    p1LastPingReceived = p2LastPingReceived = -1;
    ServeVolleyWin = LongRallyCount = RiskyAffairCount = ServiceAceCount = CritShotCount = SlamShotCount = 0;
    IsDeuceMatch = false;
    BullsEyeScore.clear();
    GearUsageCountMap.clear();
    activeAbilities_.clear();

    player = std::make_unique<DarizePlayer>(*this, true);
    opponent = std::make_unique<DarizePlayer>(*this, false);
    ball = std::make_unique<BallStatus>(*this);
    PrepareSide(*player, true, playerConfigData, playerInfoData);
    PrepareSide(*opponent, false, opponentConfigData, opponentInfoData);
    opponent->bot = !session->ServerPlay();

    if (gameMode == GameMode::Normal || gameMode == GameMode::Battle) {
        if (gearAbilities) gearAbilities->Initialized = true;
        // Player 1 serves first on every machine. On a server he is the near side; on the second
        // player's phone FirstPlayer is false, which gives the serve to the far side, again player
        // 1.
        SetServer(role.server || session->FirstPlayer(), false, true, false, false);
        Rounds = 0;
        InitializeBattlePlayerPoints();
    }
    if (!role.client) return;
    // Removing first keeps a second PrepareMatch from subscribing the handler twice.
    Connection().Remove(this, &GameInstance::OnLsConnectionStateChanged);
    Connection().Add(this, &GameInstance::OnLsConnectionStateChanged);
    view->SetScores(false, false);
}

void GameInstance::StartMatch() {
    waitingForPlayersToStartMatch = Now();
    Log("PVP MATCH", "PVP match started.");
    if (gearAbilities) gearAbilities->CreateStatJSONs();
    // `hasStarted_` stays true after the end, which lets IsOver tell a finished match from one
    // that never began.
    matchInProgress = hasStarted_ = true;
    if (!role.client) return;
    player->PlayerStatsForBI(true);
    opponent->PlayerStatsForBI(false);
    if (auto game = *gameInteraction::PellmarGame::instance) game->ResetRoundBasedData();
    lastRoundTime_ = TimeUtility::UnixTimeStampInSecondsToDateTime(TimeUtility::GetServerTime());
    view->SetScores(false, false);
}

// May be called from inside Tick. The ball and both sides are moved to `ended_` rather than
// destroyed, so methods still running on them can return. The members are null from here on, so
// callers must look at `matchInProgress` again before they use a side.
void GameInstance::EndMatch() {
    Log("PVP MATCH", "Match ended.");
    StopAllRoutines();
    ended_.emplace_back(std::move(ball));
    ended_.emplace_back(std::move(player));
    ended_.emplace_back(std::move(opponent));
    matchInProgress = false;
    if (role.client) Connection().Remove(this, &GameInstance::OnLsConnectionStateChanged);
}

Running GameInstance::StartRoutine(Routine routine) {
    // Finished routines are dropped only when a new one starts, which keeps the list from growing
    // over a long match.
    std::erase_if(routines_, [](const Running& running) { return !running; });
    Running running = StartPersistent(std::move(routine));
    if (running) routines_.push_back(running);
    return running;
}

void GameInstance::StopAllRoutines() {
    // The list is emptied before the loop, so a Stop that leads back to StartRoutine or
    // StopAllRoutines can't change the vector being walked.
    for (Running& running : std::exchange(routines_, {})) running.Stop();
}

// One fixed step.

void GameInstance::Tick() {
    // What EndMatch set aside is destroyed here, when the step that ended the match is over.
    ended_.clear();
    double now = Now();
    // Must come before the pause test: a match paused for lack of a network returns there and
    // would never notice that the network is back.
    NoticeNetworkReturn();
    if (!matchInProgress || !networkConnected) {
        // A paused match may have no sides yet or no longer, hence the null checks below. The line
        // is repeated at most every 2 seconds.
        if (role.IsDedicated() && now - lastMatchNotInProgress_ > 2) {
            LogWarning("",
                       "Gameplay paused: matchInProgress={0}, networkConnected={1}, player1 responsive={2}, player2 "
                       "responsive={3}",
                       matchInProgress, networkConnected, player && player->networkResponsive,
                       opponent && opponent->networkResponsive);
            lastMatchNotInProgress_ = now;
        }
        return;
    }
    if (role.client && ball && !ball->motionPaused && (ball->InPlay() || ball->continueToCollision))
        AdvanceBallOnClient(now);
    // On a machine with both roles the client's ball step may already have ended the match, so the
    // flag is read again.
    if (role.server && matchInProgress) {
        if (ball) AdvanceBallOnServer();
        // A reported contact lasts for one step, even if the ball was not in play and nobody used
        // it. Kept longer, it could be taken for a contact with the next shot.
        clientCollisionTime = 0;
        if (matchInProgress) ForfeitByServeTimeouts();
        if (matchInProgress && role.IsDedicated()) NoticeMissingPings(now);
    }
    // After an end in the lines above, `player` and `opponent` are null.
    if (!matchInProgress) return;
    if (role.client) {
        player->Tick();
        opponent->Tick();
        // Remembers that the device is the cause, so that NoticeNetworkReturn may undo it.
        deviceOffline_ = needsNetwork && IsOffline();
        if (deviceOffline_) networkConnected = false;
    }
    // The first one that acts ends the step. BecomeReady comes first, so sides that get ready in
    // the very step their deadline passes start the serve instead of being faulted.
    if (BecomeReady(now) || WaitForReady(now) || WaitForHome(now) || TimeOutServe(now)) return;
    if (!role.server && !opponent->networkResponsive) view->ShowWaitingForOpponentMessage(true);
}

void GameInstance::NoticeNetworkReturn() {
    if (!deviceOffline_ || IsOffline()) return;
    deviceOffline_ = false;
    // With the device back but the channel still marked as disconnected, the match stays paused
    // until the channel reports `connected`.
    networkConnected = !channelDisconnected_;
}

void GameInstance::AdvanceBallOnClient(double now) {
    BallStatus& flying = *ball;
    // Sets the scale for this very step, judging by where the ball was after the last one.
    SlowDown(now);
    flying.ballTime += dt * timeScale_;
    // A negative time belongs to a shot that hasn't left yet: the ball waits at the first place of
    // its path. A ball that is only continuing to its collision keeps its position here while its
    // time runs on.
    if (flying.ballTime >= 0 && flying.InPlay()) {
        flying.position = flying.GetBallPosition(flying.ballTime, !processCollisionInProgress);
    } else if (flying.trajectory) {
        flying.useEnginePhysics = false;
        if (!flying.continueToCollision) flying.position = flying.trajectory->positions.front();
    }
}

/// Time slows down while the ball is near its receiver, and climbs back afterwards.
void GameInstance::SlowDown(double now) {
    bool playerReceives = !ball->playerHit;
    const DarizePlayer& receiver = Side(playerReceives);
    float z = ball->position.z;
    // The player stands at positive z and the opponent at negative z. The opponent gets 2 units of
    // grace: at z = -12.46 the ball counts as past him only below -14.46.
    bool passed = playerReceives ? z > player->position.z : z + 2 < opponent->position.z;
    double window = MaxSlowTime() + (playerReceives ? 0 : 1);
    // A serve counts only once it has bounced in bounds. The window runs from the first slowed
    // step, in real time, until HitReset clears `slowPlayerTime`.
    bool isConsidered = (!serving || ball->bouncedInBounds) && !ball->continueToCollision && !passed &&
                        (slowPlayerTime == 0 || now - slowPlayerTime < window) &&
                        (!playerReceives || view->AllowSlowdown()) &&
                        (gameMode == GameMode::Normal || gameMode == GameMode::Battle || playerReceives);
    if (isConsidered) {
        float distance;
        // Out of range the scale is left as it is; the climb back to 1 happens only when slowing
        // is no longer considered.
        if (!receiver.IsInRange(distance)) return;
        float apart = std::min(glm::length(player->position - opponent->position), maxClosePlayerDistance);
        float base = Lerp(1.0f, 0.0f, apart / maxClosePlayerDistance);
        float range = receiver.slowRange() * (ball->critShot ? 0.5f : 1);
        // With the sides 8 or more apart `base` is 0, so a ball at half the range gives 0.5 - 0.3
        // = 0.2. At 4 apart `base` is 0.5 and the same ball gives 0.7. A crit shot halves the
        // range, so it slows down later.
        SetTimeScale(std::clamp(base + distance / range - 0.3f, maxSlowMo, normalSpeed));
        if (slowPlayerTime <= 0) slowPlayerTime = now;
        return;
    }
    bool opponentSwipes = !serving && ball->playerHit && opponentSwipeStartedTime > 0 &&
                          now < opponentSwipeStartedTime + DarizePlayer::maxSwipeDuration;
    // The ball stands still while the opponent swipes, for at most `maxSwipeDuration`. Afterwards
    // the scale goes from 0 straight to 0.1 and then up by 0.05 a step.
    if (opponentSwipes)
        SetTimeScale(0);
    else if (timeScale_ < 1)
        SetTimeScale(std::clamp(timeScale_ + 0.05f, 0.1f, 1.0f));
}

void GameInstance::AdvanceBallOnServer() {
    BallStatus& flying = *ball;
    // Only a dedicated server counts the ball's time here. A phone that is also the server did so
    // in AdvanceBallOnClient, and would count it twice.
    if (role.IsDedicated() && !flying.motionPaused && flying.InPlay()) flying.ballTime += dt * timeScale_;
    if (!flying.InPlay()) return;
    // The serve has been made, so its deadline is void.
    nextServeTimeout = 0;
    if (clientCollisionTime != 0) {
        flying.ProcessAllCollisions(clientCollisionPoint);
        return;
    }
    const Trajectory* path = flying.trajectory.get();
    float late = path ? flying.ballTime - static_cast<float>(path->lastHitTime) * dt : 0;
    // Without a path `late` is 0, so `path` is never null below. The server waits because phones
    // slow the ball near its receiver: with a MaxSlowTime of 1.4 it acts after 2.1 seconds.
    if (late <= 0 || late <= 1.5f * MaxSlowTime()) return;
    Log("", "Server processing collisions since no client send collision. lastHitTime: {0}", path->lastHitTime);
    flying.position = flying.GetBallPosition(static_cast<float>(path->positions.size()) * dt, true);
}

void GameInstance::ForfeitByServeTimeouts() {
    // If both sides have reached the limit, the opponent is the one who forfeits.
    bool opponentForfeits = opponentServeTimeouts_ >= maxServeTimeouts;
    if (!opponentForfeits && playerServeTimeouts_ < maxServeTimeouts) return;
    ForceResult(opponentForfeits);
    // Back to 0 so that the next step doesn't forfeit again.
    SetServeTimeouts(true, 0);
    SetServeTimeouts(false, 0);
    OnClientDroppedOut(!opponentForfeits);
    OnGameCompleted(opponentForfeits, true);
}

void GameInstance::NoticeMissingPings(double now) {
    for (bool isFirst : {true, false}) {
        double& last = isFirst ? p1LastPingReceived : p2LastPingReceived;
        // With a time-out of 3, a last ping at 10 is still good at 13 and missed just after.
        if (last <= 0 || last >= now - missedPingTimeout) continue;
        LogWarning("", isFirst ? "Player ping timeout: player 1" : "Player ping timeout: player 2");
        session->SendServerGenericMessage(GenericGameMessageType::MissedPingTimeout, isFirst);
        Side(isFirst).networkResponsive = false;
        // Makes the time-out be reported once; the next ping starts the watch again.
        last = -1;
    }
}

bool GameInstance::BecomeReady(double now) {
    if (ball->ballState != BallState::WAITINGFORPLAYERSTOHOME || !PlayersResponsive()) return false;
    // A side that has left counts as ready, but at least one must really be ready, so an empty
    // court never starts.
    bool ready = (player->ready || p1Disconnected) && (opponent->ready || opponentDisconnected) &&
                 (player->ready || opponent->ready);
    if (!ready) return false;
    Log("GamePlay", "Ready to start match. p1Disconnected={0}, opponentDisconnected={1}", p1Disconnected,
        opponentDisconnected);
    ball->ballState = BallState::UNSERVED;
    // With both cleared, neither the home deadline nor WaitForReady can come due during this
    // serve.
    waitingForPlayersToHomeTimeout = waitingForPlayersToStartMatch = 0;
    nextServeTimeout = now + (role.IsDedicated() ? serverServeTime : clientServeTime);
    return true;
}

bool GameInstance::WaitForReady(double now) {
    bool isDue = role.server && ball->ballState == BallState::UNSERVED && waitingForPlayersToStartMatch > 0 &&
                 now - waitingForPlayersToStartMatch > waitForPlayersReadyTimeout && PlayersResponsive();
    if (!isDue) return false;
    Log("Server",
        "Timed out waiting for players to ready up, starting serve timer! player.ready={0}, opponent.ready={1}, "
        "p1Disconnected={2}, p2Disconnected={3}",
        player->ready, opponent->ready, p1Disconnected, opponentDisconnected);
    nextServeTimeout = now + (role.IsDedicated() ? serverServeTime : clientServeTime);
    return true;
}

bool GameInstance::WaitForHome(double now) {
    // The test for 0 sets the deadline once per wait; otherwise each step would push it further
    // off.
    bool isDue = role.server && ball->ballState == BallState::WAITINGFORPLAYERSTOHOME &&
                 waitingForPlayersToHomeTimeout == 0 && (!player->ready || !opponent->ready) && PlayersResponsive() &&
                 (role.IsDedicated() || gameMode != GameMode::Battle);
    if (!isDue) return false;
    // The first one may be ready long before the other one's phone hears that the match begins.
    bool isLong = gameMode == GameMode::Battle || (Rounds == 0 && firstServe);
    // A dedicated server gives 45 seconds in a battle or before the match's first serve, and 10
    // otherwise. A phone that is its own server gives 10 even then.
    double time = role.IsDedicated() && isLong ? timeToBegin : homeTime;
    Log("GamePlay", "waitingForPlayersToHomeTimeout set for {0} seconds from now", time);
    waitingForPlayersToHomeTimeout = now + time;
    return true;
}

/// True when the player let the time pass.
bool GameInstance::SideAtFault() const {
    if (ball->ballState == BallState::UNSERVED) return player->serving;
    // Until both are home, the server is at fault only if the receiver is ready. If neither is
    // ready, the receiver is at fault, whichever side serves.
    if (player->serving) return opponent->ready;
    return opponent->serving && !player->ready;
}

bool GameInstance::TimeOutServe(double now) {
    bool isWaiting = ball->ballState == BallState::UNSERVED || ball->ballState == BallState::WAITINGFORPLAYERSTOHOME;
    bool serveIsOver = nextServeTimeout > 0 && now > nextServeTimeout;
    bool homeIsOver = waitingForPlayersToHomeTimeout > 0 && now > waitingForPlayersToHomeTimeout;
    // A deadline that passes while a side is silent isn't lost: it stays set and is judged once
    // both respond, unless StopWaitingFor has renewed it.
    if (!isWaiting || (!serveIsOver && !homeIsOver) || !PlayersResponsive()) return false;

    bool playerAtFault = SideAtFault();
    if (AllowOpponentScoring())
        SetServeTimeouts(playerAtFault, (playerAtFault ? playerServeTimeouts_ : opponentServeTimeouts_) + 1);
    Log("GamePlay",
        "Serve timeout. playerServeTimeouts={0}, opponentServeTimeouts={1}. home timeout={2}, serve timeout={3}",
        playerServeTimeouts_, opponentServeTimeouts_, homeIsOver, serveIsOver);
    // Cleared before the verdict, so the same deadline can't fire twice and one set by the verdict
    // survives.
    nextServeTimeout = waitingForPlayersToHomeTimeout = 0;
    // A pure client leaves the verdict to its session. In both calls the side at fault is passed
    // as the hitter.
    if (role.IsPureClient())
        session->ClientOfficiate(playerAtFault, BallState::NOTOVER, serving, firstServe, lastServeTurn);
    else
        Officiate(playerAtFault, BallState::NOTOVER, true, firstServe, lastServeTurn);
    return true;
}

// What remote players do.

bool GameInstance::SetPlayerTarget(Vec3 playerTarget, bool player1, float playerStamina) {
    DarizePlayer& side = Side(player1);
    if (!side.allowMovement) {
        LogWarning(
            "", "Player attempted to set target while not allowed. ballState = {0}, player1 = {1}, allowMovement = {2}",
            EnumName(ball->ballState), player1, side.allowMovement);
        return false;
    }
    bool ballComes = ball->InPlay() && ball->playerHit != player1;
    // While the ball flies towards this side, a client takes only corrections of up to 1.5 units.
    // A refusal leaves both target and energy untouched.
    if (role.client && gameMode != GameMode::Bullseye && ballComes &&
        glm::length(playerTarget - side.targetPosition) > 1.5f) {
        LogWarning(
            "",
            "Player attempted to set target while ball in flight to them and not a small adjustment. ballState = "
            "{0}, player1 = {1}, allowMovement = {2}",
            EnumName(ball->ballState), player1, side.allowMovement);
        return false;
    }
    side.targetPosition = playerTarget;
    side.energy = playerStamina;
    return true;
}

bool GameInstance::PlayerEndRun(Vec3 endPosition, bool player1, float expectedPlayerStamina, float playerAccuracy,
                                float& playerStamina) {
    DarizePlayer& side = Side(player1);
    Log("", "Start player stamina: {0}", side.energy);
    if (role.server) {
        // Must run before `position` is set, as the side still holds the place it ran from. The
        // energy returned is the server's own, while a client takes over the expected value.
        side.ProcessMovement(endPosition);
        side.position = endPosition;
        playerStamina = side.energy;
    } else {
        side.energy = playerStamina = expectedPlayerStamina;
    }
    side.inaccuracy = playerAccuracy;
    Log("", "End player stamina: {0}, expected: {1}, actual: {2}", side.energy, expectedPlayerStamina, playerStamina);
    return true;
}

bool GameInstance::PlayerStartSwipe(bool player1) {
    Log("", "PlayerStartSwipe. player1 = {0}", player1);
    if (!role.client || player1 || !ball) return true;
    opponent->tappedMove = false;
    // SlowDown reads this time to halt the ball, which makes sense only for a ball that is on its
    // way to the opponent.
    if (ball->playerHit) opponentSwipeStartedTime = Now();
    return true;
}

// Only records the contact; AdvanceBallOnServer processes it in the next step. A second report
// before that replaces the first, and a `ballTime` of 0 reads as no report.
void GameInstance::ClientCollision(bool player1, float ballTime, Vec3 collisionPoint) {
    if (!ball) return;
    if (player1 == ball->playerHit) {
        LogWarning(
            "",
            "Player who hit ball attempted to call the collision. player = {0}, ballTime = {1}, collisionPoint = {2}",
            player1, ballTime, Show(collisionPoint));
        return;
    }
    clientCollisionPoint = collisionPoint;
    clientCollisionTime = ballTime;
}

/// A side that has left for good is no longer waited for: it loses its serves by time-out, and so the match.
void GameInstance::ClientDisconnected(bool player1) {
    (player1 ? p1Disconnected : opponentDisconnected) = true;
    (player1 ? p1LastPingReceived : p2LastPingReceived) = -1;
    // Sets the absent side to responsive, since PlayersResponsive would otherwise block the very
    // time-outs that decide the match. There is no side to set before PrepareMatch or after
    // EndMatch.
    if (player) StopWaitingFor(player1);
    if (!role.client || player1) return;
    LogWarning("", "Opponent disconnected!");
    view->ShowWaitingForOpponentMessage(false);
}

void GameInstance::OnLsConnectionStateChanged(messaging::LSConnStatus status) {
    using enum messaging::LSConnStatus;
    if (status == connected) {
        LogWarning("", "OnLsConnected");
        networkConnected = true;
        channelDisconnected_ = false;
    } else if (status == disconnectedWillRetry) {
        LogWarning("", "OnLsReconnecting");
    } else if (status == disconnected) {
        LogWarning("", "OnLsDisconnected");
        if (!needsNetwork) return;
        networkConnected = false;
        channelDisconnected_ = true;
    }
}

// Opens a fresh slow-motion window for the next shot, as SlowDown measures from `slowPlayerTime`.
void GameInstance::HitReset() {
    slowPlayerTime = opponentSwipeStartedTime = 0;
    SetTimeScale(normalSpeed);
}

void GameInstance::PingReceived(bool player1) {
    (player1 ? p1LastPingReceived : p2LastPingReceived) = Now();
    // An ordinary ping only renews the time; the rest is for a side that had been given up as
    // silent.
    if (!player || Side(player1).networkResponsive) return;
    LogWarning("", player1 ? "Player ping recovered: player 1" : "Player ping recovered: player 2");
    session->SendServerGenericMessage(GenericGameMessageType::ClientPingReceived, player1);
    StopWaitingFor(player1);
}

/// Whoever was to serve has read that he should wait, so he has his time. That of who was away has passed.
void GameInstance::StopWaitingFor(bool player1) {
    if (std::exchange(Side(player1).networkResponsive, true)) return;
    // No serve clock is running, or the side that returns is the one whose time it was.
    if (nextServeTimeout <= 0 || Side(player1).serving) return;
    if (ball->ballState == BallState::WAITINGFORPLAYERSTOHOME) {
        // Nobody can serve yet: who left again and again would hold the match up for ever.
        if (std::exchange(lastRoundHeldUp_, Rounds) == Rounds) return;
        // Set to 0 so that WaitForHome grants a new deadline. This works once a round: a second
        // return in round 3 finds 3 in `lastRoundHeldUp_` and gets nothing.
        waitingForPlayersToHomeTimeout = 0;
    }
    nextServeTimeout = Now() + serverServeTime;
}

void GameInstance::SetResponsive(bool local, bool responsive) {
    if (player) Side(local).networkResponsive = responsive;
    view->SetBadPingVisible(!responsive, local);
}

void GameInstance::OnMissedPingTimeout(float time, const std::string& player1Val) {
    auto isFirst = Parse<bool>(player1Val);
    if (!isFirst || !session) return;
    // The message names player 1 or 2, while a phone thinks in near and far. News of player 2 is
    // local where FirstPlayer is false.
    bool local = *isFirst == session->FirstPlayer();
    LogWarning("", "PING TIMEOUT: {0}: localPlayer: {1}", time, local);
    // Messages may arrive out of order: after a recovery at 42, a local time-out from 41 is stale
    // and ignored. The opponent's are taken as they come.
    if (!local || time > lastPingRecovered) SetResponsive(local, false);
}

void GameInstance::OnPingRecovered(float time, const std::string& player1Val) {
    auto isFirst = Parse<bool>(player1Val);
    if (!isFirst || !session) return;
    bool local = *isFirst == session->FirstPlayer();
    LogWarning("", "PING RECOVERED: {0}: localPlayer: {1}", time, local);
    SetResponsive(local, true);
    if (local)
        lastPingRecovered = time;
    else
        view->ShowWaitingForOpponentMessage(false);
}

}
