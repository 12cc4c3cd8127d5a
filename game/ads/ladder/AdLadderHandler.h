#pragma once

#include <memory>
#include <optional>
#include <string>

#include "game/ads/ladder/AdsLadderStatusForUser.h"
#include "game/api/JoinedCall.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/gameContent/data/AdsPlacementDto.h"

namespace ads {

/// Keeps how far up the ladder of rewarded videos the player is, and finds the ladder that he is offered.
class AdLadderHandler : public PersistentComponentSingleton<AdLadderHandler> {
public:
    using Ladder = gameContent::AdsABTestRewardsDto;
    using Placement = std::shared_ptr<gameContent::AdsPlacementDto>;

    /// None until the server has told it.
    std::optional<launchpad::AdsLadderStatusForUser> AdsLadderStatus;

    /// Calls back with the answer whatever it is; not at all while nobody is signed in.
    void FetchUsersAdMetaData(api::JoinedCall::Callback callback = nullptr);
    void SetAdsLadderStatus(const launchpad::AdsLadderStatusForUser& status) { AdsLadderStatus = status; }

    /// Of the test that gives players different ladders; 0 for who isn't in it.
    static int AbVariant();
    /// The ladder's own placement; null while there is none.
    Placement GetAdsPlacementData();
    static Placement GetAdsPlacementData(const std::string& placementId);
    std::optional<Ladder> GetAdVariantDto();
    int VariantRewardsCount();

    /// Tells whether a video was watched to its end, when the popup has closed.
    static void ShowAdRewardInfoPopup(const Ladder& itemDto, std::function<void(bool)> callback);

private:
    std::shared_ptr<api::JoinedCall> MakeStatusCall();

    std::shared_ptr<api::JoinedCall> statusCall_ = MakeStatusCall();
    Placement adsPlacementDto_;
};

}
