#include "game/settings/Register.h"

#include "game/authentication/UserService.h"
#include "game/settings/cash/TransactionsPanel.h"
#include "game/settings/cash/WalletPanel.h"
#include "game/settings/cash/WithdrawPopup.h"
#include "game/settings/invite/ReferralPanel.h"
#include "game/settings/invite/ShareAccessCodePanel.h"
#include "game/settings/panel/SettingsPanel.h"
#include "game/settings/token/QELWallet.h"

namespace settings {

void Register() {
    SettingsPanel::Register();
    ReferralPanel::Register();
    ShareAccessCodePanel::Register();
    WalletPanel::Register();
    TransactionsPanel::Register();
    QELWallet::Register();
    authentication::UserService::OnUserChanged->Add(&WithdrawPopup::ForgetUser);
}

}
