/*
 * Lets the player request a payout of his winnings with a PayPal id and an e-mail address.
 * ShowIfEnoughIsWon checks the minimum, then Show picks the form or the notice of the daily limit.
 * Confirm leads through OnWithdrawPressed and SendRequest to the success view, the limit notice or
 * back to the form with an error. ShowOnly keeps one of the three views visible, and isSending_
 * stays set from the press until the answer. The time of the last request, the id and the address
 * are kept through ReaderWriter between uses.
 */
#include "game/settings/cash/WithdrawPopup.h"

#include "game/api/AppModule.h"
#include "game/api/UserCall.h"
#include "game/authentication/UserService.h"
#include "game/bi/BiEventService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceBackManager.h"
#include "game/core/payment/CurrencyUtility.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/settings/bi/WithdrawWinningsBi.h"
#include "game/settings/cash/EmailAddress.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/KeyboardFollower.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/data/WithdrawEmailRequest.h"

namespace settings {

using authentication::UserService;

namespace {

constexpr const char* FormName = "winnings_withdrawal_confirmation";
constexpr int64_t TooManyRequests = 429;

// A default wallet stands in when there is none, so callers needn't check.
RealWallet OwnWallet() { return wallet_and_xp::Wallet::Instance()->GetWallet().value_or(RealWallet()); }

void ReportPopup(const char* name, const char* buttons = "okay") {
    WithdrawWinningsBi::Instance->SendPopupReceived(name, "settings_view", buttons,
                                                    WithdrawPopup::kWithdrawMinimumLimit);
}

void ReportClick(const char* button, const char* popup = FormName) {
    WithdrawWinningsBi::Instance->SendOptionClicked(button, popup, WithdrawPopup::kWithdrawMinimumLimit);
}

// The pause runs from the last accepted request, not from midnight: one millisecond short of
// PauseInMilliseconds still counts as today, exactly that long no longer does. Zero means that no
// request is stored.
bool HasAskedToday() {
    int64_t last = ReaderWriter::GetData<int64_t>(WithdrawPopup::LAST_WITHDRAWAL_KEY);
    return last > 0 && BiEventService::GetServerTime() - last < WithdrawPopup::PauseInMilliseconds;
}

/// Keyboards put a blank behind an address that they complete.
std::string Typed(const Ref<InputField>& field) { return Trim(field->Text()); }

void MakeForm(WithdrawPopup& popup, SceneObject& form) {
    Write(form, "Withdraw winnings", Large + 4);
    popup.withdrawAmountText = WriteLine(form, "", Normal, Tone::Gold());
    popup.payPalIDinputField = TextField(form, "PayPal ID");
    popup.payPalIDinputField->onChanged.Add(&popup, &WithdrawPopup::OnPaypalInputFieldChange);
    popup.emailIDinputField = TextField(form, "E-mail");
    popup.emailIDinputField->onChanged.Add(&popup, &WithdrawPopup::OnEmailInputFieldChange);
    popup.errorContainer =
        &Write(form, "That didn't work. Check your details and try again.", Normal, Tone::Bad())->Owner();
    SceneObject& buttons = Row(form, {.gap = 16});
    Share(Tappable(buttons, "Cancel", Tone::Quiet()))->onClick.Add(&popup, &WithdrawPopup::Hide);
    popup.withdrawButton = Share(Tappable(buttons, "Confirm", Tone::Good()));
    popup.withdrawButton->onClick.Add(&popup, &WithdrawPopup::OnWithdrawPressed);
}

}

Ref<WithdrawPopup> WithdrawPopup::Make(SceneObject& parent) {
    PopupCard card = MakeCard("WithdrawPopup");
    card.root.SetActive(false);
    card.root.SetParent(&parent);
    Stretch(card.root).transform.SetLocalScale(Vec3(1));
    // The form and the success view bring their own buttons, so the card's row goes unused.
    card.buttons.SetActive(false);
    card.card.Add<KeyboardFollower>([](KeyboardFollower& follower) { follower.factor = 0.5f; });
    return card.root.Add<WithdrawPopup>([&](WithdrawPopup& popup) {
        auto container = [&] { return &Column(card.body, {.gap = 24, .align = Align::Center}); };
        popup.withdrawContainer = container();
        MakeForm(popup, *popup.withdrawContainer);
        popup.loadingContainer = container();
        Write(*popup.loadingContainer, "Sending your request");
        LoadingDots(*popup.loadingContainer);
        popup.successContainer = container();
        popup.successMessageTitle = Write(*popup.successContainer, "", Large);
        popup.successMessage = Write(*popup.successContainer, "");
        Tappable(*popup.successContainer, "Okay", Tone::Good())->onClick.Add(&popup, &WithdrawPopup::Hide);
    });
}

// The keys are the same for every user, so without this the next one to sign in would find the
// former's pause, PayPal id and address.
void WithdrawPopup::ForgetUser(const std::string&) {
    for (const char* key : {LAST_WITHDRAWAL_KEY, PAYPAL_ID_KEY, EMAIL_ID_KEY}) ReaderWriter::DeleteData(key);
}

// Listens for the device's back key only while the popup is enabled, so a hidden one doesn't take
// it.
void WithdrawPopup::OnEnabled() { DeviceBackManager::RegisterListener(this); }

void WithdrawPopup::OnDisabled() { DeviceBackManager::UnregisterListener(this); }

bool WithdrawPopup::OnDeviceBack() {
    Hide();
    return true;
}

void WithdrawPopup::ShowIfEnoughIsWon() {
    SettingsViewBi::Instance->SendSettingOptionClicked("withdraw");
    if (OwnWallet().winningsAmount >= kWithdrawMinimumLimit) {
        Show();
        return ReportPopup(FormName, "okay,cancel");
    }
    CommonPopUps::ShowWithdrawLimitPopup([] { ReportClick("okay", "not_enough_winnings"); });
    ReportPopup("winnings_withdrawal_low_balance");
}

void WithdrawPopup::Show() {
    Owner().SetActive(true);
    SetVisible(errorContainer, false);
    // A request is still on its way, so the loading view stays until its answer comes.
    if (isSending_) return;
    biEventForChangeSent_ = false;
    HasAskedToday() ? ShowSuccessContainer(false) : FillForm();
}

void WithdrawPopup::ShowOnly(const Ref<SceneObject>& container) {
    for (const auto& one : {withdrawContainer, successContainer, loadingContainer}) SetVisible(one, one == container);
}

void WithdrawPopup::FillForm() {
    ShowOnly(withdrawContainer);
    RealWallet wallet = OwnWallet();
    // The whole of the winnings. SendRequest sends this figure, so what is asked for is what the
    // form showed, even if the wallet changes meanwhile.
    withdrawAmount_ = wallet.winningsAmount;
    withdrawAmountText->text = "Withdraw amount: <b>" + CurrencyUtility::GetCurrencyFormattedString(
                                                            withdrawAmount_, wallet.currencyCode.Str(), true);
    // The account's address goes first; the one typed last time serves only when the account has
    // none.
    auto user = UserService::RetrieveUser();
    emailIDinputField->SetTextSilently(user && !user->email.IsEmpty() ? user->email
                                                                      : ReaderWriter::GetData(EMAIL_ID_KEY));
    // Set before OnPaypalInputFieldChange is called below, so that this call only runs CheckForm
    // and doesn't count as an edit.
    initialPaypalText_ = ReaderWriter::GetData(PAYPAL_ID_KEY);
    payPalIDinputField->SetTextSilently(initialPaypalText_);
    OnPaypalInputFieldChange(initialPaypalText_);
}

void WithdrawPopup::OnPaypalInputFieldChange(const std::string& text) {
    // Only the first edit after Show is reported: with "ann-pays" filled in, typing "ann-pay"
    // reports and the next key doesn't. The comparison comes first, so unchanged text leaves the
    // flag alone.
    if (text != initialPaypalText_ && !std::exchange(biEventForChangeSent_, true)) ReportClick("edit_payment_info");
    CheckForm();
}

void WithdrawPopup::CheckForm() {
    // IsEmailAddress fails on capitals and so gets lowered text; IsPayPalId lowers by itself.
    // OnWithdrawPressed relies on this check and makes none of its own.
    withdrawButton->interactable =
        IsPayPalId(Typed(payPalIDinputField)) && IsEmailAddress(ToLower(Typed(emailIDinputField)));
}

void WithdrawPopup::OnWithdrawPressed() {
    // A second tap before the answer is ignored, as each tap would send a request.
    if (std::exchange(isSending_, true)) return;
    std::string id = Typed(payPalIDinputField), email = Typed(emailIDinputField);
    ReaderWriter::SaveData(PAYPAL_ID_KEY, id);
    ReaderWriter::SaveData(EMAIL_ID_KEY, email);
    ReportClick("Confirm");
    ShowOnly(loadingContainer);
    SendRequest(id, email);
}

void WithdrawPopup::SendRequest(const std::string& id, const std::string& emailID) {
    auto onAnswer = WhileAlive(this, [this](const api::NetworkResponse& answer) {
        // Cleared before the branches, so that each outcome lets the player try or open the popup
        // again.
        isSending_ = false;
        // He has asked on another phone, or before he signed in again.
        if (answer.responseCode == TooManyRequests) return ShowSuccessContainer(false);
        if (!answer.isSuccess) return ShowNetworkError();
        // Stored only when the server accepts, so a refused or failed request starts no new pause.
        ReaderWriter::SaveData(LAST_WITHDRAWAL_KEY, BiEventService::GetServerTime());
        ReaderWriter::Flush();
        ShowSuccessContainer(true);
    });
    std::string path = Fill("unclassified/email/{0}/sendWithdrawEmail", UserService::GetUserId());
    api::UserCall::At(api::AppModule::GetBaseAPIUrl(path), Constant::API_SOURCE_UNCLASSIFIED)
        .Sensitive()
        .Post(onAnswer, wallet_and_xp::WithdrawEmailRequest{withdrawAmount_.ToString(), id, "PayPal", emailID});
}

void WithdrawPopup::ShowSuccessContainer(bool isSuccess) {
    ShowOnly(successContainer);
    successMessageTitle->text = isSuccess ? "WITHDRAWAL REQUEST RECEIVED" : "DAILY WITHDRAWAL LIMIT REACHED";
    successMessage->text = isSuccess
                               ? "We're on it! Please note that it can take up to 5-7 days to process your request"
                               : "We have received a withdrawal request in the last 24 hours. You can request "
                                 "for a withdrawal once every 24 hours";
    ReportPopup("withdrawal_request_received");
}

void WithdrawPopup::ShowNetworkError() {
    ShowOnly(withdrawContainer);
    SetVisible(errorContainer, true);
    OnPaypalInputFieldChange(payPalIDinputField->Text());
    ReportPopup("withdrawal_request_error");
    // The stored id goes, so the next FillForm starts without it; the field itself still holds
    // what was typed.
    ReaderWriter::DeleteData(PAYPAL_ID_KEY);
}

}
