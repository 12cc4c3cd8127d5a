/*
 * Runs the track: it finds how far the player has come, fills the rows, places the bar and starts
 * both kinds of purchase. Refresh is the centre, called by Init, after a skip and whenever the
 * season's data changes. It sets barIndex_, the number of reached rows and so the index of the
 * first unreached one, on which bar, margins and scrolling depend. instantiatedMilestone_ is a
 * spare row outside the grid; its presence also tells that the track is set up. Purchases take
 * BattlePassPanel::IsTransitionAllowed and give it back when their popup ends.
 */
#include "game/battlepass/track/MilestoneHandler.h"

#include "engine/scene/Clone.h"
#include "game/battlepass/BattlePassPanel.h"
#include "game/battlepass/bi/BattlePassBI.h"
#include "game/battlepass/purchase/MilestonePurchasePopup.h"
#include "game/battlepass/purchase/PassSale.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/popup/CommonPopUps.h"

namespace battlepass {

using challenges::ChallengeFlowCoordinator;

namespace {

ChallengeFlowCoordinator& Seasons() { return *ChallengeFlowCoordinator::Instance(); }

}

// ---- the track

void MilestoneHandler::OnCreated() { Seasons().OnChallengeDataUpdated.Add(this, &MilestoneHandler::Refresh); }

void MilestoneHandler::Init() {
    if (!instantiatedMilestone_) instantiatedMilestone_ = Clone(milestoneContainerTemplate, parentToInstantiate);
    freeMilestoneData_ = Seasons().FreeMilestoneData;
    premiumMilestoneData_ = Seasons().PremiumMilestoneData;
    horizontalProgressionBar->Init(this);
    InitGridView();
    Refresh();
    scrolling_.Stop();
    // Of 10 rows, a bar at index 8 or less is scrolled to at once. At 9 or 10 the end of the list
    // is wanted, and that scroll waits a moment.
    if (barIndex_ < Count() - 1) return ScrollToPlayer();
    StartPersistent(scrolling_, ScrollToEndSoon());
}

void MilestoneHandler::Clear() {
    scrolling_.Stop();
    if (auto row = std::exchange(instantiatedMilestone_, nullptr)) Destroy(Ref(&row->Owner()));
    // It pointed to the row just destroyed.
    UnlockNextMilestone = nullptr;
    if (milestonePurchasePopup) milestonePurchasePopup->Dismiss();
}

void MilestoneHandler::InitGridView() {
    // The grid is set up once. Its callback reads the current milestone data on each call, so a
    // later Init only has to set the count.
    if (loopGridView->Initialized()) return loopGridView->SetCount(Count());
    loopGridView->Init(Count(), WhileAlive(this, [this](int index) { return OnGetItemByRowColumn(index); }));
}

void MilestoneHandler::Refresh() {
    // Updates of the season's data may also come before Init or after Clear, when there is no row
    // to bind.
    if (!instantiatedMilestone_) return horizontalProgressionBar->UpdateBarVisibility(false);
    UserSeasonPoints = Seasons().GetCurrentCpPoints();
    // The order matters: this sets barIndex_ and UnlockNextMilestone for the bar, and the grid
    // comes last because its rows and paddings depend on both.
    FindNextMilestone();
    UpdateHorizontalProgressionBar();
    SetHorizontalBarPosition();
    BuyButtonVisibility(!Seasons().IsPremiumMember());
    loopGridView->Refresh();
}

// Each reached row tells the coordinator of a reward that waits, also those that aren't in view.
void MilestoneHandler::FindNextMilestone() {
    for (barIndex_ = 0; barIndex_ < Count(); ++barIndex_) {
        Bind(*instantiatedMilestone_, premiumMilestoneData_[barIndex_]);
        if (!IsMilestoneUnlocked(premiumMilestoneData_[barIndex_])) break;
    }
    // The loop leaves the spare row bound to the first unreached milestone. If the first two of
    // three are reached, barIndex_ is 2; if all are, it is 3 and there is no next one.
    UnlockNextMilestone = barIndex_ < Count() ? instantiatedMilestone_ : nullptr;
    SetCurrentAndNextMilestoneData();
}

void MilestoneHandler::Bind(MilestoneContainer& row, const Milestone& premium) {
    // Matched by number and not by position, since a milestone may have no free reward.
    auto free = std::ranges::find(freeMilestoneData_, premium.milestone, &Milestone::milestone);
    row.Init(free == freeMilestoneData_.end() ? std::nullopt : std::optional(*free), premium,
             WhileAlive(this, &MilestoneHandler::ShowBuyPopup));
    row.UpdateMilestoneStatus(IsMilestoneUnlocked(premium));
}

Ref<ListItem> MilestoneHandler::OnGetItemByRowColumn(int index) {
    Ref<ListItem> item = loopGridView->NewItem(MILESTONE_TEMPLATE);
    MilestoneContainer& row = *item->Get<MilestoneContainer>();
    Bind(row, premiumMilestoneData_[index]);
    // Half the bar's height plus 6 makes 62. With barIndex_ at 3, row 2 gets it below and row 3
    // above, a gap of 124 for a bar of 112.
    float half = HasBar() ? HorizontalProgressionUI::Height / 2 + 6 : 0;
    row.LeaveRoom(index == barIndex_ ? half : 0, index + 1 == barIndex_ ? half : 0);
    return item;
}

void MilestoneHandler::ScrollToPlayer() {
    loopGridView->MoveTo(UnlockNextMilestone ? NextNumber() - SNAP_OFFSET : Count(), loopGridView->paddingStart);
}

Routine MilestoneHandler::ScrollToEndSoon() {
    co_await Seconds(HORIZONTALBAR_SNAP_DELAY);
    loopGridView->MoveTo(Count());
}

int MilestoneHandler::RequiredPointsToUnlockNextMilestone() const {
    return UnlockNextMilestone ? UnlockNextMilestone->RequiredPointsToUnlock() - UserSeasonPoints : 0;
}

void MilestoneHandler::SetCurrentAndNextMilestoneData() { Seasons().SetNextUnlockingMilestone(); }

// ---- the bar

void MilestoneHandler::BuyButtonVisibility(bool visible) { SetVisible(buyButton, visible); }

// The bar stays while there is a milestone to reach or a pass to buy; an owner who has reached
// everything sees none.
bool MilestoneHandler::HasBar() const { return Count() > 0 && (barIndex_ < Count() || !Seasons().IsPremiumMember()); }

void MilestoneHandler::UpdateHorizontalProgressionBar() {
    if (UnlockNextMilestone) {
        nextMilestoneCost_ =
            Seasons().GetChallengePointCost() * static_cast<float>(RequiredPointsToUnlockNextMilestone());
        int last = Seasons().GetCurrentMileStoneMaxCpPoints();
        // What lies before the current step is taken off both numbers: with last at 300, a player
        // at 380 on the way to 500 sees 80/200.
        horizontalProgressionBar->SetSeasonPointsText(UserSeasonPoints - last,
                                                      UnlockNextMilestone->RequiredPointsToUnlock() - last);
    }
    horizontalProgressionBar->SetSkipMilestoneCost(nextMilestoneCost_);
}

void MilestoneHandler::SetHorizontalBarPosition() {
    // A bar before the first row or after the last lacks a neighbour on one side, so the list's
    // padding makes the room there.
    loopGridView->paddingStart = HasBar() && barIndex_ == 0 ? TOP_SPACING_FOR_LAYOUT : 0;
    loopGridView->paddingEnd = HasBar() && barIndex_ == Count() ? BOTTOM_SPACING_FOR_LAYOUT : 0;
    horizontalProgressionBar->ShowSPProgression(barIndex_ < Count());
    horizontalProgressionBar->UpdateBarVisibility(HasBar());
}

// Rows are made and measured as they scroll into view: the bar keeps its edge, and stays above them.
void MilestoneHandler::OnLateFrame() {
    if (instantiatedMilestone_)
        horizontalProgressionBar->SetPositionAndSiblingIndex(loopGridView->PlaceOf(barIndex_).y,
                                                             parentToInstantiate->ChildCount() - 1);
}

// ---- skipping

void MilestoneHandler::OnMilestoneBuyClicked() {
    // The lock is taken only if there is a next milestone; otherwise no popup would open to give
    // it back.
    if (!UnlockNextMilestone || !std::exchange(*BattlePassPanel::IsTransitionAllowed, false)) return;
    if (!milestonePurchasePopup) milestonePurchasePopup = MilestonePurchasePopup::Make();
    milestonePurchasePopup->Show(Ref(this));
    SkipMilestoneActionBI("click");
}

void MilestoneHandler::OnMilestonePurchaseResponseReceived(const api::NetworkResponse& answer) {
    if (answer.responseCode != 200) {
        SkipMilestonePopupBI("failed");
        return CommonPopUps::ShowSomethingWentWrong();
    }
    // An answer that can't be used changes nothing. One with the same points as before is
    // accepted.
    challenges::SkipMilestoneResponse skipped;
    // No skip takes points away: such an answer is as unreadable as any other.
    if (!TryReadJson(answer.data, skipped) || skipped.CpPoints < UserSeasonPoints) return;
    Seasons().SetCurrentCpPoints(skipped.CpPoints);
    // An answer without claims must not wipe those on record.
    if (skipped.ClaimedMilestoneData) Seasons().SetClaimedMilestoneData(skipped.ClaimedMilestoneData);
    Refresh();
    ScrollToPlayer();
}

void MilestoneHandler::SkipMilestoneActionBI(const std::string& action) const {
    SkipMilestone().SendUserClicks(action, NextNumber(), RequiredPointsToUnlockNextMilestone(), nextMilestoneCost_);
}

void MilestoneHandler::SkipMilestonePopupBI(const std::string& status) const {
    SkipMilestone().Popup(status, NextNumber(), RequiredPointsToUnlockNextMilestone(), nextMilestoneCost_);
}

// ---- the pass

void MilestoneHandler::ShowBuyPopup(int milestoneNum, const std::string& triggerCta) {
    // A second tap finds the lock taken and stops here. PassSale calls back on each of its paths,
    // which frees the lock again.
    if (!std::exchange(*BattlePassPanel::IsTransitionAllowed, false)) return;
    std::string usual = milestoneNum == -1 ? "buy_season_pass" : "milestone_reward_card";
    PassSale::ShowBattlePassBuyPopup(triggerCta.empty() ? usual : triggerCta, milestoneNum,
                                     WhileAlive(this, &MilestoneHandler::OnBattlePassPurchase));
}

void MilestoneHandler::OnBattlePassPurchase(bool isPurchased) {
    // Comes before the check, so that a purchase that was called off unlocks the screen too.
    BattlePassPanel::IsTransitionAllowed = true;
    if (!isPurchased) return;
    Seasons().SetBattlePassPurchaseStatus(true);
    UnlockMilestonesAfterPurchase();
}

}
