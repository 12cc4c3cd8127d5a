/*
 * Turns a match into a flat run of values and back, without names or counts in between. Both
 * directions must therefore list the same fields in the same order and with the same types, and
 * align at the same places. The reader fills a GameSyncData and leaves it to the caller to apply
 * it.
 */
#include "game/match/network/MatchSnapshot.h"

#include "engine/net/BitReader.h"
#include "engine/net/BitWriter.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

void WriteSide(const DarizePlayer& side, BitWriter& out) {
    // The fixed width makes both machines agree on the size of the number.
    out.Write(int32_t{side.points()});
    for (Vec3 place : {side.position, side.targetPosition}) out.Write(place);
    for (float value : {side.inaccuracy, side.currentSpeed, side.energy, side.startRallyEnergy}) out.Write(value);
}

void ReadSide(BitReader& in, GameSyncData::Side& side) {
    side.points = in.Read<int32_t>();
    for (Vec3* place : {&side.position, &side.targetPosition}) in.Read(*place);
    // Accuracy and stamina receive what the writer calls inaccuracy and energy. Only the place in
    // the list ties them together.
    for (float* value : {&side.accuracy, &side.currentSpeed, &side.stamina, &side.startRallyStamina}) in.Read(*value);
}

}

void WriteSnapshot(const GameInstance& game, BitWriter& out) {
    const BallStatus& ball = *game.ball;
    for (bool flag : {game.firstServe, game.playerLastServed, game.lastServeTurn, game.serving,
                      game.playerRightPosition, game.matchInProgress, game.player->serving, game.player->moving,
                      game.opponent->serving, game.opponent->bot, game.opponent->moving, ball.playerHit, ball.inBounds,
                      ball.bouncedInBounds, ball.motionPaused, ball.critShot, ball.slamShot, ball.lobShot})
        out.Write(flag);
    out.Align();
    out.Write(ball.ballState);
    out.Write(ball.ballHitStart);
    out.Write(ball.velocity);
    out.Write(ball.gravity);
    out.Write(ball.ballTime);
    out.Write(ball.rallyLength);
    out.Align();
    // The sides go out as the server has them, player first, whichever phone has asked.
    WriteSide(*game.player, out);
    WriteSide(*game.opponent, out);
    out.Align();
}

bool ReadSnapshot(BitReader& in, GameSyncData& data) {
    for (bool* flag :
         {&data.firstServe, &data.playerLastServed, &data.lastServeTurn, &data.serving, &data.playerRightPosition,
          &data.matchInProgress, &data.player.serving, &data.player.moving, &data.opponent.serving, &data.opponent.bot,
          &data.opponent.moving, &data.playerHit, &data.inBounds, &data.bouncedInBounds, &data.motionPaused,
          &data.critShot, &data.slamShot, &data.lobShot})
        in.Read(*flag);
    in.Align();
    in.Read(data.ballState);
    in.Read(data.ballHitStart);
    in.Read(data.velocity);
    in.Read(data.gravity);
    in.Read(data.ballTime);
    in.Read(data.rallyLength);
    in.Align();
    ReadSide(in, data.player);
    ReadSide(in, data.opponent);
    // Failure is asked for once, at the end, so after false the data may be half filled. The
    // ball's state gets its own check, since a number outside the enum can be read without an
    // error.
    return !in.Failed() && IsBallState(data.ballState);
}

}
