#pragma once

#include <memory>

#include "game/battle/flow/tutorial/TutorialViewModel.h"
#include "game/ui/panel/Panel.h"

namespace engine {
class Button;
class Image;
class Label;
}

namespace battle {

/// Shows a tutorial's slides. For a game that teaches itself it shows nothing, and covers the wait for it. It serves
/// once: hiding destroys it.
class TutorialPanel : public Panel {
public:
    Ref<SceneObject> slides;
    /// Holds the picture of the current slide.
    Ref<SceneObject> frame;
    Ref<Label> counter;
    Ref<Button> previous, next, skip, done;

    static void Register();

    void SetViewModel(std::shared_ptr<TutorialViewModel> viewModel) { viewModel_ = std::move(viewModel); }
    void OnInGameTutorialStatus(InGameTutorialStatus status);

    void Show() override;
    void Hide() override;

private:
    void ShowSlide();

    std::shared_ptr<TutorialViewModel> viewModel_;
    Ref<Image> picture_;
    Subscription following_;
    bool hasLoaded_ = false;
};

}
