#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/popup/CommonConfigs.h"

namespace ui {

/// Shows the popups that many screens need. The callbacks run after the button has closed the popup.
class CommonPopUps : public Component {
public:
    using Callback = PopUpConfig::Callback;

    static inline Global<Ref<CommonPopUps>> instance;
    /// The player is asked for a permission: reason, trigger source, title and text, for analytics.
    static inline Global<Event<const std::string&, const std::string&, const std::string&, const std::string&>>
        OnPermissionAsked;

    std::shared_ptr<CommonConfigs> commonConfigs = std::make_shared<CommonConfigs>();

    static void ShowNoInternetPopup(Callback callBack = nullptr);
    /// For calls that can't be given up: the popup comes when the screen is free, and its button runs all retries that
    /// have gathered by then.
    static void AskToRetry(Callback retry);
    /// Closes the popup that was asked for last if it is titled like the one about the internet.
    static void HideInternetPopup();

    static void ShowGenericPopup(const std::string& title, const std::string& msg, Callback callBack = nullptr,
                                 PopUpSize popUpSize = PopUpSize::Medium,
                                 PopupTextAlignment alignment = PopupTextAlignment::Center, float textSize = 32,
                                 bool showMessageBg = false);
    static void ShowGenericPopup(const std::string& title, const std::string& msg, const std::string& yesString,
                                 Callback callBack = nullptr, PopUpSize popUpSize = PopUpSize::Medium,
                                 PopupTextAlignment alignment = PopupTextAlignment::Center, float textSize = 32,
                                 bool showMessageBg = false, bool hasCloseButton = false,
                                 Callback closeCallBack = nullptr);

    static void ShowSomethingWentWrong(Callback callBack = nullptr);
    /// With the support's address; the details follow the text.
    static void ShowContactSupport(const std::string& details = "", Callback callBack = nullptr);
    /// Its button ends the app.
    static void ShowYourAccountBanned(Callback callBack = nullptr);
    static void ShowRemoveAccountPopup(Callback callBack = nullptr);
    static void ShowWithdrawLimitPopup(Callback callBack = nullptr);
    static void ShowUpdateAppPopUp(PopUpTypes popUpTypes, const std::string& title, const std::string& msg,
                                   Callback yesCallBack = nullptr, Callback noCallBack = nullptr,
                                   const std::string& yesString = "Update", const std::string& noString = "Skip",
                                   bool isHighPriority = false);
    static void ShowInsufficientFundPopup(const std::string& msg, const std::string& yesString,
                                          Callback yesCallBack = nullptr);
    static void ShowNoAttemptLeftPopup(Callback yesCallBack = nullptr);
    static void ShowRewardAlreadyRedeemed(Callback callBack = nullptr);
    static void ShowIncorrectRedeemOrder(Callback callBack = nullptr);
    static void ShowChallengeNotCompleted(Callback callBack = nullptr);

    static constexpr const char* LocationPermissionTitle = "Location Permission";
    static std::string LocationPermissionText();
    static void ShowLocationRetriveFailedPopup(Callback callBack = nullptr, Callback closeCallback = nullptr);
    static void ShowGameUnvailableInLocationPopup(Callback callBack = nullptr);

    void OnCreated() override { instance = this; }

private:
    static void OfferRetries();

    std::vector<Callback> retries_;
};

}
