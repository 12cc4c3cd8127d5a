#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/event/Query.h"
#include "game/authentication/AppUser.h"
#include "game/authentication/NewJwtDto.h"

namespace authentication {

struct ReferralRewards;
struct UserRegistrationResponse;

/// Knows who is signed in. Records are read from the device when first asked for, and none means signed out. Tokens lie
/// encrypted on the device.
class UserService {
public:
    static std::shared_ptr<User> RetrieveUser();
    static std::shared_ptr<AppUser> RetrieveAppUser();
    /// None when signed out.
    static Text GetUserId();
    static std::string GetUserName();
    static std::string GetUserCountryCode();
    /// Of the real-money wallet; without one, of the app.
    static std::string GetUserRealCurrencyCode();
    /// A user is stored, be it a guest.
    static bool IsRegisteredUser() { return RetrieveUser() != nullptr; }
    static bool IsGuestUser();
    /// Somebody is signed in, and the server has let him in.
    static bool MayPlay();

    /// Without an argument it saves what was changed in the current records.
    static void SaveUser(std::shared_ptr<AppUser> appUser = nullptr);
    /// What the rules of events, offers and ads read about the user.
    static void SaveUserJsonLogicData();
    /// Defined beside the sign-in, which gets that answer.
    static void SaveUserAccessCodeDetails(const UserRegistrationResponse& response);
    static void SaveUserUsedAccessCode() { SetIsUserUsedAccessCode(true); }
    static void SaveSuggestedUserName(const Text& userName);
    static Text GetSuggestedUserName();

    static void SaveRenewedJwtDto(const NewJwtDto& tokens);
    /// None when signed out.
    static std::shared_ptr<const NewJwtDto> GetRenewedJwtDto();
    /// The older token, which the card-payment view still takes.
    static void UpdateJWTAuthToken(const std::string& token);
    static Text RetrieveJWTAuthToken();

    /// Tells the server; whatever it answers, nothing of the user stays and the app asks to be restarted.
    static void LogOutUser();

    /// Seconds since an account was created (milliseconds since 1970); 0 stands for the user's own.
    static double GetUserSinceTime(int64_t createdAt);
    static DateTime GetUserSinceDateTime();

    static ReferralRewards GetReferralRewardData();
    /// A new user may still enter a referral code.
    static bool ShouldShowRedDotForReferral() { return GetRemainingTimeForReferRedDot() > 0; }
    /// In seconds.
    static float GetRemainingTimeForReferRedDot();

    /// As a digest; "-1" when there is none.
    static std::string GetPhoneNumberForBi();
    static std::string GetDeviceResolution();

    static bool IsWhitelistedUser();
    static void SetIsWhitelistedUser(bool value);
    static bool IsUserAllowedGameplayWithoutAccessCode();
    static void SetIsUserAllowedGameplayWithoutAccessCode(bool value);
    static bool IsUserUsedAccessCode();
    static void SetIsUserUsedAccessCode(bool value);
    static inline Global<bool> AccessCodeFeatureFlag;

    static std::string USER_JSON_KEY();
    static std::string APP_USER_JSON_KEY();
    static std::string USER_RENEW_TOKEN_KEY();

    /// Sends the log-out to the server and calls back when it is answered.
    static inline Global<std::function<void(std::function<void()>)>> SendLogout;
    /// With the id of a user who wasn't the stored one: what live-ops and the shop know is of somebody else.
    static inline Global<Event<const std::string&>> OnUserChanged;
    /// The app has started, and a user was there already: live-ops resets its player state.
    static inline Global<Event<>> OnUserKept;
    /// The user's record was saved; the profile picture may be another one.
    static inline Global<Event<>> OnUserSaved;
    /// The wallet's part of the rule data.
    static inline Global<Query<Json>> WalletJsonLogicData;
    /// The currency of the user's real-money wallet; none without one.
    static inline Global<Query<std::string>> UserRealCurrencyCode;

private:
    static void OnLoggedOut();
};

}
