#pragma once

#include "game/character/BotConfig.h"

namespace match {

/// Which of the known bots plays. None when there is no such bot.
class BotChoice {
public:
    using Bots = std::vector<character::BotConfig>;
    using Chosen = std::optional<character::BotConfig>;

    static Chosen WithId(const Bots& bots, int id);
    /// A difficulty up to 3, or an `EncodedBotLevel`.
    static bool IsKnownLevel(int level);
    /// Without a bot of that difficulty one of the next stands in, else any. A first match gets the first that fits.
    static Chosen OfLevel(const Bots& bots, int level, bool isFue);
    /// Of several the last one is never drawn.
    static Chosen Draw(const Bots& bots);
};

}
