#pragma once

#include "game/fue/steps/LobbyStep.h"

namespace fue {

/// Points at the story's button on the home page, in an app that has a story.
class FuePlaygroundStoryMode : public LobbyStep {
public:
    static constexpr const char* StepName = "fue_playground_story_mode";

    Ref<Rect> storyButton;

    FuePlaygroundStoryMode() : LobbyStep(StepName, {.page = UiPage::Playground}) {}

protected:
    bool IsWanted() override;
    Ref<Rect> Target() override { return storyButton; }
};

}
