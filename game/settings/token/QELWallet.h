#pragma once

#include "engine/app/Global.h"
#include "game/settings/AccountPanel.h"
#include "game/ui/panel/UiPage.h"

namespace ui {
struct Page;
}

namespace settings {

class QELHistoryTransactions;
class QELWalletUIHandler;

/// The token wallet. It opens on its history.
class QELWallet : public AccountPanel {
public:
    static inline Global<Event<>> OnClose;

    Ref<QELWalletUIHandler> handler;
    Ref<QELHistoryTransactions> walletTransaction;

    static void Register();

    /// Before it is shown: the page that opens it.
    void Initialize(UiPage triggerSource);
    void Show() override;
    void OnBack() override;
    void Hide() override;

private:
    void Build(Page& page);

    UiPage pageBelow_ = UiPage::None;
};

}
