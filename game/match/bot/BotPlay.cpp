/*
 * Decides by chance whether the bot returns a ball, where it aims and where it runs afterwards,
 * and plays its serve and the practice feeds. OnBallReached starts a return; RandomBotHit waits,
 * picks the kind of shot, gets a target and a launch for it and passes that to Hit, then
 * PostHitReposition moves the side and lets abilities fire. The chances come from botConfig, so
 * ChooseConfig has to find a bot before any ball is returned. The bot stands at negative z, the
 * player at positive z, and the net is at z = 0.
 */
#include "game/match/bot/BotPlay.h"

#include "engine/app/Random.h"
#include "engine/physics/Collider.h"
#include "engine/routine/Waits.h"
#include "game/character/model/References.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bot/BotChoice.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/Ball.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/CourtBounds.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

using B = CourtBounds;

float Draw() { return Chance().Value(); }
float Between(float min, float max) { return Chance().Range(min, max); }

}

// The settings.

void BotPlay::ChooseConfig(const gameInteraction::MatchInfo& match, const character::BotConfigOptions& options,
                           int botId) {
    // A match difficulty of 0 counts as not set, and the level of the first opponent decides. If
    // the level is not a known one either, botConfig keeps what it held.
    int level = match.difficultyLevel != 0 ? match.difficultyLevel : match.FirstOpponent().gameLevel;
    if (botId != -1)
        botConfig = BotChoice::WithId(options.Config, botId);
    else if (BotChoice::IsKnownLevel(level))
        botConfig = BotChoice::OfLevel(options.Config, level, match.isFue);
}

void BotPlay::UpdateBotConfig(const character::BotConfig& newConfig) {
    const auto& settings = *character::References::Instance;
    // The debug switch can only hold the change back when settings are loaded; without them an
    // adaptive bot still changes.
    if (!adaptive || (settings && !settings->debugAdaptiveBots)) return;
    // Replaced before the game is looked up, so it also takes hold without a running match. A shot
    // that is waiting out its delay goes on with the new values.
    botConfig = newConfig;
    Ref<GameInstance> game = Game();
    if (!game) return;
    const GameplayCharacterInfo& champ = game->opponent->characterModelInfoData;
    CustomLogger::Log("GEAR_BOT",
                      Fill("Bot {0} initialized with following Stats: Power - {1}, Accuracy - {2}, Movement - {3},"
                           "Stamina - {4}, Crit - {5}",
                           newConfig.id, champ.Power, champ.Accuracy, champ.Mobility, champ.Stamina, champ.Crit));
}

void BotPlay::OnStart() {
    hitFront = false;
    hitRight = Draw() > 0.5f;
    // Taken once at the start; TargetPracticeHit measures the depth of its feeds from here,
    // wherever the player has moved since.
    if (Ref<GameInstance> game = Game(); game && game->player) playerInitialPosition = game->player->position;
}

// Gives the game only once it has a ball, so callers check the game alone and then use the ball
// freely. Ask again after every wait in a routine, as the match may have ended meanwhile.
Ref<GameInstance> BotPlay::Game() const {
    NetworkManager* session = (*NetworkManager::Instance).Get();
    return session && session->game && session->game->ball ? session->game : nullptr;
}

// Whether to return a ball.

int BotPlay::RalliesPerSide() const { return static_cast<int>(Game()->ball->rallyLength) / 2; }

// Adds growth once for each exchange from fromRally on, that one included. With chance 0.1, growth
// 0.05 and fromRally 3, a rally length of 8 is 4 per side, so over is 2 and the result 0.2. It
// needs a running game, since RalliesPerSide doesn't check for one.
float BotPlay::Growing(float chance, float growth, int fromRally) const {
    int over = RalliesPerSide() - fromRally + 1;
    return chance + (over > 0 ? growth * static_cast<float>(over) : 0);
}

void BotPlay::OnTriggerEntered(Collider& other) {
    if (other.Owner().tag == "Ball") OnBallReached();
}

