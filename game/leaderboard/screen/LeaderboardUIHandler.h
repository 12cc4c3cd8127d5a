#pragma once

#include "game/api/NetworkResponse.h"
#include "game/leaderboard/screen/LeaderboardAnalytics.h"

namespace core {
class HourGlass;
}
namespace ui {
class DisplayReward;
}

namespace leaderboard {

class LeaderboardLocked;

/// The leaderboard's screen: the running round with its countdown and prize pool, the lock, and once for each round its
/// final standings. Answers that come when it has been left are dropped.
class LeaderboardUIHandler : public Component {
public:
    using Round = SocialLeaderboardResponse;

    static constexpr const char* LEADERBOARD_UNLOCKED_LEVEL = "Leaderboard_Unlocked_Level";
    static constexpr const char* CompletedText = "COMPLETED";
    static constexpr const char* EndsIn = " Ends In : ";

    Ref<Label> countdownTimer;
    Ref<LeaderboardScroller> leaderboardScroller;
    Ref<LeaderboardLocked> leaderboardLocked;
    Ref<Button> leaderboardInfoButton;
    InlineTextSpriteData rewardSpriteData, countdownSpriteData;
    // These may be absent.
    Ref<HourGlass> hourGlass;
    Ref<DisplayReward> singleReward;

    void FetchData();
    /// What the play buttons do.
    virtual void ChooseContest();
    void ShowBestPanel();
    void ShowLastRoundPanel(Round& data);
    /// The prize pool.
    void SetRewards(const Round& data);
    void Clear();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void Request(bool lastRound, void (LeaderboardUIHandler::*onAnswer)(const api::NetworkResponse&));
    void OnEarlyAnswer(const api::NetworkResponse& answer);
    void OnLastRound(const api::NetworkResponse& answer);
    void OnCurrentRound(const api::NetworkResponse& answer);
    Routine Display(api::NetworkResponse answer, Text triggerSource);
    void OnEventFetched(const api::NetworkResponse& answer);
    bool TakeRound(const api::NetworkResponse& answer);

    void PopulateData();
    void ApplyActivity();
    void ApplyLock();
    void UnlockLeaderboards(int32_t level);
    void LockLeaderboards(int32_t level);
    void RevealLeaderboard();
    void UserClicksSelfRank();

    void UpdateCountdown();
    void AskForFinalStandings();
    void OnFinalStandings(const api::NetworkResponse& answer);
    bool CheckShowLastRoundPanel();
    void CheckPreviousRound();
    bool ShowIfRanked(Round& round);

    /// The running round and the one before it; null until they have come.
    std::shared_ptr<Round> leaderboardData, previousLeaderboardData;
    /// Seconds until the round ends.
    int64_t lastPopupTime = 0;
    bool initialized = false, hasLeaderboardData = false, locked = false, firstLoad = true;
    bool isShown_ = false;
    /// The round has come since the screen was shown. One from an earlier showing has no final standings.
    bool isFresh_ = false;
    /// For its final standings: a request is on its way, and so many answers were too early.
    bool isEndAsked_ = false;
    int earlyEnds_ = 0;
    Running fetchDataRoutine;
    std::string countdownText;
    LeaderboardAnalytics analytics_;
};

namespace scripts {

/// The game's own, whose play buttons lead to the home page.
class LeaderboardUIHandler : public leaderboard::LeaderboardUIHandler {
public:
    void ChooseContest() override;
};

}

}
