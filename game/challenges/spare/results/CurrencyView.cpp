/*
 * Writes a match's winnings as one text and shows the icon that suits the kind of reward. New text
 * can change the size, so both updates mark the layout for a rebuild.
 */
#include "game/challenges/spare/results/CurrencyView.h"

#include "engine/ui/Layout.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/ui/OptionalParts.h"

namespace wallet_and_xp {

namespace {

Decimal AmountWon(const battle::UserPvpSessionSummary& summary, const std::string& currency) {
    // Amounts aren't added up: the first reward that matches counts. Only its type is put in upper
    // case, so `currency` must come in upper case.
    for (const gameContent::VirtualEntryFee& reward : summary.VirtualRewards)
        if (Contains(ToUpper(reward.CurrencyType), currency)) return reward.AmountValue();
    return 0;
}

}

void CurrencyView::OnCreated() {
    // Kept because UpdateCurrency overwrites the label's alignment and needs the way back.
    if (currentLabel) initialLabelAlignment = currentLabel->alignment;
}

void CurrencyView::UpdateCurrency(const battle::UserPvpSessionSummary& selfSummary) {
    Ref<GameConfigManager> config = *GameConfigManager::Instance;
    currencySpriteData.Initialize();
    // Without a real reward its amount is 0.
    std::string text = battle::BattleUtility::GetRewardText(
        selfSummary.RealReward ? selfSummary.RealReward->AmountValue() : Decimal(0),
        AmountWon(selfSummary, config->GetTicketCurrency()), AmountWon(selfSummary, config->GetVirtualCurrency()), 0,
        config->IsCryptoApp(), " + ", " + ", &currencySpriteData, true);
    // A lone dash means that nothing was won, and has an alignment of its own.
    currentLabel->alignment = text == "-" ? noRewardAlignmentOption : initialLabelAlignment;
    currentLabel->text = text;
    // The coin is what remains when the reward is neither real money nor tickets.
    SetVisible(rcIcon, !selfSummary.IsRealCurrencyReward() && !selfSummary.IsTicketCurrencyReward());
    SetVisible(ticketIcon, selfSummary.IsTicketCurrencyReward());
    MarkForRebuild(Get<Rect>());
}

void CurrencyView::UpdateText(std::string content) {
    SetVisible(rcIcon, false);
    currentLabel->text = std::move(content);
    MarkForRebuild(Get<Rect>());
}

}
