#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/math/Math.h"
#include "game/match/simulation/MatchTypes.h"

namespace gear {
class GearAbilities;
struct GearStatModHolder;
}

namespace match {

/// Everything that the simulation lets a player see and hear. A server has this one, which shows nothing; the scene of
/// a phone overrides what it has parts for. Called on clients only.
class MatchView {
public:
    virtual ~MatchView() = default;

    // The ball.

    virtual bool HasBall() const { return false; }
    virtual void CreateBall(engine::Vec3 position, bool playerCreated) { (void)position, (void)playerCreated; }
    struct Hit {
        bool playerHit;
        engine::Vec3 velocity;
        /// Seconds until the ball leaves the racket.
        float delay;
        bool slam, lob, crit;
        bool wasUnserved;
    };
    /// Trail and physics restart, the hit's effects, and the hitter's animation.
    virtual void BallHit(const Hit& hit) { (void)hit; }
    virtual void BallMissed(bool playerHit, engine::Vec3 velocity, engine::Vec3 position) {
        (void)playerHit, (void)velocity, (void)position;
    }
    virtual void BallBounce(engine::Vec3 position, bool crit, bool slam) { (void)position, (void)crit, (void)slam; }
    /// The ball no longer follows its path but rolls out.
    virtual void StartEnginePhysics(engine::Vec3 velocity, bool netHit) { (void)velocity, (void)netHit; }
    virtual void ClearBallTrail() {}
    virtual void SetServeSpeedometer(float speed) { (void)speed; }

    // The rally.

    virtual void HideServiceCourt() {}
    virtual void ShowOpponentBounds(float seconds) { (void)seconds; }
    virtual void BallHitNet() {}
    virtual void PlayerBoundsHit() {}
    virtual void EndPlay() {}
    virtual void OfficiateBanner(const std::string& message, bool playerCall, bool goodForPlayer1) {
        (void)message, (void)playerCall, (void)goodForPlayer1;
    }
    virtual void BallOOB(bool playerHit) { (void)playerHit; }
    virtual void AnnounceBallHitNet(bool playerHit) { (void)playerHit; }
    virtual void DoubleFault() {}
    virtual void ServeFault() {}
    virtual void ResetAnnouncement() {}
    virtual void OnServiceAce(bool byOpponent) { (void)byOpponent; }
    virtual void OnRiskyAffair() {}
    virtual void OnLongRally(bool start) { (void)start; }
    virtual void UpdateDamage(bool player, bool opponent) { (void)player, (void)opponent; }
    /// A side gives up its shot and the preview goes.
    virtual void ResetShot() {}

    // The score.

    virtual void SetScores(bool playerHasAdvantage, bool opponentHasAdvantage) {
        (void)playerHasAdvantage, (void)opponentHasAdvantage;
    }
    virtual void ShowBattleWinBanner(bool won) { (void)won; }
    virtual void PlayChromeConfetti() {}
    /// The after-point sequence, the gear buttons and the bot's ability timers. `decided`: the match is over.
    virtual void PointOver(bool won, bool playConfetti, bool decided) { (void)won, (void)playConfetti, (void)decided; }
    virtual void SyncBattle() {}
    /// The adaptive bot follows the difference of points.
    virtual void UpdateBotConfig(int pointDifference) { (void)pointDifference; }
    /// The host has started play.
    virtual bool MatchCanStart() const { return true; }
    /// The serve sequence for a side.
    virtual void SetServer(bool player) { (void)player; }

    // Hints and the other side's state.

    virtual void ShowEncouragingText(const std::string& text, float seconds) { (void)text, (void)seconds; }
    virtual void SetQuestInfoText(const std::string& text) { (void)text; }
    virtual void SetBadPingVisible(bool visible, bool localPlayer) { (void)visible, (void)localPlayer; }
    virtual void ShowWaitingForOpponentMessage(bool show) { (void)show; }
    /// Why the local player lost the last ball: swung and missed; could have reached it.
    virtual bool MissedLastShot() const { return false; }
    virtual bool PlayerWasInRange() const { return false; }
    /// Time may slow down while the ball comes to the local player.
    virtual bool AllowSlowdown() const { return true; }

    // Gear abilities.

    virtual void OpponentCritShot() {}
    virtual void OpponentSlamShot() {}
    /// Of the opponent; its modifiers count already.
    virtual void StatModificationStarted(const gear::GearStatModHolder& ability, const std::string& target) {
        (void)ability, (void)target;
    }
    virtual void StatModificationEnded(const gear::GearAbilities& ability, const std::string& target) {
        (void)ability, (void)target;
    }
};

}
