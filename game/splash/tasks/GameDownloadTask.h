#pragma once

#include "game/common/gameInteraction/IPellmarGameState.h"
#include "game/core/startup/StartupTask.h"

namespace gameContent {
struct GameData;
}

namespace splash {

/// Downloads the game's content unless it is on the device. The game loader doesn't keep its listener alive: whoever
/// starts this task holds it until it has reported. Without a game the app can't go on, and the task never reports.
class GameDownloadTask : public StartupTask, public gameInteraction::IPellmarGameStateListener {
public:
    bool isDownloadDone = false;

    Routine Execute(Completion OnComplete) override;
    float GetProgress() const override { return progress_; }
    std::string GetProcessInfo() const override { return "Downloading Assets"; }

    void AddOnProgressUpdateAction(std::function<void(float)> OnProgressUpdate, bool isFirstLaunch);
    void OnGameStateUpdated(std::shared_ptr<const gameInteraction::IPellmarGameState> state) override;

private:
    Routine Download();
    void End(bool succeeded);

    std::shared_ptr<const gameContent::GameData> game_;
    float progress_ = 0;
    Completion onComplete_;
    std::function<void(float)> onProgressUpdate_;
    bool isFirstLaunch_ = false;
};

}
