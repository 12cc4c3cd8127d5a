#include "game/ads/Register.h"

#include "game/ads/AdsHandler.h"
#include "game/ads/ISAdLocation.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/spinner/screen/SpinnerAds.h"

namespace ads {

namespace {

std::optional<spinner::SpinnerAds::Placement> PlacementAt(const std::string& location) {
    auto info = FindAdLocation(location);
    if (!info) return std::nullopt;
    return spinner::SpinnerAds::Placement{info->PlacementId, info->Description, info->CtaText};
}

void ShowSpinnerVideo(const spinner::SpinnerAds::Video& video) {
    AdsHandler::Instance()->ShowAdd(
        video.placementId, video.placementHolder,
        [onEnd = video.onEnd](EAdFinishedState state) { onEnd(state == EAdFinishedState::Finished); },
        video.extraParameters);
}

void OnPause(bool paused) { (*VideoNetwork::Current)->OnPause(paused); }

}

void Register() {
    spinner::SpinnerAds::PlacementAt->Add(&PlacementAt);
    spinner::SpinnerAds::OnVideoWanted->Add(&ShowSpinnerVideo);
    DeviceBackManager::OnAdsPause->Add(&OnPause);
}

}
