/*
 * Answers questions about the players of a match, treating a missing opponent list as an empty
 * one.
 */
#include "game/common/gameInteraction/MatchInfo.h"

#include "engine/data/Json.h"

namespace gameInteraction {

const std::vector<UserInfo>& MatchInfo::Opponents() const {
    // Static, so that the returned reference stays valid after the call.
    static const std::vector<UserInfo> none;
    return opponentArray ? *opponentArray : none;
}

const UserInfo& MatchInfo::FirstOpponent() const {
    static const UserInfo nobody;
    return Opponents().empty() ? nobody : Opponents().front();
}

const UserInfo* MatchInfo::GetUserInfo(std::string_view userId) const {
    if (myInfo && myInfo->userId == userId) return &*myInfo;
    for (const UserInfo& opponent : Opponents())
        if (opponent.userId == userId) return &opponent;
    return nullptr;
}

std::vector<UserInfo> MatchInfo::GetOrderedPlayers(const Text& startingUserId) const {
    std::vector<UserInfo> players;
    if (myInfo) players.push_back(*myInfo);
    players.insert(players.end(), Opponents().begin(), Opponents().end());

    int start = startingUserId.IsNone() ? 0 : -1;
    for (const UserInfo& player : players)
        if (startingUserId == player.userId) start = player.position;
    int count = static_cast<int>(players.size());
    // Counts seats from the starting player and wraps around: with three players and a start at
    // position 1, positions 0, 1, 2 get turns 2, 0, 1, so the order is 1, 2, 0. With no players
    // the count is 0, but then the sort compares nothing and no remainder is taken.
    auto turn = [=](const UserInfo& player) { return (player.position + count - start) % count; };
    std::stable_sort(players.begin(), players.end(),
                     [&](const UserInfo& a, const UserInfo& b) { return turn(a) < turn(b); });
    return players;
}

// Keeps the opponents' order, not that of activeUsers. Pointers into the old list, such as those
// from GetUserInfo, are invalid afterwards.
void MatchInfo::UpdateActiveOpponentPlayers(const std::vector<std::string>& activeUsers) {
    std::vector<UserInfo> active;
    for (const UserInfo& opponent : Opponents())
        if (std::ranges::find(activeUsers, opponent.userId) != activeUsers.end()) active.push_back(opponent);
    opponentArray = std::move(active);
}

MatchInfo MatchInfo::InitWithJson(std::string_view text) { return FromJson<MatchInfo>(text); }

}
