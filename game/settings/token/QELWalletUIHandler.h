#pragma once

#include <string>
#include <vector>

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "game/core/payment/RealWallet.h"
#include "game/settings/token/QELStates.h"
#include "game/settings/token/WalletAddress.h"

namespace settings {

/// The token wallet's balance, its address to copy, and the choice between its tabs.
class QELWalletUIHandler : public Component {
public:
    Ref<Rect> m_scrollContiner;
    Ref<Label> depositText;
    Ref<WalletAddress> walletAddress;
    /// The collectibles first, and a toggle for each.
    std::vector<Ref<QELStates>> tabQELStates;
    std::vector<Ref<Toggle>> toggles;

    /// At each opening of the wallet.
    void Open(const Ref<QELStates>& tab, const Text& triggerSource);
    void TabClicked(bool isOn);
    void ClearData();

    void OnCreated() override;

private:
    void SetView();
    void SetState(UiPage page);
    void ShowBalanace(const RealWallet& wallet);

    int currentState_ = 0, previousState_ = 0;
};

}
