#pragma once

#include <functional>

#include "engine/data/OrderedMap.h"
#include "engine/tween/Tween.h"
#include "engine/ui/ScrollView.h"
#include "game/leaderboard/bi/SocialLeaderboardBI.h"
#include "game/leaderboard/list/LeaderboardEntry.h"

namespace leaderboard {

/// What analytics hears when the prizes of a round are claimed.
struct ClaimValues {
    Text triggerSource, title, description = "";
    int32_t metricValue = 0;
    ChallengeContext challenge;
};

/// The rows of one round. While the player's own row is out of sight, or he has none, one is pinned in its place.
class LeaderboardScroller : public Component {
public:
    static constexpr const char* INSTRUCTION_TEXT_1 = "Play a ";
    static constexpr const char* INSTRUCTION_TEXT_2 = " contest to get ranked on the leaderboard! ";

    Ref<ScrollView> scrollView;
    Ref<SceneObject> holder, emptyView, comingSoonOverlay;
    Ref<LeaderboardEntry> userEntryOverlay, entryTemplate;
    Ref<Label> comingSoonText, instructionText;

    /// The board that is shown already stays as it is. Normal load: pictures come without a delay.
    void Initialize(std::shared_ptr<const Leaderboard> data, std::function<void()> onChooseContest,
                    std::function<void()> onUserClicksSelfRank, bool isNormalLoad);
    void ScrollToUser();
    void SetLocked(bool locked);
    void ClearLeaderboard();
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
    void AddRow(const LeaderboardItem& item);
    void PinPlaceholder();
    void ShowPinnedRow();
    void OnEventFetched(bool isSuccess);
    void OnScrolled(Vec2);
    void UpdatePictures();
    bool IsSelfInSight() const;

    std::shared_ptr<const Leaderboard> leaderboardData;
    /// By user id.
    OrderedMap<std::string, Ref<LeaderboardEntry>> leaderboardEntries;
    /// None while the player isn't listed.
    Ref<LeaderboardEntry> selfEntry_;
    std::function<void()> onChooseContest, onUserClicksSelfRank;
    bool autoScrolling = false, normalLoadPic = false, addUserEntry = true;
    TweenHandle scrolling_, unpinning_;
    ClaimValues claim_;
};

}
