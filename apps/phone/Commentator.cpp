/*
 * Prints a running commentary of a match: who meets whom, abilities, each point and the winner. In
 * an app with a match scene it starts from the scene's events; on a server, which has none, it
 * looks in each frame for a session that is ready. Both ways lead to Follow, which subscribes to
 * the verdicts. A verdict is either kept as a first fault or printed as a line with the score, how
 * the rally ended and what the score means.
 */
#include "apps/phone/Commentator.h"

#include "engine/scene/World.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/gear/GearAbilities.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

using namespace engine;
using match::BallState;
using match::GameInstance;
using match::GameManager;
using match::NetworkManager;

namespace {

// There must be a scene, so code that can run on a server checks for one before calling this.
GameManager& Scene() { return **GameManager::Instance; }

// With a goal of 11, 9:8 says nothing, 10:10 is deuce, and 10:9 or 12:11 is match point. 11:9 is
// over and says nothing, because it takes both the goal and a lead of two.
const char* Call(int mine, int theirs, int goal) {
    if (std::max(mine, theirs) < goal - 1) return "";
    if (mine == theirs) return " Deuce.";
    bool isOver = std::max(mine, theirs) >= goal && std::abs(mine - theirs) >= 2;
    return isOver ? "" : " Match point!";
}

}

void Commentator::OnStart() {
    if (!*GameManager::Instance) return;
    Scene().GameReady.Add(this, &Commentator::OnGameReady);
    Scene().OnStatModificationsStarted.Add(this, &Commentator::OnAbility);
}

/// A server has no scene that tells when a match begins.
void Commentator::OnFrame() {
    // Stops looking once a session is followed, so it subscribes only once and to the first
    // session found ready.
    if (session_ || *GameManager::Instance) return;
    for (const auto& session : FindAll<NetworkManager>())
        if (session->GameReady) return Follow(session);
}

void Commentator::Follow(Ref<NetworkManager> session) {
    session_ = session;
    session->game->OnOfficiate.Add(this, &Commentator::OnVerdict);
}

// With a scene, the session is asked for its own name and the opponent's; on a server true stands
// for the first player and false for the second.
std::string Commentator::NameOf(bool player) const {
    if (!*GameManager::Instance) return player ? session_->p1Name : session_->p2Name;
    return player ? session_->GetName() : session_->GetOpponentName();
}

void Commentator::OnGameReady() {
    // Comes before the check for practice, so a practice game still gets its verdicts but no
    // introduction and no closing line.
    Follow(*NetworkManager::Instance);
    GameInstance& game = *Scene().game();
    if (game.practiceGame()) return;
    began_ = Time().GameTime();
    game.OnGameCompleted.Add(this, &Commentator::OnGameCompleted);
    StartRoutine(Introduce());
}

/// The event's rules are set by another listener of the same moment.
Routine Commentator::Introduce() {
    // Waiting for the end of the frame lets the other listeners run first, so the points to win
    // are right when they are printed.
    co_await EndOfFrame();
    GameInstance& game = *Scene().game();
    auto side = [&](bool player) {
        std::string champ = game.Side(player).characterConfig->GetCharacterDisplayName(false).Str();
        // A player who is named like the champ is mentioned once, not as "X with X".
        return champ == NameOf(player) ? champ : NameOf(player) + " with " + champ;
    };
    fmt::print("\n{} meets {}: first to {}, two points ahead.\n\n", side(true), side(false), game.pointsToWin);
}

void Commentator::OnAbility(const gear::GearAbilities& ability, bool, bool opponentRequested) {
    if (Scene().game()->tutorialGame()) return;
    // NameOf takes true for the player, so the flag for the opponent is turned round.
    fmt::print("          {} uses {}.\n", NameOf(!opponentRequested), ability.Metadata.Name);
}

void Commentator::OnVerdict(bool playerHit, BallState ball, bool serving, bool firstServe, bool, int playerPoints,
                            int opponentPoints) {
    const GameInstance& game = *session_->game;
    // A fault on the first serve scores nothing. It is only remembered, and the line is printed
    // when the point is decided.
    if (serving && firstServe) {
        hadFault_ = true;
        return;
    }
    // Reads the remembered fault and clears it for the next point. " twice" is added only when the
    // second serve led to a rally, since a double fault already says so.
    bool neededTwo = std::exchange(hadFault_, false) && !serving;
    fmt::print("{:>3} : {}   {} serves{}. {}{}\n", playerPoints, opponentPoints, NameOf(game.playerLastServed),
               neededTwo ? " twice" : "", HowItEnded(game, playerHit, ball, serving),
               Call(playerPoints, opponentPoints, game.pointsToWin));
}

std::string Commentator::HowItEnded(const GameInstance& game, bool playerHit, BallState ball, bool serving) const {
    std::string name = NameOf(playerHit);
    if (serving) return "Double fault!";
    // One hit or fewer since the serve means there was no return, so no count of shots is given,
    // and a good ball is then an ace.
    int shots = game.ball->hitsSinceServe;
    std::string rally = shots <= 1 ? "" : fmt::format("{} shots: ", shots);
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
    if (shots <= 1) return "An ace!";
    // A shot can have more than one of these marks; the first that fits is named, so a smash goes
    // before a perfect shot and that before a lob.
    const char* how = game.ball->slamShot   ? "a smash"
                      : game.ball->critShot ? "a perfect shot"
                      : game.ball->lobShot  ? "a high lob"
                                            : "a winner";
    return fmt::format("{}{} by {}.", rally, how, name);
}

void Commentator::OnGameCompleted(bool won, bool) {
    // The fraction is cut off, and seconds are padded to two digits: 125.9 s is printed as 2:05.
    int seconds = static_cast<int>(Time().GameTime() - began_);
    fmt::print("\n{} wins after {}:{:02} minutes.\n", NameOf(won), seconds / 60, seconds % 60);
}
