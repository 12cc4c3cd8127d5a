#pragma once

#include <cstdint>

namespace battle {

/// In an async match a phone packs its player's points and his opponent's into one score (`GameInstance::clientScore`).
/// These are his own.
constexpr int32_t PointsIn(int32_t packedScore) {
    constexpr int32_t EightToSix = 71;
    return packedScore == EightToSix ? 8 : packedScore / 10;
}

}
