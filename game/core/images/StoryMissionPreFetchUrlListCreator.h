/*
 * Fits chapters into the shared prefetch steps: the base calls AddImagesOf for each chapter that
 * is not null, then preloads the gathered addresses.
 */
#pragma once

#include "game/core/images/IPreFetchImageUrlListCreator.h"

namespace gameContent {
struct Chapter;
}

namespace core {

class StoryMissionPreFetchUrlListCreator : public IPreFetchImageUrlListCreator<gameContent::Chapter> {
protected:
    void AddImagesOf(const gameContent::Chapter& chapter) override;
    /// Stages share pictures; each is listed once.
    void Add(const std::string& url) override;
};

}
