#include "game/authentication/UserService.h"

#include "engine/crypto/Hash.h"
#include "engine/input/Screen.h"
#include "game/authentication/ReferralRewards.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/Config.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace authentication {

namespace {

constexpr const char* Tag = "UserService";

/// What was read from the device or saved in this run.
struct Cache {
    std::shared_ptr<User> user;
    std::shared_ptr<AppUser> appUser;
    std::optional<std::shared_ptr<const NewJwtDto>> tokens;
    std::optional<Text> legacyToken;
    Text suggestedUserName;
};
Global<Cache> cache;

/// None for a text that isn't there or can't be read.
template <class T>
std::shared_ptr<T> ReadRecord(const Text& text, const std::string& key) {
    std::shared_ptr<T> record;
    if (!text.IsEmpty() && !TryReadJson(text.Str(), record)) CustomLogger::LogError(Tag, "Unreadable record: " + key);
    return record;
}

void LoadUser() {
    std::string userKey = UserService::USER_JSON_KEY(), appUserKey = UserService::APP_USER_JSON_KEY();
    cache->user = ReadRecord<User>(ReaderWriter::GetData(userKey), userKey);
    if (cache->user && cache->user->id.IsEmpty()) cache->user = nullptr; // he could only sign in anew
    cache->appUser = ReadRecord<AppUser>(ReaderWriter::GetData(appUserKey), appUserKey);
    // One record, so that a change made through either is saved.
    if (cache->user && cache->appUser) cache->appUser->user = cache->user;
}

/// False for a text that isn't there or can't be read: the lobby asks for these before it opens.
bool ReadMark(StoredJson key) {
    bool isSet = false;
    TryReadJson(ReaderWriter::GetData(key).Str(), isSet);
    return isSet;
}

std::string LegacyTokenKey() { return Config::GetEnvironmentName() + Constant::JWT; }

}

std::string UserService::USER_JSON_KEY() { return Config::GetEnvironmentName() + "_" + Constant::USER_JSON_STRING_KEY; }
std::string UserService::APP_USER_JSON_KEY() {
    return Config::GetEnvironmentName() + "_" + Constant::APP_USER_JSON_STRING_KEY;
}
std::string UserService::USER_RENEW_TOKEN_KEY() {
    return Config::GetEnvironmentName() + "_" + Constant::APP_USER_RENEW_TOKEN_STRING_KEY;
}

std::shared_ptr<User> UserService::RetrieveUser() {
    if (!cache->user) LoadUser();
    return cache->user;
}

std::shared_ptr<AppUser> UserService::RetrieveAppUser() {
    if (!cache->appUser) LoadUser();
    return cache->appUser;
}

Text UserService::GetUserId() {
    auto user = RetrieveUser();
    return user ? user->id : Text::None();
}

std::string UserService::GetUserName() {
    auto user = RetrieveUser();
    return user ? user->userName.Str() : "";
}

std::string UserService::GetUserCountryCode() {
    auto user = RetrieveUser();
    return user ? user->countryIsoCode.Or("US") : "US";
}

std::string UserService::GetUserRealCurrencyCode() {
    const GameConfigManager& config = **GameConfigManager::Instance;
    return (*UserRealCurrencyCode)().value_or(config.IsCryptoApp() ? config.GetRealCurrencyCode() : "USD");
}

bool UserService::IsGuestUser() {
    auto user = RetrieveUser();
    return user && user->phone.IsEmpty() && user->email.IsEmpty();
}

bool UserService::MayPlay() {
    return IsRegisteredUser() &&
           (IsWhitelistedUser() || IsUserAllowedGameplayWithoutAccessCode() || IsUserUsedAccessCode());
}

void UserService::SaveUser(std::shared_ptr<AppUser> appUser) {
    if (!appUser) appUser = cache->appUser;
    if (!appUser) return;
    bool isSameUser = appUser->user && GetUserId() == appUser->user->id;
    cache->appUser = appUser;
    if (appUser->user) {
        cache->user = appUser->user;
        ReaderWriter::SaveData(USER_JSON_KEY(), *appUser->user);
        (*OnUserSaved)();
        FirebaseManager::Instance()->SetUserID(appUser->user->id);
        PellmarBridge::InitializeStripe(appUser->user->id);
    }
    ReaderWriter::SaveData(APP_USER_JSON_KEY(), *appUser);
    if (auto user = RetrieveUser()) ReaderWriter::SaveData(Constant::USER_COUNTRY_ISO_CODE, user->countryIsoCode);
    // A new user may have finished the first lesson meanwhile.
    if (!appUser->isNew || !isSameUser) {
        ReaderWriter::SetBool(Constant::FUE_TUTORIAL_COMPLETE, !appUser->isNew);
        ReaderWriter::SetBool(Constant::SHOULD_SHOW_FUE, appUser->isNew);
    }
    SaveUserJsonLogicData();
}

