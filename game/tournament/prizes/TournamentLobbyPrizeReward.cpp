#include "game/tournament/prizes/TournamentLobbyPrizeReward.h"

#include "engine/ui/Layout.h"
#include "game/core/utilities/Utility.h"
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
    placeText->text = rewardItem.minRank == rewardItem.maxRank
                          ? Fill("{0} place", ordinal(std::max(rewardItem.minRank, 1)))
                          : Fill("{0} - {1} place", ordinal(rewardItem.minRank), ordinal(rewardItem.maxRank));
}

void TournamentLobbyPrizeReward::UpdateWidgetTrophy(int minimumRank) {
    ShowTrophy(std::max(minimumRank, 1) - 1);
    if (minimumRank > std::ssize(placeTrophies))
        placeText->GetRect().anchoredPosition.x -= trophyImage->GetRect().Width();
}

void TournamentLobbyPrizeReward::ShowTrophy(int index) {
    bool hasTrophy = index < std::ssize(placeTrophies);
    SetVisible(trophyImage, hasTrophy);
    if (hasTrophy) trophyImage->sprite = placeTrophies[std::max(index, 0)];
}

void TournamentLobbyPrizeReward::CreateRewards(const RangedReward& rewardItem) {
    RealAmount winnings = rewardItem.realReward.value_or(TournamentReward()).winningAmount.value_or(RealAmount());
    ShowPrizes(rewardItem, ToText(winnings.AmountNoDecimal()));
}

float TournamentLobbyPrizeReward::GetRewardItemWidth() const { return rewardText ? rewardText->GetRect().Width() : 0; }

void TournamentLobbyPrizeReward::SetRewardItemPosition(const TournamentLobbyPrizeReward& refItem) {
    if (rewardText) rewardText->GetRect().anchoredPosition.x -= refItem.GetRewardItemWidth() - GetRewardItemWidth();
}

}
