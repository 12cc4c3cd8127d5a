// The session's part in a rally: hits, misses, contacts, verdicts and runs, between the players' views of the court.

#include "engine/app/Clock.h"
#include "engine/net/NetworkPeer.h"
#include "game/match/network/MatchSnapshot.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/network/Server.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

/// Neither a player nor a ball gets that far. With such a place no flight could be computed.
bool IsPossible(Vec3 place) { return std::max({std::abs(place.x), std::abs(place.y), std::abs(place.z)}) < 100; }

// Each axis is clamped on its own, so a reach of 0 pins that axis to the middle. With middle 1 and
// reach 2.1, a claimed 5 becomes 3.1, while a claimed 2 stays. No reach may be negative, or the
// lower bound would lie above the upper one.
Vec3 Nearest(Vec3 place, Vec3 middle, Vec3 reach) { return glm::clamp(place, middle - reach, middle + reach); }

/// A champ serves from behind its baseline, in the half that is due; there it may choose its place.
Vec3 ServingPlace(const GameInstance& game, bool near, Vec3 claimed) {
    // The constant is for the near side. For one value of playerRightPosition the two sides get
    // opposite signs of x and of z, so server and receiver stand diagonally across the court.
    Vec3 middle = DarizePlayer::serveRightPos;
    if (near == game.playerRightPosition) middle.x = -middle.x;
    if (!near) middle.z = -middle.z;
    // The claim may move 2.1 sideways and 0.6 in depth from the middle. The height is not the
    // phone's to choose, as its reach is 0.
    return Nearest(claimed, middle, {2.1f, 0, 0.6f});
}

}

/// On a dedicated server the sender alone tells; on a phone the side that was sent.
std::optional<bool> NetworkManager::SideOf(PeerId sender, bool sentSide) const {
    // A side is given only while both game and ball exist. The handlers rely on this: once they
    // have a side, they use the game without another check.
    if (!game || !game->ball) return std::nullopt;
    // The sent flag means "player 1", the result means "near side of this court". On player 2's
    // phone a sent false therefore becomes true.
    if (!IsDedicated()) return sentSide == FirstPlayer();
    if (!IsPlayer(sender)) return std::nullopt;
    return sender == Player1;
}

// Turns a place from the sender's view into the server's: (1, 0, -10) from player 2 becomes (-1,
// 0, 10). On a phone that plays by itself both views are the same, so nothing is turned.
Vec3 NetworkManager::ToServerView(Vec3 place, bool near) const {
    return near || !IsDedicated() ? place : ReverseSide(place);
}

// Swings.

void NetworkManager::SwipeStarted(bool player) {
    Log("", "SwipeStarted({0})", player);
    // Used in both directions: a phone asks the server with it, and SwipeStartedRpc calls it on
    // the server to tell the phones. In either case the flag means "player 1", not "me".
    if (Server::IsClient())
        CallServer("SwipeStartedRpc", player);
    else
        CallClients("SwipeStartRpcC", player);
}

void NetworkManager::SwipeStartedRpc(PeerId sender, bool side) {
    auto near = SideOf(sender, side);
    // The swipe is passed on only if the simulation accepts it. The side is tested before it is
    // used, since a stranger has none, and the sent flag is replaced by the one found.
    if (IsDedicated() && near && game->PlayerStartSwipe(*near)) SwipeStarted(*near);
}

void NetworkManager::SwipeStartRpcC(bool firstPlayer) {
    // Turns "player 1" into "my own side": on player 2's phone FirstPlayer() is false, so a
    // message with false is about the local champ.
    if (game && !rejectCommand()) game->PlayerStartSwipe(firstPlayer == FirstPlayer());
}

// Hits.

