#pragma once
// The cards of the result screens, each for a row.

#include "game/battle/results/scripts/PvpResultPlayerCard.h"
#include "game/battle/results/scripts/TournamentResultPlayerCard.h"
#include "game/battle/results/views/RewardUI.h"

namespace battle {

Ref<PvpResultPlayerCard> MakePvpCard(SceneObject& row, bool isOwn);
Ref<SinglePlayPvpResultPlayerCard> MakeSinglePlayCard(SceneObject& row);
Ref<TournamentResultPlayerCard> MakeTournamentCard(SceneObject& row, bool isOwn);
/// Inactive, to be copied. Its icons fly on `sky`.
Ref<RewardUI> MakeRewardItem(SceneObject& row, SceneObject& sky);

}
