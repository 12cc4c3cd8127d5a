/*
 * Builds and runs a settings panel with the player's cash on top of the common cards. Build lays
 * out the page once and keeps the labels, which stay empty until Show fills them from the wallet.
 * At each Show the cash figures and a zero for coins are written first, then the ticket and coin
 * amounts that the wallet holds. The buttons lead on to the shop, the withdrawal popup, the
 * transactions or the share sheet, mostly with a report of the click.
 */
#include "game/settings/spare/SettingsPanel.h"

#include "engine/ui/Layout.h"
#include "game/core/platform/ShareSheet.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/settings/bi/ShareBi.h"
#include "game/settings/cash/Cash.h"
#include "game/settings/cash/WithdrawPopup.h"
#include "game/settings/invite/Invitation.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"

namespace settings::platform {

using namespace wallet_and_xp;

namespace {

std::string Abbreviated(int amount) {
    return WalletUtility::ConvertPrizeToString(amount, false, WalletUtility::USD_CURRENCY, true, true);
}

}

Ref<SettingsPanel> SettingsPanel::Make() {
    return MakePanel<SettingsPanel>(PanelType::SettingsPanel, {.title = "Settings", .back = true},
                                    [](SettingsPanel& panel, Page& page) { panel.Build(page); });
}

void SettingsPanel::Build(Page& page) {
    // Set before ShowTickets can run; with nothing around the mark, the counter shows the bare
    // amount.
    TicketDisplayText = "{AMOUNT}";
    // Must come before the Make calls, which all add their cards to this list.
    parentLayoutGroup = &List(page.body, {.gap = 16});
    MakeCounters();
    SceneObject& cash = MakeSection();
    // Adds a row to the cash card with a name, an empty amount and a button for the handler, and
    // returns the amount's label for UpdateWalletData to fill.
    auto figure = [&](const char* name, const char* action, void (SettingsPanel::*handler)()) {
        SceneObject& row = Row(cash, {.gap = 16, .inset = 8});
        Write(row, name, Normal, Tone::Dim());
        Ref<Label> amount = Grow(WriteLine(row, "", Large, Tone::Gold()));
        FixSize(Tappable(row, action), {210, -1})->onClick.Add(this, handler);
        return amount;
    };
    depositsAmountText = figure("Deposits", "Add money", &SettingsPanel::OnDepositClicked);
    winningsAmountText = figure("Winnings", "Withdraw", &SettingsPanel::OnWinningsClicked);
    bonusAmountText = figure("Bonus", "Get bonus", &SettingsPanel::OnBonusClicked);
    balanceAmountText = figure("Total", "History", &SettingsPanel::OnBalanceClicked);
    MakeVolumes();
    MakeInvites();
    // MakeLinks has coloured its last row before it returns the card, so this extra row keeps the
    // normal colour.
    MakeOption(MakeLinks(), "target", "Test ads")->onClick.Add(this, &SettingsPanel::OnLaunchISTestSuiteClicked);
    withdrawPopup = WithdrawPopup::Make(page.root);
}

void SettingsPanel::Show() {
    SettingsPanelBase::Show();
    UiManager::SetUiPage(UiPage::Settings);
    ForceRebuild(parentLayoutGroup);
    // Has to precede FetchSummary: it resets the coin label to zero, and would otherwise wipe out
    // the amount written there.
    UpdateWalletData();
    SettingsViewBi::Instance->SendViewOpenEvent(ViewName);
    FetchSummary();
    OfferReferral();
}

void SettingsPanel::Hide() {
    SettingsPanelBase::Hide();
    SettingsViewBi::Instance->SendViewGoneEvent(ViewName);
}

void SettingsPanel::UpdateWalletData() {
    virtualCurrencyText->text = CoinLine("0");
    std::optional<RealWallet> wallet = Wallet::Instance()->GetWallet();
    // Without a wallet the four cash labels keep the text they had, which is empty on the first
    // opening.
    if (!wallet) return;
    ShowBalanceParts(*wallet, depositsAmountText, winningsAmountText, bonusAmountText);
    balanceAmountText->text = CashText(wallet->Balance(), wallet->currencyCode);
}

void SettingsPanel::FetchSummary() {
    // Either currency may be absent. The ticket label then stays as it is, and the coin label
    // keeps the zero line from UpdateWalletData.
    if (auto tickets = Wallet::Instance()->GetVirtualWallet(TicketCurrencyType))
        ShowTickets(Abbreviated(tickets->Amount));
    if (auto coins = Wallet::Instance()->GetVirtualWallet()) virtualCurrencyText->text = Abbreviated(coins->Amount);
}

// The option is just the name in the report; deposit and bonus both lead to the same place.
void SettingsPanel::AddMoney(const char* option) {
    SettingsViewBi::Instance->SendSettingOptionClicked(option);
    GoToAddMoney(UiPage::Shop, ViewName);
}

void SettingsPanel::OnWinningsClicked() { withdrawPopup->ShowIfEnoughIsWon(); }

void SettingsPanel::OnBalanceClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("go_to_ledger");
    PanelManager::ShowContentPanel(PanelType::TransactionsPanel, true);
}

void SettingsPanel::OnShareClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("share");
    Invitation invitation;
    (*ShareSheet::Open)(invitation.text, [invitation](bool shared, const std::string& app) {
        invitation.ReportStart(app);
        invitation.ReportEnd(shared, app);
    });
    ShareBi::Instance->SendViewOpenEvent("challenges", invitation.text);
}

}
