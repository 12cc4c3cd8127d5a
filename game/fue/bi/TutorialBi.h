/*
 * Declares the tutorial's events, sent through one shared `Instance`. Each public method stands
 * for one moment, and all of them end in `SendWords`.
 */
#pragma once

#include "engine/app/Global.h"
#include "game/bi/BiEvent.h"

namespace fue {

/// What a player does in the game's tutorial.
class TutorialBi : public BiEvent {
public:
    TutorialBi() : BiEvent("game_tutorial") {}
    static inline Global<TutorialBi> Instance;

    void SendTutorialViewOpen();
    void SendTutorialStart();
    void SendTutorialViewEnd();
    // Asking to skip and confirming it differ only in button and context; both rows name the
    // current and the next step.
    void SendTutorialSkipClicked() { SendSkip("skip", "game_tutorial"); }
    void SendTutorialSkipConfirmed() { SendSkip("confirm", "game_tutorial_skip_popup"); }
    void SendTutorialAction(const Text& actionName, const Text& eventContext, const Text& popupText,
                            const Text& stepName, bool isClickAction);

private:
    void SendSkip(const char* button, const char* context);
    void SendWords(const StrParams& words);
};

}
