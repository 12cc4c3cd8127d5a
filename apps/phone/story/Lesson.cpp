/*
 * Follows the lesson from its first step to the search for an opponent, telling each step's words,
 * and then plays the first match. A Pupil object is put into the scene once a step runs, and from
 * then on this code only watches.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/fue/FueManager.h"
#include "game/match/devtools/Pupil.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;

namespace {

constexpr double LongestLesson = 600;

/// None between two of them.
Ref<fue::IFueStep> RunningStep() {
    Ref<fue::IFueStep> step = fue::FueManager::Instance()->GetCurrentStep();
    return step && step->IsRunning ? step : nullptr;
}

}

void TakeTheLesson(ScriptedPhone& phone) {
    phone.WaitFor("the lesson", [] { return RunningStep() != nullptr; });
    Tell("Before he meets anybody, his champ takes him to an empty court and shows him how to play:\n");
    SceneObject::Make("Pupil")->Add<match::Pupil>();
    double began = Time().GameTime();
    std::string last;
    // The condition also does the telling. A step is told when its name differs from the last one;
    // between steps there is none, and the last name is kept, so a step that resumes isn't told
    // twice. The matchmaking panel marks the end.
    auto isOver = [&] {
        Ref<fue::IFueStep> step = RunningStep();
        if (step && std::exchange(last, step->Name) != step->Name) {
            for (const auto& box : step->StepData.DialogBoxes) Tell("    {:<26}{}", box.Title.Str(), box.Description);
            phone.Picture(last, 1);
        }
        return ui::PanelManager::TopPanel() == ui::PanelType::MatchMakingPanel;
    };
    phone.WaitFor("the end of the lesson", isOver, LongestLesson);
    Tell("\nThat took {:.0f} seconds, and the game brings him to his first opponent. This match costs nothing.",
         Time().GameTime() - began);
    MeetABot(phone);
    PlayMatch(phone);
    ReadTheResult(phone);
    LeaveResult(phone);
}
