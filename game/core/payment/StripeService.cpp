/*
 * Carries a card payment from the view's messages to its outcome. Server calls are passed on and
 * their answers handed back to the view, while outcome messages are parked in fields until OnFrame
 * picks them up. Either way one of four handlers ends the payment: it lowers IsShowingStripePopup,
 * reports the result and leads to OnStripeDone, directly or once the player confirms a pop-up.
 */
#include "game/core/payment/StripeService.h"

#include "engine/event/WhileAlive.h"
#include "engine/text/Strings.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/bi/DepositsBi.h"
#include "game/common/logging/LogUtil.h"
#include "game/core/device/PellmarBridge.h"
#include "game/core/payment/CashDeposit.h"
#include "game/core/payment/CurrencyUtility.h"
#include "game/core/payment/ValidateOrderResponse.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace core {

namespace {

constexpr const char* Trigger = "wallet_panel";
constexpr const char* PaymentView = "add_payment_details";
constexpr const char* FulfilmentCall = "validateAndFulfilOrder";
/// For a payment that went wrong without a server's status.
constexpr int64_t Unknown = 1;

void SendLog(const std::string& message) { LogUtil::Instance()->SendLog("StripeService::" + message); }

// Read anew for each report, so it follows the deposit that is current at that moment; the plain
// CashDeposit gives 0.
float Amount() { return (*CashDeposit::Current)->CurrentItem().amount; }
void SendClick(const std::string& value, const std::string& trigger) {
    bi::DepositsBi::Instance->SendClickEvent(value, PaymentView, trigger, "", Amount());
}
void SendPopup(const std::string& name, const std::string& reason) {
    bi::DepositsBi::Instance->SendPopupReceived(name, Trigger, reason, Amount());
}

}

void StripeService::ShowSpinner(const std::string&) { ui::LoadingScreen::ShowSpinner(); }
void StripeService::HideSpinner(const std::string&) { ui::LoadingScreen::HideSpinner(); }

void StripeService::StripePaymentOptionSelectedAndPaymentInitiated(const std::string&) {
    IsShowingStripePopup = true;
    SendLog("StripePaymentOptionSelectedAndPaymentInitiated");
    SendClick("confirm_payment", Trigger);
}

// Any failed call ends the payment, whereas a successful one ends it only if its path contains the
// fulfilment call's name.
void StripeService::MakeServerCall(const std::string& data) {
    Json call = Json(data).AsJson();
    std::string path = call["path"].IsText() ? call["path"].AsText() : "";
    // A missing path or one that isn't text becomes empty and is turned away here too. The base
    // address comes without a trailing slash, so the path has to bring its own.
    if (!path.starts_with('/')) { // anything else could lead to another server
        CustomLogger::LogError("StripeService", "The payment view asked for a call without a path");
        return HandleFailure(Unknown);
    }
    // The path is captured by value because the answer comes after this method's local variables
    // are gone.
    auto onAnswer = [this, path](const api::NetworkResponse& answer) {
        // The query is left out of the log: "/wallet/pay?id=7" is written as "/wallet/pay".
        // Without a "?", find gives npos and the whole path stays.
        CustomLogger::LogError(fmt::format("BACK {} , {} , {}", ToText(answer.isSuccess), answer.responseCode,
                                           path.substr(0, path.find('?'))));
        if (!answer.isSuccess) return HandleFailure(answer.responseCode);
        PellmarBridge::Servercallback(answer.data);
        if (Contains(path, FulfilmentCall)) HandleSuccess(answer.data);
    };
    api::NetworkManager::Instance->StartWebRequest(api::AppModule::GetBaseUrlWithoutTrailingSlash(path),
                                                   api::WebRequestMethod::POST, call["body"],
                                                   WhileAlive(this, onAnswer), {}, "", api::Privacy::Sensitive);
}

// Each exchange empties its field before the handler runs, so a message is handled once. A second
// message of the same kind within one frame replaces the first, and different kinds are handled in
// the order below.
void StripeService::OnFrame() {
    if (auto answer = std::exchange(successMessage_, std::nullopt)) HandleSuccess(*answer);
    if (auto error = std::exchange(errorMessage_, std::nullopt)) HandleProcessError(*error);
    if (std::exchange(paymentFailed_, false)) HandleFailure(Unknown);
    if (std::exchange(cancelledMessage_, std::nullopt)) HandleCancel();
}

void StripeService::HandleSuccess(const std::string& answer) {
    ValidateOrderResponse order;
    // Parsed before anything is reported or changed, so an unreadable answer counts as a failure
    // and leaves the deposit untouched.
    if (!Guarded("card order", [&] { order = FromJson<ValidateOrderResponse>(answer); })) return HandleFailure(Unknown);

    IsShowingStripePopup = false;
    SendLog("StripePaymentSuccussful");
    SendPopup("payment_successful", "");
    CashDeposit& deposit = **CashDeposit::Current;
    deposit.OnPaymentSuccessful();
    if (deposit.IsNudgePack()) deposit.SaveConsumedPack(deposit.CurrentItem());
    deposit.SetWallet(order.userRealWallet);
    // The heading shows the sum that the server credited, with the symbol of the wallet's
    // currency; the reports above use the chosen deposit's amount instead.
    ShowOutcome(Fill("Cash {0}{1} Added!", CurrencyUtility::GetCurrencySymbol(order.userRealWallet.currencyCode),
                     order.creditedRealAmount.amount),
                "Start winning now!", "Let's go");
}

// The error text goes to the log only; the player reads a fixed message.
void StripeService::HandleProcessError(const std::string& error) {
    IsShowingStripePopup = false;
    SendLog("StripePaymentProcessEndedWithError::" + error);
    SendPopup("payment_failed", "payment_process_error");
    ShowOutcome("Transaction Failed", "The payment wasn't processed properly. Please try again.", "Okay");
}

// Status 0 is taken as a lost connection. Any other status, Unknown included, tells the player
// that the payment is pending, since money may already have been taken.
void StripeService::HandleFailure(int64_t status) {
    IsShowingStripePopup = false;
    SendLog(fmt::format("StripePaymentFailed::{}", status));
    SendPopup("payment_failed", "server_error");
    if (status != 0) return ShowOutcome("Transaction Pending", "Any money deducted will be added in 7 days", "Okay");
    ui::PopUp::WhenFree([] { ui::CommonPopUps::ShowNoInternetPopup(); });
    // Raised at once, without waiting for the player to close the pop-up, which has no callback to
    // do it later.
    RaiseDone();
}

void StripeService::HandleCancel() {
    IsShowingStripePopup = false;
    SendClick("cancel_payment", "");
    SendPopup("payment_failed", "user_cancelled");
    RaiseDone();
}

// The request is copied into the callback because it may be shown after this method has returned.
// OnStripeDone follows when the player presses the button.
void StripeService::ShowOutcome(const std::string& heading, const std::string& message, const std::string& button) {
    ui::PopUpRequest outcome{.type = ui::PopUpTypes::YES,
                             .heading = heading,
                             .message = message,
                             .yesString = button,
                             .yesCallBack = WhileAlive(this, [this] { RaiseDone(); })};
    ui::PopUp::WhenFree([outcome] { ui::PopUp::Show(outcome); });
}

void StripeService::RaiseDone() {
    // Calling an empty std::function throws, so nobody has to be listening.
    if (OnStripeDone) OnStripeDone();
}

}
