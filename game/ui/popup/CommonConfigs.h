#pragma once

#include "game/ui/popup/PopUpConfig.h"

namespace ui {

/// The popups that many screens show. What code writes into one stays for its next use.
class CommonConfigs {
public:
    /// The texts that ship with the app.
    CommonConfigs();

    /// The yes button tries again.
    PopUpConfig noInternet;
    /// Its texts come from code.
    PopUpConfig generalPopup;
    PopUpConfig somethingWentWrong;
    PopUpConfig accountBanned;
    PopUpConfig removeAccount;
    PopUpConfig withdrawLimit;
    PopUpConfig updateApp;
    PopUpConfig insufficientBalancePopup;
    PopUpConfig noAttemptLeft;
    PopUpConfig rewardAlreadyRedeemed;
    PopUpConfig incorrectRedeemOrder;
    PopUpConfig challengeNotCompleted;

    PopUpConfig GetNoInternetConfig() const { return noInternet; }
};

}
