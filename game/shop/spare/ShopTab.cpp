/*
 * Lays out the lobby's money page and keeps it up to date while it is shown. Fill builds the parts
 * once; ShowTab then reads the wallet, asks for the cash products and subscribes to wallet
 * updates, and HideTab ends the subscription. Balance and products arrive separately, and UpdateUI
 * spreads whatever products are stored over a fixed set of buttons.
 */
#include "game/shop/spare/ShopTab.h"

#include "game/api/ConnectionManager.h"
#include "game/bi/DepositsBi.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/platform/Engagement.h"
#include "game/settings/cash/WalletPanel.h"
#include "game/settings/token/QELWallet.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

namespace shop::spare {

using launchpad::ShopFlowShopViewEvent;
using wallet_and_xp::ProductCashUseCase;
using wallet_and_xp::Wallet;
using wallet_and_xp::WalletUtility;

namespace {

// The buttons are made once and reused; products after the sixth aren't shown.
constexpr int ButtonCount = 6;

}

void ShopTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<ShopTab>([&](ShopTab& tab) {
        SceneObject& list = List(page.body, {.gap = 20});
        SceneObject& money = Column(list, {.gap = 8, .inset = 22, .color = Tone::Card()});
        Write(money, "Your balance", Normal, Tone::Dim());
        tab.balanceText = WriteLine(money, "", Title, Tone::Gold());
        tab.walletAddress = settings::WalletAddress::Make(money);
        Ref<Button> wallet = Tappable(money, "Token wallet", Tone::Accent());
        wallet->onClick.Add(&tab, &ShopTab::ShowQELQWallet);
        tab.walletRedDot = &Pin(Row(wallet->Owner(), {.color = Tone::Bad()}), {1, 1}, Vec2(28), Vec2(-10));
        tab.productPanel = &Grid(list, {220, 310}, 16);
        for (int i = 0; i < ButtonCount; ++i)
            tab.cashUIButtons.push_back(settings::ProductCashUI::Make(*tab.productPanel, false));
    });
}

void ShopTab::ShowTab(const std::string& triggerSource) {
    UiManager::SetUiPage(UiPage::Shop);
    LaunchpadtabBase::ShowTab(triggerSource);
    FetchCurrentBalance();
    FetchProductCashData();
    auto wallet = Wallet::Instance()->GetWallet();
    walletAddress->Show(wallet ? wallet->blockchainAddress.Str() : "");
    // Held in a member, because the subscription lasts only as long as this object; HideTab drops
    // it by assigning an empty one.
    walletUpdates_ = Wallet::OnWalletUpdatedEvent->Add([this](const RealWallet& updated) { OnWalletUpdated(updated); });
    (*Engagement::Current)->ShowInApp({"Shop"});
    ShopFlowShopViewEvent("view_open", "shop_view", "").Send();
    SetVisible(walletRedDot, false);
}

void ShopTab::HideTab() {
    walletUpdates_ = {};
    Owner().SetActive(false);
    DepositsBi::Instance->SendCloseBiEvent();
}

// Without a wallet the label keeps its last text.
void ShopTab::FetchCurrentBalance() {
    if (auto wallet = Wallet::Instance()->GetWallet()) ShowBalance(*wallet);
}

void ShopTab::OnWalletUpdated(const RealWallet& wallet) {
    ShowBalance(wallet);
    UpdateUI();
}

void ShopTab::ShowBalance(const RealWallet& wallet) {
    balanceText->text =
        WalletUtility::ConvertPrizeToString(wallet.Balance(), true, WalletUtility::USD_CURRENCY, false, true);
}

void ShopTab::FetchProductCashData() {
    // Shows the products of the last fetch while the new ones are on their way, or hides the panel
    // when there are none yet.
    UpdateUI();
    ProductCashUseCase::Instance()->GetCashProducts(WhileAlive(this, [this](const auto& products) {
        // Copied, since the answer is const and the list is filtered and sorted next.
        products_ = products;
        std::erase_if(products_, [](const ProductCashItem& product) { return product.IsFeatured(); });
        // Smallest amount first; a stable sort leaves equal amounts in the order of the answer.
        std::ranges::stable_sort(products_, {}, &ProductCashItem::amount);
        UpdateUI();
    }));
}

void ShopTab::UpdateUI() {
    SetVisible(productPanel, !products_.empty());
    // With four products, buttons 0 to 3 are filled and 4 and 5 hidden. The check before
    // Initialize keeps the index inside products_.
    for (size_t i = 0; i < cashUIButtons.size(); ++i) {
        SetVisible(cashUIButtons[i], i < products_.size());
        if (i >= products_.size()) continue;
        cashUIButtons[i]->Initialize(products_[i]);
        // Taps go to the handler of the settings' wallet panel, so both places react alike.
        cashUIButtons[i]->OnTapped = &settings::WalletPanel::HandleCashOptionTapped;
    }
}

void ShopTab::ShowQELQWallet() {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // The currency code only chooses the name that the event reports; the same panel opens either
    // way.
    bool isPlatformToken = GameConfigManager::Instance->GetRealCurrencyCode() == "QEL";
    ShopFlowShopViewEvent("click", isPlatformToken ? "pellmar_token" : "rally_token", "shop_view").Send();
    auto initialize = [](Ref<settings::QELWallet> wallet) { wallet->Initialize(UiPage::Shop); };
    PanelManager::ShowContentPanel<settings::QELWallet>(PanelType::QELWallet, true, {}, PanelManager::LastSibling,
                                                        initialize);
}

}
