#pragma once

#include <memory>
#include <vector>

#include "game/story/data/Chapter.h"

namespace story {

struct ChapterData {
    /// In the order of the story.
    std::vector<std::shared_ptr<Chapter>> Chapters;
};
RECORD(ChapterData, (Chapters, "chapters"))

/// The whole story, as the server publishes it.
struct StoryMissionData {
    int32_t Version = 0;
    ChapterData Data;
    Text DataCategory;
};
RECORD(StoryMissionData, (Version, "version"), (Data, "data"), (DataCategory, "dataCategory"))

}
