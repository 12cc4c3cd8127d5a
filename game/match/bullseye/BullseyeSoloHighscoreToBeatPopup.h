#pragma once

#include "engine/event/Event.h"
#include "engine/ui/Label.h"
#include "game/ui/popup/PopupBase.h"

namespace match {

/// Shows the season's high score for a while before a solo match.
class BullseyeSoloHighscoreToBeatPopup : public ui::PopupBase {
public:
    static inline engine::Global<engine::Event<>> OnHide;

    engine::Ref<engine::Label> titleText, beatHighscoreText, highscoreText;

    void ShowPopup(int highscore, float delayBeforeShowing, float durationToShow);

    void Show(float delay) override;
    void OnShowCompleted() override;
    void OnHideCompleted() override;

private:
    engine::Routine HideLater();

    float showDuration_ = 0;
};

}
