/*
 * Shows the cash balance and cards for the amounts that can be added. Show writes the balance,
 * requests the products and subscribes to wallet updates; the answer is kept in products_, and
 * UpdateUI deals it out to one featured card and three plain ones. A wallet update deals out the
 * same products again without a new request. Hide ends the subscription and brings the menu music
 * back.
 */
#include "game/settings/cash/WalletPanel.h"

#include "game/bi/DepositsBi.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/payment/CurrencyUtility.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

namespace settings {

using namespace wallet_and_xp;

namespace {

constexpr int PlainCardCount = 3;

}

void WalletPanel::Register() {
    // The battle flow may open it above a result.
    PageStyle style{.title = "Add money", .back = true, .order = SortingOrder::Overlay + 1};
    RegisterPanel<WalletPanel>(PanelType::WalletPanel, "panels/wallet", style,
                               [](WalletPanel& panel, Page& page) { panel.Build(page); });
}

void WalletPanel::Build(Page& page) {
    SceneObject& balance = Row(page.body, {.gap = 20, .inset = 22, .color = Tone::Card()});
    Icon(balance, "purse", 76);
    SceneObject& texts = Share(Column(balance, {.gap = 0}));
    Write(texts, "Your balance", Normal, Tone::Dim());
    balanceText = WriteLine(texts, "", Title, Tone::Gold());
    featuredCashUI = ProductCashUI::Make(page.body, true);
    SceneObject& row = Row(page.body, {.gap = 16});
    for (int i = 0; i < PlainCardCount; ++i)
        cashUIButtons.push_back(FixSize(Share(ProductCashUI::Make(row, false)), {-1, 310}));
}

void WalletPanel::Show() {
    AccountPanel::Show();
    if (auto wallet = Wallet::Instance()->GetWallet()) ShowBalance(*wallet);
    FetchProductCashData();
    // An update may come before the products do; UpdateUI then finds products_ empty and leaves
    // the cards as they are.
    walletUpdates_ = Wallet::OnWalletUpdatedEvent->Add([this](const RealWallet& wallet) {
        ShowBalance(wallet);
        UpdateUI();
    });
    AudioManager::Instance()->PlaySong("store_bg_music", 0.115f, 0.5f, true);
}

void WalletPanel::Hide() {
    walletUpdates_ = {};
    AccountPanel::Hide();
    AudioManager::Instance()->PlayMenuMusic(1);
    DepositsBi::Instance->SendCloseBiEvent();
}

void WalletPanel::ShowBalance(const RealWallet& wallet) {
    balanceText->text = CurrencyUtility::GetCurrencySymbol(wallet.currencyCode.Str()) + ToText(wallet.Balance(), "N2");
}

void WalletPanel::FetchProductCashData() {
    ProductCashUseCase::Instance()->GetCashProducts(WhileAlive(this, [this](const auto& products) {
        products_ = products;
        UpdateUI();
    }));
}

void WalletPanel::UpdateUI() {
    // Read at each call, so a wallet update can switch the featured card between the starter offer
    // and the regular one.
    bool hasStarterOffer = ProductCashUseCase::Instance()->GetOfferTimerValue() > 0;
    CashProductType featured = hasStarterOffer ? CashProductType::STARTER_FEATURED : CashProductType::FEATURED;
    auto fill = [](ProductCashUI& card, const ProductCashItem& product) {
        card.Initialize(product);
        card.OnTapped = &HandleCashOptionTapped;
    };
    size_t used = 0;
    for (const ProductCashItem& product : products_) {
        // Plain products take the cards in the order they come; with five of them the first three
        // get one. Featured ones are used only if their type is the one chosen above, and of
        // several the last stays.
        if (!product.IsFeatured() && used < cashUIButtons.size())
            fill(*cashUIButtons[used++], product);
        else if (product.type == featured)
            fill(*featuredCashUI, product);
    }
}

// Static, so a card can call it without holding on to the panel.
void WalletPanel::HandleCashOptionTapped(const ProductCashItem& item, bool) {
    DepositsBi::Instance->SendClickEvent("amount_selected", "add_money_view", "wallet_panel", ToText(item.IsFeatured()),
                                         item.amount);
}

}
