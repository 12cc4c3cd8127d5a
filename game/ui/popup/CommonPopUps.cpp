/*
 * Puts up the popups that many screens share. Most calls go through ShowCommon, which picks a
 * config from commonConfigs, lets the caller write its texts and callbacks into it, and hands it
 * to PopUp::Show. Two popups are built on the spot instead and leave the shared configs alone.
 * Retries take a longer way: AskToRetry gathers them in the instance, and OfferRetries shows one
 * popup for the whole list and comes back until the list is empty.
 */
#include "game/ui/popup/CommonPopUps.h"

#include "engine/text/Strings.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/ui/popup/PopUp.h"

namespace ui {

namespace {

/// Fills one of the common popups and shows it.
void ShowCommon(PopUpConfig CommonConfigs::* which, const std::function<void(PopUpConfig&)>& fill) {
    // Before the instance has been created the request is dropped: nothing is shown and the
    // callback doesn't run.
    if (!*CommonPopUps::instance || !CommonPopUps::instance->commonConfigs) return;
    // A reference, so fill changes the shared config itself. A field that one caller sets and the
    // next leaves alone keeps its value, which is why callers write even the defaults.
    PopUpConfig& config = (*CommonPopUps::instance->commonConfigs).*which;
    fill(config);
    PopUp::Show(config);
}

void ShowCommon(PopUpConfig CommonConfigs::* which, CommonPopUps::Callback& callBack) {
    // A null callback is stored too, which clears the one left by the previous use.
    ShowCommon(which, [&](PopUpConfig& config) { config.yesCallBack = std::move(callBack); });
}

}

void CommonPopUps::ShowNoInternetPopup(Callback callBack) { ShowCommon(&CommonConfigs::noInternet, callBack); }

void CommonPopUps::AskToRetry(Callback retry) {
    if (!*instance) return;
    // Added before OfferRetries is asked for, because that returns at once on an empty list.
    instance->retries_.push_back(std::move(retry));
    PopUp::WhenFree(&OfferRetries);
}

// One press serves all waiting calls. If three requests fail, three offers are queued: the first
// popup's button runs the three retries, and the other offers find the list empty and show
// nothing. While a popup is up it queues itself again, so retries that were not run are offered
// once more.
void CommonPopUps::OfferRetries() {
    if (!*instance || instance->retries_.empty()) return;
    ShowNoInternetPopup([] {
        if (!*instance) return;
        // The list is swapped for an empty one before the first retry runs. A retry that fails at
        // once and calls AskToRetry therefore adds to the new list, not to the one being walked,
        // and waits for the next popup.
        for (const Callback& retry : std::exchange(instance->retries_, {}))
            if (retry) Guarded("retry", retry);
    });
    // Something else may close it before its button was pressed.
    if (PopUp::IsPopUpShowing()) PopUp::WhenFree(&OfferRetries);
}

void CommonPopUps::HideInternetPopup() {
    if (PopUp::IsHighPriorityPopUpShowing()) return;
    // The title is the only mark of the internet popup, so another popup with the same title, "No
    // Connection" by default, is closed as well.
    if (*instance && PopUp::lastUsedConfig->title == instance->commonConfigs->noInternet.title) PopUp::Close();
}

void CommonPopUps::ShowGenericPopup(const std::string& title, const std::string& msg, Callback callBack,
                                    PopUpSize popUpSize, PopupTextAlignment alignment, float textSize,
                                    bool showMessageBg) {
    ShowCommon(&CommonConfigs::generalPopup, [&](PopUpConfig& config) {
        config.title = title;
        config.message = msg;
        config.yesCallBack = std::move(callBack);
        config.size = popUpSize;
        config.popupTextAlignment = alignment;
        config.textSize = textSize;
        config.showMessageBG = showMessageBg;
        // The other overload shares this config and may have left its own button text there.
        config.yesString = "Ok";
    });
}

void CommonPopUps::ShowGenericPopup(const std::string& title, const std::string& msg, const std::string& yesString,
                                    Callback callBack, PopUpSize popUpSize, PopupTextAlignment alignment,
                                    float textSize, bool showMessageBg, bool hasCloseButton, Callback closeCallBack) {
    ShowCommon(&CommonConfigs::generalPopup, [&](PopUpConfig& config) {
        config.title = title;
        config.message = msg;
        config.yesCallBack = std::move(callBack);
        config.yesString = yesString;
        config.size = popUpSize;
        config.popupTextAlignment = alignment;
        config.textSize = textSize;
        config.showMessageBG = showMessageBg;
        config.closeCallBack = std::move(closeCallBack);
        config.hasCloseButton = hasCloseButton;
    });
}

void CommonPopUps::ShowSomethingWentWrong(Callback callBack) {
    ShowCommon(&CommonConfigs::somethingWentWrong, callBack);
}

// The details are appended with nothing in between, so the caller brings the space: " (code 5)"
// ends the message with "persists. (code 5)".
void CommonPopUps::ShowContactSupport(const std::string& details, Callback callBack) {
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Oops...",
                 .message = fmt::format("Something went wrong. Contact {} if the issue persists.{}",
                                        Constant::EMAIL_HELP_SEND_TO(), details),
                 .yesString = "Exit",
                 .yesCallBack = std::move(callBack)});
}

