#pragma once

#include <optional>
#include <string>

#include "engine/object/Ref.h"
#include "engine/scene/SceneObject.h"
#include "game/fue/IFueStep.h"
#include "game/match/lesson/CommonFueReferences.h"

namespace match {
class GameInstance;
class GameManager;
}

namespace fue {

/// One step of the lesson, which begins when both sides stand on the court. It lies on the lesson's template.
class LessonStep : public Component, public IFueStep {
public:
    Ref<CommonFueReferences> FueReferences;

    void Init(const FueStepData& data) override;

    void OnStart() override;
    void OnDestroyed() override;

protected:
    /// Before it runs for the first time.
    virtual void Prepare() {}
    /// Is the first line of `Run`. False when it runs already, or has nothing to say: then it is done at once.
    bool BeginRun();
    void CompleteRun();

    /// The match of a lesson; null before it has both sides, and in any other match.
    static Ref<match::GameInstance> game();
    static match::GameManager& Scene();
    /// Of the data that comes with the step; null when it isn't there.
    const std::string* Setting(const char* name) const;
    /// 0 for what is no whole number; the other value without the setting.
    int32_t Count(const char* name, int32_t otherwise) const;
    const DialogBoxData& Dialog() const { return StepData.DialogBoxes.front(); }
    void Log(const char* line) const;

    /// If its data has a time after which it goes on by itself.
    void CheckSetAutoProceed();
    bool ShouldProceed() const;
    double autoProceedTime = -1;
};

}
