/*
 * Shows the player's rank in the current round, or "N/A" if he has no entry, beside a tip from the
 * remote config. The current leaderboard must be set, as it is used unchecked.
 */
#include "game/leaderboard/screen/LeaderboardBestPanel.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/OptionalParts.h"

namespace leaderboard {

void LeaderboardBestPanel::Initialize(const SocialLeaderboardResponse& data) {
    const LeaderboardItem* self = data.currentLeaderboard->SelfEntry();
    lastRoundRankText->text = self ? ToText(self->rank) : "N/A";
    descriptionText->text = GameServices::RemoteConfig().GetString(RemoteConfig::LEADERBOARD_RANK_TIP);
    SetVisible(bestRankText, false);
}

}
