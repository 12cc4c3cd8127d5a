#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
}

namespace ui {

/// A short message that goes by itself. A new one takes the place of the one on the screen.
class ToastNotification : public Component {
public:
    static inline Global<Ref<ToastNotification>> instance;

    /// Active while a toast is up.
    Ref<SceneObject> holder;
    Ref<Label> text;

    /// For so many seconds. Nothing shows before the first scene has made the view.
    static void Show(const std::string& toastString, float duration);

    void OnCreated() override;

private:
    Routine Display(std::string textString, float time);

    Running queueRoutine_;
};

}
