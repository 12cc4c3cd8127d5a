#pragma once

#include <optional>
#include <string>

#include "engine/scene/SceneObject.h"
#include "game/character/BotConfig.h"

namespace gameInteraction {
struct MatchInfo;
}

namespace match {

class BallStatus;
class DarizePlayer;
class GameInstance;

/// Plays the far side of a match on this phone: whether and how to return a ball, the serve, practice feeds, and where
/// to go after a shot. It acts only by what a human side can do too. Its object carries a trigger volume that follows
/// the side; the ball that enters it is the one to return.
class BotPlay : public engine::Component {
public:
    float minX = -4, maxX = 4, minZ = -12.5f, maxZ = -2;
    /// A shot that would strike the net higher than this is lifted over it.
    float netHitCheatAboveHeight = 0.3f;
    float minHitHeight = 1;
    bool returnHits = true;
    /// Aims at positive x; at the front half of the player's court. Kept between shots.
    bool hitRight = false, hitFront = false;
    engine::Vec3 playerInitialPosition{0, 0, 0};
    std::optional<character::BotConfig> botConfig;
    /// Changes with the score.
    bool adaptive = false;

    /// Chooses the settings for the match from the known bots: those of `botId`, or for -1 by the match's level.
    void ChooseConfig(const gameInteraction::MatchInfo& match, const character::BotConfigOptions& options,
                      int botId = -1);

    /// The score asks for another bot.
    void UpdateBotConfig(const character::BotConfig& newConfig);

    void BotServe();
    void PracticeHit(bool noCrit = false);
    /// No ball is left from the last one, and the player stands still.
    bool MayFeed() const;
    void TargetPracticeHit(float hitHeight, engine::Vec3 direction, float deviation);
    void SetBotPosition(engine::Vec3 position);

    void OnStart() override;
    void OnTriggerEntered(engine::Collider& other) override;
    /// The ball has come within reach.
    void OnBallReached();

private:
    struct Launch {
        engine::Vec3 velocity{0, 0, 0}, start{0, 0, 0};
        float gravity = 0;
    };

    engine::Ref<GameInstance> Game() const;
    int RalliesPerSide() const;
    /// A chance that grows with every exchange from a given one on.
    float Growing(float chance, float growth, int fromRally) const;
    bool LetsGoOut() const;
    engine::Routine RandomBotHit(float delay);
    engine::Routine PostHitReposition(bool serving);
    void UseAbilities();
    engine::Routine JustHit();
    void LookAtPlayer();
    engine::Vec3 GetRandomBotTarget(float dragTime, bool lob, bool drop);
    Launch GetRandomBotHitVelocity(engine::Vec3 desiredTarget, float dragTime = -1, bool noCrit = false);
    engine::Vec3 FindBallHitPosition() const;
    void Hit(const Launch& launch);

    bool justHit_ = false;
};

}
