/*
 * Holds what a sign-in brings back in one record: the user, the tokens, and the player's progress,
 * wallet and access state.
 */
#pragma once

#include <memory>
#include <string>

#include "game/authentication/AppUser.h"
#include "game/authentication/UserAccessCodeDto.h"
#include "game/authentication/UserLocation.h"
#include "game/core/abtest/ServerABTestVariantData.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"
#include "game/wallet_and_xp/data/WalletSummaryResponse.h"

namespace authentication {

/// The server's answer to a sign-in. It holds credentials: never log it.
struct UserRegistrationResponse {
    Text geo;
    // May be null, as may the location below; check before use.
    std::shared_ptr<AppUser> appUser;
    std::string jwtToken;
    std::string accessTokenWithKey;
    std::string refreshToken;
    std::shared_ptr<UserLocation> userLocation;
    Text suggestedUserName;
    // These three parts can be absent, so test each before reading it.
    std::optional<wallet_and_xp::UserXPResponse> userXPDto;
    std::optional<wallet_and_xp::WalletSummaryResponse> userWalletSummaryDto;
    std::optional<onboarding::UserAccessCodeDto> userAccessCodeDto;
    // The flags start as false, so a record that was never filled in doesn't allow gameplay.
    bool whitelistedUser = false;
    bool allowGameplay = false;
    bool accessCodeFeatureFlag = false;
    std::vector<ServerABTestVariantData> abTestVariantData;
};
// Names each field of the struct; keep the two lists in step.
RECORD(UserRegistrationResponse, geo, appUser, jwtToken, accessTokenWithKey, refreshToken, userLocation,
       suggestedUserName, userXPDto, userWalletSummaryDto, userAccessCodeDto, whitelistedUser, allowGameplay,
       accessCodeFeatureFlag, abTestVariantData)

}
