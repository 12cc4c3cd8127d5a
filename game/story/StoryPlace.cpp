/*
 * Turns the numbers of a progression, which count from 1, into list positions.
 */
#include "game/story/StoryPlace.h"

namespace story {

namespace {

// With a count of 5, position 0 gives 0, 3 gives 2 and 9 gives 4. The count must be at least 1, or
// the bounds of the clamp would cross.
int IndexOf(int32_t position, size_t count) { return std::clamp(position, 1, static_cast<int>(count)) - 1; }

}

StoryPlace StoryPlace::Of(const StoryMissionData* story, const StoryModeUserProgression* progression) {
    if (!story || story->Data.Chapters.empty()) return {};
    const auto& chapters = story->Data.Chapters;
    int32_t chapterNumber = progression ? progression->CurrentChapterId.value_or(1) : 1;
    int32_t stageNumber = progression ? progression->CurrentStageLevel.value_or(1) : 1;
    // Makes the stage clamp to the last one too, whatever level the progression names.
    if (chapterNumber > std::ssize(chapters)) stageNumber = INT32_MAX;

    int chapterIndex = IndexOf(chapterNumber, chapters.size());
    const auto& chapter = chapters[static_cast<size_t>(chapterIndex)];
    if (!chapter || chapter->Stages.empty()) return {};
    int stageIndex = IndexOf(stageNumber, chapter->Stages.size());
    // The stage pointer shares ownership of the chapter while pointing into its Stages.
    return {chapterIndex, stageIndex, chapter, {chapter, &chapter->Stages[static_cast<size_t>(stageIndex)]}};
}

}
