/*
 * Hands the fetched templates to the store before onAnswer runs; status 0 bypasses the store, and
 * only 200 raises the progress count.
 */
#include "game/gear/GearInfoFetchTask.h"

#include "game/gear/GearModelInfo.h"
#include "game/gear/GearModelInfoUseCase.h"

namespace gear {

void GearInfoFetchTask::Fetch(std::function<void(int64_t)> onAnswer) {
    GearModelInfoUseCase::Instance()->FetchNftTemplates([this, onAnswer](int64_t code, const auto& templates) {
        if (code == 200) ++count;
        if (code != 0) GearModelInfo::Instance()->HandleGearModelInfo(code, templates);
        onAnswer(code);
    });
}

}