void NetworkManager::HitBallNew(Vec3 playerPosition, Vec3 ballPosition, const std::vector<Vec3>& dragPositions,
                                float dragTime, float dragInches, bool player, float hitDelta, float accuracy,
                                bool hitBackhand) {
    LogWarning("Gameplay", "HitBall({0}, {1}, {2}, {3}, {4}, {5}, {6}, {7})", Show(playerPosition), Show(ballPosition),
               dragTime, dragInches, player, hitDelta, accuracy, hitBackhand);
    // Nothing is hit here yet. The swipe goes out in this phone's own view, and the ball flies
    // once the server's answer reaches ReplayHit.
    if (Server::IsClient())
        CallServer("HitBallRpcNew", player, hitBackhand, hitDelta, playerPosition, ballPosition, dragTime, dragInches,
                   accuracy, dragPositions);
}

void NetworkManager::HitBall(Vec3 playerPosition, Vec3 ballPosition, const std::vector<Vec3>& dragPositions,
                             float dragTime, float dragInches, bool player, float hitDelta, float accuracy) {
    LogWarning("Gameplay", "HitBall({0}, {1}, {2}, {3}, {4}, {5}, {6})", Show(playerPosition), Show(ballPosition),
               dragTime, dragInches, player, hitDelta, accuracy);
    if (Server::IsClient())
        CallServer("HitBallRpc", player, hitDelta, playerPosition, ballPosition, dragTime, dragInches, accuracy,
                   dragPositions);
}

void NetworkManager::HitBallRpcNew(PeerId sender, bool side, bool backhand, float hitDelta, Vec3 playerPosition,
                                   Vec3 ballPosition, float dragTime, float dragInches, float accuracy,
                                   std::vector<Vec3> dragPositions) {
    // The last argument picks the answer: phones get HitBallRpcCNew, which also carries the
    // backhand.
    TakeHit(sender,
            {side, backhand, hitDelta, playerPosition, ballPosition, dragTime, dragInches, accuracy,
             std::move(dragPositions)},
            true);
}

void NetworkManager::HitBallRpc(PeerId sender, bool side, float hitDelta, Vec3 playerPosition, Vec3 ballPosition,
                                float dragTime, float dragInches, float accuracy, std::vector<Vec3> dragPositions) {
    // This message has no backhand, so the request counts as a forehand and the answer goes out as
    // HitBallRpcC, without that flag.
    TakeHit(
        sender,
        {side, false, hitDelta, playerPosition, ballPosition, dragTime, dragInches, accuracy, std::move(dragPositions)},
        false);
}

void NetworkManager::TakeHit(PeerId sender, HitRequest request, bool newClient) {
    // Until it is overwritten below, request.near holds the side as sent, and the log shows it
    // that way. A swipe without drag points is dropped, as no shot could be derived from it.
    auto near = SideOf(sender, request.near);
    bool isUnderground = request.ballPosition.y < 0; // it would pass below the net
    if (!near || request.dragPositions.empty() || isUnderground || !IsPossible(request.playerPosition) ||
        !IsPossible(request.ballPosition))
        return;
    Log("Server",
        "HitBallRpc. p1 = {0}, hitDelta = {1}, playerPosition = {2}, ballPosition = {3}, dragTime = {4}, dragInches = "
        "{5}, accuracy = {6}, dragCount = {7}",
        request.near, request.hitDelta, Show(request.playerPosition), Show(request.ballPosition), request.dragTime,
        request.dragInches, request.accuracy, request.dragPositions.size());
    // From here on the side is the server's finding. ProcessHit picks the champ, the mirroring and
    // the outgoing flag by it, so this must come before the call.
    request.near = *near;
    // Whoever swipes again before he sees his ball fly hasn't missed: the other one could not return it.
    if (IsDedicated() && game->ball->InPlay() && game->ball->playerHit == request.near)
        return LogWarning("Server", "The ball is on its way already");
    ProcessHit(request, newClient);
}

