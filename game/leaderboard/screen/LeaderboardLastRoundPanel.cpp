/*
 * Opens the final standings and handles the ways out of them: claiming, or leaving to play. Both
 * go through Close, and onClose_ runs later, when the popup has vanished.
 */
#include "game/leaderboard/screen/LeaderboardLastRoundPanel.h"

#include "engine/ui/Layout.h"
#include "game/leaderboard/list/LastRoundReward.h"

namespace leaderboard {

void LeaderboardLastRoundPanel::Initialize(std::shared_ptr<const Leaderboard> data,
                                           std::function<void()> onChooseContest, std::function<void()> onClose,
                                           std::function<void()> userClicksSelfRank) {
    onClose_ = std::move(onClose);
    const LeaderboardItem* self = data->SelfEntry();
    rankText->text = self ? ToText(self->rank) : "UNRANKED";
    // Has to come before the scroller builds its rows, because the player's own row may write its
    // prizes into the claim area.
    claimArea->Clear();
    Owner().SetActive(true);
    ForceRebuild(Ref<SceneObject>(&Owner())); // the list measures its rows
    auto leaveToPlay = [this, onChooseContest] {
        // Closes first, so that the contest choice doesn't start behind an open popup.
        Close();
        if (onChooseContest) onChooseContest();
    };
    scroller->Initialize(std::move(data), leaveToPlay, std::move(userClicksSelfRank), true);
    scroller->ScrollToUser();
}

void LeaderboardLastRoundPanel::Claim() {
    // Reported before closing, and only while the panel is showing.
    if (IsShowing) scroller->SendBIData();
    Close();
}

void LeaderboardLastRoundPanel::OnHidden() {
    if (onClose_) onClose_();
}

}
