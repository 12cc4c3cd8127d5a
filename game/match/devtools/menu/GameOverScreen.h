#pragma once

#include "engine/animation/Animator.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace match {

class Launcher;

/// How a match of the harness has ended, and the ways on.
class GameOverScreen : public Component {
public:
    Ref<Label> winText, scoreField;
    /// Its trigger "Hide" ends in the event "HideComplete".
    Ref<Animator> animator;
    Ref<AudioSource> pressButtonSfx;
    Ref<Launcher> networkLauncher;
    std::string winTextString = "You win!", loseTextString = "You lose";

    void Show(bool win, int playerScore, int opponentScore);
    void GoHome() { StartRoutine(Leave()); }
    void AnotherGame();
    void HideComplete() { Owner().SetActive(false); }

private:
    Routine Leave();
};

}
