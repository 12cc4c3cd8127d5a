#pragma once

#include <memory>
#include <vector>

#include "engine/data/Record.h"
#include "engine/date/DateTime.h"
#include "game/Namespaces.h"

namespace leaderboard {

struct LeaderboardLeanUser {
    Text userId, userName, profileUrl;

    bool IsSelf() const;
};
RECORD(LeaderboardLeanUser, userId, userName, profileUrl)

struct LeaderboardItem {
    /// Below 1: unranked.
    int32_t rank = 0;
    double amount = 0;
    Text currency;
    LeaderboardLeanUser userModel;

    std::string GetFormattedAmount() const;
};
RECORD(LeaderboardItem, rank, amount, currency, userModel)

/// One round as a list shows it. Times are seconds since 1970.
struct Leaderboard {
    int32_t startTime = 0, endTime = 0;
    std::vector<LeaderboardItem> topLeaderboardItems, nearLeaderboardItems;

    /// Each player once, by rank and then by amount.
    std::vector<LeaderboardItem> LeaderboardItems() const;
    /// Among the near rows; null without one.
    const LeaderboardItem* SelfEntry() const;
    DateTime StartTime() const { return DateTime::FromUnixSeconds(startTime); }
    DateTime EndTime() const { return DateTime::FromUnixSeconds(endTime); }
    bool ComingSoon() const { return startTime == 0; }
    bool IsEmpty() const { return topLeaderboardItems.empty() && nearLeaderboardItems.empty(); }
    bool LeaderboardHasEntries() const { return !IsEmpty(); }
};
RECORD(Leaderboard, startTime, endTime, topLeaderboardItems, nearLeaderboardItems)

/// The server's answer about one round.
struct SocialLeaderboardResponse {
    /// The start is 0 while no round runs.
    int64_t startTime = 0, endTime = 0;
    int64_t totalEntries = 0;
    /// The best, and those around the player.
    std::vector<LeaderboardItem> topLeaderboardItems, nearLeaderboardItems;
    /// Never null once it is read.
    std::shared_ptr<Leaderboard> currentLeaderboard = std::make_shared<Leaderboard>();

    /// Null for a text that is no such answer.
    static std::shared_ptr<SocialLeaderboardResponse> Read(const std::string& text);
    /// Into `currentLeaderboard`, without the times.
    void CopyRows();
    const LeaderboardItem* SelfEntry() const;
    DateTime StartTime() const { return DateTime::FromUnixSeconds(startTime); }
    DateTime EndTime() const { return DateTime::FromUnixSeconds(endTime); }
};
RECORD(SocialLeaderboardResponse, startTime, endTime, totalEntries, topLeaderboardItems, nearLeaderboardItems,
       (currentLeaderboard, OmitAbsent))

}
