#include "apps/phone/Commentator.h"

#include "game/gear/GearAbilities.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

using match::BallState;
using match::GameInstance;
using match::GameManager;

void Commentator::OnStart() {
    (*GameManager::Instance)->OnStartMatch.Add(this, &Commentator::Listen);
    (*GameManager::Instance)->OnStatModificationsStarted.Add(this, &Commentator::OnAbility);
}

std::string Commentator::NameOf(bool player) const {
    const match::NetworkManager& session = **match::NetworkManager::Instance;
    return player ? session.GetName() : session.GetOpponentName();
}

void Commentator::Listen() { (*GameManager::Instance)->game()->OnOfficiate.Add(this, &Commentator::OnVerdict); }

void Commentator::OnAbility(const gear::GearAbilities& ability, bool, bool byOpponent) {
    fmt::print("          {} uses {}.\n", NameOf(!byOpponent), ability.Metadata.Name);
}

void Commentator::OnVerdict(bool playerHit, BallState ball, bool serving, bool firstServe, bool, int playerPoints,
                            int opponentPoints) {
    const GameInstance& game = *(*GameManager::Instance)->game();
    if (serving && firstServe) {
        hadFault_ = true;
        return;
    }
    bool neededTwo = std::exchange(hadFault_, false) && !serving;
    fmt::print("{:>3} : {}   {} serves{}. {}\n", playerPoints, opponentPoints, NameOf(game.playerLastServed),
               neededTwo ? " twice" : "", HowItEnded(game, playerHit, ball, serving));
    std::fflush(stdout);
}

std::string Commentator::HowItEnded(const GameInstance& game, bool playerHit, BallState ball, bool serving) const {
    std::string name = NameOf(playerHit);
    if (serving) return "Double fault!";
    uint32_t exchanges = game.ball->rallyLength;
    std::string rally = exchanges < 1 ? "" : fmt::format("{} shots, then ", exchanges + 1);
    switch (ball) {
        case BallState::OOB:
            return fmt::format("{}{} hits the ball out.", rally, name);
        case BallState::NET:
            return fmt::format("{}{} hits the net.", rally, name);
        case BallState::NOTOVER:
            return fmt::format("{}{}'s ball doesn't get over the net.", rally, name);
        default:
            break;
    }
    if (exchanges == 0) return fmt::format("An ace by {}!", name);
    const char* how = game.ball->slamShot   ? "a smash"
                      : game.ball->critShot ? "a perfect shot"
                      : game.ball->lobShot  ? "a lob that nobody reaches"
                                            : "a winner";
    return fmt::format("{}{} by {}.", rally, how, name);
}
