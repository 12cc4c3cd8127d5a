#pragma once

#include <optional>
#include <vector>

#include "engine/ui/CanvasGroup.h"
#include "game/launchpad/bi/LaunchpadHeaderBi.h"
#include "game/launchpad/header/CurrencyHeader.h"
#include "game/rewards/levelup/ILevelUpInteractor.h"
#include "game/ui/currency/ICurrencyHeader.h"
#include "game/ui/widgets/Lift.h"

namespace ui {
class SizeSlider;
}
namespace wallet_and_xp {
class EnergyTicketProgress;
class EnergyTicketTooltip;
class ShardCurrencyTooltip;
struct UserXPResponse;
}

namespace launchpad {

/// The platform's strip above a screen: the player's level and balances, their tooltips, and the ways to his profile,
/// settings and wallet. Each part may be absent.
class LaunchpadHeaderBase : public Component, public ICurrencyHeader, public profile::ILevelUpInteractor {
public:
    /// What the counters of all headers show now. They count on from there.
    struct Balances {
        float currentVirtualCurrency = 0, currentRealCurrency = 0, currentSeasonalCurrency = 0;
    };
    static inline Global<Balances> ShownBalances;

    Ref<CanvasGroup> canvasGroup;
    /// A tooltip's blocker is moved beside it, to cover it too.
    Ref<SceneObject> footer;
    Ref<Label> levelText;
    Ref<Image> xpProgress;
    Ref<SizeSlider> xpSizeSlider;
    Ref<CurrencyHeader> currencyHeader;
    float currencyTweenDuration = 1;
    Ref<wallet_and_xp::EnergyTicketProgress> energyTicketProgress;
    Ref<wallet_and_xp::EnergyTicketTooltip> energyTicketTooltip;
    Ref<wallet_and_xp::ShardCurrencyTooltip> shardTooltip;
    /// They cover the screen while a tooltip shows.
    Ref<SceneObject> ticketTooltipBlocker, shardTooltipBlocker;
    bool overrideBlockerSorting = false;
    int overrideBlockerSortOrder = 0;
    float shardCurrencyAlphaWhenTooltipDisplayed = 0.6f;
    /// While a referral code may still be entered.
    Ref<SceneObject> m_redDot;
    /// Laid out anew after each refresh.
    std::vector<Ref<Rect>> rectTransforms;
    Ref<Button> backButton, settingButton;

    // For other screens.

    /// Lifts the counters above a shade; without an order, above that of a guided step.
    void HighlightCurrencyHeader(bool interactable, std::optional<int> sortingOrder = {}) override;
    void UnhighlightCurrencyHeader(bool interactable) override;
    void SetHeaderInteractability(bool interactable);
    void SetBackButtonInteractability(bool interactable);
    void SetSettingsInteractability(bool interactable);
    /// A counter whose tooltip has no blocker can't be tapped.
    void CheckCurrencyInteractability() override;
    Ref<SceneObject> GetCurrencyTypeBlocker(CurrencyType type) const;
    virtual void HideHeaderTooltipsIfShown();
    Ref<SceneObject> GetCurrency(CurrencyType type) const override;
    void SetInteractable(bool interactable) override { SetHeaderInteractability(interactable); }
    Vec3 GetXPOriginalPosition() override { return {375, 399.4f, 0}; }
    void StartXPToOriginal(Vec3) override { LogLine("StartXPToOriginal"); }

    // Buttons.

    virtual void OnProfileClick();
    virtual void OnSettingsClick();
    void OnRealWalletClick();
    virtual void OnVirtualWalletClick();
    void OnEnergyBarClicked();
    void OnShardButtonClicked();

    void OnStart() override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    virtual void ShowQELQWallet();
    void SendClick(const char* item) { bi_.SendEventOnClick(item); }
    void OpenProfile();

private:
    void OnWalletUpdate();
    void CountTo(CurrencyType type, float Balances::* shown);
    void ShowTickets();
    void ShowLevel();
    void UpdateRedDot();
    Routine RebuildLayouts();
    Routine WaitForChamps();

    void OnXPUpdated(const wallet_and_xp::UserXPResponse&);
    void OnBalanceChanged(int64_t reportedBalance);
    void SendStatusChange(int64_t reportedBalance) {
        bi_.SendHeaderStatusChange(static_cast<int32_t>(reportedBalance));
    }

    /// Opens this counter's tooltip, or closes it. False while the other one is open.
    bool SetupTooltip(CurrencyType type);
    void RaiseTooltip(CurrencyType type);
    void LowerTooltip(CurrencyType type);

    LaunchpadHeaderBi bi_;
    std::vector<Subscription> listening_;
    Running redDotTimer_;
    std::optional<CurrencyType> openTooltip_;
    int initialSiblingIndex_ = 0;
    Ref<SceneObject> blockersInitialParentObject_;
    Lift highlight_, tooltipLift_;
};

}
