/*
 * Builds and fills a grid of prize items whose cell size depends on the number of prizes.
 * MakePrizeGrid creates the grid and the item template, and ShowPrizes then clears the grid and
 * clones one item per prize, the real one first.
 */
#include "game/tournament/prizes/PrizeGrid.h"

#include "engine/scene/Clone.h"
#include "game/ui/build/Boxes.h"

namespace tournament {

using gameContent::RewardType;

void PrizeGrid::MakePrizeGrid(SceneObject& row) {
    // Both sizes are equal for a grid built here, so the number of prizes doesn't change its
    // cells.
    defaultGridCellSize = underConstraintGridCellSize = {104, 76};
    rewardsRoot = &Grid(row, defaultGridCellSize, 14);
    gridLayoutGroup = rewardsRoot->Get<GridLayout>();
    gridLayoutGroup->constraint = GridLayout::Constraint::FixedColumns;
    gridLayoutGroup->constraintCount = constraintSize;
    gridLayoutGroup->childAlignment = Align::MiddleRight;
    rewardItemTemplate = TournamentLobbyPrizeRewardItem::Make(row);
}

void PrizeGrid::ShowPrizes(const gameContent::RangedReward& range, const std::string& realAmount) {
    ClearPrizes();
    if (gridLayoutGroup) {
        // has_value() adds 0 or 1. With a limit of 3, a real prize and one virtual make 2 and take
        // the size for few, while a second virtual one makes 3 and takes the default.
        bool areFew = std::ssize(range.virtualRewards) + range.realReward.has_value() < constraintSize;
        gridLayoutGroup->constraintCount = constraintSize;
        gridLayoutGroup->cellSize = areFew ? underConstraintGridCellSize : defaultGridCellSize;
    }
    auto add = [this](const std::string& amount, RewardType type, const Text& currency) {
        Clone(rewardItemTemplate, rewardsRoot)->Initialize(amount, type, currency, "");
    };
    // A real prize without winnings still gets an item, with the currency of a default RealAmount.
    if (range.realReward)
        add(realAmount, RewardType::DepositCurrency, range.realReward->winningAmount.value_or(RealAmount()).currency);
    for (const gameContent::VirtualEntryFee& prize : range.virtualRewards)
        if (prize.AmountValue() > 0) add(ToText(prize.AmountValue()), RewardType::VirtualCurrency, prize.CurrencyType);
}

void PrizeGrid::ClearPrizes() { DestroyChildren(rewardsRoot); }

}
