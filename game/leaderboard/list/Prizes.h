#pragma once

#include <array>
#include <optional>
#include <string>

#include "game/leaderboard/data/ChallengeLeaderBoardEventDto.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace leaderboard {

/// A prize with its currency's picture. One that isn't there has no tag, and reads "0".
struct TaggedPrize {
    std::string tag;
    int64_t amount = 0;

    std::string ToString(bool isRealMoney) const;
};

/// Coins, or else tickets.
CurrencyType CurrencyOf(const VirtualReward& prize);
TaggedPrize Tagged(const VirtualReward& prize, InlineTextSpriteData& sprites);

/// Real money, coins and tickets of all ranks together.
std::array<TaggedPrize, 3> PrizePool(const ChallengeLeaderBoardEventDto& event, InlineTextSpriteData& sprites);

/// Two or three prizes in a line. None when the texts don't fit their number.
std::optional<std::string> JoinPrizes(std::vector<std::string> texts, int count, Color separatorColor);

}