/// The server computes the shot anew from the swipe, and the rules accept it or make it a miss.
void NetworkManager::ProcessHit(const HitRequest& request, bool newClient) {
    BallStatus& ball = *game->ball;
    DarizePlayer& hitter = game->Side(request.near);
    // Kept for the case in which the swing turns out to be neither a hit nor a miss. The hitter is
    // moved before the rules decide, so the old places have to be read first.
    Vec3 playerBefore = game->player->position, opponentBefore = game->opponent->position;
    // The swipe's accuracy is written into the hitter before the hit is accepted. Without this
    // copy a refused hit would leave it changed.
    float inaccuracyBefore = hitter.inaccuracy;
    // Read before the hit, because the steps after it must still know whether the swing was a
    // serve.
    bool serving = hitter.serving;
    Vec3 playerPosition = ToServerView(request.playerPosition, request.near);
    Vec3 ballPosition = ToServerView(request.ballPosition, request.near);
    if (serving && IsDedicated()) {
        // The order matters: the ball is held near the corrected place of the champ, not near the
        // claimed one. It may differ by 0.2 sideways and in depth, and by 2.5 in height.
        playerPosition = ServingPlace(*game, request.near, playerPosition);
        ballPosition = Nearest(ballPosition, playerPosition - hitter.ballHitOffset(), {0.2f, 2.5f, 0.2f});
    }
    hitter.SetPosition(playerPosition);

    // The value grows as the ball gets further behind the hitter, and the sign is turned for the
    // far side. A near hitter at z = 10 with the ball at 9 gets -1, and so does a far one at -10
    // with the ball at -9. Anything below rangeBehind can still be reached.
    float ahead = request.near ? ballPosition.z - hitter.position.z : hitter.position.z - ballPosition.z;
    bool inFront = ahead < DarizePlayer::rangeBehind;
    Log("Server",
        "HitBallRpc. ballState = {0}, playerServing = {1}, playerHit: {2}, backhand: {3}, playerPosition = {4}, "
        "ballPosition = {5}, playerHitInFront: {6}",
        EnumName(ball.ballState), serving, request.near, request.backhand, Show(playerPosition), Show(ballPosition),
        inFront);

    // A serve is let through wherever the ball is. A return with the ball too far behind goes
    // straight on to the miss below.
    if (inFront || serving) {
        // The place isn't needed, but the look-up counts the contact: without it a return would pass as a volley.
        if (ball.trajectory) ball.GetBallPosition(std::clamp(request.hitDelta, 0.0f, 100.0f), false);
        hitter.hitBackhand = request.backhand;
        // The phone reports how accurate the swipe was, but the result stays within the limits of
        // this champ.
        hitter.inaccuracy = std::clamp(request.accuracy, hitter.minInaccuracy(), hitter.maxInaccuracy());
        auto shot = hitter.GetDragVelocityWithNetCheat(playerPosition, ballPosition, request.dragPositions,
                                                       request.dragTime, request.dragInches, true);
        // The shot's velocity comes in the hitter's own view and has to be turned for the far
        // side. Its start position does not, since it was computed from places already in the
        // server's view.
        Vec3 velocity = request.near ? shot.velocity : ReverseSide(shot.velocity);
        ballPosition = shot.startBallPosition;
        // Taken before HitBall can change it. The phones set this state before they replay the
        // hit, so that they start from the same point as the server.
        BallState serverState = ball.ballState;
        // If the rules refuse the hit, control falls through to the miss below.
        if (ball.HitBall(ballPosition, velocity, shot.gravity, request.near, request.hitDelta, shot.crit)) {
            if (serving) hitter.inaccuracy = hitter.minInaccuracy();
            if (!game->practiceGame()) {
                // The hitter is put where the ball really leaves, on the ground. The target moves
                // along, so that no earlier run carries the champ away, and playerPosition is
                // renewed because it is what the phones receive.
                Vec3 offset = hitter.ballHitOffset();
                hitter.SetPosition({ballPosition.x + offset.x, 0, ballPosition.z + offset.z});
                hitter.targetPosition = hitter.position;
                playerPosition = hitter.position;
            }
            // A phone that runs the simulation itself has nobody to tell, and its rally isn't
            // counted here.
            if (!IsDedicated()) return;
            CountRally();
            if (newClient)
                CallClients("HitBallRpcCNew", request.near, request.backhand, request.hitDelta, playerPosition,
                            ballPosition, velocity, shot.gravity, shot.crit, serverState);
            else
                CallClients("HitBallRpcC", request.near, request.hitDelta, playerPosition, ballPosition, velocity,
                            shot.gravity, shot.crit, serverState);
            return;
        }
    }

    Log("Server", "Ball not hit, attempting to send miss. ball zPos: {0}, playerPos: {1}", ball.position.z,
        game->player->position.z);
    // No shot came of the swipe, so its accuracy must not stick to the champ.
    hitter.inaccuracy = inaccuracyBefore;
    // The result tells whether the rules count this as a miss. If they don't, a dedicated server
    // takes the swing back.
    bool missed = ball.MissBall(request.near);
    if (!IsDedicated()) return;
    if (missed) {
        CallClients("MissBallRpcC", request.near, playerPosition, ballPosition, ball.ballState);
        return;
    }
    LogWarning("Server", "Failed to hit and miss ball, resetting positions");
    // The swing had no effect, so both champs return to where they stood and the phones hear
    // nothing.
    game->player->SetPosition(playerBefore);
    game->opponent->SetPosition(opponentBefore);
}

