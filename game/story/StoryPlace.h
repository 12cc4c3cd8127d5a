#pragma once

#include <memory>

#include "game/story/data/StoryMissionData.h"
#include "game/story/data/StoryModeUserProgression.h"

namespace story {

/// The chapter and stage that a progression names, kept inside the story: a place beyond its end is its last stage.
struct StoryPlace {
    /// Positions from 0.
    int chapterIndex = 0, stageIndex = 0;
    /// Both null for a story without stages. They outlive the document.
    std::shared_ptr<const Chapter> chapter;
    std::shared_ptr<const Stage> stage;

    /// Without a progression it is the first stage.
    static StoryPlace Of(const StoryMissionData* story, const StoryModeUserProgression* progression);
    explicit operator bool() const { return stage != nullptr; }
};

}
