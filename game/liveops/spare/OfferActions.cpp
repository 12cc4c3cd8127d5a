/*
 * Carries out two things an offer can ask for: an ad that is shown with the offer's message ids
 * attached, and a link that is handed to the deeplink hook.
 */
#include "game/liveops/spare/OfferActions.h"

#include "game/ads/AdsHandler.h"
#include "game/ads/ISAdLocation.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/shop/offer/MerchandizeOfferPopupData.h"
#include "game/ui/lobby/DeeplinkHooks.h"

namespace liveops {

void OfferActions::WatchVideo(const shop::MerchandizeOfferPopupData& offer) {
    // The callback ignores how the ad ended, so nothing is granted here.
    ads::AdsHandler::Instance()->ShowAdd(
        std::string(EnumName(ads::ISAdLocation::kinoa_popup_rw)), "", [](ads::EAdFinishedState) {},
        {{Constant::KINOA_MSG_ID, offer.KinoaMessageId()}, {Constant::KINOA_UUID, offer.KinoaUuid()}});
}

void OfferActions::ProcessKinoaDeeplink(const std::string& deeplinkUrl) {
    (*launchpad::DeeplinkHooks::OnLink)({deeplinkUrl, {}, "kinoaPopup"});
}

}
