/*
 * Leaves the fetching to the shared FetchTask, but wraps the completion so that the result is
 * dropped and true passed on.
 */
#include "game/splash/tasks/GameDataFetchTask.h"

#include "game/gameContent/StaticDataUseCase.h"

namespace splash {

Routine GameDataFetchTask::Execute(Completion OnComplete) {
    return FetchTask::Execute([OnComplete](bool) { OnComplete(true); });
}

void GameDataFetchTask::Fetch(std::function<void(int64_t)> onAnswer) {
    gameContent::StaticDataUseCase::Instance()->FetchGameData(std::move(onAnswer));
}

}
