#pragma once

#include <vector>

#include "game/story/data/Stage.h"

namespace story {

struct ChapterUiConfig {
    /// Asset paths: behind the map, and behind the dialog while it opens.
    Text BackgroundUrl, DialogBgUrl;
    /// Decimal numbers: the hue shifts of the title's ribbon and of the nodes' shadows.
    Text RibbonHue, ShadowHue;
};
RECORD(ChapterUiConfig, (BackgroundUrl, "backgroundUrl"), (DialogBgUrl, "dialogBgUrl"), (RibbonHue, "ribbonHue"),
       (ShadowHue, "shadowHue"))

/// One map of the story.
struct Chapter {
    int32_t Id = 0;
    ChapterUiConfig UiConfig;
    Text Name;
    /// In the order of the map.
    std::vector<Stage> Stages;
    Json Level, JsonLogicFilter;
};
RECORD(Chapter, (Id, "id"), (UiConfig, "chapterUiConfig"), (Name, "name"), (Level, "level"), (Stages, "stages"),
       (JsonLogicFilter, "jsonLogicFilter"))

}
