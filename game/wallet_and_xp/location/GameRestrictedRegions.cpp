/*
 * Checks a player's location against the configured list, from coarse to fine. The country must be
 * listed first; then the state decides, or the postal code when there is no state.
 */
#include "game/wallet_and_xp/location/GameRestrictedRegions.h"

#include "engine/text/Parse.h"
#include "game/common/remoteconfig/RemoteConfig.h"

namespace splash {

bool GameRestrictedRegions::IsRestrictedRegion(const core::UserLocation& userLocation) {
    constexpr const char* UnknownCountry = "ZZ";
    const OSRemoteConfig& config = *RemoteConfig::OSConfig;
    // Comes before the search, because an unreadable list or an unknown country would otherwise
    // find no entry and count as allowed.
    if (config.areRegionsUnreadable || userLocation.userCountry == UnknownCountry) return true;

    const auto& regions = config.GameRestrictedRegions;
    auto region = std::ranges::find(regions, userLocation.userCountry.Str(), &GameRestrictedRegion::cc);
    if (region == regions.end()) return false;
    if (!userLocation.userState.IsEmpty()) return IsRestrictedState(*region, userLocation.userState);
    if (!userLocation.postalCode.IsEmpty()) return IsRestrictedPostalCode(*region, userLocation.postalCode);
    // The country is listed and nothing finer is known, so all of it is restricted.
    return true;
}

bool GameRestrictedRegions::IsRestrictedState(const GameRestrictedRegion& region, const Text& userAreaCode) {
    return std::ranges::any_of(region.ac,
                               [&](const std::string& area) { return area == "ALL" || userAreaCode == area; });
}

bool GameRestrictedRegions::IsRestrictedPostalCode(const GameRestrictedRegion& region, const Text& userPostalCode) {
    auto code = Parse<int>(userPostalCode.Str()), first = Parse<int>(region.sp), last = Parse<int>(region.ep);
    if (!code) return false;
    // Both ends belong to the range: with 100 to 199, code 199 is restricted and 200 isn't. If
    // either end can't be read as a number, each numeric code is restricted.
    return !first || !last || (*first <= *code && *code <= *last);
}

}
