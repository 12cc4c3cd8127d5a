// What follows the server's answer to a sign-in.

#include "engine/scene/Scenes.h"
#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/OnBoardingBi.h"
#include "game/authentication/UserService.h"
#include "game/bi/BiConstants.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/bi/attribution/UAEventsManager.h"
#include "game/character/CharacterDataHandler.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/FueExperienceData.h"
#include "game/core/configuration/Config.h"
#include "game/core/device/GeoLocation.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/onboarding/signin/AuthenticationManager.h"
#include "game/onboarding/util/CountryCodeInfoUtil.h"
#include "game/onboarding/util/OnBoardingUtil.h"
#include "game/splash/StartScene.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace authentication {

namespace {

using onboarding::OnBoardingBi;
using onboarding::OnBoardingUtil;

constexpr const char* GuestTag = "GuestLogin";

// A user without an XP record counts as having 0 points.
int64_t PointsOf(const UserRegistrationResponse& answer) { return answer.userXPDto ? answer.userXPDto->points : 0; }

// The gate for the handlers below, which use the user, the id and the token unchecked.
bool NamesUser(const UserRegistrationResponse& answer) {
    return answer.appUser && answer.appUser->user && !answer.appUser->user->id.IsEmpty() && !answer.jwtToken.empty();
}

/// Can be closed only when there is something to do about that.
void ShowConversionPopup(std::string title, std::string text, std::string button, CommonPopUps::Callback onButton,
                         CommonPopUps::Callback onClose = nullptr) {
    // Captures copies, as the popup may have to wait until the caller has returned. Without
    // onClose, the button's action is also passed for closing.
    PopUp::WhenFree([=] {
        CommonPopUps::ShowGenericPopup(title, text, button, onButton, PopUpSize::Medium, PopupTextAlignment::Left, 32,
                                       false, onClose != nullptr, onClose ? onClose : onButton);
    });
}

}

// Ends a sign-in that got no usable answer, here or in a client. The listener gets the same kind
// of response as for a server failure, but with status -1.
void AuthenticationManager::FailSignIn(const std::string& reason) {
    CustomLogger::LogWarning("Authentication", "Sign-in failed: " + reason);
    listener_->OnLoginOrRegistrationComplete({false, FailedOnDevice, reason});
}

void AuthenticationManager::OnSignInAnswered(const api::NetworkResponse& response) {
    if (!listener_) return;
    lastResponse_ = response;
    if (!response.isSuccess) return listener_->OnLoginOrRegistrationComplete(response);
    // Emptied first, so that a field the new answer leaves out can't keep a value from an earlier
    // sign-in.
    lastAnswer_ = {};
    if (!TryReadJson(response.data, lastAnswer_) || !NamesUser(lastAnswer_))
        return FailSignIn("The answer can't be read");
    // Has to be asked before the new user is saved, as it is about the player who was here until
    // now.
    UserService::IsGuestUser() ? OnGuestAnswered() : OnConfirmRegistration();
}

// Decides what becomes of a guest. An answer with the guest's own id goes straight to
// confirmation, without a relaunch. With another id the app is to start over, and
// relaunchRequired_ must be set before OnConfirmRegistration reads it.
void AuthenticationManager::OnGuestAnswered() {
    const AppUser& answered = *lastAnswer_.appUser;
    int64_t points = PointsOf(lastAnswer_);
    CustomLogger::Log(GuestTag, "Current user id:" + UserService::GetUserId());
    CustomLogger::Log(GuestTag, "Recvd user id:" + answered.user->id);
    CustomLogger::Log(GuestTag, "IsNewUser: " + ToText(answered.isNew));
    CustomLogger::Log(GuestTag, "Current User XP: " + ToText(points));
    if (answered.user->id == UserService::GetUserId()) return OnConfirmRegistration();

    relaunchRequired_ = true;
    GetOnBoardingBi().SendOTPVerifiedEvent(
        GetOtpServiceName(), listener_->triggerSource, listener_->triggerCta,
        onboarding::CountryCodeInfoUtil::GetCountryCode(lastRequest_.countryIsoCode));
    // The warning is for an account with progress. An existing user with 120 points brings up the
    // popup; one with 0 points, or a new one, goes on directly and is told by Relaunch instead.
    !answered.isNew&& points > 0 ? ShowExistingAccountPopup() : OnConfirmRegistration();
}

// Asks before switching to the existing account. Nothing of the answer has been stored yet, so
// cancelling leaves the guest's data as it was, while confirming goes on to save.
void AuthenticationManager::ShowExistingAccountPopup() {
    relaunchPopupShown_ = true;
    CustomLogger::Log(GuestTag, "User already exists. Showing conversion warning popup.");
    FueExperienceData texts = OnBoardingUtil::GetFueExperience();
    StrParams params = {{Str5, texts.GetExistingAccountContent()},
                        {Str3, listener_->triggerSource},
                        {Str4, texts.GetExistingAccountTitle()}};
    auto confirm = [this, params] {
        GetOnBoardingBi().SendOnBoardingEvent(BiConstants::CLICK, BiConstants::CONFIRM,
                                              BiConstants::OTP_SCREEN_WARNING_POPUP, params);
        OnConfirmRegistration();
    };
    ShowConversionPopup(texts.GetExistingAccountTitle(), texts.GetExistingAccountContent(),
                        texts.GetExistingAccountCta(), WhileAlive(this, confirm),
                        WhileAlive(this, [this, params] { OnCancelRegistration(params); }));
    GetOnBoardingBi().SendOnBoardingEvent(BiConstants::POPUP, BiConstants::WARNING, OnBoardingBi::OTP_VIEW, params);
}

