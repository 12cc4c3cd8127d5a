#pragma once

#include <tuple>

#include "engine/data/Enum.h"
#include "game/Namespaces.h"
#include "game/authentication/LeanUser.h"

namespace battle {

ENUM(PlayerState, MATCHED, PLAYING, ABANDONED, DISCONNECTED, ENDED)

/// How one player of a running match stands.
struct GameSessionPlayer {
    GameSessionPlayer() = default;
    explicit GameSessionPlayer(const authentication::LeanUser& user) : userId(user.UserId), userModel(user) {}

    std::string userId;
    authentication::LeanUser userModel;
    int32_t score = 0;
    PlayerState playerState = PlayerState::MATCHED;
    /// In real seconds since the app's start; 0 for who hasn't.
    float abandonedTime = 0;

    bool IsBot() const { return userModel.GameLevel > 0; }
    /// Above 0 when this one ranks higher: who has ended, then the higher score.
    int CompareTo(const GameSessionPlayer& other) const {
        auto rank = [](const auto& player) {
            return std::tuple(player.playerState == PlayerState::ENDED, player.score);
        };
        return (rank(*this) > rank(other)) - (rank(*this) < rank(other));
    }
};

}
