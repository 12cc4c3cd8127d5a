#pragma once
// What screens are put together from; docs/game.md shows how. Everything stands in rows and columns, which arrange it,
// so nothing overlaps. Sizes, gaps and colours are the same on all screens unless one says otherwise. A canvas is 750
// units wide, and its safe area at least 1335 high.

#include "game/ui/build/Boxes.h"
#include "game/ui/build/Controls.h"
#include "game/ui/build/Displays.h"
#include "game/ui/build/Page.h"
#include "game/ui/build/PopupCard.h"
