/*
 * Builds a strip of numbered markers and a progress bar from the step counts of the profile tab.
 * The counts are read once at the start, so a strip doesn't follow later changes.
 */
#include "game/profile/edit/EditProfileProgressHandler.h"

#include "game/profile/edit/EditProfileStepHandler.h"
#include "game/profile/tab/MyProfileTab.h"
#include "game/ui/build/Build.h"

namespace profile {

Ref<EditProfileProgressHandler> EditProfileProgressHandler::Make(SceneObject& column) {
    SceneObject& strip = Row(column, {.align = Align::Center});
    return strip.Add<EditProfileProgressHandler>([&](EditProfileProgressHandler& made) {
        made.progressSlider = ProgressBar(strip, Tone::Good(), 10);
        Pin(made.progressSlider->Owner(), {0.5f, 0.5f}, {400, 10});
        made.stepsHolder = &FixSize(Row(strip, {.gap = 0, .align = Align::Center}), {440, -1});
    });
}

void EditProfileProgressHandler::OnStart() {
    // Without the tab in the scene both counts are 0: there are no markers, and the bar is hidden.
    Ref<MyProfileTab> tab = *MyProfileTab::InScene;
    int total = tab ? tab->TotalStepsOfEditProfile : 0, completed = tab ? tab->StepsCompletedOfEditProfile : 0;
    for (int number = 1; number <= total; ++number) {
        if (number > 1) Spacer(*stepsHolder);
        Ref<EditProfileStepHandler> marker = EditProfileStepHandler::Make(*stepsHolder);
        marker->SetStepNumber(number);
        number <= completed ? marker->SetAsDone() : marker->SetAsInProgress();
    }
    // Divided by the gaps between the markers, not by the markers: 1 of 4 done gives 1/3, the
    // second marker's place. A single step has no gap, and would mean dividing by zero.
    progressSlider->Set(total > 1 ? float(completed) / float(total - 1) : 0);
    progressSlider->Owner().SetActive(total > 1);
}

}
