#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Points at the home page's large button: quick play, or the list of events in an app without that.
class FueQuickPlay : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_quick_play";

    Ref<Rect> quickPlayButton, playButton;

    FueQuickPlay() : LobbyStep(StepName, {.page = UiPage::Playground}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override;
    size_t Dialog() const override;
    void OnTargetTapped() override;
};

}
