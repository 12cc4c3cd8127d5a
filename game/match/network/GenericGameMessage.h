#pragma once

#include "engine/data/Record.h"
#include "game/match/simulation/IMatchSession.h"

namespace match {

/// A rare message of a match that carries structured data.
struct GenericGameMessage {
    /// By the sender's own clock.
    float Time = 0;
    uint64_t ClientId = 0;
    GenericGameMessageType MessageType = GenericGameMessageType::GearActivated;
    /// The payload's JSON text.
    std::string MessageData;
};
RECORD(GenericGameMessage, Time, ClientId, MessageType, MessageData)

}