void BotPlay::OnBallReached() {
    Ref<GameInstance> game = Game();
    if (!game || !game->opponent->bot || !returnHits || !botConfig || !game->ball->InPlay() || justHit_) return;
    float chance = Growing(botConfig->chanceToNotSwing, botConfig->chanceToNotSwingDegradation,
                           botConfig->rallyToStartNotSwingDegradation);
    if (Draw() < chance) {
        CustomLogger::Log("Bot play", Fill("Bot chose not to hit ball with chance to not hit currently {0}", chance));
        // The miss is marked on the ball itself, and no hit routine starts.
        game->ball->continueToCollision = true;
        return;
    }
    StartRoutine(JustHit());
    StartRoutine(RandomBotHit(Between(botConfig->minBotHitDelay, botConfig->maxBotHitDelay)));
}

// For one second OnBallReached ignores the trigger, so one ball isn't answered twice and the bot
// doesn't return its own serve.
Routine BotPlay::JustHit() {
    justHit_ = true;
    co_await Seconds(1);
    justHit_ = false;
}

/// The first bounce will lie outside the bot's half, and the bot sees it.
bool BotPlay::LetsGoOut() const {
    const BallStatus& ball = *Game()->ball;
    // A ball that has already bounced inside is good, so leaving it would lose the point.
    if (ball.bouncedInBounds) return false;
    Vec3 bounce = ball.trajectory ? ball.trajectory->hitPoint() : Vec3(0);
    bool isOut = bounce.x > B::courtRightXEdge || bounce.x < B::courtLeftXEdge || bounce.z > B::courtInnerZEdge ||
                 bounce.z < -B::courtOuterZEdge;
    // The draw is made only for a ball that goes out: with an avoidance of 0.8 the bot leaves
    // about four of five and plays the rest.
    return isOut && Draw() < botConfig->outOfBoundsAvoidance;
}

// Its shots.

Routine BotPlay::RandomBotHit(float delay) {
    Ref<GameInstance> game = Game();
    if (!game || !game->ball->InPlay() || game->tutorialGame()) co_return;
    game->opponent->SetDidVolley(false);
    co_await Seconds(delay);
    game = Game();
    // Judged after the delay, just before the swing, by the flight as it is then. Leaving here
    // means no shot and no move.
    if (!game || LetsGoOut()) co_return;

    float swipe = Between(botConfig->swipeTimeMin, botConfig->swipeTimeMax);
    float lobDraw = Draw(), dropDraw = Draw(), playerZ = game->player->position.z;
    // The player's depth splits the two: a lob goes over one who is near the net, a drop shot
    // falls in front of one who stands back. At exactly 6.5 neither is played.
    bool lob = lobDraw < botConfig->hitLobShot && playerZ < 6.5f;
    bool drop = !lob && dropDraw < botConfig->hitDinkShot && playerZ > 6.5f;
    if (lob) {
        // A lob replaces the drawn swipe by a long one, from about two thirds of the maximum up to
        // all of it.
        swipe = Between(0.66f * DarizePlayer::maxSwipeDuration, DarizePlayer::maxSwipeDuration);
        game->opponent->lobShot = true;
    }
    if (drop) game->opponent->dropShot = true;

    Vec3 target = GetRandomBotTarget(swipe, lob, drop);
    float stay = Draw();
    // The target is already fixed, so these flips count for the next shot. One draw serves both:
    // at 0.5, with stay chances of 0.3 for the side and 0.7 for the depth, only the side changes.
    if (stay > botConfig->LRStayChance) hitRight = !hitRight;
    if (stay > botConfig->FBStayChance) hitFront = !hitFront;
    Hit(GetRandomBotHitVelocity(target, swipe, lob || drop));
    co_await PostHitReposition(false);
}

/// A lob or a drop shot is one for this shot only.
void BotPlay::Hit(const Launch& launch) {
    GameInstance& game = *Game();
    game.ball->HitBall(launch.start, launch.velocity, launch.gravity, false, game.ball->ballTime, false);
    // Cleared only after the ball is hit, as the marks must last while the launch is worked out.
    game.opponent->lobShot = game.opponent->dropShot = false;
}

