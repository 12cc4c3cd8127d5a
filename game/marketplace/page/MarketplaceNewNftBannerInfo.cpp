/*
 * Puts a NEW pill in the corner of a picture and shows it while the listing is younger than a
 * remotely configured time.
 */
#include "game/marketplace/page/MarketplaceNewNftBannerInfo.h"

#include "engine/date/Now.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/build/Build.h"

namespace marketplace {

Ref<MarketplaceNewNftBannerInfo> MarketplaceNewNftBannerInfo::Make(SceneObject& frame) {
    return frame.Add<MarketplaceNewNftBannerInfo>([&](MarketplaceNewNftBannerInfo& banner) {
        SceneObject& corner = Pin(Row(frame), {0, 1}, {90, 40});
        banner.bannerText = Pill(corner, "NEW", Tone::Bad(), Small);
        banner.newBanner = &corner;
    });
}

void MarketplaceNewNftBannerInfo::Initialize(const character::Item& record, bool) {
    nftInfoData = record;
    const auto& listing = record->SellerMarketplaceListingDto;
    int64_t seconds = GameServices::RemoteConfig().GetLong(RemoteConfig::MARKETPLACE_NEW_ITEM_DURATION);
    // The setting is in seconds and ListedAt in milliseconds: a setting of 3600 marks a listing up
    // to and including an age of 3,600,000. A record without a listing gets no pill.
    SetBannerVisibility(listing && UtcNow().UnixMilliseconds() - listing->ListedAt <= seconds * 1000);
}

}
