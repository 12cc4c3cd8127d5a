#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "game/character/ItemList.h"
#include "game/match/players/PlayerSFX.h"
#include "game/match/scene/Part.h"
#include "game/match/scene/SceneParts.h"

namespace character {
class CharacterModel;
struct GearVFX;
}

namespace match {

class DarizePlayer;
class GameInstance;

/// Shows one side of a match as a champ on the court, which runs, winds up, hits, dives and celebrates as the side
/// does. It only follows the match, but for a dive, which moves the side.
class CourtCharacter : public engine::Component, public ICharacterView {
public:
    // Set by the scene.

    engine::Ref<engine::ParticleSystem> moveParticles;
    engine::Ref<engine::SceneObject> serveIndicator, ballServeVfx, curseCircleVfx, buffCircleVfx;
    float turnSpeed = 10;
    engine::Ref<PlayerSFX> playerSfx;
    engine::Color slamTextColor{1, 0.5f, 0, 1}, missColor{1, 0, 0, 1};
    Part<IEncouragingText> encouragingText, abilityText;
    std::shared_ptr<const character::GearVFX> gearVFXAssets;
    /// Of the champ's model, once that is loaded.
    engine::Ref<engine::Animator> anim;
    engine::Ref<engine::SceneObject> head;

    engine::Ref<character::CharacterModel> characterModel;
    /// The head follows the ball.
    bool followBall = true;

    bool IsPlayer() const { return style_.isPlayer; }
    bool Loaded() const override { return characterLoaded_; }
    void HitAnimation(engine::Vec3 velocity, bool serve, engine::Vec3 ballPosition, bool missed) override;
    void Windup() override;
    void ResetWindup() override { StartRoutine(EndWindup()); }
    void CritShot() override { encouragingText->ShowCrit(); }
    void SlamShot() override { encouragingText->ShowText("Slam!", slamTextColor, 0, 0); }
    void Score(bool wonPoint) override;
    void NetHit() override;
    void SetFollowBall(bool follow) override { followBall = follow; }
    void ShowServeIndicator(bool show) override;
    void ShowText(const std::string& text, engine::Color color, float seconds) override {
        encouragingText->ShowText(text, color, 0, seconds);
    }
    void ShowAbility(const std::string& name, bool isCurse, int fontSize) override;
    std::optional<float> PlayNFTAnimation() override;
    void Lose() override;
    void HideTexts() override;

    void OnStart() override;
    void OnFrame() override;
    void OnLateFrame() override;

protected:
    /// What differs between the sides.
    struct Style {
        bool isPlayer;
        /// Seconds from the start of the serve's animation to the hit.
        double serveHit;
        /// Seconds after which the head follows the ball again.
        double followAfterHit, followAfterServe;
        engine::Vec3 modelPosition;
        /// The last pose of the champ's own celebration stays.
        bool holdsLastPose;
    };
    explicit CourtCharacter(const Style& style) : style_(style) {}

    /// Null while there is none with two sides.
    engine::Ref<GameInstance> Match() const;
    DarizePlayer& Side() const;
    /// Null when this side shows none.
    virtual character::Item Champ() const;
    /// In every frame of a match.
    virtual void Follow() { Move(); }
    virtual engine::Routine Hit(engine::Vec3 velocity, bool serve, engine::Vec3 ballPosition, bool missed);

private:
    /// 1 for the side whose right is positive x, else -1.
    float Right() const { return style_.isPlayer ? -1.0f : 1.0f; }

    engine::Routine LoadModel();
    void SetupModel(engine::Ref<engine::SceneObject> model, const character::Item& champ);

    void Move();
    void Approach(engine::Vec3 place);
    void StartRunning();
    void StopRunning();
    void Turn(bool facesNet);
    void FaceCamera();
    void ShowMoveParticles(bool show) const;

    void Set(const std::string& parameter, bool value) const;
    void Trigger(const std::string& name) const;
    engine::Routine EndWindup();
    void Swing(engine::Vec3 ballPosition);
    void Dive(engine::Vec3 ballPosition);
    void SoundHit(engine::Vec3 velocity, bool serve, bool missed);
    engine::Routine FollowBall(double delay);
    void ShowHitVFX();
    engine::Routine HoldLastPose(float animTime);

    const Style style_;
    bool characterLoaded_ = false;
    bool male_ = false;
    /// The trigger and clip of the champ's own celebration; empty when it has none.
    std::string nftAnimationId_;
    bool playingNFTAnimation_ = false;
    bool wasMoving_ = false;
    bool allowSideStep_ = false;
    /// Runs to its right.
    bool right_ = false;
    bool diving_ = false;
    bool woundUp_ = false;
};

}
