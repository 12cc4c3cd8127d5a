#pragma once
// The templates of the contest page's cards. Each makes an empty one in a column.

#include "game/launchpad/contest/ContestTabEvent.h"

namespace launchpad {

Ref<ContestTabEvent> MakeContestCard(SceneObject& parent);
/// With the reminder, and the overlay that tells the result.
Ref<ContestTabEvent> MakeDailyContestCard(SceneObject& parent);
Ref<ContestTabEvent> MakeTournamentCard(SceneObject& parent);
Ref<ContestTabEvent> MakeSinglePlayCard(SceneObject& parent);

}