void NetworkManager::HitBallRpcCNew(bool firstPlayer, bool backhand, float hitDelta, Vec3 playerPosition,
                                    Vec3 ballPosition, Vec3 velocity, float gravity, bool crit, BallState serverState) {
    ReplayHit(firstPlayer, backhand, hitDelta, playerPosition, ballPosition, velocity, gravity, crit, serverState);
}

void NetworkManager::HitBallRpcC(bool firstPlayer, float hitDelta, Vec3 playerPosition, Vec3 ballPosition,
                                 Vec3 velocity, float gravity, bool crit, BallState serverState) {
    // Without a value for the backhand, ReplayHit leaves the hitter's flag as it is.
    ReplayHit(firstPlayer, std::nullopt, hitDelta, playerPosition, ballPosition, velocity, gravity, crit, serverState);
}

void NetworkManager::ReplayHit(bool firstPlayer, std::optional<bool> backhand, float hitDelta, Vec3 playerPosition,
                               Vec3 ballPosition, Vec3 velocity, float gravity, bool crit, BallState serverState) {
    // Both forms of the answer end here. The phone doesn't compute the shot again: it takes the
    // server's velocity and gravity and only turns the vectors into its own view. The state comes
    // over the network as a number, hence the check that it is a known one.
    if (rejectCommand() || !game || !game->ball || !IsBallState(serverState)) return;
    bool local = firstPlayer == FirstPlayer();
    DarizePlayer& hitter = game->Side(local);
    playerPosition = ToLocalView(playerPosition);
    ballPosition = ToLocalView(ballPosition);
    velocity = ToLocalView(velocity);
    Log("Gameplay", "HitBallRpcC. player position diff: {0}, playerPosition = {1}, velocity = {2}, ballPosition = {3}",
        glm::length(playerPosition - hitter.position), Show(playerPosition), Show(velocity), Show(ballPosition));
    if (backhand) hitter.hitBackhand = *backhand;
    hitter.SetPosition(playerPosition);
    // A champ who hits is no longer on a run that was started by a tap.
    hitter.tappedMove = false;
    // A contact noted for the previous flight must go. Otherwise the next verdict would find it,
    // take it for this ball's landing and be applied before the ball has come down.
    clientOfficiate_.reset();
    // Must precede HitBall, which works on the current state. This phone's own may lag behind the
    // server's.
    game->ball->ballState = serverState;
    game->ball->HitBall(ballPosition, velocity, gravity, local, hitDelta, crit);
}

