/*
 * Shows the figures that MilestoneHandler works out, and passes taps on the bar back to it. Init
 * has to come first, since it stores both the handler that the taps need and the cost data that
 * the price icon needs.
 */
#include "game/battlepass/track/HorizontalProgressionUI.h"

#include "game/battlepass/track/MilestoneHandler.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace battlepass {

std::optional<gameContent::Reward> PointCostData() {
    const auto& season = challenges::ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
    if (!season || !season->GetChallengePointCostData()) return std::nullopt;
    return *season->GetChallengePointCostData();
}

void HorizontalProgressionUI::Init(Ref<MilestoneHandler> milestoneHandler) {
    // Read once here, so a change of season shows its currency only after another Init.
    costData_ = PointCostData();
    milestoneHandler_ = milestoneHandler;
}

void HorizontalProgressionUI::SetSkipMilestoneCost(float cost) {
    SetText(nextMilestoneCostText, ToText(cost));
    // The number is written even without cost data; only the icon and the new layout depend on it.
    if (!costData_ || !purchasePriceIcon) return;
    wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(*costData_, purchasePriceIcon);
    RebuildLayouts();
}

void HorizontalProgressionUI::SetSeasonPointsText(int points, int needed) {
    SetText(seasonPointsText, Fill("{0}/{1}", points, needed));
}

void HorizontalProgressionUI::SetPositionAndSiblingIndex(float y, int index) {
    horizontalBarParent->anchoredPosition.y = y;
    horizontalBarParent->Owner().SetSiblingIndex(index);
}

void HorizontalProgressionUI::ShowSPProgression(bool show) { SetVisible(spProgressionParent, show); }

void HorizontalProgressionUI::RebuildLayouts() { RebuildAtEndOfFrame(*this, rectTransformToRebuild); }

void HorizontalProgressionUI::OnMilestoneBuyClicked() { milestoneHandler_->OnMilestoneBuyClicked(); }

// No milestone was tapped, hence -1; the empty trigger lets the handler choose the one for the
// bar.
void HorizontalProgressionUI::OnBuyPassClicked() { milestoneHandler_->ShowBuyPopup(-1, ""); }

}
