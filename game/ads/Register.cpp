/*
 * Ties videos, the ad ladder and the free claim to hooks that other features own, so that these
 * can ask without knowing this one. `Register` adds all the handlers, and they fetch their
 * singletons when called, not when added. Later control comes from outside: a tap on the spinner,
 * a push from the server, a pause or a change of user.
 */
#include "game/ads/Register.h"

#include "game/ads/AdsHandler.h"
#include "game/ads/ISAdLocation.h"
#include "game/ads/claim/EarnedMoreRewards.h"
#include "game/ads/ladder/AdLadderHandler.h"
#include "game/ads/ladder/AdRewardsInfoPopup.h"
#include "game/ads/ladder/WidgetHooks.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/startup/StartupHooks.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/spinner/screen/SpinnerAds.h"
#include "game/ui/badges/BadgeHooks.h"
#include "game/wallet_and_xp/GlobalResource.h"

namespace ads {

using launchpad::WidgetHooks;

namespace {

// A location without an entry gives none, and the spinner gets no placement. The title in the
// settings is not passed on.
std::optional<spinner::SpinnerAds::Placement> PlacementAt(const std::string& location) {
    auto info = FindAdLocation(location);
    if (!info) return std::nullopt;
    return spinner::SpinnerAds::Placement{info->PlacementId, info->Description, info->CtaText};
}

// Reduces the outcome to yes or no: `Finished` gives true, while `Interrupted` and
// `AdsNotAvailable` alike give false. `onEnd` is copied because the video outlasts this call and
// its reference.
void ShowSpinnerVideo(const spinner::SpinnerAds::Video& video) {
    AdsHandler::Instance()->ShowAdd(
        video.placementId, video.placementHolder,
        [onEnd = video.onEnd](EAdFinishedState state) { onEnd(state == EAdFinishedState::Finished); },
        video.extraParameters);
}

void OnPause(bool paused) { (*VideoNetwork::Current)->OnPause(paused); }

// ---- the ladder

void FetchLadder() { AdLadderHandler::Instance()->FetchUsersAdMetaData(); }

// For callers that just need to know when the fetch has ended. They read the result from the
// handler's status.
void FetchLadderAndTell(std::function<void()> done) {
    AdLadderHandler::Instance()->FetchUsersAdMetaData([done = std::move(done)](const auto&) { done(); });
}

// Data that cannot be read is dropped, and the status known so far stays.
void OnLadderPushed(const Json& data) {
    if (launchpad::AdsLadderStatusForUser status; TryReadJson(data, status))
        AdLadderHandler::Instance()->SetAdsLadderStatus(status);
}

void AnswerTheHomePage() {
    // The plus turns a lambda without captures into a plain function pointer, like those that the
    // lines with `&` add.
    WidgetHooks::GetAdVariantDto->Add(+[] { return AdLadderHandler::Instance()->GetAdVariantDto(); });
    WidgetHooks::AdsLadderStatus->Add(+[] { return AdLadderHandler::Instance()->AdsLadderStatus; });
    WidgetHooks::FetchUsersAdMetaData->Add(&FetchLadderAndTell);
    WidgetHooks::ShowAdRewardInfoPopup->Add(&AdRewardsInfoPopup::Open);
    splash::StartupHooks::FetchUsersAdMetaData->Add(&FetchLadder);
    wallet_and_xp::GlobalResource::OnAdsLadderStatus->Add(&OnLadderPushed);
    AdRewardsInfoPopup::Register();
}

// Clears what belonged to the previous user. `IsOffered` goes back to true because only an answer
// from the server may deny the offer, and the stored times go because the badges would judge the
// new user by them.
void ForgetUser(const std::string&) {
    AdLadderHandler::Instance()->AdsLadderStatus.reset();
    EarnedMoreRewards::IsOffered = true;
    ReaderWriter::DeleteData(Constant::Next_Claim_Reward_TIME);
    ReaderWriter::DeleteData(Constant::Reset_Claim_Reward_TIME);
}

}

void Register() {
    spinner::SpinnerAds::PlacementAt->Add(&PlacementAt);
    spinner::SpinnerAds::OnVideoWanted->Add(&ShowSpinnerVideo);
    DeviceBackManager::OnAdsPause->Add(&OnPause);
    AnswerTheHomePage();
    // Reads the flag at each question, so it follows later answers from the server.
    launchpad::BadgeHooks::HasFreeClaims->Add(+[] { return *EarnedMoreRewards::IsOffered; });
    authentication::UserService::OnUserChanged->Add(&ForgetUser);
}

}
