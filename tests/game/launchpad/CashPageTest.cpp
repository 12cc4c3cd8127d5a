/*
 * Checks that the cash page follows the wallet while it is shown and that winnings can be
 * withdrawn from the threshold on. Own replaces the contents of the shared wallet, and the page is
 * expected to pick the change up without another call.
 */
#include "game/core/configuration/GameConfigManager.h"
#include "game/launchpad/cash/WalletTab.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Page.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

using namespace launchpad;

namespace {

class CashPageTest : public SignedInPlayer {
protected:
    CashPageTest() {
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        LobbyPage page = MakeLobbyPage(MakeLayer("Lobby", 0), "Cash");
        page.root.SetActive(false);
        WalletTab::Fill(page);
        tab = page.root.Get<WalletTab>();
    }
    // The bonus is always 2, so a balance is deposits and winnings plus 2.
    static void Own(const char* deposits, const char* winnings) {
        wallet_and_xp::Wallet::Instance()->SetWallet(
            {.currencyCode = GameConfigManager::Instance->GetRealCurrencyCode(),
             .depositAmount = Decimal::Parse(deposits),
             .bonusAmount = 2,
             .winningsAmount = Decimal::Parse(winnings)},
            true);
    }

    Ref<WalletTab> tab;
};

TEST_F(CashPageTest, TheAmountsFollowTheWalletWhileThePageShows) {
    Own("1", "0");
    tab->ShowTab("");
    Own("12345678.5", "30");
    EXPECT_EQ(tab->depositsAmountText->text, "12,345,678.50");
    // 12,345,678.50 and 30 and the bonus of 2.
    EXPECT_EQ(tab->balanceAmountText->text, "12,345,710.50");
    ExpectNoScreenFaults("cash");
    tab->HideTab();
    // A hidden page no longer follows the wallet and keeps its last text.
    Own("5", "30");
    EXPECT_EQ(tab->depositsAmountText->text, "12,345,678.50");
}

TEST_F(CashPageTest, WinningsArePaidOutFromTheThresholdOn) {
    Own("100", "25");
    tab->ShowTab("");
    app.Run(0.1);
    TapButton("Withdraw");
    EXPECT_TRUE(LabelReading("Withdraw amount: 25"));
    app.Run(0.1);
    TapButton("Cancel");
    // Exactly 25 was enough above; one cent less brings up a message in place of the withdrawal.
    Own("100", "24.99");
    TapButton("Withdraw");
    EXPECT_FALSE(LabelReading("Withdraw winnings"));
    EXPECT_TRUE(PopUp::IsPopUpShowing());
}

}