void NetworkManager::MissBallRpcC(bool firstPlayer, Vec3 playerPosition, Vec3 ballPosition, BallState state) {
    if (rejectCommand() || !game || !game->ball || !IsBallState(state)) return;
    playerPosition = ToLocalView(playerPosition);
    ballPosition = ToLocalView(ballPosition);
    Log("Gameplay", "MissBallRpcC. playerPosition = {0}, ballPosition = {1}, ballState = {2}", Show(playerPosition),
        Show(ballPosition), EnumName(state));
    bool local = firstPlayer == FirstPlayer();
    // Champ, ball and state are set to the server's values first, so that MissBall judges the same
    // situation as there.
    game->Side(local).SetPosition(playerPosition);
    game->ball->position = ballPosition;
    game->ball->ballState = state;
    game->ball->MissBall(local);
}

// Contacts and verdicts.

void NetworkManager::ClientCollision(Vec3 collisionPosition, float hitDelta) {
    Log("Gameplay", "ClientCollision({0}, {1})", Show(collisionPosition), hitDelta);
    CallServer("ClientCollisionRpc", collisionPosition, hitDelta);
}

void NetworkManager::ClientCollisionRpc(PeerId sender, Vec3 collisionPoint, float hitDelta) {
    // A contact carries no side. On a dedicated server the sender decides, and the constant only
    // matters on a phone, where it stands for player 1.
    auto near = SideOf(sender, true);
    if (!near || !IsPossible(collisionPoint)) return;
    collisionPoint = ToServerView(collisionPoint, *near);
    Log("Server", "ClientCollisionRpc. collisionPoint = {0}, hitDelta = {1}", Show(collisionPoint), hitDelta);
    game->ClientCollision(*near, hitDelta, collisionPoint);
}

void NetworkManager::ClientOfficiate(bool playerHit, BallState ballState, bool serving, bool firstServe,
                                     bool lastServeTurn) {
    // Only noted. This wakes AwaitClientOfficiation, but the score and the outcome come from the
    // server's verdict.
    clientOfficiate_ = Verdict{playerHit, ballState, serving, firstServe, lastServeTurn};
}

void NetworkManager::Officiate(bool playerHit, BallState ballState, bool serving, bool firstServe, bool lastServeTurn,
                               int player1Score, int player2Score) {
    Log("Gameplay", "Officiate({0}, {1})", playerHit, EnumName(ballState));
    // Scores go out in the order player 1, player 2, and playerHit is meant as player 1 sees it.
    // The receiver turns them. The explicit width matches the parameters of OfficiateRpc.
    CallClients("OfficiateRpc", playerHit, ballState, serving, firstServe, lastServeTurn, int32_t{player1Score},
                int32_t{player2Score});
}

void NetworkManager::OfficiateRpc(bool playerHit, BallState ballState, bool serving, bool firstServe,
                                  bool lastServeTurn, int32_t player1Score, int32_t player2Score) {
    if (rejectCommand() || !game || !game->ball || !IsBallState(ballState)) return;
    Log("Gameplay", "OfficiateRpc :: {0} :: {1}", player1Score, player2Score);
    // Player 2's phone shows itself as the near side. A score of 3 to 1 with playerHit true
    // becomes 1 to 3 with playerHit false.
    if (!FirstPlayer()) {
        std::swap(player1Score, player2Score);
        playerHit = !playerHit;
    }
    Log("Gameplay",
        "OfficiateRpc. playerScore = {0}, opponentScore = {1}, playerHit = {2}, ballState = {3}, serving = {4}, "
        "firstServe = {5}, lastServeTurn = {6}",
        player1Score, player2Score, playerHit, EnumName(ballState), serving, firstServe, lastServeTurn);
    // It has to run before serverVerdict_ is overwritten, or the earlier verdict would be lost.
    ApplyVerdict(); // one that still waits
    // The ball is released so that it can reach its contact on this phone, which is what the
    // verdict waits for. An unserved ball has no flight to finish.
    game->ball->motionPaused = false;
    if (game->ball->ballState != BallState::UNSERVED) game->ball->continueToCollision = true;
    game->processCollisionInProgress = false;
    serverVerdict_ = {{playerHit, ballState, serving, firstServe, lastServeTurn}, player1Score, player2Score};
    StartRoutine(officiation_, AwaitClientOfficiation());
}

