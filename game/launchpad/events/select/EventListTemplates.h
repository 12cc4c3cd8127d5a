#pragma once

#include "game/launchpad/events/select/EventModeSelectInfo.h"
#include "game/launchpad/events/select/EventTabContent.h"

namespace launchpad {

// Give a content its list, which takes the room that is left in the content's column, and the templates of its cards.
void FillEventList(EventModeSelectInfo& content);
void FillEventList(EventTabContent& content);

}
