#pragma once

#include "game/match/simulation/GameSyncData.h"

namespace engine {
class BitReader;
class BitWriter;
}

namespace match {

class GameInstance;

/// The server's match, for a client that asked to catch up.
void WriteSnapshot(const GameInstance& game, engine::BitWriter& out);
/// False when the bytes are no snapshot.
bool ReadSnapshot(engine::BitReader& in, GameSyncData& data);

/// A state that came over the network.
inline bool IsBallState(BallState state) { return static_cast<int>(state) <= static_cast<int>(BallState::NOTOVER); }

}