// Saves first and tells others afterwards. When a relaunch is due, neither the listener nor
// OnRegistrationCompleted is told here, because the app starts over instead.
void AuthenticationManager::OnConfirmRegistration() {
    CustomLogger::Log("Authentication Confirming user registration.");
    UpdateExistingUserDetails();
    StrellBiIntegration::AddCommonParamsWithKey(BiConstants::StrellBiResParameterConstants::RES_INT_FIELD3,
                                                UserService::IsGuestUser() ? "0" : "1", true);
    if (relaunchRequired_) return Relaunch();
    listener_->OnLoginOrRegistrationComplete(lastResponse_);
    (*GlobalEvents::OnRegistrationCompleted)(lastResponse_.isSuccess);
}

void AuthenticationManager::OnCancelRegistration(const StrParams& popupParams) {
    // Both flags go back, so that a later sign-in doesn't relaunch by mistake or skip the popup of
    // Relaunch.
    relaunchRequired_ = relaunchPopupShown_ = false;
    GetOnBoardingBi().SendOnBoardingEvent(BiConstants::CLICK, BiConstants::CANCEL,
                                          BiConstants::OTP_SCREEN_WARNING_POPUP, popupParams);
    (*GlobalEvents::OnRegistrationCompleted)(lastResponse_.isSuccess);
    // Whoever heard that may have closed the onboarding.
    if (listener_) listener_->OnLoginOrRegistrationComplete(lastResponse_);
}

void UserService::SaveUserAccessCodeDetails(const UserRegistrationResponse& response) {
    SetIsWhitelistedUser(response.whitelistedUser);
    SetIsUserAllowedGameplayWithoutAccessCode(response.allowGameplay);
    AccessCodeFeatureFlag = response.accessCodeFeatureFlag;
}

// Stores the confirmed answer, and the order matters: tokens first, then the user, then the news
// of a changed user, and the flush at the end.
void AuthenticationManager::UpdateExistingUserDetails() const {
    const UserRegistrationResponse& answer = lastAnswer_;
    // First: an app that is killed in between must not find a user without tokens.
    NewJwtDto tokens{answer.jwtToken, answer.accessTokenWithKey, answer.refreshToken};
    UserService::SaveRenewedJwtDto(tokens);
    UserService::SaveUserAccessCodeDetails(answer);
    // The old id is read before SaveUser replaces it; afterwards the change couldn't be noticed.
    Text oldId = UserService::GetUserId(), userId = answer.appUser->user->id;
    UserService::SaveSuggestedUserName(answer.suggestedUserName);
    UserService::SaveUser(answer.appUser);
    // Signing in again as the same user keeps the temporary names and raises no OnUserChanged.
    if (oldId != userId) {
        CustomLogger::Log("Authentication", fmt::format("Old user id: {} New user id: {}", oldId, userId));
        // Those that came with this sign-in are the new user's own.
        if (lastRequest_.signupMediumType != Constant::SIGN_UP_MEDIUM_FIREBASE_APPLE)
            for (const char* key : {Constant::TEMPORARY_FIRST_NAME, Constant::TEMPORARY_LAST_NAME})
                ReaderWriter::DeleteData(key);
        (*UserService::OnUserChanged)(userId);
    }
    UserService::UpdateJWTAuthToken(answer.jwtToken);
    // Without a location in the answer, the stored one stays.
    if (const auto& place = answer.userLocation)
        ReaderWriter::SaveData(
            GeoLocation::SERVER_DETECTED_GEO_LOCATION,
            GeoLocation{place->countryIsoCode, place->postalCode, place->mostSpecificSubDivisionIso});
    StrellBiIntegration::SetStrellUserId(userId);
    ABTestHandler::Instance()->SaveABTestVariantDataToDisk({answer.abTestVariantData});
    (*wallet_and_xp::UserWalletUseCase::OnWalletAndXpReceived)(answer.userWalletSummaryDto, answer.userXPDto);
    // An answer with points, say 120, sets this mark; with 0 points or no XP record the mark stays
    // as it is.
    if (PointsOf(answer) > 0) Utility::SetFueMatchCompleted();

    AccessAndRefreshTokenUseCase::Instance()->RefreshAccessToken(tokens);
    UAEventsManager::Instance()->Initialize();
    // Comes after the stores above and before OnConfirmRegistration can start a relaunch.
    ReaderWriter::Flush();
}

// A player who confirmed in the existing-account popup isn't asked again. Others get a popup with
// one button and no way to close it, since the new user is already stored.
void AuthenticationManager::Relaunch() {
    relaunchRequired_ = false;
    OnBoardingUtil::UnloadPanels();
    if (relaunchPopupShown_) return ConvertGuestAccount();
    FueExperienceData texts = OnBoardingUtil::GetFueExperience();
    ShowConversionPopup(texts.GetRelaunchAppTitle(), texts.GetRelaunchAppText(), "Okay", &ConvertGuestAccount);
}

// Drops cached data and begins again at the start scene. The new user's tokens and details were
// stored earlier by UpdateExistingUserDetails, so the restart can build on them.
void AuthenticationManager::ConvertGuestAccount() {
    CustomLogger::Log("Authentication", "Converting guest account.");
    Config::IsReloading = true;
    character::CharacterDataHandler::ClearCharacters();
    character::CharacterDataHandler::SetCarouselCharacter(nullptr);
    gameContent::StaticDataUseCase::ClearAllCachedData(false);
    // Done before the start scene loads, so that the persistent objects of the old session aren't
    // carried into it.
    PersistentObjectManager::DestroyAll();
    Scenes::Load(splash::StartScene::Name);
}

}