/// The server's verdict always counts, but this phone's own contact may come first, so that the ball is seen to land.
Routine NetworkManager::AwaitClientOfficiation() {
    // In seconds of game time. A verdict that arrives at 20 is applied as soon as this phone notes
    // a contact, or else at the first check after 23. If the contact came first, there is no wait.
    double latest = Time().GameTime() + 3;
    auto isDue = [this, latest] { return clientOfficiate_ || Time().GameTime() > latest; };
    if (!isDue()) co_await Until(isDue);
    ApplyVerdict();
}

void NetworkManager::ApplyVerdict() {
    // Taking the verdict out makes sure that it counts once. The method is called by the routine
    // and by the next verdict's arrival, and whichever comes second finds nothing.
    auto server = std::exchange(serverVerdict_, std::nullopt);
    if (!server) return;
    const Verdict& verdict = server->verdict;
    // A difference is only logged; the server's verdict is applied regardless.
    if (clientOfficiate_ && *clientOfficiate_ != verdict)
        Log("Gameplay", "Client officiation mismatch with server:\n\tClient: {0} {1}\n\tServer: {2} {3}",
            EnumName(clientOfficiate_->ballState), clientOfficiate_->playerHit, verdict.playerHit,
            EnumName(verdict.ballState));
    // The match may have ended while the verdict waited.
    if (!game->matchInProgress || !game->ball) return;
    game->processCollisionInProgress = false;
    // The server's points are taken over before the rules go on, so a phone that missed an earlier
    // verdict catches up here.
    game->player->playerPoints = server->playerScore;
    game->opponent->playerPoints = server->opponentScore;
    game->Officiate(verdict.playerHit, verdict.ballState, verdict.serving, verdict.firstServe, verdict.lastServeTurn);
}

// Runs.

void NetworkManager::SetManualTarget(Vec3 playerTarget, bool player, float stamina) {
    Log("Gameplay", "SetManualTarget({0})", Show(playerTarget));
    // On a phone the target is in its own view, on the server in the server's. Each receiver does
    // the turning.
    if (Server::IsClient())
        CallServer("SetManualTargetRpc", player, playerTarget, stamina);
    else
        CallClients("SetManualTargetRpcC", player, playerTarget, stamina);
}

void NetworkManager::SetManualTargetRpc(PeerId sender, bool side, Vec3 target, float stamina) {
    auto near = SideOf(sender, side);
    if (!near || !IsPossible(target)) return;
    target = ToServerView(target, *near);
    DarizePlayer& runner = game->Side(*near);
    // A dedicated server goes by the energy it has tracked itself, not by the figure sent, and
    // passes its own on to the phones.
    if (IsDedicated()) stamina = runner.energy;
    Log("Server", "SetManualTargetRpc. playerInput = {0}, playerTarget = {1}, playerStamina = {2}", *near, Show(target),
        stamina);
    // Read before SetPlayerTarget can replace it. If the run is refused, this older target is sent
    // out, so the phones hear the one that still holds.
    Vec3 before = runner.targetPosition;
    bool accepted = game->SetPlayerTarget(target, *near, stamina);
    if (IsDedicated()) SetManualTarget(accepted ? target : before, *near, stamina);
}