void UserService::SaveUserJsonLogicData() {
    auto user = RetrieveUser();
    if (!user) return;
    Json data = (*WalletJsonLogicData)().value_or(Json().Set("wallet", 0).Set("depositWinAmount", 0));
    data.Set("userId", user->id)
        .Set("currency", GetUserRealCurrencyCode())
        .Set("userRole", user->role)
        .Set("countryCode", user->countryIsoCode)
        .Set("dsi", GetUserSinceTime(0) / 86'400)
        .Set("appAndroidVersion", DeviceUtils::GetAppVersion());
    ReaderWriter::SaveData(Constant::USER_JSON_LOGIC, data);
}

void UserService::SaveSuggestedUserName(const Text& userName) {
    cache->suggestedUserName = userName;
    ReaderWriter::SaveData(Constant::SUGGESTED_USER_NAME, userName);
}

Text UserService::GetSuggestedUserName() {
    const Text& userName = cache->suggestedUserName;
    return userName.IsEmpty() ? ReaderWriter::GetData(Constant::SUGGESTED_USER_NAME) : userName;
}

void UserService::SaveRenewedJwtDto(const NewJwtDto& tokens) {
    cache->tokens = std::make_shared<NewJwtDto>(tokens);
    std::string key = USER_RENEW_TOKEN_KEY();
    DeviceUtils::SaveSensitiveCredentialForKey(key, WriteJson(tokens), key);
}

std::shared_ptr<const NewJwtDto> UserService::GetRenewedJwtDto() {
    if (!cache->tokens) {
        std::string key = USER_RENEW_TOKEN_KEY();
        cache->tokens = ReadRecord<NewJwtDto>(DeviceUtils::GetSensitiveCredentialForKey(key, key), key);
    }
    return *cache->tokens;
}

void UserService::UpdateJWTAuthToken(const std::string& token) {
    cache->legacyToken = token;
    DeviceUtils::SaveSensitiveCredentialForKey(LegacyTokenKey(), token, LegacyTokenKey());
}

Text UserService::RetrieveJWTAuthToken() {
    if (!cache->legacyToken)
        cache->legacyToken = DeviceUtils::GetSensitiveCredentialForKey(LegacyTokenKey(), LegacyTokenKey());
    return *cache->legacyToken;
}

void UserService::LogOutUser() {
    CustomLogger::Log(Tag, "Logging out user...");
    if (!GetUserId().IsEmpty()) (*SendLogout)(&OnLoggedOut);
}

void UserService::OnLoggedOut() {
    ui::PopUp::Instead([] {
        ui::CommonPopUps::ShowGenericPopup("Sign-in Required",
                                           "You have been logged out of your account, Please authorize your account to "
                                           "access it after restarting the app",
                                           "Exit", &DeviceUtils::Quit, ui::PopUpSize::Medium,
                                           ui::PopupTextAlignment::Center, 32, false, false, &DeviceUtils::Quit);
    });
    CustomLogger::Log(Tag, "User logged out successfully.");
    ReaderWriter::DeleteAllExceptStrellDeviceId();
    cache = Cache();
}

double UserService::GetUserSinceTime(int64_t createdAt) {
    if (createdAt == 0) {
        auto appUser = RetrieveAppUser();
        if (!appUser) return 0;
        createdAt = appUser->createdAt;
    }
    return static_cast<double>(TimeUtility::GetServerTime() - createdAt / 1000);
}

DateTime UserService::GetUserSinceDateTime() {
    auto appUser = RetrieveAppUser();
    return DateTime::FromUnixMilliseconds(appUser ? appUser->createdAt : 0);
}

ReferralRewards UserService::GetReferralRewardData() {
    return GameServices::RemoteConfig().GetData<ReferralRewards>(RemoteConfig::REFERRAL_REWARD);
}

float UserService::GetRemainingTimeForReferRedDot() {
    auto appUser = RetrieveAppUser();
    if (!appUser || !appUser->user || !appUser->user->referralCode.IsNone() || !appUser->user->createdAt) return 0;
    if (!GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLED_REFERRAL)) return 0;
    float left = 0;
    Guarded(Tag, [&] {
        int64_t allowed = GetReferralRewardData().allowedTimeToAddReferralCode / 1000;
        left = static_cast<float>(static_cast<double>(allowed) - GetUserSinceTime(*appUser->user->createdAt));
    });
    return std::max(left, 0.0f);
}

std::string UserService::GetPhoneNumberForBi() {
    auto user = RetrieveUser();
    return user && !user->phone.IsNone() ? HexLower(Sha256(user->phone)) : "-1";
}

std::string UserService::GetDeviceResolution() {
    return fmt::format("{}x{}", Screen::Current->width, Screen::Current->height);
}

bool UserService::IsWhitelistedUser() { return ReadMark(Constant::WHITE_LISTED_USER_KEY); }
void UserService::SetIsWhitelistedUser(bool value) { ReaderWriter::SaveData(Constant::WHITE_LISTED_USER_KEY, value); }
bool UserService::IsUserAllowedGameplayWithoutAccessCode() {
    return ReadMark(Constant::USER_ALLOWED_GAMEPLAY_WITH_OUT_ACCESS_CODE_KEY);
}
void UserService::SetIsUserAllowedGameplayWithoutAccessCode(bool value) {
    ReaderWriter::SaveData(Constant::USER_ALLOWED_GAMEPLAY_WITH_OUT_ACCESS_CODE_KEY, value);
}
bool UserService::IsUserUsedAccessCode() { return ReadMark(Constant::USER_USED_ACCESS_CODE_KEY); }
void UserService::SetIsUserUsedAccessCode(bool value) {
    ReaderWriter::SaveData(Constant::USER_USED_ACCESS_CODE_KEY, value);
}

}
