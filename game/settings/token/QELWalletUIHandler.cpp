/*
 * Switches between the wallet's tabs and keeps the balance and address on show. Open picks the
 * first tab without a click, and later changes come from the toggles through TabClicked and
 * SetState. Two indexes, the previous and the current tab, carry the change between those two, and
 * they apply to toggles and tabQELStates alike.
 */
#include "game/settings/token/QELWalletUIHandler.h"

#include "game/core/audio/AudioManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"

namespace settings {

using wallet_and_xp::Wallet;
using wallet_and_xp::WalletUtility;

namespace {

constexpr float ShortScreen = 1334;

}

void QELWalletUIHandler::OnCreated() { Wallet::OnWalletUpdatedEvent->Add(this, &QELWalletUIHandler::ShowBalanace); }

void QELWalletUIHandler::Open(const Ref<QELStates>& tab, const Text& triggerSource) {
    SetView();
    // A tab that isn't in the list gives an index one past the end, 2 for two tabs, and toggles.at
    // then throws.
    currentState_ = static_cast<int>(std::ranges::find(tabQELStates, tab) - tabQELStates.begin());
    // Silent, so that opening the wallet neither plays the tab sound nor reports a click.
    toggles.at(currentState_)->SetSilently(true);
    // Reaches tabs that may not have been entered, so an ExitState must bear that.
    for (const auto& other : tabQELStates)
        if (other != tab) other->ExitState();
    tab->EnterState(triggerSource);
}

void QELWalletUIHandler::SetView() {
    // With no wallet yet, a default one is shown until an update arrives.
    RealWallet wallet = Wallet::Instance()->GetWallet().value_or(RealWallet());
    ShowBalanace(wallet);
    walletAddress->Show(wallet.blockchainAddress.Str());
    // A height of exactly 1334 still counts as short and gets 200; 1335 gets 40.
    float bottom = Get<Rect>()->Size().y > ShortScreen ? 40 : 200;
    m_scrollContiner->SetOffsets({0, bottom}, {0, 0});
}

void QELWalletUIHandler::ShowBalanace(const RealWallet& wallet) {
    depositText->text =
        WalletUtility::ConvertPrizeToString(wallet.Balance(), true, WalletUtility::USD_CURRENCY, false, true);
}

void QELWalletUIHandler::TabClicked(bool isOn) {
    // The toggle that goes out also reports a change; handling it would switch twice.
    if (!isOn) return;
    AudioManager::Instance()->PlaySFX("TabSwitch_Buttons");
    auto lit = std::ranges::find_if(toggles, [](const Ref<Toggle>& toggle) { return toggle->Value(); });
    // From the transactions to the collectibles this leaves 1 as previous and 0 as current, which
    // SetState needs.
    previousState_ = std::exchange(currentState_, static_cast<int>(lit - toggles.begin()));
    SetState(UiPage::Wallet);
    const char* tab = currentState_ == 0 ? "collectibles" : "transaction_history";
    launchpad::ShopFlowShopViewEvent("click", tab, QELStates::ViewName).Send();
}

void QELWalletUIHandler::SetState(UiPage page) {
    Text name(EnumText(page));
    UiManager::SetUiPage(page);
    // Set before ExitState, so the leaving tab's reports already name this page as their source.
    UiManager::TriggerSource = name;
    walletAddress->ResetCopyFeedback();
    tabQELStates.at(previousState_)->ExitState();
    tabQELStates.at(currentState_)->EnterState(name);
}

void QELWalletUIHandler::ClearData() {
    // The collectibles tab inherits an empty ClearData, so in effect the history is what gets
    // cleared.
    for (const auto& tab : tabQELStates) tab->ClearData();
}

}
