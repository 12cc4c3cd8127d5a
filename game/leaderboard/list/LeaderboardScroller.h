#pragma once

#include <functional>

#include "game/leaderboard/bi/SocialLeaderboardBI.h"
#include "game/leaderboard/list/LeaderboardEntry.h"
#include "game/ui/widgets/PinnedSelfList.h"

namespace leaderboard {

/// What analytics hears when the prizes of a round are claimed.
struct ClaimValues {
    Text triggerSource, title, description = "";
    int32_t metricValue = 0;
    ChallengeContext challenge;
};

/// The rows of one round. While the player's own row is out of sight, or he has none, one is pinned in its place.
class LeaderboardScroller : public PinnedSelfList<LeaderboardEntry> {
public:
    static constexpr const char* INSTRUCTION_TEXT_1 = "Play a ";
    static constexpr const char* INSTRUCTION_TEXT_2 = " contest to get ranked on the leaderboard! ";

    Ref<SceneObject> emptyView, comingSoonOverlay;
    Ref<Label> comingSoonText, instructionText;

    /// The board that is shown already stays as it is. Normal load: pictures come without a delay.
    void Initialize(std::shared_ptr<const Leaderboard> data, std::function<void()> onChooseContest,
                    std::function<void()> onUserClicksSelfRank, bool isNormalLoad);
    void ScrollToUser() { ScrollToSelf(Ease::Linear); }
    void SetLocked(bool locked);
    void ClearLeaderboard() { ClearRows(); }
    void ResetUI();
    void ShowComingSoonOverlay();

    // For controls.
    void ClickSelfRank();
    void ChooseContest();
    void SendBIData();

    void SetBIData(ClaimValues values);

    void OnCreated() override;

private:
    void PopulateData();
    void ShowNotices(bool comingSoon, bool empty);
    void AddEntry(const LeaderboardItem& item);
    void PinPlaceholder();
    void ShowPinnedRow() override;
    void UpdatePicture(LeaderboardEntry& row) override { row.ScrollUpdated(normalLoadPic); }
    void OnEventFetched(bool isSuccess);

    std::shared_ptr<const Leaderboard> leaderboardData;
    std::function<void()> onChooseContest, onUserClicksSelfRank;
    bool normalLoadPic = false, addUserEntry = true;
    ClaimValues claim_;
};

}
