#pragma once

#include <string>
#include <vector>

#include "engine/render/LineRenderer.h"
#include "engine/sound/AudioClip.h"
#include "game/match/bullseye/BullseyeGoals.h"
#include "game/match/scene/SceneParts.h"
#include "game/match/simulation/MatchTypes.h"

namespace common {
class Timer;
}

namespace match {

class BallMachineGunAim;
class BullseyeDisplay;
class BullseyeHUD;
class GameInstance;

/// A way for the target.
struct BullseyeMovePattern {
    std::string patternName;
    /// Its children are the waypoints.
    engine::Ref<engine::SceneObject> positionHolder;
};

/// A match against a ball machine: the player's returns score by the ring of the moving target in which they land. It
/// lasts for some rounds of balls, or until the time is over. Whoever reaches the lowest goal wins.
class BullseyeTraining : public engine::Component, public IBullseyeTraining {
public:
    using Clip = std::shared_ptr<engine::AudioClip>;

    /// Degrees.
    static constexpr float CANNON_X_ROTATION = -90;
    static constexpr float HIT_HEIGHT = 0.25f;
    static constexpr float BallMachineAudioNormalizer = 3.5f;

    // Set by the scene. Display, HUD and machine are always there.

    engine::Ref<BullseyeDisplay> bullseyeDisplay;
    engine::Ref<BullseyeHUD> bullseyeHud;
    engine::Ref<engine::SceneObject> ballMachine;
    engine::Ref<engine::SceneObject> exitButton, bullseyeHolder, victoryVfx;
    engine::Ref<engine::LineRenderer> waypointLineRenderer;
    std::vector<BullseyeMovePattern> movePatterns;
    /// By ring.
    std::vector<Clip> bullseyeHits;
    Clip bullseyeMiss, winGame, loseGame, ConsecutiveHit, ballThrowerMachineaudio;
    /// The template of the popup before a solo match, and where it is shown.
    std::string bullseyeSoloHighscoreToBeatPopup;
    engine::Ref<engine::SceneObject> gamePanel;

    /// The player may see the court.
    bool HasScoreToBeatPopupShown = false;
    /// The rounds may begin.
    bool IsReadyToPlay = false;

    void Initialize(const BullseyeMatch& match, const std::function<void(bool won)>& onComplete,
                    bool isSoloMode) override;
    engine::Ref<BotPlay> BallMachine() const override;
    void PauseGame(bool pause) override;
    void ShowHighscoreToBeat(int score) override;
    /// For the exit control: ends the match as it stands.
    void Exit();

    void OnFrame() override;
    void OnDisabled() override;

private:
    /// How the match stands.
    struct Standing {
        int score = 0;
        std::vector<BullseyeGoal> targetGoals;
        /// The one that is shown; -1 for none.
        int currentGoal = -1;
        /// The lowest one wins.
        int initialTargetScore = 0;
        int currentTargetScore = 0;
        bool timerStarted = false, timeOver = false;
        /// A ball has landed since the time was over.
        bool gameOver = false;
        bool prevHit = false;
        /// By the server's clock, in seconds.
        int64_t lastRoundTime = 0;
    };

    bool IsTimeBased() const { return matchInfo_.gameMode == BullseyeGameMode::TimeBased; }
    void PreparePlayers(GameInstance& match);
    void PrepareHud();
    void CheckAndUpdateGoal();
    void OnHighscorePopupHidden();
    engine::Routine HideLoadingScreen();

    engine::Routine PlayPatterns();
    engine::Routine PlayRound(int round);
    engine::Routine SendBotHits(int count);
    bool BotMayHit() const;
    void Feed();
    void CountBall();
    void StartTimer();
    void PlayMachineSound(bool play);

    std::vector<engine::Vec3> Waypoints(int round) const;
    engine::Routine MoveTarget(std::vector<engine::Vec3> waypoints);

    void OnLanded(BallState state, bool playerHit, engine::Vec3 point);
    void ScoreLanding(engine::Vec3 point);
    Clip ScoreHit(int ring);

    void GameOver(bool win);
    void Complete(bool won);
    void SetPaused(bool paused);

    BullseyeMatch matchInfo_;
    std::function<void(bool)> onComplete_;
    Standing standing_;
    bool gameInProgress_ = false;
    bool isGamePaused_ = false;
    engine::Ref<BallMachineGunAim> ballMachineAim_;
    int cannonYRotationRange_ = 0;
    engine::Vec3 cannonRotation_{CANNON_X_ROTATION, 0, 0};
    /// The waypoint after the one that the target is going to.
    int targetIndex_ = 0;
    engine::Running moveRoutine_;
    std::shared_ptr<common::Timer> timer_;
};

}
