/*
 * Connects the settings and wallets to the app in one call: the panels register themselves, then
 * two handlers are added to events of other modules.
 */
#include "game/settings/Register.h"

#include "game/authentication/UserService.h"
#include "game/challenges/screens/QuestHooks.h"
#include "game/settings/InviteFriend.h"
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
    // Default arguments don't work through a function pointer, so the hook has to supply the
    // trigger, the message and the seconds.
    challenges::QuestHooks::OnInvitationWanted->Add(&InviteFriend);
    // Runs when the user changes, so that the popup doesn't carry one user's state over to the
    // next.
    authentication::UserService::OnUserChanged->Add(&WithdrawPopup::ForgetUser);
}

}
