/*
 * Reads the server's answer about a round and prepares its rows for display. Read guarantees a
 * currentLeaderboard, on which CopyRows relies. The player's own row is looked up only among the
 * near rows.
 */
#include "game/leaderboard/data/Leaderboard.h"

#include <set>

#include "game/authentication/UserService.h"
#include "game/core/payment/CurrencyUtility.h"

namespace leaderboard {

namespace {

// The result points into the given vector and is invalid once that changes.
const LeaderboardItem* FindSelf(const std::vector<LeaderboardItem>& rows) {
    auto found = std::ranges::find_if(rows, &LeaderboardLeanUser::IsSelf, &LeaderboardItem::userModel);
    return found == rows.end() ? nullptr : &*found;
}

}

bool LeaderboardLeanUser::IsSelf() const { return userId == authentication::UserService::GetUserId().Str(); }

std::string LeaderboardItem::GetFormattedAmount() const {
    return CurrencyUtility::GetCurrencyFormattedString(Decimal::From(amount), currency, true);
}

std::vector<LeaderboardItem> Leaderboard::LeaderboardItems() const {
    std::vector<LeaderboardItem> items;
    std::set<Text> listed;
    // The top rows go first, so a player in both lists keeps the row from the top.
    for (const auto* rows : {&topLeaderboardItems, &nearLeaderboardItems})
        for (const LeaderboardItem& row : *rows)
            if (listed.insert(row.userModel.userId).second) items.push_back(row);
    // Negating the amount puts the larger first within a rank: (2, 50), (1, 10), (2, 80) becomes
    // (1, 10), (2, 80), (2, 50).
    std::ranges::stable_sort(items, {}, [](const LeaderboardItem& row) { return std::pair(row.rank, -row.amount); });
    return items;
}

const LeaderboardItem* Leaderboard::SelfEntry() const { return FindSelf(nearLeaderboardItems); }

std::shared_ptr<SocialLeaderboardResponse> SocialLeaderboardResponse::Read(const std::string& text) {
    auto round = std::make_shared<SocialLeaderboardResponse>();
    Json answer = Json(text).AsJson();
    if (!answer.IsObject() || !TryReadJson(answer, *round)) return nullptr;
    if (!round->currentLeaderboard) round->currentLeaderboard = std::make_shared<Leaderboard>();
    return round;
}

// An empty list leaves the earlier rows in place.
void SocialLeaderboardResponse::CopyRows() {
    if (!topLeaderboardItems.empty()) currentLeaderboard->topLeaderboardItems = topLeaderboardItems;
    if (!nearLeaderboardItems.empty()) currentLeaderboard->nearLeaderboardItems = nearLeaderboardItems;
}

const LeaderboardItem* SocialLeaderboardResponse::SelfEntry() const { return FindSelf(nearLeaderboardItems); }

}
