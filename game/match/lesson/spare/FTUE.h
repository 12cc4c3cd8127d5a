#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/render/Material.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/match/scene/SceneParts.h"
#include "game/match/simulation/IMatchOfficiator.h"

namespace match {
class GameInstance;
class GameManager;
}

namespace fue {

/// An older lesson, all in one: it says what to do, lets the bot feed balls, counts those that come back, and leaves
/// the player in a practice until he goes. While it lasts it is the match's referee.
class FTUE : public Component, public match::IMatchOfficiator {
public:
    using Callbacks = match::ITutorial::Callbacks;

    /// Shown while their "Show" is true.
    Ref<Animator> messageAnim, swipeAnim;
    Ref<Label> message;
    /// Copied to where the player is to tap.
    Ref<SceneObject> tapFx;
    Ref<SceneObject> exitButton, boundsHighlight;
    Ref<AudioSource> speechBubbleSfx;

    int ballsReturned = 0;
    bool tapped = false;
    /// The bot may feed; and a swipe is shown after it.
    bool botHit = false, showSwipe = false;
    /// Until the player leaves, and until only practice is left.
    bool ftueActive = true, tutorialActive = true;
    /// Counts what the player has learnt.
    int tutorialView = 0;

    /// Begins with the match that runs. It can't be skipped.
    void Initialize(Callbacks callbacks);
    void Officiate(bool playerHit, match::BallState ballState);
    void Officiate(bool playerHit, match::BallState ballState, bool, bool, bool) override {
        Officiate(playerHit, ballState);
    }
    /// For a tap on the player's own court.
    void PlayerPositionTapped();
    /// For the button.
    void Exit();

private:
    /// Null when it is over.
    static Ref<match::GameInstance> game();
    static match::GameManager& Scene();

    Routine Teach();
    Routine TeachRunning();
    Routine Say(std::string text, double seconds);
    /// Balls come, and the far court is lit.
    void Practise(bool on);
    /// Until so many balls have come back.
    Routine PractiseUntil(int returns);
    Routine EndPractice();
    /// The player has taken a step.
    void Report();
    void Tell(bool correctAction) const;
    Routine Feed();

    void ShowMessage(bool show, const std::string& text = "");
    void ShowSwipe(bool show) { swipeAnim->SetBool("Show", show); }
    void ShowTap(bool show);
    void ShowBounds(bool show);

    Callbacks callbacks_;
    Ref<SceneObject> shownTap_;
    std::vector<std::shared_ptr<Material>> highlight_;
};

}
