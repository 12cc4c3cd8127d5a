/*
 * Turns the moments of a rewarded video into analytics events with fixed slots for texts, integers
 * and floats. Events about a placement go through SendOf, which adds the placement's names,
 * request id and wallet amounts to the words of the event. Loading has no placement to tell of and
 * is sent directly.
 */
#include "game/ads/video/AdAnalyticsBi.h"

#include "game/bi/BiTables.h"

namespace ads {

namespace {

constexpr const char *AdType = "rewarded", *Vendor = "IRONSOURCE", *View = "advertiement_view";

StrParams TextsOf(const AdUnavailableInfo& popup) {
    return {{Str5, popup.message}, {Str6, popup.title}, {Str19, popup.cta}};
}

}

// The placement isn't const because the first event sent for it may take the wallet snapshot;
// later events repeat the same amounts.
void AdAnalyticsBi::SendOf(ISAdPlacementData& placement, const StrParams& texts, IntParams integers,
                           const FloatParams& floats) {
    StrParams common{{Str3, placement.placementName}, {Str4, placement.placementHolder}, {Str7, AdType},
                     {Str8, placement.shopItemName},  {Str9, placement.requestId},       {Str11, Vendor}};
    SendWith(*this,
             {Merged(texts, common), std::move(integers), Merged(floats, placement.GetWalletDataBeforeAdStarted())});
}

void AdAnalyticsBi::PreloadingAdBi(const std::string& action) {
    SendWith(*this, {{{Str0, "update"}, {Str1, action}, {Str7, AdType}, {Str11, Vendor}}});
}

void AdAnalyticsBi::SendAdOpenBi(ISAdPlacementData& placement) {
    SendOf(placement, {{Str0, "view_open"}, {Str1, View}, {Str2, "ad_started"}});
}

void AdAnalyticsBi::SendAdStatusChangedBi(ISAdPlacementData& placement) {
    SendOf(placement, {{Str0, "state_change"}, {Str1, View}, {Str2, "ad_completed"}}, {{Int0, placement.adDuration}});
}

void AdAnalyticsBi::SendCloseAdBi(ISAdPlacementData& placement) {
    SendOf(placement, {{Str0, "view_gone"}, {Str1, View}, {Str2, "closed"}}, {{Int0, placement.adDuration}});
}

void AdAnalyticsBi::SendAdErrorPopupBi(ISAdPlacementData& placement) {
    SendOf(placement,
           Merged(StrParams{{Str0, "popup"}, {Str1, "ads_not_available"}}, TextsOf(placement.adUnavailableInfo)));
}

void AdAnalyticsBi::SendAdErrorPopupClickBi(ISAdPlacementData& placement) {
    // The button's name takes Str1 here, so the popup's name moves to Str2, while
    // SendAdErrorPopupBi has it in Str1.
    SendOf(placement, Merged(StrParams{{Str0, "click"}, {Str1, "okay"}, {Str2, "ads_not_available"}},
                             TextsOf(placement.adUnavailableInfo)));
}

void AdAnalyticsBi::SendAdRevenueGeneratedBi(ISAdPlacementData& placement) {
    // The revenue goes to Float3, and Int1 is a fixed 1. The network named by the impression is in
    // Str12, beside the constant vendor in Str11.
    SendOf(placement, {{Str0, "update"}, {Str1, "ad_revenue"}, {Str12, placement.GetAdNetwork()}}, {{Int1, 1}},
           {{Float3, placement.GetAdRevenue()}});
}

}
