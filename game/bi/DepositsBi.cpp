/*
 * Builds the events of the deposit flow and sends them. Every method here that sends replaces
 * strParams as a whole, so no text of an earlier event stays behind. The click, popup and view
 * events then go through SendWithMoney, which adds the currency and the numbers before it calls
 * Send. GetTriggerSource and ResetTriggerSource share triggerSource_, which ties the events of one
 * deposit to its first trigger.
 */
#include "game/bi/DepositsBi.h"

#include "game/authentication/UserService.h"
#include "game/bi/StrellBiConstants.h"
#include "game/core/utilities/Utility.h"

namespace bi {

void DepositsBi::SendClickEvent(const std::string& eventValue, const std::string& eventContext,
                                const std::string& trigger, const std::string& isFeatured, float amount) {
    strParams = {{Str0, StrellBiConstants::BI_CLICK},
                 {Str1, eventValue},
                 {Str2, eventContext},
                 {Str3, GetTriggerSource(trigger)}};
    // Without a value Str6 is absent from the event, not empty.
    if (!isFeatured.empty()) strParams[Str6] = isFeatured;
    SendWithMoney(amount);
}

// The trigger goes into Str4 here, since Str3 is kept for the reason. The reset comes after
// GetTriggerSource has been read, so this event still has the first trigger and the next one
// starts afresh.
void DepositsBi::SendPopupReceived(const std::string& popupName, const std::string& trigger, const std::string& reason,
                                   float amount) {
    strParams = {{Str0, StrellBiConstants::BI_POPUP}, {Str1, popupName}, {Str4, GetTriggerSource(trigger)}};
    if (!reason.empty()) strParams[Str3] = reason;
    SendWithMoney(amount);
    ResetTriggerSource();
}

// The trigger goes out as given: it is neither remembered nor replaced by the stored one.
void DepositsBi::SendWatchAdEvent(const std::string& trigger) {
    Dispose();
    strParams = {{Str0, StrellBiConstants::BI_CLICK}, {Str1, "watch_ad"}, {Str2, "add_money_view"}, {Str3, trigger}};
    Send();
}

void DepositsBi::SendViewOpenEvent(const std::string& viewname, const std::string& trigger) {
    strParams = {{Str0, "view_open"},
                 {Str1, viewname},
                 {Str3, GetTriggerSource(trigger)},
                 {Str6, ToText((*Utility::GetOfferTimerValue)() > 0)}};
    // The amount is the starter pack's, or 0 when the query has no answer.
    SendWithMoney((*StarterPackValue)().value_or(0));
}

void DepositsBi::SendViewOpenAddPaymentEvent(const ProductCashItem& item, bool isSavedCard, const std::string& viewname,
                                             const std::string& trigger) {
    strParams = {{Str0, "view_open"}, {Str1, viewname}, {Str3, GetTriggerSource(trigger)}, {Str5, ToText(isSavedCard)}};
    // A starter item counts with the queried pack value, and any other with its own amount.
    SendWithMoney(item.IsStarter() ? (*StarterPackValue)().value_or(0) : item.amount);
}

void DepositsBi::SendStarterPackShownEvent(const std::string& eventType, const std::string& eventValue,
                                           const std::string& title, const std::string& text, float amount,
                                           float bonusAmount, const std::string& packType, const Text& context) {
    strParams = {{Str0, eventType}, {Str1, eventValue},
                 {Str2, context},   {Str4, "merchandisingbanner"},
                 {Str5, title},     {Str6, text},
                 {Str7, packType},  {Str10, authentication::UserService::GetUserRealCurrencyCode()}};
    // Cleared because this method skips SendWithMoney, which would have replaced the whole numbers
    // of an earlier event.
    intParams = {};
    floatParams = {{Float11, amount}, {Float12, bonusAmount}};
    Send();
}

// The title travels as the event's value in Str1, while "starter_pack" fills Str2, Str5 and Str7.
void DepositsBi::SendCancelEvent(const std::string& title, const std::string& text, float amount, float bonusAmount) {
    constexpr const char* Pack = "starter_pack";
    SendStarterPackShownEvent(StrellBiConstants::BI_CLICK, title, Pack, text, amount, bonusAmount, Pack, Pack);
}

void DepositsBi::SendCloseBiEvent() {
    ResetTriggerSource();
    strParams = {{Str0, StrellBiConstants::BI_CLICK}, {Str1, "back"}, {Str2, "add_money_view"}};
    intParams = {};
    floatParams = (*WalletFigures)().value_or(FloatParams());
    floatParams[Float11] = (*StarterPackValue)().value_or(0);
    Send();
}

// With "shop" stored, a call with "lobby" still returns "shop". An empty trigger stores nothing,
// so the next one that isn't empty becomes the source.
std::string DepositsBi::GetTriggerSource(const std::string& current) {
    if (triggerSource_.empty()) triggerSource_ = current;
    return triggerSource_;
}

// Needs strParams filled beforehand, as it only adds Str10 to them.
void DepositsBi::SendWithMoney(float amount) {
    strParams[Str10] = authentication::UserService::GetUserRealCurrencyCode();
    intParams = {{Int1, (*Coins)().value_or(0)}};
    floatParams = (*WalletFigures)().value_or(FloatParams());
    // Must follow the assignment above, which replaces the whole map and would drop the amount.
    floatParams[Float11] = amount;
    Send();
}

}
