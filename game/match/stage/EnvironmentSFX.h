#pragma once

#include <memory>
#include <optional>

#include "engine/sound/AudioSource.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// What is heard of the stadium. Everything follows the player's volume for sounds. The crowd's hum grows with a rally,
/// and almost stops before a point that may be the last.
class EnvironmentSFX : public engine::Component, public IEnvironmentSfx {
public:
    using Clip = std::shared_ptr<engine::AudioClip>;

    /// The long-rally and the flash sound are the clips of their sources.
    engine::Ref<engine::AudioSource> stadiumAmbiance, crowdReaction, effectsSource, rallySource, cameraFlashSource;
    Clip ambiance, scorePoint, losePoint, faultSigh, tutorialHitBall, tutorialMissBall, riskyAffair, serveAces;
    Clip winCheer, lossCheer, excitedMaleCheer;
    float ambianceVolumeAdjustMultiplier = 1.3f, cheerVolumeAdjustMultiplier = 2,
          tutotialhitVolumeAdjustMultiplier = 0.4f, flashVolumeAdjustMultiplier = 1.3f;

    void PlayAmbiance(bool play) override;
    void PointScored(bool pointWon) override;
    void Fault() override;
    void MatchPoint() override { holdsBreath_ = true; }
    void GameWon() override { CheerOnce(winCheer); }
    void GameLose() override { CheerOnce(lossCheer); }
    void ExcitedMaleCheer() override;
    void TutorialHit(bool hit) override;
    void CamerasFlashing() override;
    void RiskyAffair() override;
    void ServeAce() override;
    void LongRallyStart() override;
    void LongRallyStop() override;

    void OnFrame() override;

private:
    void CheerOnce(const Clip& clip);
    engine::Routine FadeTutorialHit();
    /// Beside the usual hum.
    float Excitement() const;

    /// Of the usual hum, while there is one.
    std::optional<float> hum_;
    bool holdsBreath_ = false;
};

}
