/*
 * Holds a story chapter as data: its background images and its stages in order.
 */
#pragma once

#include <vector>

#include "game/gameContent/data/Stage.h"

namespace gameContent {

struct ChapterUiConfig {
    Text BackgroundUrl;
    Text DialogBgUrl;
};
RECORD(ChapterUiConfig, (BackgroundUrl, "backgroundUrl"), (DialogBgUrl, "dialogBgUrl"))

/// One chapter of the story.
struct Chapter {
    ChapterUiConfig UiConfig;
    std::vector<Stage> Stages;
};
// UiConfig has a longer stored name, chapterUiConfig.
RECORD(Chapter, (UiConfig, "chapterUiConfig"), (Stages, "stages"))

}