/// Sets the half and the side to aim at by where the player stands.
void BotPlay::LookAtPlayer() {
    Vec3 player = Game()->player->position;
    float r1 = Draw(), r2 = Draw(), r3 = Draw();
    bool atPlayer = r1 < botConfig->hitToOpponent, otherSide = r2 < botConfig->hitToOppositeSide,
         otherEnd = r3 < botConfig->hitToOppositeEnd;
    // Among the wishes that passed, the one with the higher draw wins. If r1 = 0.4 and r2 = 0.3
    // both pass and the third fails, the bot aims at the player and the other wishes are dropped.
    if (atPlayer && (!otherSide || r1 > r2) && (!otherEnd || r1 > r3)) {
        hitFront = player.z < 6.5f;
        hitRight = player.x > 0;
        return;
    }
    if (otherSide && (r2 > r3 || !otherEnd)) hitRight = player.x <= 0;
    if (r3 > 0) hitFront = player.z >= 6.5f;
}

Vec3 BotPlay::GetRandomBotTarget(float dragTime, bool lob, bool drop) {
    constexpr float width = B::courtWidth, length = B::courtLength;
    // With ignoreOpponent at 0.3 the player's place counts in about 70% of the shots; otherwise
    // hitRight and hitFront stay as the last shot left them.
    if (botConfig->ignoreOpponent < Draw()) LookAtPlayer();

    // The edges are shares of half the width: 0.5 and 1 give a place between a quarter and half of
    // the court's width from the center line.
    float x = Between(width * botConfig->LRInnerEdge / 2, width * botConfig->LROuterEdge / 2);
    if (!hitRight) x = -x;
    float z;
    if (drop) {
        z = Between(1, 5);
    } else if (lob) {
        z = Between(7, 12);
    } else {
        // Chosen so that an edge of 1 reaches z = 1 in front, just behind the net, and z = length
        // at the back. For a length of 12 the middle is 6.5 and the depth 11, which gives 1 and
        // 12.
        float middle = length / 2 + 0.5f, depth = length - 1;
        float away = Between(depth * botConfig->FBInnerEdge / 2, depth * botConfig->FBOuterEdge / 2);
        z = hitFront ? middle - away : middle + away;
    }

    float chance = Growing(botConfig->chanceToHitOut, botConfig->chanceToHitOutDegradation,
                           botConfig->rallyToStartHitOutDegradation);
    if (Draw() < chance) {
        CustomLogger::Log("Bot play",
                          Fill("Bot purposefully hit ball out with chance to hit out currently {0}", chance));
        // Half of these balls go past the baseline, the others past a sideline at the depth
        // already chosen. They return at once, so scatter can't bring them back in.
        float beyond = Between(0.1f, 1.5f);
        if (Draw() <= 0.5f) return {x, 0, length + beyond};
        return {Draw() > 0.5f ? width / 2 + beyond : -width / 2 - beyond, 0, z};
    }
    Vec3 target(x, 0, z);
    if (Draw() > botConfig->useTrueAccuracy) return target;
    DarizePlayer& side = *Game()->opponent;
    Vec3 ball = Game()->ball->position;
    // Called before inaccuracy is read, so that the scatter follows this shot's swipe time and
    // distance.
    side.AddAccuracyEffects(ball, dragTime, glm::length(ball - target));
    // An inaccuracy of 2 moves the target by at most 1, along the ground only.
    Vec2 scatter = Chance().InUnitDisc() * side.inaccuracy * 0.5f;
    Vec3 scattered = target + Vec3(scatter.x, 0, scatter.y);
    CustomLogger::Log(Fill("[BOT] Target was {0}, original target was {1}, accuracy was {2}", Show(scattered),
                           Show(target), side.inaccuracy));
    return scattered;
}

