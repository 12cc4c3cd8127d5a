#pragma once

#include <memory>
#include <optional>
#include <string>
#include <variant>

#include "engine/data/Enum.h"
#include "game/common/gameInteraction/EmbeddedGameSummary.h"
#include "game/common/gameInteraction/GamePlayEvent.h"

namespace gameInteraction {

ENUM(GameState, alreadyDownloaded, downloadProgress, downloadExtraProgress, downloadComplete, downloadFail, loaded,
     start, reset, end, score, scoreAsync, matchFailed, loadingFailed, loadingCancelled, disconnected, showResult, log,
     playersState, playerScoreUpdate, gamePlayEvent, botEnd, tutLoaded, tutCompleted, tutSkipped, tutLoadFailed,
     tutAction, customDataUpdate)

struct GameDownloadState {
    /// 0 to 1 on the way, 100 when complete.
    float downloadPercent = 0;
    uint32_t downloadDuration = 0;
    engine::Text message;
};

struct PlayerScoreUpdate {
    engine::Text userId;
    int score = 0;
};

using StateData =
    std::variant<engine::Text, int, bool, GameDownloadState, PlayerScoreUpdate, EmbeddedGameSummary, GamePlayEvent>;

namespace detail {
std::optional<bool> ToFlag(const StateData& data);
std::optional<int64_t> ToWhole(const StateData& data);
std::optional<double> ToFraction(const StateData& data);
engine::Text ToPlainText(const StateData& data);
}

/// One thing that happened while a game was downloaded, loaded or played.
class IPellmarGameState {
public:
    virtual ~IPellmarGameState() = default;
    virtual GameState GetState() const = 0;
    /// The content address of the scene that it concerns.
    virtual const engine::Text& GetSceneName() const = 0;
    virtual const StateData& GetData() const = 0;

    /// The payload as U: as it is, or converted between numbers, bools and texts. The default when there is no such
    /// form of it.
    template <class U>
    U GetData(U defaultValue) const {
        const StateData& data = GetData();
        if constexpr (std::is_same_v<U, bool>) {
            return detail::ToFlag(data).value_or(defaultValue);
        } else if constexpr (std::is_floating_point_v<U>) {
            return static_cast<U>(detail::ToFraction(data).value_or(defaultValue));
        } else if constexpr (std::is_integral_v<U>) {
            auto number = detail::ToWhole(data);
            return number && std::in_range<U>(*number) ? static_cast<U>(*number) : defaultValue;
        } else if constexpr (std::is_same_v<U, engine::Text>) {
            if (std::holds_alternative<engine::Text>(data)) return std::get<engine::Text>(data);
            engine::Text text = detail::ToPlainText(data);
            return text.IsNone() ? defaultValue : text;
        } else {
            auto* same = std::get_if<U>(&data);
            return same ? *same : defaultValue;
        }
    }
};

/// Hears of everything that happens to a game.
class IPellmarGameStateListener {
public:
    virtual ~IPellmarGameStateListener() = default;
    virtual void OnGameStateUpdated(std::shared_ptr<const IPellmarGameState> gameState) = 0;
};

}
