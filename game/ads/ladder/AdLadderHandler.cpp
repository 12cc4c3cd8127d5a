/*
 * Asks the server for the player's place on the ladder of rewarded videos and picks his ladder out
 * of the static data. The test variant chooses among the ladders of one placement, and the number
 * of levels found there goes along with the status request. A good answer replaces
 * AdsLadderStatus, which the popup reads for the current level and watches for a booked video.
 */
#include "game/ads/ladder/AdLadderHandler.h"

#include "game/ads/ISAdLocation.h"
#include "game/ads/ladder/AdRewardsInfoPopup.h"
#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/gameContent/StaticDataUseCase.h"

namespace ads {

using gameContent::StaticDataUseCase;

void AdLadderHandler::FetchUsersAdMetaData(api::JoinedCall::Callback callback) {
    // Without a user id the callback is dropped and not run, so a caller that waits for it needs a
    // time limit of its own.
    if (!authentication::UserService::GetUserId().IsEmpty()) statusCall_->Ask(std::move(callback));
}

std::shared_ptr<api::JoinedCall> AdLadderHandler::MakeStatusCall() {
    return std::make_shared<api::JoinedCall>(0, [this](api::JoinedCall::Callback onAnswer) {
        // Built for each request, because statusCall_ is made along with the handler and the user
        // id may change later.
        std::string path =
            fmt::format("wallet/apps/{}/platform/{}/user/{}/getAdsLadderStatusForUser", api::AppModule::GetAppId(),
                        DeviceUtils::GetPlatformCode(), authentication::UserService::GetUserId().Str());
        api::UserCall::At(api::AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_ADS)
            .With("abVariant", ToText(AbVariant()))
            .With("variantLevels", ToText(VariantRewardsCount()))
            .Get(WhileAlive(this, [this, onAnswer](const api::NetworkResponse& response) {
                launchpad::AdsLadderStatusForUser status;
                // Stored before onAnswer runs, so that callers find the new status there. A failed
                // or unreadable answer leaves the old one.
                if (response.responseCode == 200 && TryReadJson(response.data, status)) SetAdsLadderStatus(status);
                onAnswer(response);
            }));
    });
}

int AdLadderHandler::AbVariant() { return StaticDataUseCase::Instance()->AdsABVariantNum; }

AdLadderHandler::Placement AdLadderHandler::GetAdsPlacementData() {
    // Only a placement that was found is kept; after a null the next call searches again.
    if (adsPlacementDto_) return adsPlacementDto_;
    if (auto location = FindAdLocation(EnumName(ISAdLocation::home_widget_ad_ladder), true))
        adsPlacementDto_ = GetAdsPlacementData(location->PlacementId);
    return adsPlacementDto_;
}

AdLadderHandler::Placement AdLadderHandler::GetAdsPlacementData(const std::string& placementId) {
    for (const Placement& placement : StaticDataUseCase::Instance()->GetValidAdsPlacementData())
        if (EqualsIgnoreCase(placement->PlacementId.Str(), placementId)) return placement;
    return nullptr;
}

std::optional<AdLadderHandler::Ladder> AdLadderHandler::GetAdVariantDto() {
    Placement placement = GetAdsPlacementData();
    const Ladder* found = placement ? placement->AbTestRewardsDto(static_cast<size_t>(AbVariant())) : nullptr;
    if (!found) return std::nullopt;
    // A copy, since the placement's id is written into it and the static data is shared. The popup
    // passes that id on when it plays the video.
    Ladder ladder = *found;
    ladder.PlacementId = placement->PlacementId;
    return ladder;
}

int AdLadderHandler::VariantRewardsCount() {
    auto ladder = GetAdVariantDto();
    return ladder ? static_cast<int>(ladder->Rewards.size()) : 0;
}

void AdLadderHandler::ShowAdRewardInfoPopup(const Ladder& itemDto, std::function<void(bool)> callback) {
    AdRewardsInfoPopup::Open(itemDto, std::move(callback));
}

}
