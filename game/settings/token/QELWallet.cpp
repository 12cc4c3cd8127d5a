/*
 * Builds the token wallet page and ties its opening and closing to the handler that runs the tabs.
 * Build creates the balance card, the tab bar and both tabs, and hands them to the handler. The
 * caller gives the opening page to Initialize, which stores it as the global trigger source, and
 * Show then passes it on to the history tab. Show also remembers the page that was current, for
 * OnBack to restore.
 */
#include "game/settings/token/QELWallet.h"

#include "engine/ui/ToggleGroup.h"
#include "engine/ui/Widgets.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/settings/token/QELCollectibles.h"
#include "game/settings/token/QELHistoryTransactions.h"
#include "game/settings/token/QELWalletUIHandler.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"

namespace settings {

namespace {

void MakeAccount(QELWalletUIHandler& handler, SceneObject& column) {
    SceneObject& card = Column(column, {.gap = 8, .inset = 22, .color = Tone::Card()});
    SceneObject& balance = Row(card, {.gap = 20});
    Icon(balance, GameConfigManager::Instance->GetRealCurrencyCode(), 84);
    SceneObject& texts = Share(Column(balance, {.gap = 0}));
    Write(texts, GameConfigManager::Instance->GetRealCurrencyDisplayName(true), Normal, Tone::Dim());
    handler.depositText = WriteLine(texts, "", Title, Tone::Gold());

    handler.walletAddress = WalletAddress::Make(card);
}

// The bar must already have its ToggleGroup, which is looked up here. The light starts disabled
// and serves as the toggle's mark.
Ref<Toggle> MakeTabToggle(SceneObject& bar, const char* name) {
    SceneObject& box = Share(FixSize(Row(bar, {.color = Tone::Card(), .align = Align::Center}), {-1, Touchable}));
    Ref<Image> light = RoundGround(Stretch(MakeWidget<Rect>("Selected", box)->Owner()), Tone::Accent());
    light->SetEnabled(false);
    WriteLine(box, name)->bold = true;
    return box.Add<Toggle>([&](Toggle& toggle) {
        toggle.mark = light;
        toggle.group = bar.Get<ToggleGroup>();
    });
}

}

void QELWallet::Register() {
    RegisterPanel<QELWallet>(PanelType::QELWallet, "panels/token_wallet", {.title = "Wallet", .back = true},
                             [](QELWallet& panel, Page& page) { panel.Build(page); });
}

void QELWallet::Build(Page& page) {
    handler = page.root.Add<QELWalletUIHandler>([&](QELWalletUIHandler& made) {
        MakeAccount(made, page.body);
        SceneObject& bar = Row(page.body, {.gap = 4, .inset = 6, .color = Tone::Card()});
        bar.Add<ToggleGroup>();
        // Toggles and tabs are matched by index: 0 is the collectibles, 1 the transactions, here,
        // in tabQELStates and in TabClicked. Braces evaluate from left to right, so the bar shows
        // them in this order too.
        made.toggles = {MakeTabToggle(bar, "Collectibles"), MakeTabToggle(bar, "Transactions")};
        for (const Ref<Toggle>& toggle : made.toggles) toggle->onChanged.Add(&made, &QELWalletUIHandler::TabClicked);

        SceneObject& room = Grow(MakeWidget<Rect>("Room", page.body)->Owner());
        SceneObject& tabs = Stretch(MakeWidget<Rect>("Tabs", room)->Owner());
        made.m_scrollContiner = tabs.Get<Rect>();
        // Made apart from the list below because Show and OnBack need this tab by itself.
        walletTransaction = QELHistoryTransactions::Make(tabs);
        made.tabQELStates = {QELCollectibles::Make(tabs), walletTransaction};
    });
}

void QELWallet::Initialize(UiPage triggerSource) { UiManager::TriggerSource = Text(EnumText(triggerSource)); }

void QELWallet::Show() {
    // Read before anything else, since switching tabs later makes the wallet the current page.
    pageBelow_ = *UiManager::CurrentUiPage;
    AccountPanel::Show();
    // Passes a copy, because EnterState assigns the global trigger source from this very argument.
    handler->Open(walletTransaction, Text(*UiManager::TriggerSource));
}

void QELWallet::OnBack() {
    // Clears the tab without leaving it; the next Show enters it afresh through Open.
    walletTransaction->ClearData();
    launchpad::ShopFlowShopViewEvent("click", "back", QELStates::ViewName).Send();
    // A tab has made the wallet the current page, and the one below was never left.
    UiManager::SetUiPage(pageBelow_);
}

void QELWallet::Hide() {
    // Listeners to OnClose are told after the base has done its part.
    AccountPanel::Hide();
    (*OnClose)();
}

}
