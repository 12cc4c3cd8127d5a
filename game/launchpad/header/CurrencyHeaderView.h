#pragma once

#include <optional>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/payment/RealWallet.h"
#include "game/wallet_and_xp/currency/LoadCurrencyIcon.h"
#include "game/wallet_and_xp/data/VirtualWallet.h"

namespace launchpad {

/// The counter of one balance: an icon and a number on a button. Each part may be absent.
class CurrencyHeaderView : public Component {
public:
    CurrencyType currencyType = CurrencyType::VirtualCurrency;
    /// The icon is loaded whenever the button is switched.
    bool IsIconDynamic = false;
    bool allowCurrencyClickAction = true;
    Ref<Label> currencyText;
    Ref<Button> currencyButton;
    Ref<LoadCurrencyIcon> loadCurrencyIcon, loadCurrencyIcon_Mask;

    /// An inactive counter stays as it is.
    void SetCurrencyButtonEnabled(bool enabled);
    void SetCurrencyVisibility(bool visible) { Owner().SetActive(visible); }
    void SetText(const std::string& text, bool append = false);
    void SetCurrencyBackgroundAlpha(float alpha);
    void SetIcon();

    // The player's wallet of this counter's currency.
    std::optional<wallet_and_xp::VirtualWallet> VirtualWallet() const;
    std::optional<core::RealWallet> RealWallet() const;
};

}
