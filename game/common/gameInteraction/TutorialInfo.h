#pragma once

#include "game/common/gameInteraction/UserInfo.h"

namespace gameInteraction {

/// Asks a game for its tutorial.
struct TutorialInfo {
    UserInfo userInfo;
    engine::Text gameId;
    engine::Text triggerSource;
    engine::Text appID;
};
RECORD(TutorialInfo, userInfo, gameId, triggerSource, appID)

}
