#pragma once

#include <string>
#include <string_view>

#include "engine/data/Record.h"
#include "engine/data/Text.h"

namespace gameInteraction {

/// What a game tells the other players of a match.
struct GamePlayEvent {
    engine::Text userId;
    engine::Text data;

    std::string ToString() const;
    static GamePlayEvent initWithJson(std::string_view text);
};
RECORD(GamePlayEvent, userId, data)

}
