/*
 * Builds the download screen and ties it to a view model. The model's changes flow into the bar
 * and the text through two subscriptions, and a tap on the close button flows back to the model.
 * `SetViewModel` must come before the taps can have an effect.
 */
#include "game/battle/flow/download/GameDowloadPanel.h"

#include "game/battle/flow/download/GameDownloadViewModel.h"
#include "game/common/images/Pixvane.h"
#include "game/ui/build/Build.h"

namespace battle {

namespace {

void FillPanel(GameDowloadPanel& panel, Page& page) {
    panel.isPersistent = true;
    Spacer(page.header);
    panel.close = SignButton(page.header, "✕", Tone::Quiet());
    Spacer(page.body);
    // Left without a sprite here; `SetViewModel` supplies it.
    panel.picture = Icon(Centered(page.body), "", 360);
    Spacer(page.body, 40);
    SceneObject& progress = Column(page.body, {.gap = 28, .inset = 48, .align = Align::Center});
    panel.status = Write(progress, "", Large);
    panel.progressBarSlider = ProgressBar(progress);
    Spacer(page.body);
}

}

void GameDowloadPanel::Register() {
    RegisterPanel<GameDowloadPanel>(PanelType::GameDowloadPanel, "panels/game_download",
                                    {.order = SortingOrder::Overlay}, &FillPanel);
}

void GameDowloadPanel::OnCreated() {
    Panel::OnCreated();
    close->onClick.Add(this, &GameDowloadPanel::Close);
}

void GameDowloadPanel::SetViewModel(std::shared_ptr<GameDownloadViewModel> viewModel) {
    viewModel_ = std::move(viewModel);
    // Assigning the subscriptions drops those to an earlier model, so that only the new one moves
    // this panel.
    progress_ = viewModel_->progress.OnChangedEvent().Add([this](float value) { UpdateProgressBar(value); });
    statusMessage_ = viewModel_->statusMessage.OnChangedEvent().Add([this](std::string text) { status->text = text; });
    // The event tells only of later changes, so the present text is fetched by hand.
    status->text = viewModel_->statusMessage.Value();
    // The background is set first and stays until the banner has loaded, or for good if there is
    // none.
    picture->sprite = viewModel_->GameBackgroundImage();
    if (Text banner = viewModel_->GameBannerUrlString(); !banner.IsEmpty())
        Pixvane::Get().load(banner).into(picture).start();
}

void GameDowloadPanel::UpdateProgressBar(float value) { progressBarSlider->Set(value); }

void GameDowloadPanel::Show() {
    Owner().SetActive(true);
    // Clears what an earlier download left on the bar; the model's next change moves it on.
    UpdateProgressBar(0);
}

void GameDowloadPanel::Hide() { Owner().SetActive(false); }

void GameDowloadPanel::Close() {
    // The panel does not hide itself: the model passes the wish on to its closure.
    if (IsShowing && viewModel_) viewModel_->OnCloseClicked();
}

}
