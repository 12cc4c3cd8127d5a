/*
 * Declares a marker that shows a number while its step is open and a tick once it is done; whoever
 * makes it sets the number and the state.
 */
#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace profile {

/// One marker of the strip above a step.
class EditProfileStepHandler : public Component {
public:
    Ref<SceneObject> inProgressObject, doneObject;
    Ref<Label> stepNumberText;

    static Ref<EditProfileStepHandler> Make(SceneObject& row);

    void SetAsInProgress() { ShowDone(false); }
    void SetAsDone() { ShowDone(true); }
    void SetStepNumber(int32_t stepNumber);

private:
    void ShowDone(bool isDone);
};

}
