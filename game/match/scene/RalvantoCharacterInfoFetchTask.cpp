#include "game/match/scene/RalvantoCharacterInfoFetchTask.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceUtils.h"
#include "game/ui/popup/CommonPopUps.h"

namespace match {

Routine RalvantoCharacterInfoFetchTask::Execute(Completion OnComplete) {
    auto self = std::static_pointer_cast<RalvantoCharacterInfoFetchTask>(shared_from_this());
    character::CharactersModelInfoUseCase::Instance()->FetchCharacterWithMetadata(
        [self, OnComplete](int64_t code) { self->OnAnswer(code, OnComplete); });
    co_return;
}

void RalvantoCharacterInfoFetchTask::OnAnswer(int64_t code, const Completion& OnComplete) {
    if (code == 0) {
        auto self = std::static_pointer_cast<RalvantoCharacterInfoFetchTask>(shared_from_this());
        ui::CommonPopUps::ShowNoInternetPopup([self, OnComplete] { self->Retry(OnComplete); });
        return;
    }
    if (code != 200) ui::CommonPopUps::ShowContactSupport(std::to_string(code), &DeviceUtils::Quit);
    character::CharacterModelInfo::Instance()->OnCharacterFetchComplete(code);
    OnComplete(code == 200);
}

void RalvantoCharacterInfoFetchTask::Retry(Completion OnComplete) {
    RoutineRunner::IStartRoutine(Execute(std::move(OnComplete)));
}

}
