/*
 * Walks a chapter and its stages and collects the addresses of their pictures.
 */
#include "game/story/StoryMissionPreFetchUrlListCreator.h"

#include "game/story/data/Chapter.h"

namespace core {

void StoryMissionPreFetchUrlListCreator::AddImagesOf(const story::Chapter& chapter) {
    AddAsset(chapter.UiConfig.BackgroundUrl);
    AddAsset(chapter.UiConfig.DialogBgUrl);
    for (const story::Stage& stage : chapter.Stages) {
        AddAsset(stage.UiConfig.BgDisplayImage);
        AddAsset(stage.UiConfig.BotDisplayImage);
        Add(stage.GetRewardUrl());
    }
}

void StoryMissionPreFetchUrlListCreator::Add(const std::string& url) {
    // For A, B and A again, the second A is found in urls and skipped.
    if (std::ranges::find(urls, url) == urls.end()) ImageUrlList::Add(url);
}

}
