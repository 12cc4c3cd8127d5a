/*
 * Gathers the pictures of story chapters for fetching ahead, by filling in the base's hook for a
 * single chapter.
 */
#pragma once

#include "game/core/images/IPreFetchImageUrlListCreator.h"

namespace story {
struct Chapter;
}

namespace core {

class StoryMissionPreFetchUrlListCreator : public IPreFetchImageUrlListCreator<story::Chapter> {
protected:
    void AddImagesOf(const story::Chapter& chapter) override;
    /// Stages share pictures; each is listed once.
    void Add(const std::string& url) override;
};

}
