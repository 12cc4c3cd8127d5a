/*
 * Takes a tapped cash pack through a location check and an age check, and opens the payment view
 * only when both pass. The tap stores the pack, and the check stores the step to run on success
 * together with the screen it began on. The location comes back through an event, after which
 * region and birthdate are checked in turn. These fields belong to the one shared instance, so a
 * new check replaces a pending one. A refusal leads to a popup that is handed `TellFailure`, while
 * a change of screen ends the check without a word.
 */
#include "game/wallet_and_xp/cash/StripeUIManager.h"

#include "game/bi/DepositsBi.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"
#include "game/wallet_and_xp/location/LocationService.h"

namespace wallet_and_xp {

using splash::LocationAndAgeHelper;
using splash::LocationService;

namespace {

void TellFailure() { (*StripeUIManager::OnStripeConditionFailed)(true); }

void ReportNotEligible(const char* reason) {
    DepositsBi::Instance->SendPopupReceived("not_eligible", "wallet_panel", reason, 0);
}

void ShowAgeRequirement() {
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Age Requirement",
                 .message = Fill("You must be {0}+ to play {1} Games.",
                                 GameServices::RemoteConfig().GetInt(RemoteConfig::CASH_GAME_MIN_AGE),
                                 GameConfigManager::Instance->GetRealCurrencyDisplayName(false)),
                 .yesString = "Okay",
                 .yesCallBack = TellFailure});
}

}

void StripeUIManager::CashOptionTapped(const ProductCashItem& item, const std::string& triggerSource, bool isNudge) {
    LogUtil::Instance()->SendLog(Fill("StripeUIManager::DepositAttempted::{0} , {1}", item.id, item.amount));
    // Stored before the checks, so `CurrentItem` and `IsNudgePack` describe the latest tap even if
    // a check then stops it.
    currentItem_ = item;
    isNudgePack_ = isNudge;
    ReaderWriter::SetBool(Constant::OPENED_PURCHASE, item.IsStarter());
    DepositsBi::Instance->SendClickEvent("amount_selected", "add_money_view", triggerSource, ToText(item.IsFeatured()),
                                         item.amount);
    // The item and the source are captured by copy, because the references may no longer hold when
    // the location arrives.
    CheckAgeAndLocation([item, triggerSource] {
        PellmarBridge::ShowStripeView(item.id, int(item.amount), item.currency);
        DepositsBi::Instance->SendViewOpenAddPaymentEvent(item, false, "add_payment_details", triggerSource);
        CustomLogger::Log(Fill("Buy pressed id {0} for amount {1} , {2}", item.id, item.amount, EnumName(item.type)));
    });
}

// Panel and page together, so a panel opened over the same page also counts as a change of screen.
StripeUIManager::Screen StripeUIManager::CurrentScreen() {
    return {PanelManager::TopPanel(), *UiManager::CurrentUiPage};
}

void StripeUIManager::CheckAgeAndLocation(Callback OnComplete) {
    onEligible_ = std::move(OnComplete);
    askedOn_ = CurrentScreen();
    // A second check begun while the first still waits would otherwise have `OnLocation`
    // registered twice.
    LocationService::Instance()->OnReceivedLocation.RemoveAll();
    // Registered before the fetch, so an answer that comes at once is heard too.
    LocationService::Instance()->OnReceivedLocation.Add(this, &StripeUIManager::OnLocation);
    LocationService::Instance()->FetchLocation();
}

void StripeUIManager::OnLocation(bool found, const std::optional<UserLocation>& location) {
    // Else a later fetch, for a contest, would open the payment view again.
    LocationService::Instance()->OnReceivedLocation.Remove(this, &StripeUIManager::OnLocation);
    // Emptied before any return below, so an abandoned step and the item it captured don't linger
    // in the singleton.
    Callback onEligible = std::exchange(onEligible_, nullptr);
    if (askedOn_ != CurrentScreen()) return;
    // A missing value counts as not found, so `location` holds one in the lines below.
    if (!found || !location) return PopUp::WhenFree([] { LocationAndAgeHelper::AskForPermission(TellFailure); });
    if (!LocationService::IsRestrictedRegion(*location)) return CheckBirthdate(onEligible);
    PopUp::WhenFree([] { CommonPopUps::ShowGameUnvailableInLocationPopup(TellFailure); });
    ReportNotEligible("restricted_region");
}

// Passes `OnComplete` on by copy inside `onAge`, so the answer may come after this method has
// returned. Someone too young is reported first and then sees the popup once the screen is free
// for it.
void StripeUIManager::CheckBirthdate(Callback OnComplete) {
    auto onAge = [OnComplete](bool isOldEnough) {
        if (isOldEnough) return OnComplete();
        ReportNotEligible("age");
        PopUp::WhenFree(ShowAgeRequirement);
    };
    (*LocationAndAgeHelper::CheckAgeRequirement)(onAge, "deposit");
}

void StripeUIManager::OnPaymentSuccessful() { Wallet::Instance()->OnPaymentSuccessful(); }
void StripeUIManager::SaveConsumedPack(const ProductCashItem& item) { Wallet::Instance()->SaveConsumedPack(item); }
void StripeUIManager::SetWallet(const RealWallet& wallet) { Wallet::Instance()->SetWallet(wallet, true); }

}
