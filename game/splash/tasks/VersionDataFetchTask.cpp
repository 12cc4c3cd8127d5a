/*
 * Reports success when the version data use case calls back, which hands over no result.
 */
#include "game/splash/tasks/VersionDataFetchTask.h"

#include "game/gameContent/VersionDataUseCase.h"

namespace splash {

Routine VersionDataFetchTask::Execute(Completion OnComplete) {
    gameContent::VersionDataUseCase::Instance()->FetchVersionData([done = Timed(OnComplete)] { done(true); });
    co_return;
}

}
