/*
 * Copies the player's details and wallet balances to the engagement service, and listens for its
 * pushes and for the phone's notification permission. SendData gathers the user and the amounts,
 * and AddAttributes writes them out one by one. The permission status arrives through
 * MoEngageSceneObject and is stored as a flag.
 */
#include "game/bi/engagement/MoEngageHelper.h"

#include "game/authentication/UserService.h"
#include "game/bi/engagement/MoEngageSceneObject.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/storage/ReaderWriter.h"

namespace bi {

namespace {

constexpr const char* Tag = "MoEngage";
constexpr int WithdrawThreshold = 25;

const char* YesOrNo(bool value) { return value ? "true" : "false"; }

}

void MoEngageHelper::SendData() {
    auto user = authentication::UserService::RetrieveUser();
    if (!user) return;
    // If nobody answers the query, the balances count as 0, and so the player as not allowed to
    // withdraw.
    MoengageAmounts amounts = (*Amounts)().value_or(MoengageAmounts());
    // Winnings must exceed the threshold: exactly 25 isn't enough, 25.01 is. The comparison is
    // made in Decimal, before the amounts become floats for the service.
    Decimal threshold(WithdrawThreshold);
    // The nested braces fill the structures by position, with the amounts first as the base part.
    // Reordering fields in MoengageAttributes means reordering these values too.
    AddAttributes({{DeviceUtils::GetDeviceID(), user->firstName, user->lastName, user->userName, user->email,
                    user->phone, user->gender},
                   {amounts, user->userName, threshold, user->fullName(), user->HasProfilePicture(),
                    amounts.winningAmount > threshold, user->id}});
}

void MoEngageHelper::AddAttributes(const MoengageAttributes& attributes) {
    const auto& [user, custom] = attributes;
    Engagement& service = **Engagement::Current;
    service.SetUniqueId(user.userid);
    service.SetLastName(user.lastname);
    service.SetFirstName(user.firstname);
    service.SetEmail(user.emailId);
    service.SetPhoneNumber(user.phoneNo);
    // The service takes a yes or no here, so any text but "male", even an empty one, gives false.
    service.SetGender(EqualsIgnoreCase(user.gender, "male"));
    service.SetText("username", custom.username);
    service.SetNumber("withdrawal_threshold", custom.withdrawThreshold.ToFloat());
    service.SetNumber("deposit_amount", custom.depositAmount.ToFloat());
    service.SetNumber("total_amount", custom.totalAmount.ToFloat());
    service.SetNumber("virtual_currency_count", custom.virtualCurrency.ToFloat());
    service.SetText("full_name", custom.fullname);
    service.SetText("has_profile_picture", YesOrNo(custom.hasProfileImage));
    service.SetNumber("winnings_amount", custom.winningAmount.ToFloat());
    service.SetText("allowed_for_withdrawal", YesOrNo(custom.withdrawAllowed));
    service.SetText("app_user_id", custom.appUserId);
}

void MoEngageHelper::RegisterForPushNotifications() {
    // The listeners must be in place before the status is asked for, or the answer could go
    // unheard.
    Initialize();
    PellmarBridge::GetNotificationStatus();
}

void MoEngageHelper::Initialize() {
    (*Engagement::Current)->OnPushCampaign.Add(this, &MoEngageHelper::HandlePushNotification);
    MoEngageSceneObject::OnNotificationStatus->Add(this, &MoEngageHelper::HandleNotificationStatus);
    CustomLogger::Log(Tag, "Listening for pushes");
}

void MoEngageHelper::HandleNotificationStatus(const std::string& status) {
    ReaderWriter::SetBool("LAST_NOTIFICATION_PERMISSION", ContainsIgnoreCase(status, "authorized"));
}

void MoEngageHelper::HandlePushNotification(const Engagement::PushCampaign& campaign) {
    CustomLogger::Log(Tag, fmt::format("Push on {}: {}", campaign.platform, campaign.payload));
}

}
