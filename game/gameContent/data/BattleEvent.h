#pragma once

#include "engine/data/Record.h"
#include "engine/data/Text.h"
#include "game/Namespaces.h"

namespace gameContent {

/// An event in which players can take part.
struct BattleEvent {
    /// The path of a picture; may be empty.
    Text backgroundImageUrl;
};
RECORD(BattleEvent, backgroundImageUrl)

}
