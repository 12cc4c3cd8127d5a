#pragma once

#include "engine/data/Json.h"
#include "engine/math/Math.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/match/simulation/MatchTypes.h"

namespace match {

ENUM(GenericGameMessageType, GearActivated, GearDeactivated, MissedPingTimeout, ClientPingReceived, BattleMatch,
     BattleRoundUpdate, HitModifier, BattleMatchSync)

/// The networked session as the simulation sees it.
class IMatchSession {
public:
    virtual ~IMatchSession() = default;
    /// This client is the match's player 1, whose view of the court the server shares.
    virtual bool FirstPlayer() const = 0;
    /// The opponent is a person: the match is served by another machine.
    virtual bool ServerPlay() const = 0;
    virtual const gameInteraction::MatchInfo& GetConnectionToken() const = 0;

    virtual void SendGenericMessage(GenericGameMessageType type, const engine::Json& payload) = 0;
    virtual void SendServerGenericMessage(GenericGameMessageType type, const engine::Json& payload) = 0;
    /// A client's own verdict, kept to be compared with the server's.
    virtual void ClientOfficiate(bool playerHit, BallState ballState, bool serving, bool firstServe,
                                 bool lastServeTurn) = 0;
    virtual void ClientCollision(engine::Vec3 collisionPosition, float hitDelta) = 0;
    virtual void EndRun(engine::Vec3 endPosition, bool player, float stamina, float accuracy) = 0;
    virtual void PlayerReady(bool player) = 0;
};

}
