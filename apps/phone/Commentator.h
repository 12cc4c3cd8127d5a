#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/match/simulation/MatchTypes.h"

namespace gear {
class GearAbilities;
}
namespace match {
class GameInstance;
}

/// Tells a match as text, a line for each point.
class Commentator : public engine::Component {
public:
    void OnStart() override;

private:
    void Listen();
    void OnAbility(const gear::GearAbilities& ability, bool targetsPlayer, bool byOpponent);
    void OnVerdict(bool playerHit, match::BallState ball, bool serving, bool firstServe, bool lastServeTurn,
                   int playerPoints, int opponentPoints);
    std::string HowItEnded(const match::GameInstance& game, bool playerHit, match::BallState ball, bool serving) const;
    std::string NameOf(bool player) const;

    bool hadFault_ = false;
};
