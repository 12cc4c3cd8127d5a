/*
 * Shows the player's level and balances and keeps them current. Wallet and XP events subscribed in
 * OnStart lead to OnWalletUpdate and ShowLevel, and a header active in the hierarchy also reports
 * its status. Counters roll from ShownBalances, which all headers share. Tooltips pass through
 * SetupTooltip, which lets one be open at a time; RaiseTooltip and LowerTooltip must stay paired,
 * as the second undoes the moves of the first. The index that LowerTooltip returns to is recorded
 * in OnEnabled.
 */
#include "game/launchpad/header/LaunchpadHeaderBase.h"

#include "engine/text/Parse.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/authentication/UserService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/fue/FueHandler.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/effects/SizeSlider.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"
#include "game/wallet_and_xp/energy/EnergyService.h"
#include "game/wallet_and_xp/energy/EnergyTicketTooltip.h"
#include "game/wallet_and_xp/shards/ShardCurrencyTooltip.h"

namespace launchpad {

using authentication::UserService;
using character::CharacterDataHandler;
using fue::FUE_SORT_ORDER;
using namespace wallet_and_xp;

namespace {

int64_t Shards() { return Wallet::Instance()->GetTotalShardsBalance(); }

/// These lie over the lobby, and leave its header free.
void ClosePreviousPanel() {
    using enum PanelType;
    PanelType top = PanelManager::TopPanel();
    if (top != FortuneWheelPanel && top != FortuneLaunchWheelPanel && top != ChallengeLobbyPanel) return;
    PanelManager::HidePanel(top);
    PanelManager::PrevPanel();
}

Routine HideAfter(double seconds, Ref<SceneObject> object) {
    co_await RealSeconds(seconds);
    SetVisible(object, false);
}

}

// ---- life

void LaunchpadHeaderBase::OnStart() {
    XP::OnXPChangedEvent->Add(this, &LaunchpadHeaderBase::OnXPUpdated);
    listening_.push_back(Wallet::OnVirtualWalletUpdatedEvent->Add(
        [this](const VirtualWallet& wallet) { OnBalanceChanged(wallet.Amount); }));
    // Single and bulk updates differ in payload but end alike: a bulk one is summed to one
    // collectable balance first.
    listening_.push_back(Wallet::OnVirtualWalletBulkUpdateEvent->Add([this](const std::vector<VirtualWallet>& list) {
        OnBalanceChanged(Wallet::GetTotalCollectableBalance(list));
    }));
    // Real wallet events report the shard balance and ignore their own payload.
    listening_.push_back(Wallet::OnWalletUpdatedEvent->Add([this](const RealWallet&) { OnBalanceChanged(Shards()); }));
    listening_.push_back(
        Wallet::OnWalletBulkUpdateEvent->Add([this](const std::vector<RealWallet>&) { OnBalanceChanged(Shards()); }));
    ShowLevel();
    // Without XP data nothing is sent yet; OnXPUpdated sends the status once the data arrives and
    // the header is active.
    if (XP::Instance()->Get()) SendStatusChange(Shards());
    OnWalletUpdate();
    bi_.SendHeaderViewOpen();
}

void LaunchpadHeaderBase::OnEnabled() {
    ICurrencyHeader::Shown = this;
    OnWalletUpdate();
    // An open tooltip makes the header the last sibling, so its resting place has to be known
    // beforehand.
    initialSiblingIndex_ = Owner().SiblingIndex();
    if (!*CharacterDataHandler::AreAllCharactersLoaded) StartPersistent(WaitForChamps());
}

void LaunchpadHeaderBase::OnDisabled() {
    // Another header may have registered itself in the meantime, and its entry must survive.
    if (*ICurrencyHeader::Shown == Ref<ICurrencyHeader>(this)) ICurrencyHeader::Shown = nullptr;
    if (energyTicketProgress) energyTicketProgress->StopRecharge();
}

Routine LaunchpadHeaderBase::WaitForChamps() {
    SetHeaderInteractability(false);
    co_await Until([] { return *CharacterDataHandler::AreAllCharactersLoaded; });
    SetHeaderInteractability(true);
}

// ---- level and balances

void LaunchpadHeaderBase::OnXPUpdated(const UserXPResponse&) {
    ShowLevel();
    if (Owner().ActiveInHierarchy()) SendStatusChange(Shards());
}

// Without XP data it shows level 0 with a smaller label and an empty bar; with level 12 the text
// is "LVL 12".
void LaunchpadHeaderBase::ShowLevel() {
    const std::optional<UserXPResponse>& xp = XP::Instance()->Get();
    SetText(levelText, xp ? Fill("{0} {1}", "LVL", xp->level) : Fill("<size=70%>{0}<size=100%>{1}", "LVL", 0));
    float progress = xp ? xp->CurrentLevelProgressDisplay() : 0;
    if (xpProgress) xpProgress->fillAmount = progress;
    if (xpSizeSlider) xpSizeSlider->SetValue(progress);
}

void LaunchpadHeaderBase::OnBalanceChanged(int64_t reportedBalance) {
    // A header that is off may skip this, as OnEnabled refreshes the counters when it comes back.
    if (!Owner().ActiveInHierarchy()) return;
    OnWalletUpdate();
    SendStatusChange(reportedBalance);
}

void LaunchpadHeaderBase::OnWalletUpdate() {
    if (currencyHeader) {
        CountTo(CurrencyType::VirtualCurrency, &Balances::currentVirtualCurrency);
        CountTo(CurrencyType::SeasonalCurrency, &Balances::currentSeasonalCurrency);
        CountTo(CurrencyType::RealCurrency, &Balances::currentRealCurrency);
        ShowTickets();
    }
    StartRoutine(RebuildLayouts());
    UpdateRedDot();
}

// Rolls one counter to its wallet's balance. The member pointer picks the shared balance that
// serves as the tween's start and is overwritten at every step, so a new update takes off from the
// number on display. With 100 shown and a balance of 150 it runs from 100 to 150 in
// currencyTweenDuration. Real money wins over a virtual wallet; with neither, the text is 0 and
// the shared balance stays. The caller must have checked currencyHeader.
void LaunchpadHeaderBase::CountTo(CurrencyType type, float Balances::* shown) {
    Ref<CurrencyHeaderView> counter = currencyHeader->GetCurrency(type);
    if (!counter) return;
    std::optional<RealWallet> cash = counter->RealWallet();
    std::optional<VirtualWallet> other = counter->VirtualWallet();
    if (!cash && !other) return counter->SetText("0");
    auto write = [counter, shown, isReal = cash.has_value(), code = cash ? cash->currencyCode.Str() : ""](float value) {
        // By its decimals: the number next to 0.105 is below it, and other pages round that up.
        float rounded = (*ShownBalances).*shown = Parse<float>(ToText(value, "F2")).value_or(value);
        counter->SetText(WalletUtility::ConvertPrizeToString(Decimal::From(rounded), isReal, code, false, true));
    };
    float balance = cash ? cash->BalanceNoDecimal() : static_cast<float>(other->Amount);
    Tween::To([shown] { return (*ShownBalances).*shown; }, write, balance, currencyTweenDuration).Target(counter);
}

// Writes the tickets without rolling. With 3 of 5 it sets "3" and then passes "/5" in a second
// call, and below capacity the recharge display runs; at capacity it is stopped. Without a ticket
// wallet it shows 0 and leaves the recharge display alone.
void LaunchpadHeaderBase::ShowTickets() {
    Ref<CurrencyHeaderView> counter = currencyHeader->GetCurrency(CurrencyType::TicketCurrency);
    if (!counter) return;
    std::optional<VirtualWallet> tickets = counter->VirtualWallet();
    counter->SetText(ToText(tickets ? tickets->Amount : 0));
    if (!tickets) return;
    if (tickets->Capacity) counter->SetText(Fill("/{0}", *tickets->Capacity), true);
    if (!energyTicketProgress) return;
    tickets->IsBelowCapacity() ? energyTicketProgress->BeginRecharge() : energyTicketProgress->StopRecharge();
}

void LaunchpadHeaderBase::UpdateRedDot() {
    bool isDue = UserService::ShouldShowRedDotForReferral();
    SetVisible(m_redDot, isDue);
    // Each wallet refresh comes through here, so the wait is set anew from the time that remains.
    if (isDue) StartRoutine(redDotTimer_, HideAfter(UserService::GetRemainingTimeForReferRedDot(), m_redDot));
}

Routine LaunchpadHeaderBase::RebuildLayouts() {
    // Waits so that the texts written during this frame count in the new layout.
    co_await EndOfFrame();
    for (const Ref<Rect>& rect : rectTransforms) MarkForRebuild(rect);
}

// ---- for other screens

void LaunchpadHeaderBase::HighlightCurrencyHeader(bool interactable, std::optional<int> sortingOrder) {
    if (currencyHeader) highlight_.Raise(&currencyHeader->Owner(), sortingOrder.value_or(FUE_SORT_ORDER));
    SetHeaderInteractability(interactable);
}

void LaunchpadHeaderBase::UnhighlightCurrencyHeader(bool interactable) {
    highlight_.PutBack();
    SetHeaderInteractability(interactable);
}

void LaunchpadHeaderBase::SetHeaderInteractability(bool interactable) {
    if (canvasGroup) canvasGroup->interactable = interactable;
}

void LaunchpadHeaderBase::SetBackButtonInteractability(bool interactable) {
    ui::SetInteractable(backButton, interactable);
}

void LaunchpadHeaderBase::SetSettingsInteractability(bool interactable) {
    ui::SetInteractable(settingButton, interactable);
}

// Only ever switches off, so callers that free the counters must do so before. Real and virtual
// currency aren't touched.
void LaunchpadHeaderBase::CheckCurrencyInteractability() {
    for (CurrencyType type : {CurrencyType::TicketCurrency, CurrencyType::SeasonalCurrency})
        if (currencyHeader && !GetCurrencyTypeBlocker(type))
            currencyHeader->SetCurrencyTypeInteractability(type, false);
}

Ref<SceneObject> LaunchpadHeaderBase::GetCurrency(CurrencyType type) const {
    Ref<CurrencyHeaderView> counter = currencyHeader ? currencyHeader->GetCurrency(type) : nullptr;
    return counter ? &counter->Owner() : nullptr;
}

// ---- tooltips

Ref<SceneObject> LaunchpadHeaderBase::GetCurrencyTypeBlocker(CurrencyType type) const {
    if (type == CurrencyType::SeasonalCurrency) return shardTooltipBlocker;
    return type == CurrencyType::TicketCurrency ? ticketTooltipBlocker : nullptr;
}

// Works as a toggle. With none open, the ticket type becomes the open one and is raised; the same
// call again clears and lowers it; the seasonal type in between is refused with false. True
// therefore means that the state changed, and callers read openTooltip_ to learn which way.
bool LaunchpadHeaderBase::SetupTooltip(CurrencyType type) {
    if (openTooltip_ && openTooltip_ != type) return false;
    openTooltip_ = openTooltip_ ? std::nullopt : std::optional(type);
    openTooltip_ ? RaiseTooltip(type) : LowerTooltip(type);
    Ref<CurrencyHeaderView> counter = currencyHeader ? currencyHeader->GetCurrency(type) : nullptr;
    if (counter && type == CurrencyType::SeasonalCurrency)
        counter->SetCurrencyBackgroundAlpha(openTooltip_ ? shardCurrencyAlphaWhenTooltipDisplayed : 1);
    return true;
}

void LaunchpadHeaderBase::RaiseTooltip(CurrencyType type) {
    if (Ref<SceneObject> blocker = GetCurrencyTypeBlocker(type)) {
        // The old parent is noted before the move, as LowerTooltip needs it to put the blocker
        // back.
        blockersInitialParentObject_ = blocker->Parent();
        if (footer) blocker->SetParent(footer->Parent());
        blocker->SetActive(true);
        if (overrideBlockerSorting) tooltipLift_.Raise(blocker, overrideBlockerSortOrder);
    }
    Owner().SetAsLastSibling();
    tooltipLift_.Raise(GetCurrency(type), FUE_SORT_ORDER);
}

void LaunchpadHeaderBase::LowerTooltip(CurrencyType type) {
    tooltipLift_.PutBack();
    if (Ref<SceneObject> blocker = GetCurrencyTypeBlocker(type)) {
        blocker->SetActive(false);
        if (auto parent = std::exchange(blockersInitialParentObject_, nullptr)) blocker->SetParent(parent);
    }
    Owner().SetSiblingIndex(initialSiblingIndex_);
}

void LaunchpadHeaderBase::HideHeaderTooltipsIfShown() {
    // Passing the open type toggles it shut, which also lowers the blocker and restores the
    // sibling index; the tooltips are then hidden directly, with no call to Hide.
    if (openTooltip_) SetupTooltip(*openTooltip_);
    SetVisible(energyTicketTooltip, false);
    SetVisible(shardTooltip, false);
}

void LaunchpadHeaderBase::OnEnergyBarClicked() {
    // The tooltip is checked first because SetupTooltip already changes the state. A click is
    // reported for opening and closing alike, but not when the other tooltip is in the way.
    if (!energyTicketTooltip || !SetupTooltip(CurrencyType::TicketCurrency)) return;
    if (openTooltip_) {
        auto tickets = currencyHeader->GetCurrency(CurrencyType::TicketCurrency)->VirtualWallet();
        auto regen = EnergyService::Instance()->RegenInfo();
        energyTicketTooltip->Show(regen ? regen->CurrentRegenRate.value_or(0) : 0,
                                  tickets ? tickets->Capacity.value_or(0) : 0);
    } else {
        energyTicketTooltip->Hide();
    }
    SendClick("energy");
}

void LaunchpadHeaderBase::OnShardButtonClicked() {
    // The transition must be asked about before SetupTooltip, which flips the state at once; a tap
    // in mid-transition then changes nothing.
    if (!shardTooltip || shardTooltip->IsTransitioningState() || !SetupTooltip(CurrencyType::SeasonalCurrency)) return;
    openTooltip_ ? shardTooltip->Show() : shardTooltip->Hide();
    SendClick("Seasonal");
}

// ---- the other buttons

void LaunchpadHeaderBase::OnProfileClick() {
    CustomLogger::Log("Launchpadheader::OnProfileClick");
    SendClick("profile");
    ClosePreviousPanel();
    OpenProfile();
}

void LaunchpadHeaderBase::OpenProfile() {
    if (auto lobby = ILaunchpadPanel::Registered()) lobby->NavigateToTab(UiPage::Profile, "top_menu");
}

void LaunchpadHeaderBase::OnSettingsClick() {
    // Asked before anything else, so a refused tap neither reports a click nor closes the panel on
    // top.
    if (!PanelManager::CanOpen(PanelType::SettingsPanel)) return;
    CustomLogger::Log("Launchpadheader::OnSettingsClick");
    SendClick("settings");
    ClosePreviousPanel();
    PanelManager::ShowContentPanel(PanelType::SettingsPanel, true);
}

void LaunchpadHeaderBase::OnRealWalletClick() {
    CustomLogger::Log("Launchpadheader::OnRealWalletClick");
    ClosePreviousPanel();
    ShowQELQWallet();
}

void LaunchpadHeaderBase::OnVirtualWalletClick() {
    CustomLogger::Log("Launchpadheader::OnVirtualWalletClick");
    ShowQELQWallet();
}

// Only reports the visit; an override opens the wallet itself and calls this for the report.
void LaunchpadHeaderBase::ShowQELQWallet() {
    bool isPlatformToken = GameConfigManager::Instance->GetRealCurrencyCode() == "QEL";
    ShopFlowShopViewEvent("click", isPlatformToken ? "pellmar_token" : "rally_token", "shop_view").Send();
}

}
