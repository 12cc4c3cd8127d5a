#pragma once
// What the screens about real money share.

#include <string>

#include "engine/ui/Label.h"
#include "game/core/payment/RealWallet.h"
#include "game/ui/panel/UiPage.h"

namespace settings {

/// "$2.50", "$1.50K"; without a sign.
std::string CashText(Decimal amount, const Text& currencyCode);
void ShowBalanceParts(const RealWallet& wallet, const Ref<Label>& deposits, const Ref<Label>& winnings,
                      const Ref<Label>& bonus);
/// To this page of the lobby.
void GoToAddMoney(UiPage page, const std::string& triggerSource);

}