BotPlay::Launch BotPlay::GetRandomBotHitVelocity(Vec3 desiredTarget, float dragTime, bool noCrit) {
    GameInstance& game = *Game();
    Launch launch{.start = FindBallHitPosition()};
    // A swipe of 0 or less asks for a drawn one; BotServe relies on this through the default of
    // -1.
    if (dragTime <= 0)
        dragTime = botConfig ? Between(botConfig->swipeTimeMin, botConfig->swipeTimeMax) : Between(0.1f, 1);
    // Only swipes under 0.15 s can be critical. A critChance of 0.25 passes for draws 0 to 24;
    // without settings only a draw of 0 does.
    bool crit = dragTime < 0.15f && !noCrit &&
                static_cast<float>(Chance().Range(0, 100)) < (botConfig ? botConfig->critChance * 100 : 0.1f);
    // Works on launch and dragTime by reference, so each call solves the shot anew from the raised
    // start and the longer swipe.
    auto compute = [&] {
        launch.velocity = game.opponent->GetVelocity(launch.start, desiredTarget, dragTime, crit, launch.gravity);
        return game.ball->GetTrajectory(launch.start, launch.velocity, launch.gravity, false, false)->hitPoint();
    };
    Vec3 contact = compute();
    // A contact this close to z = 0 is the net. One at height 0.6 raises the start by 0.5 and
    // lengthens the swipe by 0.05 before the next try. Lower contacts stay net balls, and after
    // ten tries the last launch is used as it is.
    for (int i = 0; i < 10 && std::abs(contact.z) < 0.1f && contact.y > netHitCheatAboveHeight; ++i) {
        float lift = 1.1f - contact.y;
        CustomLogger::Log(Fill("Bot net cheat activated at {0} with dragTime {1}: + {2}", contact.y, dragTime, lift));
        launch.start.y += lift;
        dragTime += 0.05f;
        contact = compute();
    }
    return launch;
}

Vec3 BotPlay::FindBallHitPosition() const {
    GameInstance& game = *Game();
    DarizePlayer& side = *game.opponent;
    // Bullseye takes a fixed point at the side's position and skips the minimum height below.
    if (game.gameMode == GameMode::Bullseye) return side.position + Vec3(0, -0.1f, 0.3f);
    Vec3 place = side.ballHitPosition();
    if (!side.serving && !game.practiceGame()) {
        float distance;
        // The ball's own place if the side can reach it, else the point the side offers instead. A
        // zero vector counts as no point and keeps the usual hit position.
        Vec3 reachable = side.IsInRange(distance) ? game.ball->position : side.GetInRangePosition();
        if (reachable != Vec3(0)) place = reachable;
    }
    place.y = std::max(place.y, minHitHeight);
    return place;
}

// Where it goes.

Routine BotPlay::PostHitReposition(bool serving) {
    // Without settings every chance is 0, so no wish passes and the bot stays where it is.
    auto chance = [this](float character::BotConfig::* field) { return botConfig ? (*botConfig).*field : 0.0f; };
    using C = character::BotConfig;
    Vec3 here = Place().Position(), goal = here;
    std::string label;

    float r1 = Draw(), r2 = Draw();
    bool center = r1 < chance(&C::goToCenter), otherSide = r2 < chance(&C::goToOppositeSide);
    // When both pass, the higher draw decides. When neither does, x stays as it is.
    if (center && (!otherSide || r1 > r2)) {
        goal.x = Between(-0.1f, 0.1f);
        label = "CENTER";
    } else if (otherSide) {
        float away = Between(1.5f, 3.2f);
        goal.x = here.x > 0 ? -away : away;
        label = "OPPOSITE SIDE";
    }

    float r3 = Draw(), r4 = Draw(), r5 = Draw();
    bool net = r3 < chance(&C::goToNet), back = r4 < chance(&C::goToBack), otherEnd = r5 < chance(&C::goToOppositeEnd);
    float varied = Between(-0.5f, 0.5f);
    constexpr float atNet = -4.9f, atBack = -11.5f;
    if (otherEnd && ((!net && !back) || (!net && r5 > r3) || (!back && r5 > r4))) {
        // From z = -10 this leads to between -5.4 and -4.4, from z = -5 to between -12 and -11.
        goal.z = varied + (here.z < -6.4f ? atNet : atBack);
        label += " | OPPOSITE END";
    } else if (net && !(back && r3 <= r4)) {
        goal.z = varied + atNet;
        label += " | CROWD NET";
    } else if (net || back) {
        // Also reached when both net and back passed and the back's draw was at least as high.
        goal.z = varied + atBack;
        label += " | BACK OF COURT";
    }

    Ref<GameInstance> game = Game();
    // A goal within 0.1 of the present place sends no move and costs no delay, but abilities may
    // still fire.
    if (game && game->ball->InPlay() && glm::length(goal - here) > 0.1f) {
        CustomLogger::LogWarning("Bot chose to move: " + label);
        co_await Seconds((serving ? 0.5f : 0) + (botConfig ? botConfig->movementDelay : 0.2f));
        SetBotPosition(goal);
    }
    UseAbilities();
}

