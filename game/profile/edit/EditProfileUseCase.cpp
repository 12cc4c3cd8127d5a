/*
 * Sends changes of the user's record to the server and stores the record that comes back. A caller
 * takes a Draft, changes it and passes it to UpdateUser; the answer goes through Store, which
 * replaces the local record and may send the referral code of the install. Requests are numbered
 * by counters that they share, so a late answer can't overwrite a newer one. The referral code has
 * a request of its own, and reaches the local record only after success.
 */
#include "game/profile/edit/EditProfileUseCase.h"

#include "game/api/AppModule.h"
#include "game/api/GenericErrorParam.h"
#include "game/api/QueryUtil.h"
#include "game/api/UserCall.h"
#include "game/authentication/ReferralData.h"
#include "game/authentication/UserService.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/profile/picture/UploadUserProfileImageUseCase.h"
#include "game/ui/popup/CommonPopUps.h"

namespace profile {

using api::AppModule;
using api::NetworkResponse;
using authentication::AppUser;
using authentication::UserService;

namespace {

std::string UserUrl(const Text& userId) { return AppModule::GetBaseAPIUrl("user-management/users/" + userId); }

/// The code of the link that brought him.
void AddReferralOfInstall() {
    // This runs after each stored answer, so it stops here once the user has a code.
    if (!UserService::RetrieveUser()->referralCode.IsNone()) return;
    if (!GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLED_REFERRAL)) return;
    auto campaign = ReaderWriter::GetData<std::optional<UTMData>>(Constant::UTM_DATA);
    if (campaign && !campaign->utmReferralCode.IsEmpty())
        EditProfileUseCase::UpdateReferralCode(campaign->utmReferralCode);
}

/// How many changes were sent, and the latest one of which the answer is stored. Answers may overtake each other.
Global<int> asked, answered;

/// False for an answer that isn't about the user who is signed in by now.
bool Store(const std::string& answer) {
    std::shared_ptr<AppUser> saved;
    if (!TryReadJson(answer, saved) || !saved || !saved->user) return false;
    // Two empty ids would match, so an empty one is refused first.
    if (saved->user->id.IsEmpty() || saved->user->id != UserService::GetUserId()) return false;
    UserService::SaveUser(saved);
    (*GlobalEvents::OnRegistrationCompleted)(true);
    // Comes after SaveUser, because it reads the stored user.
    AddReferralOfInstall();
    return true;
}

}

AppUser EditProfileUseCase::Draft() {
    auto stored = UserService::RetrieveAppUser();
    AppUser draft = stored ? *stored : AppUser();
    // Copying AppUser copies only the pointer, so the user gets a copy of its own; otherwise a
    // change would reach the stored record before the server has accepted it.
    draft.user = std::make_shared<authentication::User>(draft.user ? *draft.user : authentication::User());
    return draft;
}

// There is no call for it, but an update without changes is answered with the whole record.
void EditProfileUseCase::FetchUser() {
    if (UserService::IsGuestUser()) return;
    // The next line resets the fields of this copy except isNew, so that no change is sent.
    AppUser unchanged = Draft();
    *unchanged.user = {.isNew = unchanged.user->isNew};
    // The picture is remembered at sending. By the time this runs, UpdateUser has dealt with the
    // answer, so a difference shows that the stored record now names another picture.
    auto onAnswer = [picture = UserService::RetrieveUser()->profileImage](const NetworkResponse& response) {
        auto user = UserService::RetrieveUser(); // he may have signed out
        if (response.isSuccess && user && user->profileImage != picture)
            UploadUserProfileImageUseCase::ForgetLocalPicture();
    };
    UpdateUser(UserService::GetUserId(), unchanged, onAnswer);
}

void EditProfileUseCase::UpdateUser(const Text& userID, const AppUser& appUser,
                                    api::NetworkManager::Callback onResponse) {
    auto onAnswer = [number = ++*asked, onResponse = std::move(onResponse)](NetworkResponse response) {
        bool isOutdated = number < *answered;
        // If answer 2 comes before answer 1, answered is 2 and answer 1 is outdated: it counts as
        // a success but isn't stored. An answer that Store refuses turns into a failure and leaves
        // answered as it was.
        response.isSuccess = response.isSuccess && (isOutdated || Store(response.data));
        if (response.isSuccess && !isOutdated) answered = number;
        if (onResponse) onResponse(response);
    };
    api::NetworkManager::Instance->StartWebRequest(
        api::QueryUtil::AddQueries(UserUrl(userID), {{"platform", DeviceUtils::GetPlatformCode()}}),
        api::WebRequestMethod::PATCH, appUser, onAnswer, {}, Constant::API_SOURCE_USER_MANAGEMENT,
        api::Privacy::Sensitive);
}

void EditProfileUseCase::UpdateUser(const AppUser& appUser, std::function<void(bool)> onSuccess) {
    UpdateUser(UserService::GetUserId(), appUser, [onSuccess = std::move(onSuccess)](const NetworkResponse& response) {
        if (!response.isSuccess) ShowFailure(response);
        if (onSuccess) onSuccess(response.isSuccess);
    });
}

void EditProfileUseCase::ShowFailure(const NetworkResponse& response) {
    // The general message is left for the codes for which the handler returns false.
    if (!api::NetworkManager::HandleNetworkStatusCode(response.responseCode)) CommonPopUps::ShowSomethingWentWrong();
}

bool EditProfileUseCase::IsNameRefused(const NetworkResponse& response) {
    api::GenericErrorParam error;
    // Only the first invalid parameter is looked at; an answer that can't be read counts as not
    // refused.
    return response.responseCode == 400 && TryReadJson(response.data, error) && !error.invalidParams.empty() &&
           error.invalidParams.front().errorCode == "invalid_username";
}

void EditProfileUseCase::UpdateReferralCode(const std::string& referralCode) {
    Text userId = UserService::GetUserId();
    auto keep = [userId, referralCode](const NetworkResponse& response) {
        // Another user may have signed in since the request, and the code belongs to the one it
        // was sent for.
        if (!response.isSuccess || UserService::GetUserId() != userId) return;
        UserService::RetrieveUser()->referralCode = referralCode;
        UserService::SaveUser();
    };
    authentication::ReferralData body{userId, AppModule::GetAppId(), referralCode, DeviceUtils::GetPlatformCode()};
    api::UserCall::At(UserUrl(userId) + "/apps/" + AppModule::GetAppId() + "/updateReferralCode",
                      Constant::API_SOURCE_USER_MANAGEMENT)
        .Post(keep, body);
}

}
