// The score of a match: points or health, what the host hears of it, and how a client catches up.

#include "game/common/gameInteraction/PellmarGame.h"
#include "game/core/time/TimeUtility.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/BattleRoundUpdate.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/match/simulation/GameSyncData.h"
#include "game/match/simulation/IMatchSession.h"
#include "game/match/simulation/MatchView.h"

namespace match {

namespace {

using gameInteraction::PellmarGame;

/// To the embedded game, when there is one.
template <class F>
void Report(F&& report) {
    // The callable runs at once or, without a game, not at all, so it must hold no change that the
    // match itself needs.
    if (PellmarGame* game = (*PellmarGame::instance).Get()) report(*game);
}

}

// Battle ends when either health falls below 1. Otherwise a side needs pointsToWin and a lead of
// two: with pointsToWin 7, 7:6 goes on and 8:6 is decided.
bool GameInstance::IsDecided() const {
    int mine = player->points(), theirs = opponent->points();
    if (gameMode == GameMode::Battle) return mine < 1 || theirs < 1;
    return std::max(mine, theirs) >= pointsToWin && std::abs(mine - theirs) >= 2;
}

// Packs both scores into one number when isAsync(), except in Bullseye and Battle. With
// pointsToWin 7, a win by 7:4 gives 70 + 9 - 4 = 75, an unfinished 3:2 gives 30 + 9 - 7 = 32
// because opponentScore() reads 7, and 8:6 gives 80 - 9 = 71.
int GameInstance::clientScore() const {
    if (!player) return 0;
    int mine = player->points();
    if (gameMode == GameMode::Bullseye || gameMode == GameMode::Battle || !isAsync()) return mine;
    return mine <= pointsToWin ? 10 * mine + 9 - opponentScore() : 10 * mine - 9;
}

// When isAsync(), the opponent counts as having at least pointsToWin until the player has won by
// two, so an unfinished match reads as lost.
int GameInstance::opponentScore() const {
    if (!opponent) return 0;
    int theirs = opponent->points();
    if (!isAsync() || gameMode == GameMode::Battle) return theirs;
    bool playerWon = player->points() >= pointsToWin && player->points() - theirs >= 2;
    return playerWon ? theirs : std::max(pointsToWin, theirs);
}

// Only a host with role.server changes the points here. The reports come after that change, so
// they carry the new score.
void GameInstance::WinPoint(bool playConfetti) {
    auto reportBot = [&] {
        Report([&](PellmarGame& game) {
            game.OnUpdateBotScore(session->GetConnectionToken().FirstOpponent().userId, opponent->points());
        });
    };
    auto reportOwn = [&] { Report([&](PellmarGame& game) { game.OnUpdateScore(clientScore()); }); };

    if (gameMode == GameMode::Battle) {
        if (role.server) {
            opponent->playerPoints -= player->PointDamage();
            Log("", "WinPoint. opponent.points={0}, player.PointDamage={1}", opponent->points(), player->PointDamage());
        }
        reportBot();
        if (role.client) view->ShowBattleWinBanner(true);
    } else if (opponent->playerPoints < pointsToWin) {
        if (role.server) ++player->playerPoints;
        reportOwn();
    } else {
        // At pointsToWin the opponent loses a point instead of the player gaining one. With
        // pointsToWin 7, 6:7 goes back to 6:6, and a side wins by going from 6:6 to 7:6 to 8:6.
        if (role.server) --opponent->playerPoints;
        if (opponent->bot) isAsync() ? reportOwn() : reportBot();
    }
    Log("PVP MATCH", "WinPoint. {0} : {1}", clientScore(), opponentScore());
    if (ball->lobShot && ball->playerHit) ++LobWinnerCount;
    // A rallyLength of 0 is the serve itself, so 2 is the server's next shot after the return.
    // This point has its own confetti, so PointOver() is told to play none.
    if (isPlayerFirstServed && ball->playerHit && player->DidVolley() && ball->rallyLength == 2) {
        Log("PVP MATCH", "Serve and volley point!");
        ++ServeVolleyWin;
        if (role.client) view->PlayChromeConfetti();
        playConfetti = false;
    }
    PointOver(true, playConfetti);
}

void GameInstance::LosePoint() {
    LogWarning("PVP MATCH", "Lose Point. {0} : {1}", clientScore(), opponentScore());
    auto reportOwn = [&] { Report([&](PellmarGame& game) { game.OnUpdateScore(clientScore()); }); };

    if (gameMode == GameMode::Battle) {
        if (role.server && AllowOpponentScoring()) {
            player->playerPoints -= opponent->PointDamage();
            Log("", "LosePoint. player.points={0}, opponent.PointDamage={1}", player->points(),
                opponent->PointDamage());
        } else if (role.server) {
            ++opponent->playerPoints;
        }
        reportOwn();
        if (role.client) view->ShowBattleWinBanner(false);
    } else if (player->playerPoints < pointsToWin) {
        if (role.server) ++opponent->playerPoints;
        if (opponent->bot && isAsync()) reportOwn();
        if (opponent->bot && !isAsync())
            Report([&](PellmarGame& game) {
                game.OnUpdateBotScore(session->GetConnectionToken().FirstOpponent().userId, opponent->points());
            });
    } else {
        // The counterpart of the step in WinPoint(): with pointsToWin 7, 7:6 goes back to 6:6.
        if (role.server) --player->playerPoints;
        reportOwn();
    }
    PointOver(false, true);
}

// WinPoint() and LosePoint() call this last, so IsDecided() judges the score after their change.
// Only single player goes on to adapt the bot and record the round.
void GameInstance::PointOver(bool won, bool playConfetti) {
    if (!role.client) return;
    view->PointOver(won, playConfetti, IsDecided());
    if (!role.IsSingleplayer()) return;
    if (gameMode != GameMode::Battle) view->UpdateBotConfig(player->points() - opponent->points());
    CaptureRound(won);
}

void GameInstance::CaptureRound(bool won) {
    DateTime now = TimeUtility::UnixTimeStampInSecondsToDateTime(TimeUtility::GetServerTime());
    Report([&](PellmarGame& game) {
        game.AddScoreOfPlayedRound(player->points());
        // The time since the last round was captured; lastRoundTime_ may move on only after this
        // has read it.
        game.AddPlayedRoundTime((now - lastRoundTime_).TotalMilliseconds());
        game.AddRoundResult(won);
        // rallyLength leaves out the serve, so an ace with 0 counts as one ball.
        game.AddBallsOfPlayedRound(static_cast<int>(ball->rallyLength) + 1);
    });
    lastRoundTime_ = now;
    CaptureRoundLostReason(won);
}

void GameInstance::CaptureRoundLostReason(bool won) {
    struct Reason {
        std::string text = "na";
        std::string tip;
    };
    // Reads the state that Officiate() has put on the ball. A won point, or a state with no case
    // here, gives "na" and an empty tip, and the empty tip later keeps the hint from showing.
    auto reason = [&]() -> Reason {
        if (won) return {};
        if (ball->ballState == BallState::NET) return {"Player hits the ball net", "Try longer swipes"};
        if (ball->ballState == BallState::OOB) {
            CollisionType type = ball->GetCollisionType(ball->lastCollisionPoint);
            if (type == CollisionType::GroundLeft)
                return {"Player hits the ball out left", "Aim your swipes to stay inbounds"};
            if (type == CollisionType::GroundRight)
                return {"Player hits the ball out right", "Aim your swipes to stay inbounds"};
            return {"Player hits the ball out back", "Try shorter swipes"};
        }
        if (ball->ballState != BallState::DOUBLE) return {};
        // In a rally DOUBLE is lost by the side that didn't hit last. A missed swing is tested
        // first, then a ball in range without a swing; what remains was out of reach.
        if (view->MissedLastShot()) return {"Player swings too late", "Time your swipes to hit the ball"};
        if (view->PlayerWasInRange())
            return {"Player does not swing the ball in range", "Time your swipes to hit the ball"};
        return {"Ball hit away from player", "Tap any spot to move there"};
    }();
    Log("BI", "Adding lost reason: {0}", reason.text);
    Report([&](PellmarGame& game) { game.AddLostReasonOfPlayedRound(reason.text); });
    if (reason.tip.empty() || (!session->GetConnectionToken().isFue && !ShowPracticeTips())) return;
    view->ShowEncouragingText(reason.tip, 3.5f);
    if (!won && ball->ballState == BallState::OOB) view->ShowOpponentBounds(3);
}

/// Puts the winner ahead before a match ends early.
void GameInstance::ForceResult(bool playerWins) {
    DarizePlayer& winner = Side(playerWins);
    DarizePlayer& loser = Side(!playerWins);
    if (gameMode == GameMode::Battle) {
        loser.playerPoints = 0;
    } else {
        int most = isAsync() ? pointsToWin - 1 : pointsToWin; // packed into one score, 7:8 would read as 8:6
        loser.playerPoints = std::min(loser.playerPoints, most);
        // A winner already ahead keeps the score, and pointsToWin needn't be reached: 0:0 becomes
        // 1:0. With pointsToWin 7 and isAsync(), a winner at 5 against 7 ends at 7:6.
        if (loser.playerPoints >= winner.playerPoints) winner.playerPoints = loser.playerPoints + 1;
    }
    Report([&](PellmarGame& game) { game.OnUpdateScore(clientScore()); });
}

// player1 names the side that left, so the other one wins. ForceResult() goes first so that the
// score agrees with the result given to OnGameCompleted().
void GameInstance::ClientDropped(bool player1) {
    LogWarning("", "Opponent dropped out! {0}", player1);
    if (!view->MatchCanStart() || !player || IsOver()) return;
    ForceResult(!player1);
    OnGameCompleted(!player1, true);
}

// Battles.

void GameInstance::InitializeBattlePlayerPoints() {
    // In Battle playerPoints is health: it starts at BaseHitPoints() and a lost point takes
    // PointDamage() from it.
    if (!BattleMatch || gameMode != GameMode::Battle || !player) return;
    player->playerPoints = player->BaseHitPoints();
    opponent->playerPoints = opponent->BaseHitPoints();
}

void GameInstance::SendBattleRoundUpdate() {
    // Only the first player's client sends, so the message's player fields are those of player 1,
    // which SyncBattleData() relies on.
    if (!role.IsPureClient() || !session || !session->FirstPlayer()) return;
    session->SendGenericMessage(GenericGameMessageType::BattleRoundUpdate,
                                ToJson(BattleRoundUpdate::CreateBattleRoundUpdate(*this)));
}

BattleRoundUpdate BattleRoundUpdate::CreateBattleRoundUpdate(const GameInstance& game) {
    if (!game.ball) return {};
    return {game.ball->rallyLength, game.player->rallies,   game.opponent->rallies, game.Rounds,
            game.player->points(),  game.opponent->points()};
}

// Counts from 0 to 10000 pass; one of -1 or 10001 makes SyncBattleData() drop the whole update
// before it changes a field.
bool BattleRoundUpdate::IsPossible() const {
    auto isCount = [](int64_t shots) { return shots >= 0 && shots <= 10000; };
    return isCount(RallyLength) && isCount(PlayerRallies) && isCount(OpponentRallies) && isCount(Rounds);
}

void GameInstance::SyncBattleData(const BattleRoundUpdate& syncData) {
    Log("", "Sync battle data - {0}", WriteJson(syncData));
    if (!ball || !syncData.IsPossible()) return;
    ball->rallyLength = syncData.RallyLength;
    Rounds = syncData.Rounds;
    // Side(true) is the local player. For the second player FirstPlayer() is false, so first is
    // the opponent and the message's player fields land there.
    DarizePlayer& first = Side(session->FirstPlayer());
    DarizePlayer& second = Side(!session->FirstPlayer());
    first.SetRallies(syncData.PlayerRallies);
    second.SetRallies(syncData.OpponentRallies);
    first.playerPoints = syncData.PlayerPoints;
    second.playerPoints = syncData.OpponentPoints;
    view->SyncBattle();
}

// Catching up.

namespace {

/// Between the two players' views of the court.
Vec3 Mirrored(Vec3 place, bool mirror) { return mirror ? Vec3(-place.x, place.y, -place.z) : place; }

// Values are copied unchanged even where the names differ. Places are left out, as SyncGame() has
// to mirror the targets first.
void ApplySide(DarizePlayer& side, const GameSyncData::Side& data) {
    side.playerPoints = data.points;
    side.inaccuracy = data.accuracy;
    side.currentSpeed = data.currentSpeed;
    side.energy = data.stamina;
    side.startRallyEnergy = data.startRallyStamina;
    side.serving = data.serving;
    side.bot = data.bot;
    side.moving = data.moving;
}

}

/// A match that is over stays so, and one whose last point this phone has missed ends now.
void GameInstance::SyncGame(const GameSyncData& sync, bool firstPlayer) {
    if (!ball || IsOver()) return;
    firstServe = sync.firstServe;
    lastServeTurn = sync.lastServeTurn;
    serving = sync.serving;
    playerRightPosition = sync.playerRightPosition;
    matchInProgress |= sync.matchInProgress; // the server begins it when the first player is ready
    // The data speaks of player 1. For the second player a true gives true == false, so the
    // opponent served last.
    playerLastServed = sync.playerLastServed == firstPlayer;

    ApplySide(Side(firstPlayer), sync.player);
    ApplySide(Side(!firstPlayer), sync.opponent);
    bool inPlay = sync.ballState == BallState::INPLAY;
    const GameSyncData::Side& local = firstPlayer ? sync.player : sync.opponent;
    const GameSyncData::Side& other = firstPlayer ? sync.opponent : sync.player;
    player->targetPosition = Mirrored(local.targetPosition, !firstPlayer);
    if (!inPlay) opponent->targetPosition = Mirrored(other.targetPosition, !firstPlayer);

    Vec3 velocity = Mirrored(sync.velocity, !firstPlayer), start = Mirrored(sync.ballHitStart, !firstPlayer);
    bool isOver = sync.ballState == BallState::OOB || sync.ballState == BallState::NET ||
                  sync.ballState == BallState::DOUBLE || sync.ballState == BallState::NOTOVER;
    bool byOpponent = sync.playerHit != firstPlayer;
    // Only the opponent's shot is replayed: for the second player, a sync.playerHit of true means
    // that the opponent hit. The ball's fields are set after HitBall(), so that the server's
    // values are the ones that stay.
    if ((inPlay || isOver) && byOpponent) {
        ball->HitBall(start, velocity, sync.gravity, false, 0, false);
        view->ClearBallTrail();
        SetTimeScale(normalSpeed);
        ball->ballTime = std::min(sync.ballTime, 0.0f); // from its start, but not before the swing is over
    }
    ball->velocity = velocity;
    ball->gravity = sync.gravity;
    ball->playerHit = !byOpponent;
    ball->inBounds = sync.inBounds;
    ball->bouncedInBounds = sync.bouncedInBounds;
    ball->critShot = sync.critShot;
    ball->slamShot = sync.slamShot;
    ball->lobShot = sync.lobShot;
    ball->rallyLength = sync.rallyLength;
    ball->ballState = sync.ballState;
    ball->motionPaused = false;
    LogWarning("", "SyncGame: serving={0}, playerLastServed={1}, ballState={2}", serving, playerLastServed,
               EnumName(ball->ballState));
    view->SetScores(false, false);
    // The points came with the data, so a match they decide ends here, before a serve is set up or
    // PlayerReady() is called.
    if (matchInProgress && IsDecided()) return TestMatchEnd();
    if (serving && (sync.ballState == BallState::UNSERVED || sync.ballState == BallState::WAITINGFORPLAYERSTOHOME)) {
        // The fourth argument, resync, is true because this serve has already begun on the server:
        // a full SetServer() would flip the side of the court and count the round twice.
        SetServer(playerLastServed, false, false, true, true);
        view->SetServer(playerLastServed);
    }
    session->PlayerReady(true);
}

}
