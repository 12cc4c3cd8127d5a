/*
 * Fills one row of a prize table: the places, a trophy for the first three, and the prizes.
 * Initialize switches the row on and runs these steps in turn; the trophy step is virtual, so a
 * subclass can choose its trophy by something other than rank. GetRewardItemWidth and
 * SetRewardItemPosition line up the amounts of different rows.
 */
#include "game/tournament/prizes/TournamentLobbyPrizeReward.h"

#include "engine/ui/Layout.h"
#include "game/core/utilities/Utility.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/ui/OptionalParts.h"

namespace tournament {

using gameContent::RangedReward;

void TournamentLobbyPrizeReward::OnStart() {
    if (rewardText) ForceRebuild(rewardText->Owner().Parent());
}

void TournamentLobbyPrizeReward::Initialize(const RangedReward& rewardItem) {
    Owner().SetActive(true);
    UpdateRank(rewardItem);
    UpdateWidgetTrophy(rewardItem.minRank);
    CreateRewards(rewardItem);
}

void TournamentLobbyPrizeReward::UpdateRank(const RangedReward& rewardItem) {
    auto ordinal = &Utility::GetOrdinalString;
    // A single rank below 1 reads as first place. Ranks 4 to 10 give both ordinals, and the ends
    // of a range are not clamped.
    placeText->text = rewardItem.minRank == rewardItem.maxRank
                          ? Fill("{0} place", ordinal(std::max(rewardItem.minRank, 1)))
                          : Fill("{0} - {1} place", ordinal(rewardItem.minRank), ordinal(rewardItem.maxRank));
}

void TournamentLobbyPrizeReward::UpdateWidgetTrophy(int minimumRank) {
    // Ranks count from 1 and trophies from 0: rank 1 takes trophy 0, as does rank 0.
    ShowTrophy(std::max(minimumRank, 1) - 1);
    if (minimumRank > std::ssize(placeTrophies))
        placeText->GetRect().anchoredPosition.x -= trophyImage->GetRect().Width();
}

void TournamentLobbyPrizeReward::ShowTrophy(int index) {
    bool hasTrophy = index < std::ssize(placeTrophies);
    SetVisible(trophyImage, hasTrophy);
    // A negative index takes the first trophy. From 3 on the image is hidden and keeps its old
    // sprite.
    if (hasTrophy) trophyImage->sprite = placeTrophies[std::max(index, 0)];
}

void TournamentLobbyPrizeReward::CreateRewards(const RangedReward& rewardItem) {
    PrizeSums money = PrizeSums::Of(rewardItem.realReward, {});
    ShowPrizes(rewardItem, ToText((money.cash + money.bonus).ToFloat()));
}

float TournamentLobbyPrizeReward::GetRewardItemWidth() const { return rewardText ? rewardText->GetRect().Width() : 0; }

void TournamentLobbyPrizeReward::SetRewardItemPosition(const TournamentLobbyPrizeReward& refItem) {
    // Moves the text left by the difference in width: a reference of 120 and an own width of 90
    // shift it by 30. A narrower reference shifts it right.
    if (rewardText) rewardText->GetRect().anchoredPosition.x -= refItem.GetRewardItemWidth() - GetRewardItemWidth();
}

}
