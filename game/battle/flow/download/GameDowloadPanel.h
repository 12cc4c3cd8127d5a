#pragma once

#include <memory>

#include "game/ui/panel/Panel.h"

namespace engine {
class Button;
class Image;
class Label;
class Slider;
}

namespace battle {

class GameDownloadViewModel;

/// Shows how far a game's download is.
class GameDowloadPanel : public Panel {
public:
    Ref<Slider> progressBarSlider;
    Ref<Label> status;
    /// The game's banner once that has come.
    Ref<Image> picture;
    Ref<Button> close;

    static void Register();

    void SetViewModel(std::shared_ptr<GameDownloadViewModel> viewModel);
    void UpdateProgressBar(float value);

    void OnCreated() override;
    void Show() override;
    void Hide() override;

private:
    void Close();

    std::shared_ptr<GameDownloadViewModel> viewModel_;
    Subscription progress_, statusMessage_;
};

}
