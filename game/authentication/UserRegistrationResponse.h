#pragma once

#include <memory>
#include <string>

#include "game/authentication/AppUser.h"
#include "game/authentication/UserLocation.h"

namespace authentication {

/// The server's answer to a sign-in. It holds credentials: never log it.
struct UserRegistrationResponse {
    Text geo;
    std::shared_ptr<AppUser> appUser;
    std::string jwtToken;
    std::string accessTokenWithKey;
    std::string refreshToken;
    std::shared_ptr<UserLocation> userLocation;
    Text suggestedUserName;
    /// The first level and wallet, the user's invite code and A/B variants, as received.
    Json userXPDto;
    Json userWalletSummaryDto;
    Json userAccessCodeDto;
    bool whitelistedUser = false;
    bool allowGameplay = false;
    bool accessCodeFeatureFlag = false;
    Json abTestVariantData;
};
RECORD(UserRegistrationResponse, geo, appUser, jwtToken, accessTokenWithKey, refreshToken, userLocation,
       suggestedUserName, userXPDto, userWalletSummaryDto, userAccessCodeDto, whitelistedUser, allowGameplay,
       accessCodeFeatureFlag, abTestVariantData)

}
