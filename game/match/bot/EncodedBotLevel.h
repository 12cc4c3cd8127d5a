#pragma once

#include <cstdint>
#include <optional>

namespace match {

/// A level that names a bot and its champ in its last six digits: 1007042 is bot 7 with champ 42.
struct EncodedBotLevel {
    /// Both ids are below it.
    static constexpr int Numbers = 1000;

    int botId;
    int characterId;

    int32_t Level() const { return 1'000'000 + botId * Numbers + characterId; }

    static std::optional<EncodedBotLevel> Parse(int64_t level) {
        if (level < 1'000'000) return std::nullopt;
        return EncodedBotLevel{static_cast<int>(level / 1000 % 1000), static_cast<int>(level % 1000)};
    }
};

}