void BotPlay::UseAbilities() {
    Ref<GameInstance> game = Game();
    auto abilities = Get<BotAbilityHelper>();
    // Checked again here, because the rally may have ended during the wait before the move.
    if (game && abilities && game->ball->InPlay())
        abilities->CalculateProbability(game->ball->rallyLength, game->opponent->energy / DarizePlayer::fullEnergy);
}

void BotPlay::SetBotPosition(Vec3 position) {
    if (!Game()) return;
    // Keeps the bot in its own half whatever is asked: with the default limits z = 0 becomes -2.
    Vec3 place(std::clamp(position.x, minX, maxX), std::clamp(position.y, 2.0f, 3.0f),
               std::clamp(position.z, minZ, maxZ));
    (*NetworkManager::Instance)->SetManualTarget(place, false, Game()->opponent->energy);
}

// Serve and feeds.

void BotPlay::BotServe() {
    Ref<GameInstance> game = Game();
    if (!game) return;
    StartRoutine(JustHit());
    // The sign of x follows the side the player receives on, and the depth of 3 to 6 keeps the
    // serve short.
    float x = Between(0.15f, 4);
    Hit(GetRandomBotHitVelocity({game->playerRightPosition ? x : -x, 0, Between(3, 6)}));
    StartRoutine(PostHitReposition(true));
}

bool BotPlay::MayFeed() const {
    Ref<GameInstance> game = Game();
    return game && !game->ball->InPlay() && !*Ball::Instance && !game->player->moving;
}

void BotPlay::PracticeHit(bool noCrit) {
    Ref<GameInstance> game = Game();
    if (!game) return;
    Vec3 player = game->player->position;
    Vec3 way = glm::normalize(player + game->player->ballHitOffset() - game->opponent->position);
    // Aims short of a player who stands back: at z = 3.5 or less straight at the player, at 4 by
    // 2.5 units less, from 4.5 on by 5.
    float shorter = 5 * Clamp01(player.z - 3.5f), swipe = noCrit ? 0.35f : -1;
    Launch launch = GetRandomBotHitVelocity(player - way * shorter, swipe, noCrit);
    auto flight = game->ball->GetTrajectory(launch.start, launch.velocity, launch.gravity, true, false);
    // A trial flight shows where the second bounce falls. If that is less than 1 behind the
    // player, the ball comes too short, and the shot is worked out again with half the shortening.
    if (flight->bouncePositions.size() >= 2 && std::abs(flight->bouncePositions[1].point.z) < player.z + 1)
        launch = GetRandomBotHitVelocity(player - way * (shorter / 2), swipe, noCrit);
    game->isPlayerFirstServed = false;
    game->serving = true;
    Hit(launch);
}

void BotPlay::TargetPracticeHit(float hitHeight, Vec3 direction, float deviation) {
    Ref<GameInstance> game = Game();
    if (!game) return;
    // Half the deviation shifts the target sideways: 2 moves it by 1. The depth lies 1 to 12 units
    // nearer the net than the player's starting place.
    Vec3 target(direction.x + deviation / 2, direction.y,
                Between(playerInitialPosition.z - 12, playerInitialPosition.z - 1));
    constexpr float shortest = 0.15f;
    Launch launch =
        GetRandomBotHitVelocity(target, (hitHeight - shortest) / (DarizePlayer::maxSwipeDuration - shortest), true);
    game->isPlayerFirstServed = false;
    game->serving = true;
    Hit(launch);
}

}
