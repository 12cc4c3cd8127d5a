/*
 * Starts a game's download and turns the handler's reports into a progress value and a text that a
 * panel can watch. Success and closing are passed to the closure, while a failure only changes the
 * text.
 */
#include "game/battle/flow/download/GameDownloadViewModel.h"

#include "game/battle/flow/GameOnUtility.h"
#include "game/gameContent/GameDownloadUtility.h"

namespace battle {

using gameInteraction::GameDownloadState;

namespace {

constexpr const char* Tag = "GameDownload";

}

GameDownloadViewModel::GameDownloadViewModel(std::shared_ptr<gameContent::GameData> gameData,
                                             Ref<IAssetsDownloadClosure> closure)
    : gameData_(std::move(gameData)),
      closure_(closure),
      downloadHandler_(std::make_shared<EmbeddedGameDownloadHandler>(gameData_, this)) {
    downloadHandler_->StartDownload();
}

Text GameDownloadViewModel::GameBannerUrlString() const {
    std::string url = gameData_->BannerImage();
    return url.empty() ? Text::None() : Text(url);
}

std::shared_ptr<Sprite> GameDownloadViewModel::GameBackgroundImage() const {
    return GameOnUtility::GetBackgroundImageForGame(*gameData_);
}

void GameDownloadViewModel::OnCloseClicked() {
    // Comes first, so that a download that ends later cannot move the flow on after the player has
    // closed it.
    downloadHandler_->RemoveListeners();
    if (closure_) closure_->HandleClose();
}

void GameDownloadViewModel::OnDownloadProgress(const State& state) {
    float fraction = state.GetData(GameDownloadState()).downloadPercent;
    // A straight line that is not clamped: 0.1 gives about -0.02, 0.25 about 0.37 and 0.5 about
    // 1.02.
    progress.SetValue(2.59375f * fraction - 0.2816f);
    if (fraction > 0.75f) statusMessage.SetValue("Almost there...");
}

void GameDownloadViewModel::OnDownloadComplete(const State& state) {
    CustomLogger::Log(Tag, "OnDownloadComplete:: " + state.GetSceneName());
    progress.SetValue(1);
    // Noted before the closure is told, so that the next step already finds the game marked as
    // downloaded.
    gameContent::GameDownloadUtility::SetGameDownloaded(*gameData_);
    if (closure_) closure_->OnAssetsDownloadNext();
}

void GameDownloadViewModel::OnDownloadFail(const State& state) {
    CustomLogger::Log(Tag, "OnDownloadFail:: " + state.GetData(GameDownloadState()).message);
    statusMessage.SetValue("Initialising Failed");
}

}
