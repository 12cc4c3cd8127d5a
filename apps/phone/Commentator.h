#pragma once

#include <string>

#include "engine/scene/Component.h"
#include "game/match/simulation/MatchTypes.h"

namespace gear {
class GearAbilities;
}
namespace match {
class GameInstance;
class NetworkManager;
}

/// Tells a match as text: a line for each point, and for the gear that is used. Points are judged where the match is
/// hosted: on the phone when it plays a bot, else on the match server, so that one has a commentator too.
class Commentator : public engine::Component {
public:
    void OnStart() override;
    void OnFrame() override;

private:
    void Follow(engine::Ref<match::NetworkManager> session);
    void OnGameReady();
    engine::Routine Introduce();
    void OnVerdict(bool playerHit, match::BallState ball, bool serving, bool firstServe, bool lastServeTurn,
                   int playerPoints, int opponentPoints);
    void OnAbility(const gear::GearAbilities& ability, bool playerTargeted, bool opponentRequested);
    void OnGameCompleted(bool won, bool dropOut);

    std::string HowItEnded(const match::GameInstance& game, bool playerHit, match::BallState ball, bool serving) const;
    std::string NameOf(bool player) const;

    engine::Ref<match::NetworkManager> session_;
    bool hadFault_ = false;
    double began_ = 0;
};
