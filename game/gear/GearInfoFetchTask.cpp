#include "game/gear/GearInfoFetchTask.h"

#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceUtils.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/ui/popup/CommonPopUps.h"

namespace gear {

Routine GearInfoFetchTask::Execute(Completion OnComplete) {
    auto self = std::static_pointer_cast<GearInfoFetchTask>(shared_from_this());
    GearModelInfoUseCase::Instance()->FetchNftTemplates([self, OnComplete](int64_t code, const auto& templates) {
        if (code == 0) return ui::CommonPopUps::ShowNoInternetPopup([self, OnComplete] { self->Retry(OnComplete); });
        if (code == 200)
            ++self->count;
        else
            ui::CommonPopUps::ShowContactSupport(std::to_string(code), &DeviceUtils::Quit);
        GearModelInfo::Instance()->HandleGearModelInfo(code, templates);
        OnComplete(code == 200);
    });
    co_return;
}

void GearInfoFetchTask::Retry(Completion OnComplete) { RoutineRunner::IStartRoutine(Execute(std::move(OnComplete))); }

}
