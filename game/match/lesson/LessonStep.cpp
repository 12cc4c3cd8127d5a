/*
 * Gives the lesson's steps their common life: they register with FueManager, take their data in
 * Init, and report back through events. Init refuses until game() finds a complete tutorial match.
 * Derived steps put BeginRun and CompleteRun around their work; optional settings, such as a
 * timeout that OnFrame can poll, come from the first entry of CustomData.
 */
#include "game/match/lesson/LessonStep.h"

#include "engine/text/Parse.h"
#include "game/common/logging/CustomLogger.h"
#include "game/fue/FueManager.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace fue {

void LessonStep::OnStart() { FueManager::Instance()->RegisterStep(this); }

void LessonStep::OnDestroyed() {
    // The manager may be gone before the step.
    if (FueManager::HasInstance()) FueManager::Instance()->UnregisterStep(*this);
}

void LessonStep::Init(const FueStepData& data) {
    if (!game()) return;
    StepData = data;
    Log("Init called");
    FueReferences->ShowSkipTutorial(true);
    Prepare();
    IsInitialized = true;
    OnFueStepInitialized(*this);
}

bool LessonStep::BeginRun() {
    Log("Run called");
    if (IsRunning) return false;
    // Dialog() takes the first box without looking, so a caller must return when this gives false.
    if (StepData.DialogBoxes.empty()) CompleteRun();
    return !StepData.DialogBoxes.empty();
}

void LessonStep::CompleteRun() {
    IsCompleted = true;
    Log("Run completed");
    OnFueStepRunCompleted(*this);
}

Ref<match::GameInstance> LessonStep::game() {
    Ref<match::GameInstance> match = match::GameManager::CurrentGame();
    return match && match->tutorialGame() && match->player && match->opponent && match->ball ? match : nullptr;
}

match::GameManager& LessonStep::Scene() { return **match::GameManager::Instance; }

const std::string* LessonStep::Setting(const char* name) const {
    return StepData.CustomData.empty() ? nullptr : StepData.CustomData.front().Find(name);
}

int32_t LessonStep::Count(const char* name, int32_t otherwise) const {
    const std::string* value = Setting(name);
    return value ? Parse<int32_t>(*value).value_or(0) : otherwise;
}

void LessonStep::Log(const char* line) const { CustomLogger::Log(Name, line); }

void LessonStep::CheckSetAutoProceed() {
    const std::string* value = Setting("auto_progress_timeout");
    // Text that is no number leaves autoProceedTime as it was. At game time 10, "4" gives 14, and
    // ShouldProceed turns true on the first frame past it.
    if (auto seconds = value ? Parse<float>(*value) : std::nullopt) autoProceedTime = Time().GameTime() + *seconds;
}

bool LessonStep::ShouldProceed() const { return autoProceedTime > 0 && autoProceedTime < Time().GameTime(); }

}
