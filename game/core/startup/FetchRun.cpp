/*
 * Turns several HTTP answers into one result, using a count that lives in shared state. The run is
 * over when the count is 0, whether by success or failure.
 */
#include "game/core/startup/FetchRun.h"

#include "game/core/startup/FetchTask.h"

namespace splash {

struct FetchRun::State {
    int outstanding;
    std::function<void()> retry;
    std::function<void(bool)> onEnd;
};

FetchRun::FetchRun(int count, std::function<void()> retry, std::function<void(bool)> onEnd)
    : state_(std::make_shared<State>(count, std::move(retry), std::move(onEnd))) {}

void FetchRun::HandleStatusCode(int64_t statusCode) const {
    std::shared_ptr<State> run = state_;
    // Drops answers to a run that is over. With a count of 3 and the answers 200, 500, 200, the
    // second ends the run and the third stops here. A run must be made with a count of at least 1,
    // or it never reports.
    if (run->outstanding == 0) return;
    if (statusCode == 200) {
        if (--run->outstanding == 0) run->onEnd(true);
        return;
    }
    // Closed before the popup and the callback, so that nothing they set off can make this run
    // report again.
    run->outstanding = 0;
    FetchTask::ShowFailure(statusCode, run->retry);
    // Status 0 leaves onEnd uncalled, because the retry will bring the result.
    if (statusCode != 0) run->onEnd(false);
}

}
