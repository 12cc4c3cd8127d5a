#pragma once

#include "game/Game.h"

namespace story {

struct StoryModeStartMissionResponse {
    /// Names this match in its end call and in analytics.
    Text StageGameKey;
    Json GameDifficulty, CurrentLevel, GameConfigId, GameSpecificMode;
};
RECORD(StoryModeStartMissionResponse, (StageGameKey, "stageGameKey"), (GameDifficulty, "gameDifficulty"),
       (CurrentLevel, "currentLevel"), (GameConfigId, "gameConfigId"), (GameSpecificMode, "gameSpecificMode"))

}