void CommonPopUps::ShowYourAccountBanned(Callback callBack) {
    // Wraps the caller's callback so that it runs first, while the app is still there; without one
    // the button just quits.
    Callback quit = [callBack = std::move(callBack)] {
        if (callBack) callBack();
        DeviceUtils::Quit();
    };
    ShowCommon(&CommonConfigs::accountBanned, quit);
}

void CommonPopUps::ShowRemoveAccountPopup(Callback callBack) { ShowCommon(&CommonConfigs::removeAccount, callBack); }
void CommonPopUps::ShowWithdrawLimitPopup(Callback callBack) { ShowCommon(&CommonConfigs::withdrawLimit, callBack); }

void CommonPopUps::ShowUpdateAppPopUp(PopUpTypes popUpTypes, const std::string& title, const std::string& msg,
                                      Callback yesCallBack, Callback noCallBack, const std::string& yesString,
                                      const std::string& noString, bool isHighPriority) {
    // Replaces all that the table in CommonConfigs gives this popup except hasCloseButton, so the
    // title and message from there don't appear when it is shown this way.
    ShowCommon(&CommonConfigs::updateApp, [&](PopUpConfig& config) {
        config.title = title;
        config.type = popUpTypes;
        config.message = msg;
        config.yesCallBack = std::move(yesCallBack);
        config.noCallBack = std::move(noCallBack);
        config.yesString = yesString;
        config.noString = noString;
        config.isHighPriority = isHighPriority;
    });
}

void CommonPopUps::ShowInsufficientFundPopup(const std::string& msg, const std::string& yesString,
                                             Callback yesCallBack) {
    // The title stays the one from CommonConfigs; the message is empty there and has to come from
    // the caller.
    ShowCommon(&CommonConfigs::insufficientBalancePopup, [&](PopUpConfig& config) {
        config.message = msg;
        config.yesCallBack = std::move(yesCallBack);
        config.yesString = yesString;
        config.isHighPriority = false;
    });
}

void CommonPopUps::ShowNoAttemptLeftPopup(Callback yesCallBack) {
    ShowCommon(&CommonConfigs::noAttemptLeft, yesCallBack);
}
void CommonPopUps::ShowRewardAlreadyRedeemed(Callback callBack) {
    ShowCommon(&CommonConfigs::rewardAlreadyRedeemed, callBack);
}
void CommonPopUps::ShowIncorrectRedeemOrder(Callback callBack) {
    ShowCommon(&CommonConfigs::incorrectRedeemOrder, callBack);
}
void CommonPopUps::ShowChallengeNotCompleted(Callback callBack) {
    ShowCommon(&CommonConfigs::challengeNotCompleted, callBack);
}

// Reads the app's name and the currency's name at each call, so GameConfigManager must have its
// instance by then.
std::string CommonPopUps::LocationPermissionText() {
    auto& settings = *GameConfigManager::Instance;
    return fmt::format(
        "Enable Location Permissions from Settings to allow Pellmar {} to determine if you are eligible for {} games",
        settings->GetAppName(), settings->GetRealCurrencyDisplayName(true));
}

void CommonPopUps::ShowLocationRetriveFailedPopup(Callback callBack, Callback closeCallback) {
    // Kept in locals because the popup and the event below must carry the same words.
    const std::string title = LocationPermissionTitle, message = LocationPermissionText();
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = title,
                 .message = message,
                 .yesString = "Go to Settings",
                 .hasCloseButton = true,
                 .yesCallBack = std::move(callBack),
                 .closeCallBack = std::move(closeCallback)});
    (*OnPermissionAsked)(ToLower(title), "matchmaking", title, message);
}

// The currency's name goes into both texts: "Gold" would give "Gold Prizes Unavailable". The size
// 36 replaces the usual 32 of ShowGenericPopup.
void CommonPopUps::ShowGameUnvailableInLocationPopup(Callback callBack) {
    std::string currency = GameConfigManager::Instance->GetRealCurrencyDisplayName(false);
    ShowGenericPopup(currency + " Prizes Unavailable", "You can't play contests for " + currency + " in your location.",
                     std::move(callBack), PopUpSize::Medium, PopupTextAlignment::Center, 36, false);
}

}
