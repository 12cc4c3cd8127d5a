/*
 * Finds out whether the game's content has to be downloaded, and turns the loader's messages into
 * progress and a report. Execute keeps the completion and the game, Download makes this object the
 * loader's listener, and from then on OnGameStateUpdated drives the task until End. The completion
 * has to be stored before Download starts, since both Download and End call it.
 */
#include "game/splash/tasks/GameDownloadTask.h"

#include "game/common/gameInteraction/GameLoader.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/startup/VersionCheckerTask.h"
#include "game/gameContent/GameDownloadUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/splash/AppLaunchFlowBi.h"
#include "game/ui/popup/CommonPopUps.h"

namespace splash {

using gameContent::GameDownloadUtility;
using namespace gameInteraction;

namespace {

constexpr const char* Tag = "GameDownloadTask";

}

Routine GameDownloadTask::Execute(Completion OnComplete) {
    onComplete_ = std::move(OnComplete);
    game_ = gameContent::StaticDataUseCase::Instance()->GameData();
    // GameDataFetchTask reports success after a failed fetch too, so its success doesn't mean that
    // there is a game.
    if (game_) {
        RoutineRunner::IStartRoutine(Download());
        co_return;
    }
    CustomLogger::LogWarning(Tag, "No game is configured for this version of the app.");
    // Behind any other popup the version would never be checked.
    if (VersionCheckerTask::StopIfTooOld()) co_return;
    CommonPopUps::ShowContactSupport("", &DeviceUtils::Quit); // dropped when the failed fetch has said so already
}

Routine GameDownloadTask::Download() {
    // With nothing to download the task reports success from here. End isn't reached, so
    // isDownloadDone stays false and no download event is sent.
    if (!co_await GameDownloadUtility::ShouldDownloadGame(game_)) {
        if (onComplete_) onComplete_(true);
        co_return;
    }
    CustomLogger::Log(Tag, "Starting game asset download ...");
    // The listener is set before the download is asked for, so that it gets the first state as
    // well.
    GameLoader::Instance()->Init(Ref<IPellmarGameStateListener>(this));
    GameLoader::Instance()->DownloadGame(game_->GetPayloadForMessaging());
}

void GameDownloadTask::AddOnProgressUpdateAction(std::function<void(float)> OnProgressUpdate, bool isFirstLaunch) {
    onProgressUpdate_ = std::move(OnProgressUpdate);
    isFirstLaunch_ = isFirstLaunch;
}

void GameDownloadTask::OnGameStateUpdated(std::shared_ptr<const IPellmarGameState> state) {
    CustomLogger::Log(Tag, Fill("OnGameStateUpdated:: {0}", EnumName(state->GetState())));
    switch (state->GetState()) {
        case GameState::downloadProgress:
            progress_ = state->GetData(GameDownloadState()).downloadPercent;
            if (onProgressUpdate_) onProgressUpdate_(progress_);
            return;
        case GameState::alreadyDownloaded:
        case GameState::downloadComplete:
            // Set outright, because content that is already there may come without any progress
            // message.
            progress_ = 1;
            GameDownloadUtility::SetGameDownloaded(*game_);
            return End(true);
        case GameState::downloadFail:
            return End(false);
        // Other states neither move the progress nor end the task.
        default:
            return;
    }
}

void GameDownloadTask::End(bool succeeded) {
    // Set before the completion is called, so that the code it runs already sees the download as
    // done.
    isDownloadDone = true;
    if (onComplete_) onComplete_(succeeded);
    AppLaunchFlowBi().SendDownloadBiEvent(1, isFirstLaunch_);
}

}
