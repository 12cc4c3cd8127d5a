#pragma once

#include "game/leaderboard/screen/LeaderboardTab.h"

namespace leaderboard {

/// Of its three panels.
void RegisterTemplates();
/// The hidden page and the keeper of the event, below something that fills the screen.
Ref<LeaderboardTab> MakeLeaderboardPage(SceneObject& lobby);

}