void NetworkManager::SetManualTargetRpcC(bool firstPlayer, Vec3 target, float stamina) {
    if (rejectCommand() || !game || !game->ball) return;
    bool local = firstPlayer == FirstPlayer();
    target = ToLocalView(target);
    Log("Server", "SetManualTargetRpc. playerInput = {0}, playerTarget = {1}, playerStamina = {2}", local, Show(target),
        stamina);
    // The local champ's target isn't taken from the server. Below this line the runner is the
    // opponent.
    if (local) return;
    game->SetPlayerTarget(target, local, stamina);
    // Whoever has no ball to return was sent by a tap.
    game->opponent->tappedMove = !game->ball->InPlay() || !game->ball->playerHit;
}

void NetworkManager::EndRun(Vec3 endPosition, bool player, float stamina, float accuracy) {
    Log("GamePlay", "EndRun({0}, {1}, {2}, {3})", Show(endPosition), player, stamina, accuracy);
    if (Server::IsServer())
        CallClients("EndRunRpcC", player, endPosition, stamina, accuracy);
    else
        CallServer("EndRunRpc", player, endPosition, stamina, accuracy);
}

void NetworkManager::EndRunRpc(PeerId sender, bool side, Vec3 endPosition, float stamina, float accuracy) {
    auto near = SideOf(sender, side);
    // The sender's own flag and place are replaced by the side found and the server's view before
    // the simulation sees them.
    if (!near || !IsPossible(endPosition)) return;
    endPosition = ToServerView(endPosition, *near);
    Log("Server", "EndRunRpc. playerInput = {0}, endPosition = {1}, playerStamina = {2}", *near, Show(endPosition),
        stamina);
    // Filled in by PlayerEndRun. The phones get this remainder instead of the stamina that the
    // sender claimed, and only if the end of the run was accepted.
    float left;
    if (game->PlayerEndRun(endPosition, *near, stamina, accuracy, left) && IsDedicated())
        EndRun(endPosition, *near, left, accuracy);
}

void NetworkManager::EndRunRpcC(bool firstPlayer, Vec3 endPosition, float stamina, float accuracy) {
    if (rejectCommand() || !game || !game->ball) return;
    bool local = firstPlayer == FirstPlayer();
    // The log shows the place as sent, in the server's view; it is turned for the call below.
    Log("GamePlay", "EndRunRpcC. playerInput = {0}, playerTarget = {1}, expectedPlayerStamina = {2}", local,
        Show(endPosition), stamina);
    float left;
    // Unlike a new target, the end of a run is applied to the local champ too. The remainder isn't
    // needed here.
    game->PlayerEndRun(ToLocalView(endPosition), local, stamina, accuracy, left);
}

// Ready for the next serve.

void NetworkManager::PlayerReady(bool player) {
    if (Server::IsClient())
        CallServer("PlayerReadyRpc", player);
    else
        CallClients("PlayerReadyRpcC", player);
}

void NetworkManager::PlayerReadyRpc(PeerId sender, bool side) {
    auto near = SideOf(sender, side);
    if (!near) return;
    // The first champ to be ready starts the match, and this must happen before Ready() is called.
    // After the end, a late message must not start another one.
    if (!game->matchInProgress && !gameOver) game->StartMatch();
    game->processCollisionInProgress = false;
    game->Side(*near).Ready();
    if (!IsDedicated()) return;
    // Goes to the phones with the side found. If player 2 reports after an absence and player 1 is
    // ready already, player 2 alone is then told about player 1 as well.
    PlayerReady(*near);
    // A phone that was away hasn't heard it. The other one knows.
    if (game->Side(!*near).ready) CallClient(sender, "PlayerReadyRpcC", !*near);
}

void NetworkManager::PlayerReadyRpcC(bool firstPlayer) {
    if (rejectCommand() || !game || !game->ball) return;
    // Readiness for the next serve also ends the handling of the last contact, as it does on the
    // server.
    game->processCollisionInProgress = false;
    game->Side(firstPlayer == FirstPlayer()).Ready();
}

}
