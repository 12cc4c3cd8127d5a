/*
 * Builds a marker that holds both of its looks, a numbered box and a tick, and switches between
 * them.
 */
#include "game/profile/edit/EditProfileStepHandler.h"

#include "game/ui/build/Build.h"

namespace profile {

Ref<EditProfileStepHandler> EditProfileStepHandler::Make(SceneObject& row) {
    constexpr float Size = 56;
    SceneObject& box = Row(row);
    return box.Add<EditProfileStepHandler>([&](EditProfileStepHandler& marker) {
        marker.inProgressObject = &FixSize(Row(box, {.color = Tone::Quiet(), .align = Align::Center}), Vec2(Size));
        marker.stepNumberText = WriteLine(*marker.inProgressObject, "");
        marker.doneObject = &Icon(box, "tick", Size)->Owner();
    });
}

void EditProfileStepHandler::SetStepNumber(int32_t stepNumber) { stepNumberText->text = ToText(stepNumber); }

// Sets both objects on each call, so exactly one is active afterwards, whatever came before.
void EditProfileStepHandler::ShowDone(bool isDone) {
    inProgressObject->SetActive(!isDone);
    doneObject->SetActive(isDone);
}

}
